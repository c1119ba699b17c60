using System.Numerics;

namespace FiveChairs.Screens;

// Keys and pad.
public sealed partial class PlayerBattleScreen
{
    // Who plays with keys wants to see at once what they would choose.
    private bool _byKey;

    // In this turn: whoever thinks better of it, or looks elsewhere meanwhile, finds his command and his target again.
    private SimpleButton? _place;
    private SimpleButton? _aim;

    // It comes when the prompt is there, and with it those who can be picked.
    private bool _wantsFocus;

    // Fingers that are used to choosing somebody go on to confirm, also when there was only one to choose.
    private const float LateConfirmSeconds = 1.2f;
    private const float SurpriseSeconds = 0.45f; // somebody else's turn has begun meanwhile
    // The same key again gives the command up, but not the second half of a double press.
    private const float DoublePressSeconds = 0.4f;
    private string _command = "";
    private PlayerCharacter? _commander;
    private double _commanded;
    private double _opened;

    public override void OnKeyPress(string evt, bool pressed)
    {
        _byKey = true;
        base.OnKeyPress(evt, pressed);
        _byKey = false;
    }

    /// <summary>Goes one step back; with nothing chosen it asks whether to leave.</summary>
    public override void Close()
    {
        if (HUD.Instance?.TerrainEffectHud is { IsDescriptionOpen: true } terrain)
            terrain.ToggleDescriptionContainer();
        else if (Prompt is { IsShown: true } prompt)
            prompt.Cancel();
        else if (IsSkillConfirmWindowActive)
            CancelUseSkill();
        else
            ScreenHelper.Instance.AskToLeave();
    }

