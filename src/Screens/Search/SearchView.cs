using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The place as evening falls over it, in a frame. Where something was found, it stays day.</summary>
public sealed class SearchView : Component
{
    private const float PlaceScale = 0.62f;
    private const float CoverScale = 1.15f;
    private const float Reach = 96;
    private const float SpreadSeconds = 0.5f;

    public static readonly Vector2 Size = new(352, 190);

    private static readonly Vector2 CoverLight = new(-20, 40);
    private static readonly Vector2 CoverPlace = new(-33, -20);
    private static readonly Vector2 WholePicture = new(800 * PlaceScale, 362 * PlaceScale);
    private static readonly Colour Evening = Colour.Hex("322560").WithAlpha(0.66f);

    private readonly Sprite _place = new() { Name = "Place", Scale = new(PlaceScale), Depth = 1, Shown = Rect.Around(new(0.5f), Size / WholePicture) };
    private readonly List<Veil.Light> _lights = [];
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
        _lights.Clear();
        _evening.Lights = [];
        _covers.DestroyAllChildren();
    }

    /// <summary>Sets up what a secret hides in, behind its spot.</summary>
    public void Cover(string picture, Vector2 spot) =>
        _covers.Add(new Sprite(picture) { Scale = new(CoverScale), Pivot = new(0.5f, 0), Position = spot + CoverPlace, Depth = 2 });

    /// <summary>Daylight comes to a spot, at once or slowly.</summary>
    /// <param name="hasCover">Then that, too, is lit.</param>
    public void Light(Vector2 spot, bool isSlow, bool hasCover = false)
    {
        if (hasCover)
            Light(spot + CoverLight, isSlow);
        var index = _lights.Count;
        _lights.Add(new(spot, 0));
        Scene.Current.Tweens.Start(this, isSlow ? SpreadSeconds : 0, Spread, Ease.CubicOut, realTime: true);

        void Spread(float share)
        {
            if (index >= _lights.Count)
                return; // another place is shown by now
            _lights[index] = new(spot, Reach * share);
            _evening.Lights = [.. _lights];
        }
    }
}
