/*
 * Checks the advice for a party in trouble: train before a quest that is too hard, leave a dungeon
 * when too hurt, and fetch the fallen before a quest is paid. Each test puts quest, place, levels
 * and health into the global state and then asks Training, PartyCare or a new MasterMenu, which
 * judge by that state. The quests are copies from the library, so their state can be changed.
 */
namespace FiveChairs.Game.Tests;

public class EasierFightTests
{
    private const string Lost = "Place_StoneAge";

    /// <summary>Five with bare hands, before a boss.</summary>
    [Theory]
    [InlineData("before it is taken, since it begins at once", -3, -1, Lost, true)]
    [InlineData("the same from afar", -3, -1, "Place_Bridge", true)]
    [InlineData("the same, of its level", 0, -1, Lost, false)]
    [InlineData("lost for the first time", -3, 1, Lost, true)]
    [InlineData("at home after it", -3, 1, "Place_SpawnPointVillage", true)]
    [InlineData("hopeless from the start", -3, 0, Lost, true)]
    [InlineData("of the quest's level by now", 0, 2, Lost, false)]
    [InlineData("far stronger", 3, 9, Lost, false)]
    public void Whoever_is_too_weak_for_his_quest_is_led_to_fights_that_he_can_win(string when, int above, int defeats, string place, bool isLed)
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        // Names are compared by their characters, so the quests that sort before this one count as
        // done and the campaign stands right at it.
        SaveManager.Instance.CampaignSave!.CompletedQuests.AddRange(GameLibrary.Instance.GetAllQuests().Select(static quest => quest.Name).Where(static name => string.CompareOrdinal(name, "C2MQ06") < 0));
        // With each place visited, the choice of a training ground isn't limited by what the party
        // has seen.
        GameLibrary.Instance.Places.ForEach(static known => Journey.Current.AddPlaceVisited(known.Name));
        Journey.Current.ChangePlace(place, changeMusic: false);
        var quest = GameLibrary.Instance.GetQuest("C2MQ06_Battle")!.Copy(); // in the content
        (quest.QuestState, quest.InitialChatOver, quest.NumPartyDeaths) = (QuestState.Failed, true, defeats);
        // Negative defeats stand for a quest that has not been taken yet, so there is no current
        // one.
        QuestBook.Current.CurrentQuest = defeats < 0 ? null : quest;
        foreach (var member in Party.Current.Players.Values)
        {
            // The level is counted from the quest's: -3 means three below it. Healing comes after
            // it, so that health fits the new level.
            member.Level = quest.Level + above;
            member.FullHeal();
        }

        Assert.True(isLed == Training.Place is not null, $"{when}: {Training.Place}");
        if (Training.Place is not { } ground)
            return;
        // If the ground lies elsewhere, the map has to propose it as the destination without being
        // told.
        if (ground != Journey.Current.Place)
            Assert.Equal(ground, Destination.Choose(null));
        // Exactly one offer may be advised: to fight if the party already stands on the ground,
        // else to open the map.
        Assert.Equal(ground == place ? MasterOffer.Battle : MasterOffer.Map, Assert.Single(new MasterMenu().Offers, static offer => offer.IsAdvised).Offer);
        // The ground must hold at least one monster that the party can meet without losing
        // anybody.
        Assert.Contains(GameLibrary.Instance.GetPlace(ground, returnDefaultIfNull: false)!.GetMonsters().OfType<MonsterCharacter>(), static monster => BattleProspect.OutlookAt(DangerOf(monster)) == BattleOutlook.NobodyFalls);
    }

    [Theory]
    [InlineData(40, 0.5f, false)] // strong enough for the rest, which would begin anew
    [InlineData(20, 0.1f, true)]
    [InlineData(40, 0.3f, true)] // one blow could fell them, whatever is behind the door
    [InlineData(40, 0.02f, true)]
    [InlineData(10, 1, false)] // no bed makes it any better
    public void Whoever_is_too_hurt_for_what_a_dungeon_ends_with_leaves_it(int level, float health, bool leaves)
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        var quest = GameLibrary.Instance.GetQuest("C3MQ05_Dungeon")!.Copy(); // in the content
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = quest;
        game.GoDown(quest.WherePlaceName);
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = level;
            // The level is set before health, which is a share of the maximum, cut to a whole
            // number. At level 40 half is enough to stay, but 0.3 is not.
            member.SetHealth((int)(health * member.MaxHP), instant: true);
        }

        Assert.Equal(leaves, PartyCare.IsWayOutFirst(beforeDanger: false));
    }

    [Theory]
    [InlineData(5000, true)]
    [InlineData(0, false)] // then the quest pays for it
    public void Before_a_quest_is_paid_friends_get_up_since_who_lies_there_learns_nothing(int gold, bool isGraveFirst)
    {
        using var game = new TestGame().StartWithParty(guests: 0, gold).SilenceMerchant();
        var quest = GameLibrary.Instance.GetQuest("C2MQ06_Battle")!.Copy(); // in the content
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Completed, true);
        QuestBook.Current.CurrentQuest = quest;
        // The party stands where the quest is paid, so payment and grave compete for the advice.
        Journey.Current.ChangePlace(quest.DeliveryPlaceName, changeMusic: false);
        var fallen = Party.Current.Players.Values[0];
        fallen.Level = 10;
        fallen.Die();
        fallen.IsLeftBehind = true;
        var menu = new MasterMenu();
        // One of the two holds, never both: with 5000 gold the grave comes first and the quest is
        // not advised, with none it is the other way round.
        Assert.Equal((isGraveFirst, !isGraveFirst), (menu.IsGraveFirst, menu.Offers.Any(static offer => offer is { Offer: MasterOffer.Quests, IsAdvised: true })));
    }

    private static float DangerOf(MonsterCharacter template)
    {
        // The template belongs to the place, so a copy is prepared for the fight. The danger is
        // that of meeting this one monster alone.
        var monster = (MonsterCharacter)template.Copy();
        monster.InitializeMonster();
        return new BattleProspect([monster]).Danger;
    }
}
