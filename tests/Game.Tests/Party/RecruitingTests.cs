/*
 * Covers hiring and changing friends: what they cost, who is on offer, which healers would be
 * missing, and what happens to chairs and worn things. Most of it asks Recruiting directly, while
 * the test about forgetting goes through the tavern screen. StartCampaign seats the first two
 * members, and StartWithParty fills the table and adds guests at the bar. The outcome depends on
 * shared state, above all the party, the gold and the completed quests, so each test builds its
 * own game.
 */
namespace FiveChairs.Game.Tests;

public sealed class RecruitingTests
{
    /// <summary>
    /// Prices go in steps of 70. For two members that is 10 steps; a quarter off leaves 7.5,
    /// rounded to 8, and 8 * 70 = 560. The last row starts from 250 steps, the same as for four
    /// members, so the price no longer rises there. Both halves round to an even number, so the
    /// rows don't tell apart the two usual ways of rounding.
    /// </summary>
    [Theory]
    [InlineData(0, 0f, 0)]
    [InlineData(1, 0f, 0)]
    [InlineData(2, 0f, 700)]
    [InlineData(2, 0.25f, 560)] // 7.5 steps become 8
    [InlineData(3, 0f, 5600)]
    [InlineData(4, 0f, 17500)]
    [InlineData(5, 0.25f, 13160)] // 187.5 become 188
    public void Each_friend_asks_for_more_than_the_last(int party, float discount, int gold)
    {
        using var game = new TestGame();
        // Read for what the getter does; the value itself isn't needed.
        _ = game.Table;
        for (var i = 0; i < party; i++)
            game.Member($"{i}");
        var friend = new PlayerCharacter { Name = "Friend" };
        // The discount belongs to the friend who is asking, not to somebody already in the party.
        if (discount > 0)
            TestGame.Skill(friend, "Charming", 1, (SkillsEnum.LessPlayerCost, discount)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        Assert.Equal(gold, Recruiting.NewCharacterCost(friend));
    }

    [Fact]
    public void The_prices_that_the_game_names_are_the_prices()
    {
        using var game = new TestGame().StartCampaign();
        var friend = new PlayerCharacter { Name = "Friend" };
        // The space in front keeps 700 from being found inside a longer number such as 1700.
        Assert.Contains($" {Recruiting.NewCharacterCost(friend)} gold", Texts.Current.Get("C1MQ02_Slay_FollowUp_Initial_3", "FiveChairs"), StringComparison.Ordinal);
        // Two are seated already, so the first price is the one for a party of two. Each pass adds
        // a member only after its check, which moves on to the next price.
        for (var chair = 2; chair < Constants.MaxPlayerCharacters; chair++)
        {
            Assert.Contains($" {Helper.NumberToHuman(Recruiting.NewCharacterCost(friend))}", Texts.Current.Get("Page_4_0_Text", "Handbook"), StringComparison.Ordinal);
            game.Member($"{chair}");
        }
    }

    [Fact]
    public void Nobody_sits_at_the_table_twice_and_no_class_is_played_twice()
    {
        using var game = new TestGame().StartCampaign();
        var library = GameLibrary.Instance;
        var member = Party.Current.Players.Values[0];
        var (person, type) = (library.PlayerTypes.Find(p => p.Name == member.Name)!, library.FindClass(member.CharacterClass.Name)!); // of the first party
        Assert.False(Recruiting.IsOffered(person, replaced: null) || Recruiting.IsOffered(type, replaced: null));
        // The member being replaced doesn't block his own person and class, so he may be rebuilt
        // as he was.
        Assert.True(Recruiting.IsOffered(person, replaced: member) && Recruiting.IsOffered(type, replaced: member));

        var free = library.PlayerTypes.Find(p => Recruiting.IsOffered(p, replaced: null))!; // eight are left
        free.QuestPreRequisite = ["Never", "Once"];
        Assert.False(Recruiting.IsOffered(free, replaced: null));
        SaveManager.Shared!.AllTimeCompletedQuests.Add("Once"); // any one of them will do
        Assert.True(Recruiting.IsOffered(free, replaced: null));
    }

    [Fact]
    public void A_table_without_a_healer_is_named()
    {
        using var game = new TestGame().StartCampaign();
        var thief = GameLibrary.Instance.FindClass("Class-Thief")!; // known
        var cleric = Party.Current.AllPlayers.Find(static member => member.CharacterClass.ClassName == "Cleric"); // of the first party
        // Nothing is missing as long as the cleric stays.
        Assert.Empty(Recruiting.HealersMissingWith(thief, replaced: null));
        // With the cleric replaced by a thief nobody heals, and the answer lists the classes that
        // could.
        Assert.Contains(cleric!.CharacterClass.Name, Recruiting.HealersMissingWith(thief, replaced: cleric).Select(static type => type.Name));
        Assert.Empty(Recruiting.HealersMissingWith(cleric.CharacterClass, replaced: cleric));

        // Now the healer is gone from the table itself, so even adding somebody without replacing
        // anyone gives a warning.
        Party.Current.Players.Remove(cleric.SeatIndex);
        Assert.NotEmpty(Recruiting.HealersMissingWith(thief, replaced: null));
        SaveManager.Campaign!.FiveChairsQuest = "any";
        Assert.Empty(Recruiting.HealersMissingWith(thief, replaced: null)); // somebody else may yet take a chair
    }

    [Fact]
    public void A_taken_chair_costs_nothing()
    {
        using var game = new TestGame().StartCampaign();
        var library = GameLibrary.Instance;
        SaveManager.Shared!.Gold = 5000;
        var taken = Party.Current.Players.Values[0].SeatIndex;
        // Recruit answers null when the chair is taken, and it does so before any gold is spent.
        Assert.Null(Recruiting.Recruit(library.PlayerTypes[0], library.PlayerClasses[0], library.PlayerRaces[0], taken));
        Assert.Equal((5000, 2), (SaveManager.Shared.Gold, Party.Current.AllPlayers.Count));
    }

    [Fact]
    public void A_party_without_fame_waits_for_chairs()
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        // Enough for the whole table: 700 + 5600 + 17500 = 23800.
        SaveManager.Shared!.Gold = 100_000;
        // Goes over all chairs, also the two that are taken, where Recruit does nothing. Person
        // and type are looked up in each pass, since whoever was hired is no longer on offer.
        for (var chair = 0; chair < Constants.MaxPlayerCharacters; chair++)
        {
            var person = GameLibrary.Instance.PlayerTypes.Find(static p => Recruiting.IsOffered(p, null))!; // ten people, thirteen classes
            var type = GameLibrary.Instance.PlayerClasses.Find(static c => Recruiting.IsOffered(c, null))!;
            Recruiting.Recruit(person, type, GameLibrary.Instance.PlayerRaces[0], chair);
        }

        Party.Current.EnableAvailableChairs(false); // as whenever the campaign is continued
        // Whatever the loop managed to hire, only the first two keep a seat while the quest that
        // unlocks the table isn't completed.
        Assert.Equal(2, Party.Current.Players.Count);
        Assert.All(Party.Current.Players.Values, static member => Assert.True(member.IsActiveInScene, member.Name));
    }

