/*
 * Presses Enter again and again, as a player who reads nothing would, and checks in what state the
 * party gets on and what it had to give. LeaveStanding arranges gold, pancakes and the fallen,
 * PressOn strikes the key until a fight, the road or another room is reached, and AssertGiven
 * compares what is left with the expected Toll. The order matters: AssertGiven needs the amounts
 * that LeaveStanding was given, and it has to run after PressOn.
 */
namespace FiveChairs.Game.Tests;

public class PartyCareTests
{
    private const string Home = "Place_SpawnPointVillage";
    private const string Wild = "Place_Forest";
    /// <summary>
    /// Keeps a game that goes round in circles from looping forever: the test fails with the way it
    /// took.
    /// </summary>
    private const int MostPresses = 90;

    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    private static bool IsOnTheWay => Screen == PanelStates.TravelMode || BattleManager.Instance!.InBattle;

    /// <summary>From the end of a fight to the next one, or out on the road: on his feet, and he has given only what he had to.</summary>
    [Theory]
    [InlineData("nobody stands, nothing can be paid", Wild, 0, 0, 0, Toll.Experience)]
    [InlineData("the same at home", Home, 0, 0, 0, Toll.Experience)]
    [InlineData("nobody stands, there is gold for one", Wild, 0, 800, 0, Toll.Experience)]
    [InlineData("nobody stands, there is gold for all", Wild, 0, 50_000, 0, Toll.GoldForAll)]
    [InlineData("nobody stands, the merchant has something for less", "Place_BigTown", 0, 600, 0, Toll.GoldForAll)]
    [InlineData("nobody stands, there is a pancake", Wild, 0, 0, 1, Toll.Thing)]
    [InlineData("the same with gold for all", Wild, 0, 50_000, 1, Toll.Thing)]
    [InlineData("nobody stands, the merchant talks", Home, 0, 50_000, 1, Toll.Patience)]
    [InlineData("one fell, there is gold for him", Wild, 1, 50_000, 0, Toll.Nothing)]
    [InlineData("the same at home", Home, 1, 50_000, 0, Toll.Nothing)]
    [InlineData("one fell, and nothing can be paid", Home, 1, 0, 0, Toll.Nothing)]
    [InlineData("one fell, the merchant talks", Home, 1, 0, 0, Toll.Patience)]
    [InlineData("one is badly hurt, far from an inn", Wild, 2, 2000, 0, Toll.Nothing)]
    [InlineData("one is badly hurt, beside an inn", Home, 2, 2000, 0, Toll.Nothing)]
    public void Whoever_only_presses_on_comes_to_the_next_fight_on_his_feet(string when, string place, int standing, int gold, int pancakes, Toll given)
    {
        using var game = new TestGame().StartCampaign();
        // The merchant may speak only in the rows that expect Patience; in the others he is
        // silenced, so that his help doesn't blur what was given.
        if (given != Toll.Patience)
            game.SilenceMerchant();
        var saves = SaveManager.Instance.CampaignSave!; // just begun
        saves.InitialQuestCompleted = true;
        saves.CompletedQuests.AddRange(["C1MQ00_Slay", "C1MQ01_Slay"]);
        var errand = GameLibrary.Instance.GetQuest("C1MQ02_Slay")!.Copy(); // in the forest
        (errand.QuestState, errand.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = errand;
        Journey.Current.ChangePlace(place, changeMusic: false);
        errand.QuestAlert = false;
        LeaveStanding(standing, gold, pancakes);
        // If as many stand as there are members, nobody fell. These are the rows with one badly
        // hurt, so the first member is left with a single point.
        if (standing == Party.Current.Players.Count)
            Party.Current.Players.Values[0].HpTarget = 1;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(2);
        PressOn(game, when);
        // Gold, waking things and experience are compared together, so a row with Nothing or
        // Patience fails as soon as any of the three was taken.
        AssertGiven(given, gold, pancakes, when); // the fare is paid later
        var party = Party.Current.Players.Values;
        // More than a third of the full health: with a MaxHP of 90, 30 is too little and 31 is
        // enough.
        Assert.All(party.Where(static member => !member.IsDead), static member => Assert.True(3 * member.HpTarget > member.MaxHP));
        // Experience, Patience and GoldForAll bring everybody back. Otherwise those who stood are
        // still the ones alive, but at least one: with nobody standing, a single pancake gives
        // max(1, 0) = 1.
        Assert.Equal(given is Toll.Experience or Toll.Patience or Toll.GoldForAll ? party.Count : Math.Max(1, standing), Party.Current.PlayersAlive());
    }

    /// <summary>Five at a fight that their quest brings, or in a dungeon: nobody is forgotten on the floor.</summary>
    [Theory]
    [InlineData("two fell in a dungeon, the merchant talks", "Place_Sewer", 3, 94, 0, Toll.Patience, 5, true)]
    [InlineData("the same with nobody to listen to", "Place_Sewer", 3, 94, 0, Toll.Nothing, 3, true)]
    [InlineData("most fell in a dungeon, there is gold for some", "Place_Sewer", 1, 1700, 0, Toll.GoldForAll, 5, false)]
    [InlineData("one fell in a dungeon, there is a pancake", "Place_Sewer", 4, 0, 1, Toll.Nothing, 4, true)]
    [InlineData("two fell far from a fight that needs them, and were left there", Wild, 3, 50_000, 0, Toll.GoldForAll, 5, false)]
    [InlineData("the same where it was lost", "Place_StoneAge", 3, 50_000, 0, Toll.GoldForAll, 5, false)]
    [InlineData("the same, and nothing can be paid", "Place_StoneAge", 3, 0, 0, Toll.Nothing, 3, true)]
    [InlineData("one fell where it was lost, there is a pancake", "Place_StoneAge", 4, 50_000, 1, Toll.Thing, 5, false)]
    [InlineData("most fell where it was lost", "Place_StoneAge", 2, 50_000, 0, Toll.GoldForAll, 5, false)]
    [InlineData("the same with hardly any gold", "Place_StoneAge", 2, 149, 0, Toll.Experience, 5, false)]
    [InlineData("the same with a pancake too few", "Place_StoneAge", 1, 0, 1, Toll.Experience, 5, false)]
    [InlineData("the same, and the merchant talks", "Place_StoneAge", 2, 149, 0, Toll.Patience, 4, true)]
    [InlineData("all fell where it was lost, there is gold for two", "Place_StoneAge", 0, 900, 0, Toll.Experience, 5, false)]
    public void Whoever_only_presses_on_has_all_friends_with_him_or_is_asked(string when, string place, int standing, int gold, int pancakes, Toll given, int then, bool isAsked)
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        if (given != Toll.Patience)
            game.SilenceMerchant();
        // Ordinal comparison takes the quests whose names sort before "C2MQ06", such as
        // "C1MQ02_Slay". "C2MQ06_Battle" is longer than that prefix and sorts after it, so the
        // fight itself isn't counted as done.
        SaveManager.Instance.CampaignSave!.CompletedQuests.AddRange(GameLibrary.Instance.GetAllQuests().Select(static quest => quest.Name).Where(static name => string.CompareOrdinal(name, "C2MQ06") < 0));
        GameLibrary.Instance.Places.ForEach(static known => Journey.Current.AddPlaceVisited(known.Name));
        if (place == "Place_Sewer")
            game.GoDown(place);
        else
            Journey.Current.ChangePlace(place, changeMusic: false);
        // The state is written to a copy: Failed if the party stands where the fight was lost,
        // Started anywhere else. In the sewer there is no current quest.
        var fight = GameLibrary.Instance.GetQuest("C2MQ06_Battle")!.Copy(); // in the content
        (fight.QuestState, fight.InitialChatOver) = (place == fight.WherePlaceName ? QuestState.Failed : QuestState.Started, true);
        QuestBook.Current.CurrentQuest = place == "Place_Sewer" ? null : fight;
        fight.QuestAlert = false;
        LeaveStanding(standing, gold, pancakes);
        // Has to follow LeaveStanding, because it reads who is dead. It concerns the rows outside
        // the sewer with three standing, where the two fallen count as left behind.
        foreach (var member in Party.Current.Players.Values)
            member.IsLeftBehind = standing == 3 && place != "Place_Sewer" && member.IsDead;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        // Entering the same room again keeps the index, so PressOn still sees the party in the
        // room where it began.
        if (Journey.Current.CurrentPlace is Dungeon dungeon)
            dungeon.GoToRoom(dungeon.RoomIndex); // as after a fight
        else
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(4);
        var way = PressOn(game, when);
        AssertGiven(given, gold, pancakes, $"{when}: {string.Join(", ", way)}");
        // The steps include the text of popups, so a question about those on the floor is found
        // there even if it was answered long ago. The number of living members is checked along
        // with it.
        Assert.True((then, isAsked) == (Party.Current.PlayersAlive(), way.Exists(static step => step.Contains("On the floor", StringComparison.Ordinal))), $"{when}: {string.Join(", ", way)}");
        // Without a bed more than a third of the health is enough; where there is one, it has to
        // be more than half.
        Assert.All(Party.Current.Players.Values.Where(static member => !member.IsDead), member => Assert.True((PartyCare.Bed is null ? 3 : 2) * member.HpTarget > member.MaxHP, $"{when}: {string.Join(", ", way)}"));
    }

