using static FiveChairs.Game.AchievementID;

namespace FiveChairs.Game;

/// <summary>What must be counted for an achievement, and the diamonds that it brings.</summary>
public sealed record Achievement(AchievementID Id, int Diamonds, int Target = 1);

public static class AchievementTable
{
    private static readonly Dictionary<AchievementID, Achievement> ById = new Achievement[]
    {
        new(Squire, 10),
        new(Knight, 20),
        new(Champion, 40),
        new(SuddenDeath, 5),
        new(MadScientist, 10),
        new(Crafting1, 5),
        new(Crafting2, 15),
        new(Crafting3, 20),
        new(Crafting4, 20),
        new(Crafting5, 30),
        new(DungeonDelver, 25),
        new(ImJustLooking, 5, 5),
        new(Collector, 50, 10),
        new(BeardedLady, 10),
        new(Specialist, 15),
        new(ManyTalents, 15),
        new(FengShuiMaster, 30, 5),
        new(DressUp, 20),
        new(HerosJourney, 100),
        new(BringItOn, 20),
        new(TheExplorer, 40),
        new(ClassBarbarian, 20),
        new(ClassNinja, 20),
        new(ClassWarlock, 20),
        new(ClassMonk, 20),
        new(ClassKnight, 20),
        new(ClassDruid, 20),
        new(ClassPsion, 20),
        new(Unlucky, 5),
        new(Lucky, 5),
        new(TheBigSpender, 50, 9001),
        new(MonstersKilled, 0),
        new(VirtualReality, 20),
        new(King, 60),
    }.ToDictionary(static achievement => achievement.Id);

    public static IEnumerable<Achievement> All => ById.Values;

    public static Achievement Of(AchievementID id) => ById[id];

    public static bool IsCompleted(AchievementID id, SaveData.Achievements saved) => saved.Progress.GetValueOrDefault(id) >= Of(id).Target;
}
