namespace FiveChairs.Game;

/// <summary>What happens on the party's way through a dungeon, told at once.</summary>
public sealed class ExplorationEvents
{
    public static ExplorationEvents Current => Scene.Current.Find<ExplorationEvents>() ?? Scene.Current.Provide(new ExplorationEvents());

    /// <summary>Something begins in the room; the party can't go on.</summary>
    public Action? HeldUp { get; set; }

    /// <summary>Nothing holds the party up any longer.</summary>
    public Action? SetFree { get; set; }

    /// <summary>The party comes through a door, or goes on where it was.</summary>
    public Action<DungeonRoom>? RoomEntered { get; set; }

    /// <summary>Something shows itself in the room.</summary>
    public Action<DungeonEvent>? EventBegan { get; set; }

    /// <summary>The party's answer, its dice or plain luck have decided what comes of it.</summary>
    public Action<DungeonSubEvent>? EventDecided { get; set; }

    /// <summary>The party took the stairs; with the name of the floor.</summary>
    public Action<string>? FloorChanged { get; set; }

    /// <summary>A trap does this to the party; none as soon as it has.</summary>
    public Action<Condition.ConditionType?>? TrapActs { get; set; }

    /// <summary>The party is outside; and whether nobody is left who could go on.</summary>
    public Action<bool>? Left { get; set; }
}
