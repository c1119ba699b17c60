/*
 * Decides which buttons of the bar can be pressed, builds them and answers their presses.
 * UpdateButtons asks ButtonsFor for the names allowed on the current screen and compares them with
 * each button's Name. Most presses of the panel kind go through Toggle, which opens a screen or
 * goes back from it. AddMoney and AddButton fill the two lists that the rest works on.
 */
using System.Numerics;

namespace FiveChairs.Game;

// Which buttons work depends on the screen.
public sealed partial class StatusBar
{
    private readonly List<VovSimpleButton> _money = [];
    private readonly List<VovSimpleButton> _buttons = [];

    public void UpdateButtons()
    {
        // Nothing is lost by leaving: Activated calls this again when the bar comes back.
        if (!IsActiveInScene)
            return;
        var enabled = ButtonsFor(ScreenHelper.Instance.CurrentPanelState);
        // Applied on top of the screen's own list, so chest and money stay shut even on screens
        // that would allow them.
        if (GameManager.Instance is { IsInStartCutScene: true } or { IsInTutorial: true })
            enabled = enabled.Except(["Button-Chest", "Gold", "Diamonds"]);
        var names = enabled.ToHashSet();
        // A button whose name is missing from the set is switched off without a word, so names
        // here and in Wake must match to the letter.
        foreach (var button in _buttons.Concat(_money))
        {
            button.IsEnabled = names.Contains(button.Name);
            // Money stays at full strength even when it can't be pressed; the other buttons fade
            // to 0.4.
            foreach (var part in button.Object.AllBelow<Widget>())
                part.Alpha = button.IsEnabled || _money.Contains(button) ? 1 : SpentAlpha;
        }

        // What the player has is always worth reading.
        goldLabel.OnPicture();
        hardCurrencyLabel.OnPicture();
    }

    public void OpenSystem() => MasterManager.Instance?.System();

    public void OpenPlayersHandBook() => GameManager.Instance.TogglePlayersHandbook();

    public void OpenMonsterManual() => GameManager.Instance.ToggleMonsterManual();

    public void OpenFriendCodePanel() => Toggle(PanelStates.FriendCodePanel);

    public void OpenGachaChestPanel() => Toggle(PanelStates.GachaChest);

    public void OpenDailyQuests() => Toggle(PanelStates.DailyChallenge);

    public void GetGoldButtonClicked() => StatusBarButtonClicked(diamond: false);

    public void GetDiamondButtonClicked() => StatusBarButtonClicked(diamond: true);

    public void StatusBarButtonClicked(bool diamond)
    {
        Toggle(PanelStates.MallScreen);
        // Looked at after the toggle, since the press may just as well have closed the mall, and
        // then there is no tab to choose.
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.MallScreen)
            IMall.Current?.ChangeTab(diamond ? MallTab.Diamonds : MallTab.Gold);
    }

    private static IEnumerable<string> ButtonsFor(PanelStates state)
    {
        // Only the default case uses these: without a campaign it allows system, handbook, friend
        // code and money, with one also chest, bestiary and daily challenge.
        string[] inCampaign = GameManager.Instance.IsCampaignLoaded ? ["Button-Chest", "Button-MonsterManual", "Button-DailyChallenge"] : [];
        // A screen opened from the bar keeps its own button, so a second press can close it again.
        return state switch
        {
            PanelStates.Settings => ["Button-System"],
            PanelStates.QuestMenu => ["Button-System", "Button-PHB"],
            PanelStates.BattleMode or PanelStates.Dungeon => ["Button-System", "Button-PHB", "Button-MonsterManual"],
            PanelStates.Bestiary => ["Button-MonsterManual"],
            PanelStates.Handbook => ["Button-PHB"],
            PanelStates.FriendCodePanel => ["Button-FriendCode"],
            PanelStates.DailyChallenge => ["Button-DailyChallenge", "Gold", "Diamonds"],
            PanelStates.GachaChest => ["Button-Chest", "Gold", "Diamonds"],
            PanelStates.TravelMode or PanelStates.Rest or PanelStates.Victory or PanelStates.Defeat or PanelStates.GameOver
                or PanelStates.Popup or PanelStates.VIP => [],
            _ => ["Button-System", "Button-PHB", "Button-FriendCode", "Gold", "Diamonds", .. inCampaign],
        };
    }

    /// <summary>
    /// From the chest screen the chest button triggers Back; from another screen it triggers
    /// GachaChest.
    /// </summary>
    private static void Toggle(PanelStates state) =>
        ScreenHelper.Instance.Trigger(ScreenHelper.Instance.CurrentPanelState == state ? PanelStates.Back : state);

    /// <summary>
    /// The label comes from outside because EachFrame goes on writing to it; the click is bound by
    /// method name on this bar.
    /// </summary>
    private void AddMoney(string name, string picture, Label amount, string method)
    {
        var money = new VovSimpleButton { Name = name };
        money.Object.Attach(Skin.Frame(Skin.Inset, MoneySize.X, MoneySize.Y)).Colour = Skin.Ink;
        money.Object.Attach(new HitBox());
        money.Add(new Sprite(picture, new Vector2(15)) { Name = "Icon", Depth = 1, Position = new((-MoneySize.X / 2) + 6, 0) });
        (amount.FontSize, amount.Depth, amount.Position) = (Skin.BodyText, 1, new(7, 0));
        money.Add(amount);
        money.SetClickDelegate(method, this);
        Add(money);
        _money.Add(money);
    }

    private void AddButton(string name, string picture, string method, Func<string> hint)
    {
        var button = new VovSimpleButton { Name = name };
        button.Object.Attach(new Sprite(picture, new Vector2(ButtonSize)) { Depth = 1 });
        // Wider than the picture: 22 of the 24 units of a step, so neighbours leave a gap of 2.
        button.Object.Attach(new HitBox(new Vector2(ButtonStep - 2, Height)));
        button.Object.Attach(new Hint(() => ("", hint())));
        button.SetClickDelegate(method, this);
        _row.Add(button);
        _buttons.Add(button);
    }

    private void LayRow()
    {
        // Counted back from the row's right end at 0: with six buttons the first stands at -132
        // and the last at -12, half a step inside.
        for (var i = 0; i < _buttons.Count; i++)
            _buttons[i].Position = new((i - _buttons.Count + 0.5f) * ButtonStep, 0);
    }
}
