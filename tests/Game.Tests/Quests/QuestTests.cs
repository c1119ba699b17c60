namespace FiveChairs.Game.Tests;

public class QuestTests
{
    private const QuestPlaces Home = QuestPlaces.Place_SpawnPointVillage;

    private static GameManager Session => GameManager.Instance;

    private static int Held(string item) => Session.ItemInventory.GetValueOrDefault(GameLibrary.Instance.FindItem(item)!); // in the content

    /// <summary>One of each kind.</summary>
    public static TheoryData<Quest> Kinds =>
    [
        new() { QuestType = QuestType.Slay, What = "Boar", HowMany = 2 },
        new() { QuestType = QuestType.Collect, What = "Lettuce", HowMany = 2, MonstersThatDrop = ["Rat"] },
        new() { QuestType = QuestType.Rescue, What = "Cat" },
        new() { QuestType = QuestType.Escort, What = "Cat" },
        new() { QuestType = QuestType.Deliver, What = "Cat" },
        new() { QuestType = QuestType.Travel },
        new() { QuestType = QuestType.Battle, BattleNames = ["Goblin", "Rat"] },
        new() { QuestType = QuestType.Bribe, HowMany = 5 },
        new() { QuestType = QuestType.Option },
        new() { QuestType = QuestType.Waves, Waves = [new() { Monsters = ["Rat"] }, new() { Monsters = ["Rat", "Goblin"] }] },
    ];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Every_kind_can_be_taken_done_and_delivered_and_pays_once(Quest template)
    {
        Place(template, "Errand");
        template.PrizeItemName = "Carrot";
        using var game = new TestGame().StartAdventure(template);
        SaveManager.Instance.SharedSave.Gold = 5;
        var paid = 0;
        StatsCenter.Events.GoldGainedEvent += gain => paid += gain is { SourceType: "quest_reward", Amount: > 0 } ? 1 : 0;
        Session.TakeQuest(template);
        game.PlayUntil(static () => Session.IsQuestCompleted("Errand") && ScreenHelper.Instance.CurrentPanelState == PanelStates.Background, "delivery");
        Assert.Equal((1, 1), (paid, Held("Carrot")));
        Assert.Null(Session.CurrentQuest);
        Assert.Equal(0, Held("Lettuce"));
    }

    private static Quest Place(Quest quest, string name, QuestPlaces at = QuestPlaces.Place_Meadows)
    {
        (quest.Name, quest.OriginPlace, quest.WherePlace, quest.DeliveryPlace) = (name, Home, at, Home);
        return quest;
    }
}
