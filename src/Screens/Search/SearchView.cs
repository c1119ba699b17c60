using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The place as evening falls over it, in a frame. Where something was found, it stays day.</summary>
public sealed class SearchView : Component
{
    private const float PlaceScale = 0.62f;
    private const float CoverScale = 1.15f;
    private const float Reach = 92;
    private const float SpreadSeconds = 0.5f;

    public static readonly Vector2 Size = new(352, 190);

    private static readonly Vector2 CoverPlace = new(-33, -20);
    private static readonly Vector2 WholePicture = new(800 * PlaceScale, 362 * PlaceScale);
    private static readonly Colour Evening = Colour.Hex("322560").WithAlpha(0.66f);

    private readonly Sprite _place = new() { Name = "Place", Scale = new(PlaceScale), Depth = 1, Shown = Rect.Around(new(0.5f), Size / WholePicture) };
    private readonly SceneObject _covers = new("Covers");
    private readonly Veil _evening = new() { Name = "Evening", Size = Size, Colour = Evening, Depth = 3 };

    public SearchView()
    {
        Add(Skin.Frame(Skin.Page, Size.X + 7, Size.Y + 7));
        Add(_place);
        Object.Add(_covers);
        Add(_evening);
    }

    /// <summary>From a point of the place's picture, counted from its middle.</summary>
    public static Vector2 SpotAt(Vector2 point) => point * PlaceScale;

    public void Show(Place place)
    {
        _place.Picture = Place.PictureOf(place.BackgroundImage);
        _evening.Lights = [];
        _covers.DestroyAllChildren();
    }

    /// <summary>Sets up what a secret hides in, behind its spot.</summary>
    public void Cover(string picture, Vector2 spot) =>
        _covers.Add(new Sprite(picture) { Scale = new(CoverScale), Pivot = new(0.5f, 0), Position = spot + CoverPlace, Depth = 2 });

    /// <summary>Daylight comes to a spot, at once or slowly.</summary>
    public void Light(Vector2 spot, bool isSlow)
    {
        var others = _evening.Lights;
        Scene.Current.Tweens.Start(_evening, isSlow ? SpreadSeconds : 0, share => _evening.Lights = [.. others, new(spot, Reach * share)], Ease.CubicOut, realTime: true);
    }
}
