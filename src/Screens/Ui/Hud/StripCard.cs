using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// A card on the strip of the table that monsters and party leave free: the one place for a fight's words. It stands over
/// (or under) whoever it belongs to, pushed back inside the window, and its tip stays with them.
/// </summary>
public sealed class StripCard : Component
{
    private const float LowerEdge = -65;
    private const float UpperEdge = -24;
    private const float MarginOfWindow = 8;
    private const float TailReach = 15;
    private const float TailOverlap = 1.2f;
    private const float UnfoldSeconds = 0.12f;

    private readonly Sprite _card = Skin.Frame(Skin.Balloon, 0, 0);
    private readonly Sprite _tail = new("ui-card-tail") { Name = "Tail" };

    public StripCard()
    {
        Name = "Strip";
        _card.Object.Attach(new HitBox());
        Add(_card).Depth = -2;
        Add(_tail).Depth = -1;
    }

    /// <summary>Its body in the scene.</summary>
    public Rect SceneBounds => Rect.Around(Object.ScenePosition, Size);

    public Vector2 Size { get => _card.Size; set => _card.Size = value; }

    /// <param name="speaker">In the scene.</param>
    /// <param name="isAbove">A monster, rather than a member of the party.</param>
    public void PointAt(Vector2 speaker, bool isAbove = false)
    {
        var x = Object.Parent?.FromScene(speaker).X ?? speaker.X;
        var room = Math.Max(0, ((Devices.Current.Window.CanvasSize.X - Size.X) / 2) - MarginOfWindow);
        var half = Size / 2;
        Position = new(Math.Clamp(x, -room, room), isAbove ? UpperEdge - half.Y : LowerEdge + half.Y);
        var side = isAbove ? 1 : -1;
        var reach = Math.Max(0, half.X - TailReach);
        _tail.FlipY = isAbove;
        _tail.Position = new(Math.Clamp(x - Position.X, -reach, reach), side * (half.Y + (_tail.Size.Y / 2) - TailOverlap));
    }

    /// <summary>Opens out of the card that was there before.</summary>
    public void Unfold()
    {
        Object.StopTweens();
        Scale = new(0.85f, 0.9f);
        Object.ScaleTo(Vector2.One, UnfoldSeconds, Ease.BackOut, realTime: true);
    }
}
