/*
 * Plays the game with little more than the Enter key and checks that it still gets somewhere. The
 * tests prepare a party, its gold and its quests, mostly through Take, which starts a quest and
 * opens the game master's menu. PressOn then strikes Enter beat by beat until a condition holds,
 * and fails when the same situation returns too often. The test of the whole first chapter has a
 * loop of its own with a time limit. The managers are reached through static properties, so a test
 * creates its TestGame before it touches them.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Whoever does nothing but press on comes through his quest.</summary>
public class PressOnTests
{
    private const float Beat = 1;
    /// <summary>
    /// The count has to stay below this, so a situation may be seen seven times and the eighth
    /// sighting fails.
    /// </summary>
    private const int MostReturns = 8;
    private const int MostMinutes = 45; // of the game's time

    [Theory]
    [InlineData(1075)] // a friend can be paid
    [InlineData(0)]
    public void Two_beginners_before_trolls_get_help_first(int gold)
    {
        using var game = new TestGame().StartCampaign();
        var save = SaveManager.Instance.CampaignSave!; // just begun
        save.InitialQuestCompleted = true;
        save.CompletedQuests.AddRange(["C1MQ00_Slay", "C1MQ01_Slay", "C1MQ02_Slay", "C1MQ03_Collect"]);
        SaveManager.Instance.SharedSave.Gold = gold;
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 3;
            member.FullHeal();
        }

        Party.Current.EnableAvailableChairs(false);
        Take("C1MQ10_Slay");
        // The pattern also matches when there is no current quest, so pressing ends whether the
        // quest was completed, has failed or was put away.
        PressOn(game, static () => QuestBook.Current.CurrentQuest is not { QuestState: QuestState.Started });
        // An ended quest proves too little: the two beginners must have found company on the way,
        // with gold and without.
        Assert.True(Party.Current.Players.Count > 2);
    }

    [Fact]
    public void Whoever_is_worn_out_sleeps_before_he_takes_a_quest_that_begins_with_a_fight()
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        // Ordinal order stands in for the order of the story: "C2MQ05_Travel" sorts before
        // "C2MQ06" and counts as done, while "C2MQ06_Battle" is longer than the prefix, sorts
        // after it and stays open.
        SaveManager.Instance.CampaignSave!.CompletedQuests.AddRange(GameLibrary.Instance.GetAllQuests().Select(static quest => quest.Name).Where(static name => string.CompareOrdinal(name, "C2MQ06") < 0));
        Journey.Current.ChangePlace(GameLibrary.Instance.GetQuest("C2MQ06_Battle")!.OriginPlaceName, changeMusic: false); // in the content
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 15;
            member.FullHeal();
            // Comes after FullHeal, so that nothing the heal restores can hide the empty mana this
            // test is about.
            member.SetMana(0, instant: true);
        }

        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        // Stops as soon as a fight has begun. Mana that is full at this moment must have come back
        // before the fight.
        PressOn(game, static () => BattleManager.Instance!.InBattle);
        Assert.All(Party.Current.Players.Values, static member => Assert.Equal(member.MaxMP, member.MpTarget));
    }

    /// <summary>Gold is wanted here or elsewhere, the journey was made; there is something to do first.</summary>
    [Theory]
    [InlineData("C4MQ01_Bribe", QuestState.Started, "Place_BigTown", false)]
    [InlineData("C4MQ01_Bribe", QuestState.Failed, "Place_AirDocks", false)]
    [InlineData("C2MQ05_Travel", QuestState.Completed, "Place_SpawnPointVillage", true)]
    public void Before_the_quest_goes_on_gold_is_earned_and_the_worn_out_sleep(string name, QuestState state, string place, bool isWornOut)
    {
        const int Gold = 490;
        using var game = new TestGame().StartWithParty(guests: 0, Gold);
        GameLibrary.Instance.Places.ForEach(static known => Journey.Current.AddPlaceVisited(known.Name));
        Take(name);
        // Has to follow Take, which moves the party to the quest's own place and would overwrite
        // the one given here.
        Journey.Current.ChangePlace(place, changeMusic: false);
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 15;
            member.FullHeal();
            if (isWornOut)
                member.SetHealth(1, instant: true);
        }

        // Take leaves the quest Started, so the state of this case is set afterwards and the menu
        // is opened once more to see it.
        QuestBook.Current.CurrentQuest!.QuestState = state;
        // The game master's menu is showing already since Take; the way over Background makes the
        // next trigger a real change of panel.
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        // The worn-out are done when no night is needed any more, the others when they own more
        // than the 490 they began with. Without a shared save the comparison with null is false
        // and pressing goes on.
        PressOn(game, () => isWornOut ? !Night.IsNeeded : SaveManager.Shared?.Gold > Gold);
    }

    /// <summary>One part of the lamp is for sale, the other one only oozes have.</summary>
    [Theory]
    [InlineData(5000, false)]
    [InlineData(5000, true)]
    [InlineData(0, false)]
    public void What_a_quest_wants_made_is_bought_won_and_made(int gold, bool isBagFull)
    {
        using var game = new TestGame().StartCampaign();
        var save = SaveManager.Instance.CampaignSave!; // just begun
        save.InitialQuestCompleted = true;
        save.CompletedQuests.AddRange(GameLibrary.Instance.GetAllQuests().Select(static quest => quest.Name).Where(static name => string.CompareOrdinal(name, "C2MQ04") < 0));
        GameLibrary.Instance.Places.ForEach(static place => Journey.Current.AddPlaceVisited(place.Name));
        Journey.Current.AddRecipeUnlocked("Wet Lamp");
        SaveManager.Instance.SharedSave.Gold = gold;
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 15;
            member.FullHeal();
        }

        // Puts in one piece of another equippable item each round until the bag reports itself
        // full; if the library had too few of them, ElementAt would throw. With isBagFull false
        // the loop doesn't run at all.
        for (var i = 0; isBagFull && !Bag.Current.InventoryFull; i++)
            Bag.Current.AddItemToInventory(GameLibrary.Instance.Items.Where(static item => item.IsEquippable).ElementAt(i), 1);
        Take("C2MQ04_Craft");
        PressOn(game, static () => QuestBook.Current.CurrentQuest is not { QuestState: QuestState.Started });
    }

    [Fact]
    public void It_leads_from_a_new_game_into_the_second_chapter_and_costs_no_experience()
    {
        using var game = new TestGame().RollFreely();
        game.StartGame();
        Dictionary<string, int> learnt = [];
        while (!QuestBook.Current.IsQuestCompleted("C2MQ01_Travel"))
        {
            // Bounds the loop at 45 * 60 = 2700 on the game's clock; the message names the panel,
            // the focus and the quest where it got stuck.
            Assert.True(game.Scene.Clock.Real < MostMinutes * 60, $"{ScreenHelper.Instance.CurrentPanelState}, {ControllerSelector.Instance.CurrentSelection?.Name}, {QuestBook.Current.CurrentQuest?.Name}");
            game.Strike(Key.Enter);
            game.Advance(Beat);
            // Experience is compared only outside a fight. Without a BattleManager the pattern
            // fails too, and nobody is looked at.
            foreach (var member in BattleManager.Instance is { InBattle: false } ? Party.Current.Players.Values : [])
            {
                // Adds up what all earlier levels cost, so that a new level doesn't look like a
                // loss. At base level 3 with 40 experience it is the cost of levels 1 and 2 plus
                // 40; at level 1 the range is empty and only the 40 count.
                var now = Enumerable.Range(1, member.BaseLevel - 1).Sum(Helper.ExpToNextLevel) + member.Experience;
                Assert.True(now >= learnt.GetValueOrDefault(member.Name), $"{member.Name} has forgotten something at {Journey.Current.Place}");
                learnt[member.Name] = now;
            }
        }
    }

    /// <summary>Where it goes on, with its first talk over.</summary>
    private static void Take(string name)
    {
        // The state is changed below, so this works on a copy and not on the quest the library
        // hands out.
        var quest = GameLibrary.Instance.GetQuest(name)!.Copy(); // in the content
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = quest;
        Journey.Current.ChangePlace(quest.WherePlaceName, changeMusic: false);
        // Cleared after the move and before the menu opens, so that an alert raised on the way
        // can't get in between.
        quest.QuestAlert = false;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
    }

    /// <summary>Nothing may come back again and again while nothing was gained or lost.</summary>
    private static void PressOn(TestGame game, Func<bool> isDone)
    {
        Dictionary<string, int> seen = [];
        while (!isDone())
        {
            game.Strike(Key.Enter);
            game.Advance(Beat);
            // Fights and journeys aren't counted: the snapshot below holds neither a monster's
            // health nor the way travelled, so real progress there would look like standing still.
            if (BattleManager.Instance!.InBattle || ScreenHelper.Instance.CurrentPanelState == PanelStates.TravelMode)
                continue;
            var quest = QuestBook.Current.CurrentQuest;
            var party = Party.Current.Players.Values.Select(static member => $"{member.Name} {member.Level} {member.Experience} {member.HpTarget}");
            // Whatever counts as progress must be part of this text. One more gold or one lost
            // health point makes a new key whose count starts at 1; leave a value out, and a slow
            // but useful round looks like a circle.
            var now = $"{ScreenHelper.Instance.CurrentPanelState}, {TestGame.Said}, {ControllerSelector.Instance.CurrentSelection?.Name}, {quest?.Name} {quest?.CurrentHowMany}, {MonsterManager.Current.MonstersAlive} monsters, {SaveManager.Shared?.Gold} gold, {string.Join(", ", party)}";
            seen.AddOrIncrement(now, 1);
            Assert.True(seen[now] < MostReturns, $"Again and again: {now}");
        }
    }
}
