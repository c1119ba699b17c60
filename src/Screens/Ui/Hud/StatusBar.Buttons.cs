/*
 * Builds the status bar's buttons and decides which of them work. AddButtons makes them once, each
 * under a name; UpdateButtons gets the names for the current screen from ButtonsFor, takes away
 * what fight, cutscene or tutorial forbid, and enables a button if its name is left. Those names
 * are the one link between the two, so a name changed in one place has to be changed in the other.
 * Money stands on the bar itself, the other buttons in a row that can fold into a drop-down list.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// Which buttons work depends on the screen.
public sealed partial class StatusBar
{
    private const float SpentAlpha = 0.4f;

    /// <summary>
    /// Two short of a step, which keeps the hit boxes of neighbours apart.
    /// </summary>
    private static readonly Vector2 ButtonRoom = new(ButtonStep - 2, Height);

    /// <summary>
    /// Kept apart from _buttons because these stay at full strength when they can't be pressed.
    /// </summary>
    private readonly List<SimpleButton> _money = [];
    private readonly List<SimpleButton> _buttons = [];
    private readonly Sprite _unread = NewMark();
    private readonly SimpleButton _dropDownButton = new() { Name = "Button-DropDown" };

    /// <summary>
    /// A new sprite for each call, since every button that beckons needs a mark of its own.
    /// </summary>
    private static Sprite NewMark() => new("mark-new", new Vector2(8)) { Position = new(6, 4), Depth = 2, Active = false };

    private static bool IsReading => ScreenHelper.Instance.CurrentPanelState == PanelStates.Magazine;

    private IEnumerable<SimpleButton> AllButtons => [.. _buttons, _dropDownButton, .. _money];

    public void UpdateButtons()
    {
        // Off the scene nothing is brought up to date, so it has to be called again when the bar
        // is back.
        if (!IsActiveInScene)
            return;
        var state = ScreenHelper.Instance.CurrentPanelState;
        // A room's story goes on by itself, dice and all, so nobody goes shopping meanwhile.
        if (state == PanelStates.Background && Journey.Current.CurrentPlace is Dungeon { AllowMasterMenu: false })
            state = PanelStates.Dungeon;
        // A set, so that names can be taken out below. A name without a button does no harm, as
        // the buttons are the ones that ask.
        var names = ButtonsFor(state).ToHashSet();
        // Where there is nothing to unfold the list is closed as well, which has to happen before
        // _dropOpen is read further down. The count is taken before the removals that follow.
        if (HasList && names.Count > 0 && state is not (PanelStates.DailyChallenge or PanelStates.GachaChest))
            names.Add(_dropDownButton.Name);
        else
            _dropOpen = false;
        // In a fight the bar shows over a character sheet. Should the game break off there, what was bought would be lost, and its price wouldn't
        // come back. So would it be with a scene that is skipped.
        if (GameManager.Instance.IsInCutScene || QuestBook.Current.IsInTutorial || BattleManager.Instance is { IsUndecided: true })
            names.ExceptWith(["Button-Chest", "Button-Wheel", "Gold", "Diamonds"]);
        // A tutorial is no reason here, unlike above: it leaves the magazine open.
        if (GameManager.Instance.IsInCutScene || BattleManager.Instance is { IsUndecided: true })
            names.Remove("Button-Magazine"); // it takes coupons
        // Holds without an AdManager, too.
        if (AdManager.Current is not { HasWheel: true })
            names.Remove("Button-Wheel");
        foreach (var button in AllButtons)
        {
            button.IsEnabled = names.Contains(button.Name);
            // What the player has is always worth reading.
            foreach (var part in button.Object.AllBelow<Widget>())
                part.Alpha = button.IsEnabled || _money.Contains(button) ? 1 : SpentAlpha;
        }

        GoldLabel.OnPicture();
        HardCurrencyLabel.OnPicture();
        // Uses the state as changed above, so a room that counts as a dungeon has no "Diamonds" in
        // its names and shows no offer.
        OfferPlace.Active = GameManager.Instance.IsCampaignLoaded && names.Contains("Diamonds") && CountsDownIn(state);
        _unread.Active = GameManager.Instance.IsCampaignLoaded && MagazineIssue.Unread.Any();
        _dropDownButton.Active = HasList;
        _listCard.Active = _dropOpen;
        // Without a list the row always stands there; with one it waits until that is open.
        _row.Active = !HasList || _dropOpen;
        TryAnimateShopButton();
    }

    /// <summary>
    /// This and the methods below are what AddButtons hands to the buttons by name.
    /// </summary>
    public void OpenSystem() => MasterManager.Instance?.System();

    public void OpenPlayersHandbook() => GameManager.Instance.TogglePlayersHandbook();

    public void OpenMonsterManual() => GameManager.Instance.ToggleMonsterManual();

    public void OpenGachaChestPanel() => GameManager.Instance.ToggleGachaChestPanel();

    public void OpenDailyQuests() => GameManager.Instance.ToggleDailyQuests();

    public void OpenMagazine() => GameManager.Instance.ToggleMagazine();

    public void OpenFriendCodePanel() => GameManager.Instance.ToggleFriendCodePanel();

    public void OpenAdRoulette() => GameManager.Instance.ToggleAdRoulette();

    public void GetGoldButtonClicked() => StatusBarButtonClicked(diamond: false);

    public void GetDiamondButtonClicked() => StatusBarButtonClicked(diamond: true);

    /// <summary>
    /// Three cases: from another screen it opens the mall and goes to the stall; in the mall at
    /// another stall it changes over; at the same stall it goes back, so a second press undoes the
    /// first.
    /// </summary>
    public void StatusBarButtonClicked(bool diamond)
    {
        var (screens, stall) = (ScreenHelper.Instance, diamond ? MallTab.Diamonds : MallTab.Gold);
        if (screens.CurrentPanelState != PanelStates.MallScreen)
        {
            screens.Trigger(PanelStates.MallScreen);
        }
        else if (IMall.Current is MallScreen open && open.CurrentSubState == stall)
        {
            screens.Trigger(PanelStates.Back);
            return;
        }

        // Asked for anew, because the mall may have come up with the trigger above. Without one
        // nothing happens.
        IMall.Current?.ChangeTab(stall);
    }

    /// <summary>
    /// Whether the offer's countdown shows in this bar. If the bundle counts down in the mall, the
    /// state doesn't matter: it takes the premium stall and a bar without a list. Otherwise a bar
    /// with a list shows it in two states, and one without shows it everywhere but in the mall.
    /// </summary>
    private static bool CountsDownIn(PanelStates state) =>
        GameConfiguration.Current.Bundle.CountsDownInMall ? IMall.Current is MallScreen { CurrentState: MallTab.Premium } && !HasList
        : HasList ? state is PanelStates.DungeonMasterMenu or PanelStates.Background
        : state != PanelStates.MallScreen;

    /// <summary>
    /// The names that a state allows, before UpdateButtons takes any away. A state that isn't
    /// listed falls to the last arm and gets nearly everything, so a new screen that should have
    /// fewer buttons needs its own arm.
    /// </summary>
    private static IEnumerable<string> ButtonsFor(PanelStates state)
    {
        string[] inCampaign = GameManager.Instance.IsCampaignLoaded ? ["Button-Chest", "Button-MonsterManual", "Button-DailyChallenge"] : [];
        // With a campaign loaded, the main menu still has chest, bestiary and daily challenge, but
        // no wheel.
        string[] atTable = GameManager.Instance.IsCampaignLoaded && state != PanelStates.MainMenu ? ["Button-Wheel"] : [];
        // For fights and dungeons, where the bestiary depends on being unlocked and not on the
        // campaign.
        string[] ifKnown = MonsterManual.Current is { Unlocked: true } ? ["Button-MonsterManual"] : [];
        return state switch
        {
            PanelStates.Settings => ["Button-System"],
            PanelStates.QuestMenu => ["Button-System", "Button-PHB"],
            PanelStates.BattleMode or PanelStates.Dungeon => ["Button-System", "Button-PHB", .. ifKnown],
            PanelStates.Bestiary => ["Button-MonsterManual"],
            PanelStates.Handbook => ["Button-PHB"],
            PanelStates.Magazine => ["Button-Magazine"],
            PanelStates.FriendCodePanel => ["Button-Friends"],
            PanelStates.AdRoulette => ["Button-Wheel", "Gold", "Diamonds"],
            PanelStates.DailyChallenge => ["Button-DailyChallenge", "Gold", "Diamonds"],
            PanelStates.GachaChest => ["Button-Chest", "Gold", "Diamonds"],
            PanelStates.TravelMode or PanelStates.Rest or PanelStates.Victory or PanelStates.Defeat or PanelStates.GameOver
                or PanelStates.Popup or PanelStates.VIP or PanelStates.MerchantTalk or PanelStates.RedeemCode => [],
            _ => ["Button-System", "Button-PHB", "Button-Magazine", "Button-Friends", "Gold", "Diamonds", .. inCampaign, .. atTable],
        };
    }

    /// <summary>
    /// The order of the calls is the order in _buttons, and _buttons[^1] means the one added last.
    /// What belongs to a button therefore has to follow its own call directly.
    /// </summary>
    private void AddButtons()
    {
        AddMoney("Gold", "icon_gold", GoldLabel, nameof(GetGoldButtonClicked), "Mall_Gold_Button");
        AddMoney("Diamonds", "icon_diamond", HardCurrencyLabel, nameof(GetDiamondButtonClicked), "Mall_Diamond_Plural_Button");
        AddButton("Button-PHB", "status_handbook", nameof(OpenPlayersHandbook), static () => Texts.Current.Get("Handbook_Title", "Handbook"));
        // Empty while the magazine is open, as is the magazine's own hint.
        AddButton("Button-MonsterManual", "status_bestiary", nameof(OpenMonsterManual), static () => IsReading ? "" : Texts.Current.Get("Bestiary_Title"));
        AddShortcut(PanelStates.Magazine, "Button-Magazine", "status_magazine", nameof(OpenMagazine),
            static () => IsReading ? "" : Texts.Current.Get("Magazine_ToolTip"));
        _buttons[^1].Add(_unread);
        AddButton("Button-Chest", "chest_icon", nameof(OpenGachaChestPanel), static () => Texts.Current.Get("Gacha_Chests_Title"));
        AddShortcut(PanelStates.AdRoulette, "Button-Wheel", "status_wheel", nameof(OpenAdRoulette), static () => Texts.Current.Get("Wheel_ToolTip"));
        // Looked up by name, because AddShortcut may have added none; then there is nothing that
        // could beckon.
        var wheel = _buttons.Find(static button => button.Name == "Button-Wheel");
        wheel?.Object.Attach(new Beckoning(static () => AdManager.Current?.IsAvailable(AdPlacementIds.Carousel) == true));
        AddButton("Button-DailyChallenge", "dice", nameof(OpenDailyQuests), static () => Texts.Current.Get("DailyChallenge_Title"));
        // AddButton always appends, so this is the dice. Its mark is added to the button and
        // handed to the Beckoning in one go.
        _buttons[^1].Object.Attach(new Beckoning(static () => DailyChallengeService.IsAnyDone, _buttons[^1].Add(NewMark())));
        AddShortcut(PanelStates.FriendCodePanel, "Button-Friends", "status_friends", nameof(OpenFriendCodePanel),
            static () => Texts.Current.Get("Friends_ToolTip"));
        _buttons[^1].Object.Attach(new Beckoning(static () => FriendsService.HasNews, _buttons[^1].Add(NewMark())));
        AddButton("Button-System", "status_settings", nameof(OpenSystem), static () => Texts.Current.Get("Menu_Settings_Button"));
        KeyTag.AddForPad(_buttons[^1], InputEvents.Setting);
        // Dressed like the others but kept out of _row, which is hidden while the list is closed:
        // in there it could not be pressed to open it.
        Dress(_dropDownButton, "battle_marker", nameof(OpenDropDown));
        Add(_dropDownButton);
    }

    /// <summary>Stands there as soon as a screen answers to that state.</summary>
    private void AddShortcut(PanelStates state, string name, string picture, string method, Func<string> hint)
    {
        // Without a screen for the state there is no button at all, rather than one that leads
        // nowhere.
        if (ScreenList.All.Any(row => row.States.Contains(state)))
            AddButton(name, picture, method, hint);
    }

    /// <summary>
    /// The name does double duty: ButtonsFor allows the button by it, and it is part of the hint's
    /// key, so "Gold" reads Money_Gold_Hint.
    /// </summary>
    private void AddMoney(string name, string picture, Label amount, string method, string titleKey)
    {
        var money = new SimpleButton { Name = name };
        money.Object.Attach(Skin.Frame(Skin.Inset, MoneySize.X, MoneySize.Y)).Colour = Skin.Ink;
        money.Object.Attach(new HitBox());
        // Its middle is 6 inside the left edge and it is 15 wide, so it sticks out by 1.5.
        money.Add(new Sprite(picture, new Vector2(15)) { Name = "Icon", Depth = 1, Position = new((-MoneySize.X / 2) + 6, 0) });
        money.Add(amount);
        money.SetClickDelegate(method, this);
        money.Object.Attach(new Hint(() => (Texts.Current.Get(titleKey), Texts.Current.Get($"Money_{name}_Hint"))));
        Add(money);
        _money.Add(money);
    }

    private void AddButton(string name, string picture, string method, Func<string> hint)
    {
        var button = new SimpleButton { Name = name };
        Dress(button, picture, method);
        // The function is called each time the hint is wanted, so it follows the language and the
        // open screen.
        button.Object.Attach(new Hint(() => ("", hint())));
        // One that can't be pressed now says what it is, too.
        button.Object.Add(new SceneObject("Place of a hint", new HitBox(ButtonRoom) { Depth = -1 }, new Hint(() => ("", hint()))));
        // In the row to be seen, in _buttons to be switched by UpdateButtons; it needs both.
        _row.Add(button);
        _buttons.Add(button);
    }

    private void Dress(SimpleButton button, string picture, string method)
    {
        button.Object.Attach(new Sprite(picture, new Vector2(ButtonSize)) { Depth = 1 });
        button.Object.Attach(new HitBox(ButtonRoom));
        // The method is looked for on this bar, so it has to be one of StatusBar's own.
        button.SetClickDelegate(method, this);
    }
}
