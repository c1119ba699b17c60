namespace FiveChairs.Game.Tests;

public class MasterMenuTests
{
    private const string Home = "Place_SpawnPointVillage";

    private static string Offered => string.Join(' ', new MasterMenu().Offers.Select(static offer => offer.IsAdvised ? $"{offer.Offer}!" : $"{offer.Offer}"));

    [Fact]
    public void A_hurt_party_is_sent_to_bed_before_all_else()
    {
        using var game = Visit(new() { HaveInn = true, HaveCrafting = true });
        Assert.Equal("Map! Crafting Stash Inn", Offered);
        foreach (var member in Party.Current.Players.Values)
            member.HpTarget = 1;
        Assert.Equal("Map Crafting Stash Inn!", Offered);
        QuestBook.Current.CurrentQuest = new() { QuestAlert = true };
        Assert.Equal("Quests! Map Crafting Stash Inn", Offered); // there is news
    }

    [Theory]
    [InlineData("C1MQ01_Slay")]
    [InlineData("C1MQ03_Collect")]
    public void Where_the_quest_hunts_he_advises_to_fight(string name)
    {
        using var game = new TestGame().StartCampaign();
        var quest = GameLibrary.Instance.GetQuest(name)!.Copy(); // in the content
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = quest;
        Journey.Current.ChangePlace(quest.WherePlaceName, changeMusic: false);
        quest.QuestAlert = false;
        Assert.Contains("Battle!", Offered, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("Place_Swamp", "Map!")] // something else hangs there
    [InlineData("Place_Graveyard", "Quests!")] // here the story goes on
    [InlineData(Home, "Quests!")]
    public void Between_two_quests_he_advises_what_leads_on_with_the_story(string place, string advice)
    {
        using var game = new TestGame().StartCampaign();
        var campaign = SaveManager.Instance.CampaignSave!; // just begun
        campaign.InitialQuestCompleted = true;
        campaign.CompletedQuests.AddRange(GameLibrary.Instance.GetAllQuests().Select(static quest => quest.Name).Where(static name => name.StartsWith("C1MQ", StringComparison.Ordinal)));
        campaign.CompletedQuests.AddRange(["C2MQ01_Travel", "C2MQ02_Slay"]);
        QuestBook.Current.CurrentQuest = null;
        Journey.Current.ChangePlace(place, changeMusic: false);
        Assert.Contains("Quests", Offered, StringComparison.Ordinal);
        Assert.Equal([advice], Offered.Split(' ').Where(static offer => offer.EndsWith('!')));
    }

    // The main story waits in the Desert.
    [Theory]
    [InlineData("C4MQ06_Slay", "Place_AirDocks", "Quests!", "Place_Desert")] // an adventure begins here
    [InlineData("C4MQ06_Slay", "Place_OrientingVillage", "Map!", "Place_Desert")]
    [InlineData("C4MQ06_Slay E1C1MQ01_Unlock E1C2MQ01_Travel", "Place_OrientingVillage", "Quests!", null)] // and goes on
    [InlineData("C4MQ06_Slay E1C1MQ01_Unlock E1C2MQ01_Travel", "Place_BambooForest", "Map!", "Place_OrientingVillage")]
    [InlineData("C4MQ06_Slay E1C1MQ01_Unlock E1C2MQ01_Travel", "Place_AirDocks", "Map!", "Place_OrientingVillage")] // before another one begins
    [InlineData("C4MQ06_Slay E1C1MQ01_Unlock E1C2MQ01_Travel", "Place_Desert", "Quests!", null)] // whoever comes here by himself wants the story
    [InlineData("E1C1MQ01_Unlock E1C2MQ01_Travel C4MQ06_Slay", "Place_BambooForest", "Map!", "Place_Desert")] // left for later
    public void An_adventure_that_the_party_is_in_the_middle_of_goes_on_before_the_story(string done, string place, string advice, string? goal)
    {
        using var game = new TestGame().StartCampaign();
        var campaign = SaveManager.Instance.CampaignSave!; // just begun
        campaign.InitialQuestCompleted = true;
        campaign.CompletedQuests.AddRange(GameLibrary.Instance.GetAllQuests().Select(static quest => quest.Name).Where(static name => string.CompareOrdinal(name, "C4MQ06") < 0));
        campaign.CompletedQuests.AddRange(done.Split(' '));
        GameLibrary.Instance.Places.ForEach(static place => Journey.Current.AddPlaceVisited(place.Name));
        QuestBook.Current.CurrentQuest = null;
        Journey.Current.ChangePlace(place, changeMusic: false);
        Assert.Equal([advice], Offered.Split(' ').Where(static offer => offer.EndsWith('!')));
        Assert.Equal(goal, Destination.Choose(null));
    }

    [Fact]
    public void Whoever_counts_the_first_quest_as_done_can_leave_the_room_where_it_begins()
    {
        using var game = new TestGame().StartCampaign();
        var saves = SaveManager.Instance.CampaignSave!; // just begun
        saves.TutorialShown = false;
        QuestBook.Current.CurrentQuest = null;
        Journey.Current.ChangePlace(Journey.MenuPlace, changeMusic: false);
        QuestBook.Current.MarkAsDone(GameLibrary.Instance.GetQuest("C1MQ00_Slay")!); // in the content
        Assert.Contains("Map!", Offered, StringComparison.Ordinal);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Frame();
        Assert.Equal((Home, true), (Journey.Current.Place, saves.TutorialShown)); // it goes on there next time, too
    }

    [Fact]
    public void Something_that_befalls_the_party_leaves_little_choice()
    {
        using var game = Visit(new() { HaveInn = true, HaveCrafting = true });
        TableState.Current?.InSecretEncounter = true;
        Assert.Equal("SecretEncounter Rest", Offered);
    }

    [Fact]
    public void The_fallen_can_only_leave_home()
    {
        using var game = Visit(new() { HaveInn = true });
        Party.Current.Players.Values[0].Die();
        Party.Current.Players.Values[1].Die();
        Assert.Equal("Map", Offered); // first to the gravestones
        Journey.Current.ChangePlace("Elsewhere", changeMusic: false);
        Assert.Equal("", Offered);
    }

    [Fact]
    public void Who_is_left_alone_in_the_wild_is_sent_home()
    {
        using var game = Visit(new());
        Journey.Current.ChangePlace("Elsewhere", changeMusic: false);
        Party.Current.Players.Values[0].Die();
        Assert.Equal("Map Rest", Offered); // beginners get up for nothing
        Party.Current.Players.Values[0].Level = 10;
        Assert.Equal(("Map! Rest", "Master_GoHome"), (Offered, new MasterMenu().Advice));
    }

    [Fact]
    public void Nobody_is_sent_from_home_straight_back_with_two_dead()
    {
        using var game = Visit(new() { HaveInn = true });
        game.Member("Third");
        foreach (var member in Party.Current.Players.Values.Take(2))
        {
            member.Level = 10;
            member.Die();
        }

        Assert.Equal(("Map Stash Inn", "Master_TapOnGrave"), (Offered, new MasterMenu().Advice));
    }

    /// <summary>Two at home after their first quest.</summary>
    private static TestGame Visit(PlaceElements here)
    {
        var game = new TestGame();
        game.PlayThrough(0);
        game.Member();
        game.Member("Oswin");
        Place[] places = [new() { Name = Home, Elements = here }, new() { Name = "Elsewhere" }];
        foreach (var place in places)
            place.Elements.CanBattle = place.Elements.HaveMobileShop = false;
        TestGame.Know(places);
        GameManager.Instance.CurrentCampaign?.InitialPlace = Home;
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        Journey.Current.ChangePlace(Home, changeMusic: false);
        return game;
    }
}
