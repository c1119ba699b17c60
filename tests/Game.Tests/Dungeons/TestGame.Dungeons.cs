namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Takes a party of five down into a dungeon of the real game. Nobody fights there, and talk takes no time.</summary>
    public Dungeon EnterDungeon(string place = "Place_Sewer", int level = 5, bool isSaved = true)
    {
        if (isSaved)
            AddSaves().CreateNewSave(0);
        UseContent();
        Scene.Root.Add(new ControllerSelector());
        Scene.Root.Add(new InputManager());
        Battle.Destroy();
        Frame();
        while (Party.Current.Players.Count < 5)
            Member($"Member {Party.Current.Players.Count}", level);
        Journey.Current.ChangePlace(place, changeMusic: false);
        return (Dungeon)Journey.Current.CurrentPlace!; // the test wants one
    }

    /// <summary>Waits until the party can go on; its dice show what they are told to.</summary>
    public void PlayRoom(Dungeon dungeon) => Skip(() => dungeon.AllowMasterMenu || Journey.Current.CurrentPlace != dungeon, $"{dungeon.CurrentRoom} of floor {dungeon.FloorIndex}");

    /// <summary>Begins a campaign of the whole game with a party that wins its fights by itself.</summary>
    public TestGame StartParty(SaveDisk? disk = null)
    {
        RollFreely(seed: 3);
        Scene.Provide<IBattleMenu>(new AutoPlayer());
        StartGame(disk);
        GameManager.Instance.CreateNewGame(0);
        Until(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu");
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 60;
            member.UpdateStats();
            member.FullHeal();
        }

        SaveManager.Instance.SharedSave.Gold = 0;
        return this;
    }

    /// <summary>Enters a dungeon of the whole game.</summary>
    public Dungeon GoDown(string place)
    {
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace(place, changeMusic: false);
        var dungeon = (Dungeon)Journey.Current.CurrentPlace!; // the test wants one
        Rest(dungeon);
        return dungeon;
    }

    /// <summary>Reads on, takes the first answer and closes every window, until the party may go on.</summary>
    public void Rest(Dungeon dungeon)
    {
        var end = Clock.Current.Real + 600;
        while (!dungeon.AllowMasterMenu && Journey.Current.CurrentPlace == dungeon)
        {
            Answer();
            Assert.True(Clock.Current.Real < end, $"{ScreenHelper.Instance.CurrentPanelState}, \"{Said}\" in {dungeon.CurrentRoom} of floor {dungeon.FloorIndex}, battle {BattleManager.Instance?.Outcome}");
        }
    }

    public void Answer()
    {
        Frame();
        foreach (var member in Party.Current.Players.Values)
            (member.HpTarget, member.IsFeared) = (member.MaxHP, false); // the party always wins
        ChatManager.Instance?.GoToNextChat();
        Scene.Root.Child(ChatBalloonOption.ObjectName)?.Find<ChatBalloonOption>()?.SelectOption(0);
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory)
            ScreenHelper.Instance.GetScreen<VictoryScreen>()?.Close();
        else if (ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup)
            Press("Button-Ok");
    }

    /// <summary>Dice that show nothing: each member succeeds or not, in turn.</summary>
    internal sealed class PartyDice(Func<int, bool> succeeds) : IPartyDice
    {
        public IEnumerator<Wait> RollPartyDices(
            AttributeRollType rollType, int[]? rollBonuses, float singleDieDuration, bool useLabelEffects, Action<IReadOnlyList<bool>> rolled, bool isDungeonTrap = false)
        {
            rolled([.. Party.Current.Players.Values.Where(member => !member.IsDead).Select(member => succeeds(member.SeatIndex))]);
            yield break;
        }

        public IEnumerator<Wait> RollPartyDicesDamageWhenFailed(AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects)
        {
            yield break;
        }
    }
}
