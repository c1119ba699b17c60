namespace FiveChairs.Game.Tests;

public class DungeonQuestTests
{
    public static TheoryData<string> Quests => [.. new ContentFolder(TestGame.ContentFolder).Load<Quest>("quests").Where(quest => quest.QuestType == QuestType.Dungeon).Select(quest => quest.Name)];

    [Theory]
    [MemberData(nameof(Quests))]
    public void A_quest_is_done_at_the_end_of_the_last_floor(string name)
    {
        using var game = new TestGame().StartParty();
        var session = GameManager.Instance;
        session.CurrentQuest = GameLibrary.Instance.GetQuest(name)!.Copy(); // listed above
        session.CurrentQuest.Startup();
        var talk = Clock.Current.Game + 60;
        while (ChatManager.Instance is { IsInChat: true } && Clock.Current.Game < talk)
            game.Answer();

        var dungeon = game.GoDown(session.CurrentQuest.WherePlaceName);
        for (var steps = 0; steps < 400 && session.CurrentQuest is { QuestState: QuestState.Started }; steps++)
        {
            dungeon.GoToRoom(NextRoom(dungeon).RoomId);
            game.Rest(dungeon);
        }

        Assert.NotEqual(QuestState.Started, session.CurrentQuest?.QuestState);
        Assert.Equal(dungeon.FloorCount - 1, dungeon.FloorIndex);
    }

    /// <summary>Towards the nearest room that nobody has seen; the stairs come last.</summary>
    private static DungeonRoom NextRoom(Dungeon dungeon)
    {
        var (floor, here) = (dungeon.CurrentFloor!, dungeon.CurrentRoom!); // the party is in one
        var ways = floor.PathLengths(here);
        var goal = floor.Rooms.Where(room => !floor.VisitedRooms.Contains(room.RoomId)).MinBy(room => ways[room.RoomId] + (room == floor.Ladder ? 100 : 0)) ?? floor.Ladder;
        Assert.NotNull(goal);
        var back = floor.PathLengths(goal);
        return here.NearbyRooms.MinBy(room => back[room.RoomId])!; // each room has a door
    }
}
