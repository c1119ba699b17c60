using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Where in the room a piece of furniture stands on its feet, hangs from the ceiling, or fills its place.</summary>
/// <param name="Scale">What stands further back is smaller.</param>
/// <param name="IsRaised">On a chest of drawers, so that no table hides it.</param>
public sealed record FurniturePlace(
    GoodieSlot Slot, Vector2 Position, float Scale = 1, bool Hangs = false, bool IsRaised = false, bool Fills = false, int Depth = Room.FurnitureDepth)
{
    private const float TouchedSide = 56;

    // Where the furniture shop's drawer begins, and how far the room can go up behind it.
    private const float LowestSeen = -46;
    private const float MostLift = 112;

    // The middle belongs to the game master, the table to the fight: the furniture has the sides, and the air above.
    public static IReadOnlyList<FurniturePlace> All { get; } =
    [
        new(GoodieSlot.LeftBack, new(-207, 27), 0.72f, IsRaised: true),
        new(GoodieSlot.RightBack, new(207, 27), 0.72f, IsRaised: true),
        new(GoodieSlot.LeftWallItem, new(-208, 140), 0.8f, Hangs: true),
        new(GoodieSlot.RightWallItem, new(208, 140), 0.8f, Hangs: true),
        new(GoodieSlot.CenterBackWallLeft, new(-122, 146), 0.8f, Hangs: true),
        new(GoodieSlot.CenterBackWallRight, new(122, 144), 0.68f, Hangs: true),
        new(GoodieSlot.CenterDoor, new(-78, 140), 0.7f, Hangs: true),
        new(GoodieSlot.CenterAboveDoor, new(78, 140), 0.7f, Hangs: true),
        new(GoodieSlot.LeftMiddle, new(-264, -45), Depth: Room.FurnitureDepth + 1),
        new(GoodieSlot.RightMiddle, new(270, -45), Depth: Room.FurnitureDepth + 1),
        new(GoodieSlot.LeftFront, new(-284, -88), 0.78f, Depth: Room.TableDepth + 1),
        new(GoodieSlot.RightFront, new(282, -84), 0.78f, Depth: Room.TableDepth + 1),
        new(GoodieSlot.LeftForeground, new(-286, -134), 0.62f, Depth: Room.TableDepth + 1),
        new(GoodieSlot.RightForeground, new(288, -134), 0.62f, Depth: Room.TableDepth + 1),
        new(GoodieSlot.CenterTableItemLeft, new(-106, 44), 0.75f, Depth: Room.TableDepth + 1),
        new(GoodieSlot.CenterTableItemRight, new(106, 46), 0.75f, Depth: Room.TableDepth + 1),
        new(GoodieSlot.Walls, new(0, 14), Fills: true, Depth: Room.FloorDepth + 1),
        new(GoodieSlot.CenterRug, new(0, -115), Fills: true, Depth: Room.FloorDepth + 1),
    ];

    /// <summary>How much of the room around it belongs to it.</summary>
    public Vector2 Touched => new(TouchedSide * Scale);

    /// <summary>How far the room must go up to show it over the drawer.</summary>
    public float Lift => Fills ? (Position.Y < LowestSeen ? MostLift : 0) : Math.Clamp(LowestSeen - Position.Y, 0, MostLift);

    /// <summary>Seen from its place.</summary>
    public Vector2 Middle => new(0, Fills ? 0 : (Hangs ? -1 : 1) * Touched.Y / 2);

    /// <summary>Where a picture hangs on <see cref="Position"/>.</summary>
    public Vector2 Pivot => new(0.5f, Fills ? 0.5f : Hangs ? 1 : 0);
}
