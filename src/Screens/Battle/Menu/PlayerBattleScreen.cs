namespace FiveChairs.Screens;

/// <summary>
/// What the party member whose turn it is can do. It carries out nothing: the choice goes to the member, who aims, acts and
/// ends the turn.
/// </summary>
public sealed partial class PlayerBattleScreen : GameScreen, IBattleMenu, IListener<MessageChooseMonster>, IListener<MessageChoosePlayer>,
    IOnLanguageChange
{
    public static ScreenRow Row => new("Panel-PlayerBattle", ScreenList.CommandDepth, static () => [ScreenRow.Provide<IBattleMenu, PlayerBattleScreen>(new())])
    {
        ShowsItself = true,
    };

    private readonly PlayerBattleButton _attackButton = new("Attack button", "battle_actions_attack");
    private readonly PlayerBattleButton _useItemsButton = new("UseItems button", "battle_actions_consumables");
    private readonly PlayerBattleButton _defendButton = new("Defend button", "battle_actions_shield");
    private readonly PlayerBattleButton _fleeButton = new("Flee button", "battle_actions_chicken");
    private readonly List<PlayerBattleButton> _skillButtons = [];
    private readonly StripCard _bar = new() { Name = "Bar" };
    private readonly SkillCard _skillConfirmWindow;
    private Skill? _skillToConfirm;

    // It can still be given up without a trace.
    private bool _isThinking;
    private bool _attacking;
    private bool _rage;
    private bool _running;
    private bool _usingItem;
    private bool _isClosing;
    private bool _isOpen;
    private string? _nextCommand;

    public PlayerBattleScreen() => _skillConfirmWindow = new(this) { Active = false };

    /// <summary>What the focus of keys and pad moves over.</summary>
    public enum SelectorMode
    {
        Default = 0,
        Enemies = 1,
        Party = 2,

        /// <summary>A skill without a target waits to be confirmed.</summary>
        Nothing = 3,
    }

    public PlayerCharacter? ActivePlayer { get; private set; }

    public SelectorMode CurrentSelectorMode { get; private set; }

    /// <summary>A skill is chosen, but neither confirmed nor aimed yet.</summary>
    public bool IsSkillConfirmWindowActive => _skillToConfirm is not null && _isThinking;

    private static bool HaveItems => Bag.Current.NumberOfUsableItems() > 0;

    private static bool IsFightOnTop => ScreenHelper.Instance.CurrentPanelState == PanelStates.BattleMode;

    // A pop-up leaves the commands below it as they are. What opened meanwhile would lie over it, and take its keys.
    private static bool IsBattleInSight => IsFightOnTop || ScreenHelper.Instance.StateObject.IsPopUp;

    private static PlayerChooseTarget? Prompt => Scene.Current.Find<PlayerChooseTarget>();

    // Something is being chosen already.
    private bool IsBusy => _attacking || _running || _usingItem || _isClosing;

    // A skill has gone to its member and can't be thought over any more.
    private bool IsSkillUnderWay => _skillToConfirm is not null && !IsSkillConfirmWindowActive;

    public override void Wake()
    {
        BuildBar();
        Add(_skillConfirmWindow);
    }

    public override void Activated()
    {
        base.Activated();
        Devices.Current.Window.Resized += UpdateButtonLayout;
        BattleEvents.Current.FightersChanged += RenewFocus;
        EnableStuff();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Devices.Current.Window.Resized -= UpdateButtonLayout;
        BattleEvents.Current.FightersChanged -= RenewFocus;
        Messenger.StopListen<MessageChooseMonster>(this);
        Messenger.StopListen<MessageChoosePlayer>(this);
        HUD.Instance?.HideEnergyCostIndicators();
        _skillToConfirm = null;
        _isClosing = _isThinking = _wantsFocus = false;
        _skillConfirmWindow.Active = false;
        foreach (var monster in MonsterManager.Current.PlacesLeftToRight.Buttons)
            monster.Find<FocusWay>()?.Right = null; // where the next fight is put together, the place's signs are away
        ControllerSelector.Instance.Close(exit: false);
    }

    // Nobody aims at the fallen.
    private void RenewFocus() => ControllerSelector.Instance.Renew(FocusButtons());

    void IBattleMenu.Open(PlayerCharacter member)
    {
        (ActivePlayer, _opened) = (member, Clock.Current.Real);
        _attacking = _rage = _usingItem = _running = _isClosing = false;
        (_isOpen, _warnedOf) = (true, null);
        if (Active)
            EnableStuff();
        else
            Active = IsFightOnTop;
    }

    void IBattleMenu.Close() => HideBar();

    /// <summary>Makes room for a screen that opens over the battle, such as a character sheet, and comes back after it.</summary>
    public void HideForOtherScreen()
    {
        if (!_isOpen || (Active ? IsBattleInSight : !IsFightOnTop))
            return;
        if (_isClosing)
        {
            Prompt?.Hide();
            HideBar();
            return;
        }

        // A skill still chosen would hold the hand that strikes, and the fight would wait for ever.
        if (Active && (_attacking || IsSkillConfirmWindowActive))
            Prompt?.Cancel();
        Active = !Active;
    }

    public override void EachFrame()
    {
        if (_bar.Active)
            FollowFocus();
        TakeFocusWhenAimed();
    }

    public void OnLanguageChange()
    {
        if (!IsActiveInScene)
            return;
        DropSkill();
        UpdateButtonLayout();
    }

    void IBattleMenu.Disable() => CloseAtEndOfFrame();

    // On a wide screen all commands are in sight.
    void IBattleMenu.SkillMenu() => CancelUseSkill();

    void IBattleMenu.ItemUseEnded() => _usingItem = false;

    /// <summary>The prompt was left: the commands are back.</summary>
    public void CancelAttack()
    {
        _attacking = false;
        ShowBar(true);
    }

    /// <summary>While something else is chosen the commands make room.</summary>
    public void ShowBar(bool shown)
    {
        if (shown && !_bar.Active)
            _bar.Unfold();
        _bar.Active = shown;
    }

    /// <summary>Somebody can be pressed at once, without a command.</summary>
    public bool IsChoosing => IsActiveInScene && _bar.Active && !IsBusy;

    /// <summary>Carries a command out as soon as the menu is back.</summary>
    public void RunCommandWhenShown(string evt) => _nextCommand = evt;

    private void EnableStuff()
    {
        Messenger.Listen<MessageChooseMonster>(this);
        Messenger.Listen<MessageChoosePlayer>(this);
        _skillToConfirm = null;
        _skillConfirmWindow.Active = _isThinking = _wantsFocus = false;
        UpdateButtonLayout();
        ChangeControllerSelectorPosition(SelectorMode.Default, initialize: false);
        ShowBar(!_attacking);
        if (_nextCommand is not { } next)
            return;
        _nextCommand = null;
        Run(GoOnWith(next));
    }

    private IEnumerator<Wait> GoOnWith(string command)
    {
        yield return Wait.NextFrame;
        yield return Wait.Until(() => !_usingItem); // first the thing goes back into the bag
        OnKeyPress(command, true);
    }

    private void HideBar()
    {
        _isOpen = Active = false;
        (_place, _aim) = (null, null);
    }
}
