using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Stands on "Panel-Background": the place that is seen behind the table, large enough for any window.</summary>
public sealed class RoomBackground : Component
{
    // The picture reaches a little beyond the canvas.
    private const float PictureHeight = 362;
    private const float PictureWidth = 800;

    public const string FirstPlace = "place-forest";

    private readonly Sprite _place = new(FirstPlace) { Name = "Place" };

    /// <summary>The name of the place's picture.</summary>
    public string Place { get => _place.Picture; set => _place.Picture = value; }

    public override void Wake()
    {
        Add(_place);
        Devices.Current.Window.Resized += Cover;
        Cover();
    }

    public override void Destroyed() => Devices.Current.Window.Resized -= Cover;

    private void Cover()
    {
        var seen = Devices.Current.Window.CanvasSize;
        _place.Scale = new Vector2(Math.Max(1, Math.Max(seen.X / PictureWidth, seen.Y / PictureHeight)));
    }
}
