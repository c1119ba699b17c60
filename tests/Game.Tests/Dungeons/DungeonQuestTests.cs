/*
 * Plays dungeon quests and a lost fight to their end and checks in which order story, map and game
 * master get their turn. A quest is copied from the library, started and talked through before the
 * party goes down; then it is led from room to room by NextRoom until the quest is no longer
 * running. LoseInTheSewer prepares the opposite case, a party beaten in its first fight. The
 * quest, the party and the journey are shared static state, so each test sets them up in a fresh
 * game.
 */
namespace FiveChairs.Game.Tests;

public class DungeonQuestTests
{
    /// <summary>
    /// Read from the content folder without a game, because the cases are listed before a test
    /// runs. A new dungeon quest in the content becomes a case by itself.
    /// </summary>
    public static TheoryData<string> Quests => [.. new ContentFolder(TestGame.ContentFolder).Load<Quest>("quests").Where(quest => quest.QuestType == QuestType.Dungeon).Select(quest => quest.Name)];

    [Theory]
    [MemberData(nameof(Quests))]
    public void A_quest_is_done_at_the_end_of_the_last_floor(string name)
    {
        using var game = new TestGame().StartParty();
        var book = QuestBook.Current;
        // The copy is what gets started and finished, so the quest in the library isn't the one
        // whose state changes.
        book.CurrentQuest = GameLibrary.Instance.GetQuest(name)!.Copy(); // listed above
        book.CurrentQuest.Startup();
        // Talk is answered for at most 60 seconds of game time, so that chatter without end can't
        // hold up the test.
        var talk = Clock.Current.Game + 60;
        while (ChatManager.Instance is { IsInChat: true } && Clock.Current.Game < talk)
            game.Answer();

        var dungeon = game.GoDown(book.CurrentQuest.WherePlaceName);
        // Stops as soon as the quest has left the Started state or is gone from the book. The
        // limit of 400 steps makes a quest that can't be finished fail below.
        for (var steps = 0; steps < 400 && book.CurrentQuest is { QuestState: QuestState.Started }; steps++)
        {
            dungeon.GoToRoom(NextRoom(dungeon).RoomId);
            game.Rest(dungeon);
        }

        Assert.NotEqual(QuestState.Started, book.CurrentQuest?.QuestState);
        // The story's end is told before the game master offers anything.
        game.Until(static () => ChatManager.Instance!.IsInChat, "the end of the story");
        game.Frame();
        Assert.False(MasterManager.Instance!.IsAvailable);
        // Floors count from 0, so in a dungeon of three the party must stand on floor 2.
        Assert.Equal(dungeon.FloorCount - 1, dungeon.FloorIndex);
    }

    [Fact]
    public void The_end_is_told_before_the_map_opens_also_when_somebody_still_remarks_on_the_fight()
    {
        using var game = new TestGame().StartParty();
        var book = QuestBook.Current;
        book.CurrentQuest = GameLibrary.Instance.GetQuest("C2SQ03_Dungeon")!.Copy(); // one of ours
        book.CurrentQuest.Startup();
        while (ChatManager.Instance is { IsStoryAhead: true })
            game.Answer();
        var dungeon = game.GoDown(book.CurrentQuest.WherePlaceName);
        dungeon.GoToRoom(dungeon.CurrentFloor!.Rooms.Find(static room => room.DungeonEvents.Exists(static waiting => waiting.Source == DRESource.Quest))!.RoomId); // the tomb has one floor
        while (ScreenHelper.Instance.CurrentPanelState != PanelStates.Victory)
            game.Answer();

        var remark = ChatBalloon.Create(new() { Text = "Is it smaller now?" });
        // Closing the victory screen is tried anew in each frame until the dungeon is free again.
        while (!dungeon.AllowMasterMenu)
        {
            ScreenHelper.Instance.GetScreen<VictoryScreen>()!.Close();
            game.Frame();
        }

        game.Advance(2);
        // Two seconds later the remark still holds back the end of the story. Neither the map nor
        // the game master may use the gap; once the remark is destroyed the story follows.
        Assert.Equal(PanelStates.Background, ScreenHelper.Instance.CurrentPanelState);
        Assert.False(MasterManager.Instance!.IsAvailable);
        remark.Destroy();
        game.Until(static () => ChatManager.Instance!.IsInChat, "the end of the story");
    }

    [Fact]
    public void Whoever_is_beaten_without_gold_wakes_up_at_home_and_the_game_master_is_there()
    {
        using var game = LoseInTheSewer(gold: 0);
        Assert.Equal(PanelStates.GameOver, ScreenHelper.Instance.CurrentPanelState);
        game.Press("GameOver_Continue_Button");
        game.Press("Button-1");
        game.Advance(3);
        Assert.Equal(Journey.Current.DefaultPlace, Journey.Current.Place);
        Assert.Empty(MonsterManager.Current.GetAllMonsters(includingDead: true));
        game.Press("Button-Inn");
    }

    private static TestGame LoseInTheSewer(int gold)
    {
        var game = new TestGame();
        // Given before the campaign starts. Whoever is asked for a command deals 9999 damage past
        // all armor to each living friend, so the fight is lost in the first turn.
        game.Command(static member => Party.Current.GetAlivePlayers().ForEach(static friend => friend.ApplyDamage(9999, armorPiercing: true)));
        game.StartCampaign().SilenceMerchant();
        SaveManager.Instance.SharedSave.Gold = gold;
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true; // before that nobody goes down there
        foreach (var member in Party.Current.Players.Values)
            member.Level = 3; // the first raising costs nothing
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace("Place_Sewer", changeMusic: false);
        var dungeon = (Dungeon)Journey.Current.CurrentPlace!; // just entered
        // The events of room 1 are replaced by a single battle, so that the party is sure to meet
        // one there.
        dungeon.CurrentFloor!.Rooms[1].DungeonEvents = [new(DungeonEventType.Battle) { SubEvents = [new(DungeonSubEventType.Battle) { Attribute1 = "RandomBattle" }] }];
        dungeon.GoToRoom(1);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState is PanelStates.GameOver or PanelStates.Defeat, "the end", 120);
        game.Advance(2);
        // The game is handed over running; the caller has to dispose of it.
        return game;
    }

    /// <summary>Towards the nearest room that nobody has seen; the stairs come last.</summary>
    internal static DungeonRoom NextRoom(Dungeon dungeon)
    {
        var (floor, here) = (dungeon.CurrentFloor!, dungeon.CurrentRoom!); // the party is in one
        var ways = floor.PathLengths(here);
        // The stairs get 100 on top: an unseen room at 5 beats stairs at 2, which count as 102.
        // When all rooms are visited MinBy finds nothing and the stairs become the goal. On a last
        // floor there are none, and the check below fails.
        var goal = floor.Rooms.Where(room => !floor.VisitedRooms.Contains(room.RoomId)).MinBy(room => ways[room.RoomId] + (room == floor.Ladder ? 100 : 0)) ?? floor.Ladder;
        Assert.NotNull(goal);
        // Measured from the goal this time, so that the neighbour with the smallest number is the
        // next step on the way.
        var back = floor.PathLengths(goal);
        return here.NearbyRooms.MinBy(room => back[room.RoomId])!; // each room has a door
    }
}
