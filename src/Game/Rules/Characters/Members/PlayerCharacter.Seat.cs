using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    /// <summary>How near to the player its picture lies among the things of the room.</summary>
    public const int SeatDepth = 40;

    /// <summary>Where its picture stands, seen from the middle of the chair.</summary>
    public static readonly Vector2 SeatPlace = new(0, 47);

    /// <summary>Its chair; whoever isn't in the tavern goes to sit on it.</summary>
    public override int SeatIndex
    {
        get => base.SeatIndex;
        set
        {
            base.SeatIndex = value;
            if (Party.Current.TavernPlayers.Contains(this) || Party.Current.Chairs.Count == 0)
                return;
            Object.SetParent(Party.Current.Chairs[Math.Min(value, Party.Current.Chairs.Count - 1)]);
            Position = SeatPlace;
        }
    }
}