    public void ChangeControllerSelectorPosition(SelectorMode mode, bool initialize)
    {
        CurrentSelectorMode = mode;
        ControllerSelector.Instance.Reset();
        if (initialize && !ControllerSelector.Instance.Initialized)
            OnAxisMovement(InputEvents.LeftStick, default);
    }

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        LeadAway();
        base.OnAxisMovement(evt, movement);
        ControllerSelector.Instance.AcquisitionStrength = 1.2f;
        if (movement == default)
            return;
        var focused = ControllerSelector.Instance.CurrentSelection;
        if (IsAiming)
            _aim = focused;
        else if (CurrentSelectorMode == SelectorMode.Default)
            _place = focused;
    }

    // A single monster in the middle is far from the outer chairs, and from what the place does, in its corner.
    private void LeadAway()
    {
        var signs = HUD.Instance?.TerrainEffectHud.TerrainEffectIcons ?? [];
        var monsters = TargetableMonsters();
        var last = monsters.MaxBy(static monster => monster.Object.ScenePosition.X);
        foreach (var monster in monsters)
            FocusWay.From(monster).Right = monster == last ? signs.FirstOrDefault() : null;
        foreach (var sign in signs)
            FocusWay.From(sign).Left = last;
        foreach (var command in Buttons)
            FocusWay.From(command).Up = monsters.MinBy(monster => Vector2.Distance(monster.Object.ScenePosition, command.Object.ScenePosition));
    }

    // Each turn begins anew.
    protected override bool KeepsPlace(SimpleButton left) => false;

    // What a beginner is led to, else where he was last.
    private SimpleButton? NextCommand => Buttons.FirstOrDefault(static button => ButtonHints.Current.IsOn(button.Object)) ?? _place;

    private bool IsAiming => CurrentSelectorMode is SelectorMode.Enemies or SelectorMode.Party;

    protected override int FirstFocus => IsAiming && _aim is { } aim && FocusButtons().ToList().IndexOf(aim) is >= 0 and var index ? index : UsualFocus;

    private int UsualFocus => CurrentSelectorMode switch
    {
        SelectorMode.Party when _skillToConfirm is { Heal: > 0 } or { HealPercentage: > 0 } or { Resurrect: true } or { BlockAllDamage: true } =>
            MostInNeed(FocusButtons(), member => _skillToConfirm.Resurrect ? member.IsDead
                : (!member.IsDead || _skillToConfirm.CanTargetDead) && !_skillToConfirm.IsWastedOn(member)),
        SelectorMode.Party when _skillToConfirm is { } skill =>
            Math.Max(0, FocusButtons().ToList().FindIndex(seat => MemberAt(seat) is { IsDead: false } member && !skill.IsWastedOn(member))),
        SelectorMode.Enemies => FirstAim(FocusButtons(), LeastDamageTo),
        SelectorMode.Default when NextCommand is { } next => Math.Max(0, FocusButtons().ToList().IndexOf(next)),
        _ => 0,
    };

    protected override IReadOnlyList<SimpleButton> FocusButtons() => CurrentSelectorMode switch
    {
        SelectorMode.Enemies => TargetableMonsters(),
        SelectorMode.Party when _skillToConfirm is { TargetType: SkillTargetType.TargetOthers } =>
            TargetableMembers().FindAll(seat => MemberAt(seat) is not { } member || member != ActivePlayer || Prompt?.CanPick(member) != false),
        SelectorMode.Party => TargetableMembers(),
        SelectorMode.Nothing => [_skillConfirmWindow.Use],
        _ =>
        [
            .. Buttons.Where(static button => button.Active),
            .. TargetableMonsters(),
            .. TargetableMembers(),
            .. HUD.Instance?.TerrainEffectHud.TerrainEffectIcons ?? [],
        ],
    };

    /// <summary>Which of these seats is that of whoever has the smallest share of health left, among those who can be helped; else the first.</summary>
    /// <param name="wantsMana">It is mana that helps.</param>
    internal static int MostInNeed(IReadOnlyList<SimpleButton> seats, Predicate<PlayerCharacter> canBeHelped, bool wantsMana = false)
    {
        var left = seats.Select(ShareLeft).ToList();
        return left.Count == 0 ? 0 : left.IndexOf(left.Min());

        float ShareLeft(SimpleButton seat)
        {
            if (MemberAt(seat) is not { IsFeared: false } member || !canBeHelped(member))
                return float.MaxValue;
            return wantsMana ? member.MpTarget / (float)member.MaxMP : member.HpTarget / (float)member.MaxHP;
        }
    }

    /// <summary>Which of these monsters to hit first: who calls friends again and again; else who surely falls; else who is hurt most in front.</summary>
    internal static int FirstAim(IReadOnlyList<SimpleButton> slots, Func<MonsterCharacter, int> leastDamage)
    {
        var places = MonsterManager.Current.PlacesLeftToRight;
        var order = slots.Select(slot => OrderOf(places.FirstOrDefault(place => place.Button == slot))).ToList();
        return order.Count == 0 ? 0 : order.IndexOf(order.Min());

        (int Rank, float HealthLeft) OrderOf(MonsterManager.Place? place)
        {
            if (place?.Monster is not { } monster)
                return (4, 0);
            var rank = monster switch
            {
                _ when CallsFriends(monster) => 0,
                _ when leastDamage(monster) >= monster.HpTarget => 1,
                _ when place.IsInFrontRow => 2,
                _ => 3,
            };
            return (rank, monster.HpTarget / (float)monster.MaxHP);
        }
    }

    private static bool CallsFriends(MonsterCharacter monster) => !monster.IsImmortalNow && monster.Skills.Exists(static skill => skill.HasSummon);

    private int LeastDamageTo(MonsterCharacter monster) =>
        (_skillToConfirm is { } skill ? skill.ForecastDamage(monster) : ActivePlayer?.ForecastAttack(monster) ?? default).Low;

    private static PlayerCharacter? MemberAt(SimpleButton seat) => Party.Current.Players[HUD.Instance?.PlayerButtons.IndexOf(seat) ?? -1];

    private static List<SimpleButton> TargetableMonsters() => [.. MonsterManager.Current.GetTargetableMonsterSlots().Buttons];

    private static List<SimpleButton> TargetableMembers() =>
        HUD.Instance?.PlayerButtons.FindAll(static seat => seat is { IsActiveInScene: true, IsEnabled: true }) ?? [];

    private void TakeFocusWhenAimed()
    {
        if (!_wantsFocus || Prompt is not { IsShown: true } || FocusButtons().Count == 0)
            return;
        _wantsFocus = false;
        ChangeControllerSelectorPosition(CurrentSelectorMode, initialize: true);
    }

    // Asked once for each command.
    private bool IsMeantForLast()
    {
        var isLate = _commander is not null && _commander != ActivePlayer
            && Clock.Current.Real < Math.Max(_commanded + LateConfirmSeconds, _opened + SurpriseSeconds);
        _commander = null;
        return isLate;
    }

    protected override bool PerformKey(string evt)
    {
        if (evt == InputEvents.Confirm)
        {
            if (IsMeantForLast())
            {
                OnAxisMovement(InputEvents.LeftStick, default); // a mouse may have taken the focus
                ControllerSelector.Instance.CurrentSelection?.Hop();
                return true;
            }
        }
        else if (evt is InputEvents.BattleAttack or InputEvents.BattleShield
            or InputEvents.BattleSkill1 or InputEvents.BattleSkill2 or InputEvents.BattleSkill3 or InputEvents.BattleSkill4)
        {
            var isDouble = (_attacking || _skillToConfirm is not null) && evt == _command && _commander == ActivePlayer
                && Clock.Current.Real < _commanded + DoublePressSeconds;
            (_command, _commander, _commanded) = (evt, ActivePlayer, Clock.Current.Real);
            if (isDouble)
                return true;
        }

        switch (evt)
        {
            case InputEvents.BattleSkill1 or InputEvents.BattleSkill2 or InputEvents.BattleSkill3 or InputEvents.BattleSkill4 or InputEvents.BattleConsumables
                or InputEvents.BattleShield or InputEvents.BattleChicken when _attacking && Prompt is { IsShown: true } prompt:
                RunCommandWhenShown(evt); // on second thoughts
                prompt.Cancel();
                break;
            case InputEvents.Close:
                Close();
                break;
            case InputEvents.Confirm when CurrentSelectorMode == SelectorMode.Nothing && _skillToConfirm is not null:
                ConfirmUseSkill();
                break;
            case InputEvents.Confirm when GoToNextChat.IsShown:
                ChatManager.Instance?.GoToNextChat();
                break;
            case InputEvents.Confirm:
                if (ControllerSelector.Instance.CurrentSelection is PlayerBattleButton)
                    (_command, _commander, _commanded) = ("", ActivePlayer, Clock.Current.Real); // as by its own key
                PressFocused();
                break;
            case InputEvents.BattleAttack:
                Attack();
                break;
            case InputEvents.BattleSkill1:
                UseSkill(0);
                break;
            case InputEvents.BattleSkill2:
                UseSkill(1);
                break;
            case InputEvents.BattleSkill3:
                UseSkill(2);
                break;
            case InputEvents.BattleSkill4:
                UseSkill(3);
                break;
            case InputEvents.BattleConsumables:
                UseItem();
                break;
            case InputEvents.BattleShield:
                Cover();
                break;
            case InputEvents.BattleChicken:
                Flee();
                break;
            case InputEvents.Menu:
                StatusBar.Instance?.RegisterListener();
                break;
            case InputEvents.CharacterSheet:
                return MasterManager.Instance?.OpenSheet() == true;
            default:
                return false;
        }

        return true;
    }
}
