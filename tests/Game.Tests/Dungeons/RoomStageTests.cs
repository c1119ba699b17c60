/*
 * Checks which cut-outs stand on the paper stage while the party enters rooms, walks on, leaves
 * and fights. The tests run the whole game through StartParty and GoDown, then either give a
 * neighbouring room a known event and walk in, or switch the table and raise events by hand. Props
 * reads the result from the stage, which is one shared instance per game.
 */
namespace FiveChairs.Game.Tests;

public class RoomStageTests
{
    [Fact]
    public void What_the_party_meets_stands_on_the_table_until_it_goes_on()
    {
        using var game = new TestGame().StartParty();
        var dungeon = game.GoDown("Place_Sewer");
        var stage = PaperStage.Instance!; // part of every game
        // After the first room there is one cut-out per member and nothing else.
        Assert.Equal((true, Party.Current.Players.Count, 0), (stage.IsInUse, stage.CutOuts.Count(static thing => thing.IsOfParty), Props(stage).Count));

        var next = dungeon.CurrentRoom!.NearbyRooms[0]; // the party is in one
        next.DungeonEvents = [DungeonEventsContainer.Instance.Events[3].Clone()];
        dungeon.GoToRoom(next.RoomId);
        // Stops at the question, before the event is over, as the props must be there while the
        // party decides.
        game.Until(static () => TestGame.Chat.IsChoosing, "the question", 20);
        Assert.Equal(["prop-valve", "rat"], Props(stage));

        game.Rest(dungeon);
        dungeon.GoToRoom(0);
        Assert.Empty(Props(stage));
        dungeon.Exit();
        game.Advance(2);
        Assert.NotEqual(dungeon.Board, stage.Sheet);
    }

    [Fact]
    public void Where_each_room_looks_different_nothing_of_the_last_one_stays()
    {
        using var game = new TestGame().StartParty();
        ((Dungeon)GameLibrary.Instance.GetPlace("Place_Sewer", returnDefaultIfNull: false)!).Backgrounds = ["Background_Cave"]; // not how the place itself looks
        // The place's backgrounds have to be replaced before it is entered.
        var dungeon = game.GoDown("Place_Sewer");
        Assert.Equal("Background_Cave", DrawBackground.Instance?.Shown);

        var next = dungeon.CurrentRoom!.NearbyRooms[0]; // the party is in one
        next.DungeonEvents = [DungeonEventsContainer.Instance.Events[3].Clone()];
        dungeon.GoToRoom(next.RoomId);
        game.Rest(dungeon);
        Assert.NotEmpty(Props(PaperStage.Instance!));
        dungeon.GoToRoom(0);
        Assert.Empty(Props(PaperStage.Instance!));
    }

    [Fact]
    public void A_fight_has_the_table_for_itself()
    {
        using var game = new TestGame().StartParty();
        game.GoDown("Place_Sewer");
        var (stage, room) = (PaperStage.Instance!, game.Scene.Root.FindBelow<Room>()!); // parts of every game
        room.SetTable(inBattle: true);
        game.Advance(0.5f);
        Assert.False(stage.IsInUse);
        // The cut-outs stay in the list during a fight and are merely inactive, so they can return
        // afterwards.
        Assert.DoesNotContain(stage.CutOuts, static thing => thing.Active);
        room.SetTable(inBattle: false);
        game.Advance(1);
        Assert.True(stage.IsInUse);
        Assert.All(stage.CutOuts, static thing => Assert.True(thing.Active));
    }

    [Fact]
    public void Beaten_foes_dont_stand_there_again()
    {
        using var game = new TestGame().StartParty();
        game.GoDown("Place_Sewer");
        var (stage, room) = (PaperStage.Instance!, game.Scene.Root.FindBelow<Room>()!); // parts of every game
        // Announces the fight without a room or a battle; the stage reacts to the event alone.
        ExplorationEvents.Current.EventBegan.Tell(static listener => listener(new(DungeonEventType.Battle) { SubEvents = [new(DungeonSubEventType.Battle) { Attribute1 = "[Tunnel Echo]" }] }));
        Assert.Equal(["tunnel-echo"], Props(stage));
        room.SetTable(inBattle: true);
        // Freeing the table brings cut-outs back, as the test above shows. That a fight has begun
        // in between must keep the foe away.
        BattleEvents.Current.Begun.Tell(static listener => listener());
        room.SetTable(inBattle: false);
        game.Advance(1);
        Assert.Empty(Props(stage));
    }

    /// <summary>
    /// Party members are not counted, since their figures are no sprites.
    /// </summary>
    private static List<string> Props(PaperStage stage) =>
        [.. stage.CutOuts.Select(static thing => thing.Figure).OfType<Sprite>().Select(static sprite => sprite.Picture)];
}