    [Fact]
    public void Whoever_only_presses_on_leads_a_worn_out_party_out_of_a_dungeon_and_to_bed()
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        var dungeon = game.GoDown("Place_Sewer");
        foreach (var member in Party.Current.Players.Values)
            member.SetHealth(member.MaxHP / 2, instant: true); // as gold raises the fallen
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        dungeon.GoToRoom(dungeon.RoomIndex);
        game.Advance(4);
        // Stops outside the dungeon at a place with an inn, or after 45 presses. Running out isn't
        // a failure in itself; what counts is that the inn is then the only offer advised.
        for (var presses = 0; presses < MostPresses / 2 && Journey.Current.CurrentPlace is not { IsDungeon: false, Elements.HaveInn: true }; presses++)
        {
            game.Strike(Key.Enter);
            game.Advance(0.3f);
        }

        Assert.Equal(MasterOffer.Inn, Assert.Single(new MasterMenu().Offers, static offer => offer.IsAdvised).Offer);
    }

    /// <summary>
    /// The first members in the order of the party stay on their feet, and those from index
    /// standing on die. Each gets level 10 and 60 percent of the experience for the next level, so
    /// that a loss down to zero can be told apart. Healing comes before dying, or it would undo the
    /// deaths.
    /// </summary>
    private static void LeaveStanding(int standing, int gold, int pancakes)
    {
        SaveManager.Instance.SharedSave.Gold = gold;
        if (pancakes > 0)
            Bag.Current.AddItemToInventory(TestGame.Thing("Wake-Up Pancake"), pancakes);
        foreach (var (index, member) in Party.Current.Players.Values.Index())
        {
            (member.Level, member.Experience) = (10, (int)(0.6f * Helper.ExpToNextLevel(10)));
            member.FullHeal();
            if (index >= standing)
                member.Die();
        }
    }

    /// <summary>And nothing else.</summary>
    private static void AssertGiven(Toll given, int gold, int pancakes, string when) => Assert.True(
        (given == Toll.GoldForAll, given == Toll.Thing, given == Toll.Experience) == (SaveManager.Instance.SharedSave.Gold < gold,
            Bag.Current.ItemInventory.Where(static held => Revival.Wakes(held.Key)).Sum(static held => held.Value) < pancakes, Party.Current.Players.Values.All(static member => member.Experience == 0)),
        when);

    /// <summary>Until the next fight, the road or the next room.</summary>
    private static List<string> PressOn(TestGame game, string when)
    {
        List<string> way = [];
        // Stays null outside a dungeon.
        var room = (Journey.Current.CurrentPlace as Dungeon)?.RoomIndex;
        // Another room ends the loop only if there is one: on leaving the dungeon the index
        // becomes null, and the pressing goes on until a fight or the road.
        while (!IsOnTheWay && (Journey.Current.CurrentPlace as Dungeon)?.RoomIndex is var now && (now is null || now == room))
        {
            Assert.True(way.Count < MostPresses, $"{when}: {string.Join(", ", way)}");
            // Takes the longest visible label of an open popup for its question, as the captions
            // of buttons are shorter. Without a popup it is null and leaves a gap in the step.
            var question = game.Scene.Root.FindBelow<Popup>(hiddenToo: false)?.Object.AllBelow<Label>(hiddenToo: false).MaxBy(static label => label.Text.Length)?.Text;
            // Noted before the key is struck, so each step names the screen, the question and the
            // button that the press then answers.
            way.Add($"{Screen} {question} {ControllerSelector.Instance.CurrentSelection?.Text}");
            game.Strike(Key.Enter);
            game.Advance(0.3f);
        }

        return way;
    }
}
