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
    public string Place
    {
        get => _place.Picture;
        set
        {
            _place.Picture = value;
            _place.Object.DestroyAllChildren();
        }
    }

    /// <summary>Shows or hides something that belongs to the place, over its picture.</summary>
    public void ShowLayer(string picture, bool shown)
    {
        if (_place.Object.Child(picture) is { } layer)
            layer.Active = shown;
        else if (shown)
            _place.Add(new Sprite(picture) { Name = picture, Depth = 1 });
    }

    /// <summary>Half of the time one of the pictures "place-variation-1" and on lies over the place, where there are any.</summary>
    public void ShowRandomVariation(bool allowVariations)
    {
        var variations = Scene.Current.Find<Atlas>()?.Frames(Place + "-variation-") ?? [];
        if (allowVariations && variations.Count > 0 && Dice.Looks.Next(0, 2) == 1)
            ShowLayer(Dice.Looks.Pick(variations).Name, true);
    }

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