    [Fact]
    public void Who_forgets_where_the_fourth_ring_went_gives_it_back()
    {
        using var game = new TestGame().StartWithParty(guests: 1);
        var guest = Party.Current.TavernPlayers[0];
        // Adds one slot to the usual three, so the fourth ring fits only as long as this skill is
        // known.
        TestGame.Skill(guest, "Deep Pockets", 1, (SkillsEnum.ExtraTrinketSlots, 1)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        for (var ring = 1; ring <= 4; ring++)
            guest.Equipment.EquipItem(TestGame.Thing($"Ring {ring}", ItemType.Trinket), -1, load: false, fromInventory: false);
        Assert.Equal(4, guest.EquippedItemsCount);

        // Chairs are 0 to 4, so 5 stands for the first guest at the bar.
        game.OpenScreens(5, PanelStates.Tavern);
        game.Press("Tavern_Reset_Button");
        game.Press("Button-Ok");
        Assert.Equal((3, 3), (guest.EquippedItemsCount, guest.Trinkets.Length));
        Assert.Contains(Bag.Current.ItemInventory.Keys, static item => item.Name == "Ring 4");
        // The button is brought up to date in a frame; without it the press below could still find
        // it enabled.
        game.Frame();
        Assert.Throws<InvalidOperationException>(() => game.Press("Tavern_Reset_Button")); // nothing is left to forget
    }

    [Fact]
    public void A_party_that_has_grown_keeps_its_chairs_when_it_gives_the_next_quest_up()
    {
        using var game = new TestGame().StartWithParty();
        var session = GameManager.Instance;
        // The quest that follows the one which unlocked the chairs.
        var next = GameLibrary.Instance.GetAllQuests().Find(quest => quest.PreviousQuestName == session.CurrentCampaign!.PartyUnlockQuest)!; // in the content
        QuestBook.Current.TakeQuest(next);
        MasterManager.Instance!.AbandonQuest();
        // Giving up a quest also takes back the completion of the one before it, here the very
        // quest that unlocked the chairs.
        Assert.False(QuestBook.Current.IsQuestCompleted(next.PreviousQuestName));
        Party.Current.EnableAvailableChairs(false); // as whenever the campaign is continued
        // The chairs stay although the unlocking quest is open again.
        Assert.All(Party.Current.Players.Values, static member => Assert.True(member.IsActiveInScene, member.Name));
        Assert.EndsWith("_again", Script.Line($"{next.PreviousQuestName}_End_2", next.Sheet).Key, StringComparison.Ordinal); // there are no more chairs to come
    }
}
