using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The lamp over the table. It goes down once, however many effects want it dark, and up again after the last.</summary>
public sealed class RoomLight : Component
{
    private const float Darkness = 0.45f;
    private const float FadeSeconds = 0.12f;

    // Over the table and the room, below everybody who sits or stands there: a blow is seen in any light.
    private const int ShadeDepth = PlayerCharacter.SeatDepth - 10;

    private readonly List<Component> _owners = [];
    private readonly Sprite _shade = new(Sprite.Plain, new Vector2(Units.Width * 3, Units.Height * 2))
    {
        Name = "Shade", Colour = Skin.Ink.WithAlpha(0), Depth = ShadeDepth,
    };

    /// <summary>Dark until the owner is gone or calls <see cref="Raise"/>.</summary>
    public static void Lower(Component owner)
    {
        var around = TableLayers.Room ?? Effect.Layer;
        var light = around.Child(nameof(RoomLight))?.Find<RoomLight>() ?? around.Add(new RoomLight());
        if (!light._owners.Contains(owner))
            light._owners.Add(owner);
    }

    public static void Raise(Component owner)
    {
        var around = TableLayers.Room ?? Effect.Layer;
        around.Child(nameof(RoomLight))?.Find<RoomLight>()?._owners.Remove(owner);
    }

    public override void Wake() => Add(_shade);

    public override void EachFrame()
    {
        for (var i = _owners.Count - 1; i >= 0; i--)
        {
            if (_owners[i].IsDestroyed || !_owners[i].IsActiveInScene)
                _owners.RemoveAt(i);
        }

        var step = Clock.Current.GameDelta / FadeSeconds * Darkness;
        _shade.Alpha = _owners.Count > 0 ? Math.Min(Darkness, _shade.Alpha + step) : _shade.Alpha - step;
        if (_owners.Count == 0 && _shade.Alpha <= 0)
            Destroy();
    }
}
