using static FiveChairs.Game.AchievementID;

namespace FiveChairs.Game;

/// <summary>What must be counted for an achievement, and the diamonds that it brings.</summary>
public sealed record Achievement(AchievementID Id, int Diamonds, int Target = 1);

public static class AchievementTable
{
    // What the first evening brings by itself stays below the price of the smallest heap of gold; the long ways pay for it.
    private static readonly Dictionary<AchievementID, Achievement> ById = new Achievement[]
    {
        new(Squire, 5),
        new(Knight, 20),
        new(Champion, 55),
        new(SuddenDeath, 5),
        new(MadScientist, 5),
        new(Crafting1, 2),
        new(Crafting2, 8),
        new(Crafting3, 20),
        new(Crafting4, 20),
        new(Crafting5, 40),
        new(DungeonDelver, 15),
        new(ImJustLooking, 5, 5),
        new(Collector, 50, 10),
        new(BeardedLady, 5),
        new(Specialist, 5),
        new(ManyTalents, 5),
        new(FengShuiMaster, 30, 5),
        new(DressUp, 8),
        new(HerosJourney, 130),
        new(BringItOn, 20),
        new(TheExplorer, 50),
        new(ClassBarbarian, 20),
        new(ClassNinja, 20),
        new(ClassWarlock, 20),
        new(ClassMonk, 20),
        new(ClassKnight, 20),
        new(ClassDruid, 20),
        new(ClassPsion, 20),
        new(Unlucky, 2),
        new(Lucky, 2),
        new(TheBigSpender, 50, 9001),
        new(MonstersKilled, 0),
        new(VirtualReality, 20),
        new(King, 80),
    }.ToDictionary(static achievement => achievement.Id);

    public static IEnumerable<Achievement> All => ById.Values;

    public static Achievement Of(AchievementID id) => ById[id];

    public static bool IsCompleted(AchievementID id, SaveData.Achievements saved) => saved.Progress.GetValueOrDefault(id) >= Of(id).Target;
}
