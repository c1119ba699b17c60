namespace FiveChairs.Game.Tests;

public class PartyCareTests
{
    private const string Home = "Place_SpawnPointVillage";
    private const string Wild = "Place_Forest";
    private const int MostPresses = 60;

    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    private static bool IsOnTheWay => Screen == PanelStates.TravelMode || BattleManager.Instance!.InBattle;

    /// <summary>From the end of a fight to the next one, or out on the road: on his feet, and with all his gold but for the fare.</summary>
    [Theory]
    [InlineData("nobody stands, nothing can be paid", Wild, 0, 0, 0)]
    [InlineData("the same at home", Home, 0, 0, 0)]
    [InlineData("nobody stands, there is gold for one", Wild, 0, 800, 0)]
    [InlineData("nobody stands, the merchant has something for less", "Place_BigTown", 0, 450, 0)]
    [InlineData("nobody stands, there is gold for all", Wild, 0, 50_000, 0)]
    [InlineData("nobody stands, there is a pancake", Wild, 0, 0, 1)]
    [InlineData("one fell, there is gold for him", Wild, 1, 50_000, 0)]
    [InlineData("the same at home", Home, 1, 50_000, 0)]
    [InlineData("one fell, and nothing can be paid", Home, 1, 0, 0)]
    [InlineData("one is badly hurt, far from an inn", Wild, 2, 2000, 0)]
    [InlineData("one is badly hurt, beside an inn", Home, 2, 2000, 0)]
    public void Whoever_only_presses_on_comes_to_the_next_fight_on_his_feet(string when, string place, int standing, int gold, int pancakes)
    {
        using var game = new TestGame().StartCampaign().SilenceMerchant();
        var saves = SaveManager.Instance.CampaignSave!; // just begun
        saves.InitialQuestCompleted = true;
        saves.CompletedQuests.AddRange(["C1MQ00_Slay", "C1MQ01_Slay"]);
        var errand = GameLibrary.Instance.GetQuest("C1MQ02_Slay")!.Copy(); // in the forest
        (errand.QuestState, errand.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = errand;
        Journey.Current.ChangePlace(place, changeMusic: false);
        errand.QuestAlert = false;
        SaveManager.Instance.SharedSave.Gold = gold;
        if (pancakes > 0)
            Bag.Current.AddItemToInventory(TestGame.Thing("Wake-Up Pancake"), pancakes);
        foreach (var (index, member) in Party.Current.Players.Values.Index())
        {
            (member.Level, member.Experience) = (10, 20);
            member.FullHeal();
            if (index >= standing)
                member.Die();
        }

        if (standing == Party.Current.Players.Count)
            Party.Current.Players.Values[0].HpTarget = 1;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(2);
        List<string> way = [];
        while (!IsOnTheWay)
        {
            Assert.True(way.Count < MostPresses, $"{when}: {string.Join(", ", way)}");
            way.Add($"{Screen} {ControllerSelector.Instance.CurrentSelection?.Text}");
            game.Strike(Key.Enter);
            game.Advance(0.3f);
        }

        Assert.Equal(gold, SaveManager.Instance.SharedSave.Gold); // the fare is paid later
        var party = Party.Current.Players.Values;
        Assert.All(party.Where(static member => !member.IsDead), static member => Assert.True(3 * member.HpTarget > member.MaxHP));
        Assert.Equal(standing == 1 || pancakes > 0 ? 1 : party.Count, Party.Current.PlayersAlive());
    }
}
