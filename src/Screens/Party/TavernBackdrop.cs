/*
 * Layers the tavern room, an optional variation of it, the ground and the bar as sprites, and fits
 * them to the window. Cover does the fitting: it runs once on activation and again on each Resized
 * event, until Deactivated takes the handler off.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The tavern with its bar: behind the chairs, before the rest of the game room.</summary>
public sealed class TavernBackdrop : Component
{
    private const string Place = "place-tavern";
    private const int PlaceDepth = PaperStage.FrontDepth + 1;
    private const int BarDepth = PlaceDepth + 2;

    private static readonly Vector2 PictureSize = new(800, 362);
    private static readonly Vector2 BarPlace = new(0, -80);
    private static readonly Colour BelowBar = Colour.Hex("4B2C29");

    private readonly Sprite _place = new(Place) { Depth = PlaceDepth };
    private readonly Sprite _variation = new() { Depth = PlaceDepth + 1 };
    private readonly Sprite _ground = new(Sprite.Plain) { Colour = BelowBar, Depth = BarDepth, Pivot = new(0.5f, 1), Position = new(0, -165) };
    private readonly Sprite _bar = new("tavern-bar") { Depth = BarDepth, Position = BarPlace };

    public override void Wake()
    {
        Add(_place).Add(_variation);
        Add(_ground);
        Add(_bar);
        // What lies behind it is out of reach.
        Object.Attach(new HitBox(new Vector2(4000)) { Depth = BarDepth });
    }

    public override void Activated()
    {
        Devices.Current.Window.Resized += Cover;
        Cover();
        // Without an atlas the list is empty, and Pick is only reached with frames to choose from
        // and a roll of 1.
        var variations = Scene.Current.Find<Atlas>()?.Frames(Place + "-variation-") ?? [];
        _variation.Picture = variations.Count > 0 && Dice.Looks.Next(0, 2) == 1 ? Dice.Looks.Pick(variations).Name : "";
    }

    public override void Deactivated() => Devices.Current.Window.Resized -= Cover;

    private void Cover()
    {
        var seen = Devices.Current.Window.CanvasSize;
        // The larger ratio fills both sides without distortion, and 1 is the least: a canvas of
        // 1200 by 362 gives 1.5 and 1, so 1.5. The bar is only widened, never made taller.
        _place.Scale = new(Math.Max(1, Math.Max(seen.X / PictureSize.X, seen.Y / PictureSize.Y)));
        _bar.Scale = new(Math.Max(1, seen.X / PictureSize.X), 1);
        _ground.Size = seen;
    }
}
