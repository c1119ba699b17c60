namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    /// <summary>Its chair; whoever isn't in the tavern goes to sit on it.</summary>
    public override int SeatIndex
    {
        get => base.SeatIndex;
        set
        {
            base.SeatIndex = value;
            if (GameManager.Current is not { } session || session.TavernPlayers.Contains(this) || session.Chairs.Count == 0)
                return;
            Object.SetParent(session.Chairs[Math.Min(value, session.Chairs.Count - 1)]);
            Position = Room.PlayerPlace;
        }
    }
}
