using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Stands on "Panel-Background": the place that is seen behind the table, large enough for any window.</summary>
public sealed class RoomBackground : Component
{
    public static ScreenRow Row => new("Panel-Background", 0, static () => [new RoomBackground(), new Scenery()]);

    // The picture reaches a little beyond the canvas.
    private const float PictureHeight = 362;
    private const float PictureWidth = 800;

    public const string FirstPlace = "place-forest";

    private const string Home = "place-throneroom";

    // The edge of one card and the next: what lies between two places.
    private const float PostWidth = 12;
    private const float TurnSeconds = 0.42f;

    private readonly Sprite _place = new(FirstPlace) { Name = "Place" };
    private readonly Sprite _left = new() { Name = "Place left", Active = false };
    private readonly Sprite _post = new(Sprite.Plain) { Name = "Post", Active = false, Colour = Skin.Ink, Depth = 3 };

    private readonly Sprite _home = new(Home) { Name = "Home", Active = false, Depth = 4 };

    private string _before = FirstPlace;

    /// <summary>The name of the place's picture.</summary>
    public string Place
    {
        get => _place.Picture;
        set
        {
            (_before, _left.Colour) = (_place.Picture, _place.Colour);
            _place.Picture = value;
            _place.Object.DestroyAllChildren();
        }
    }

    /// <summary>The room where the game is played hides the place.</summary>
    public bool IsHome { get => _home.Active; set => _home.Active = value; }

    /// <summary>Under the open sky.</summary>
    public bool IsOutdoors => !IsHome && Scene.Current.Find<SceneryTemplates>()?.Place(Place) is { Indoors: false };

    /// <summary>What the scenery is put on; it goes with the picture.</summary>
    public SceneObject Picture => _place.Object;

    /// <summary>What the picture's colours are multiplied by.</summary>
    public Colour Light { get => _place.Colour; set => _place.Colour = value; }

    /// <summary>The place isn't always the same for those who come often.</summary>
    public void ShowRandomVariation(bool allowVariations) =>
        Picture.FindBelow<LocationVariationContainer>()?.ShowRandomVariation(allowVariations);

    /// <summary>Lays the next place's picture ready beside the window, so that the turn doesn't wait for it.</summary>
    public void PrepareTurn(string picture)
    {
        _left.Picture = picture;
        _left.Position = new(4 * PictureWidth, 0);
        _left.Active = true;
    }

    /// <summary>From the place that was left to the one that is shown since: as if one turned one's head.</summary>
    public Tween Turn()
    {
        var seen = Devices.Current.Window.CanvasSize;
        var way = seen.X + PostWidth;
        (_left.Picture, _left.Scale, _left.Active, _post.Active) = (_before, _place.Scale, true, true);
        _post.Size = new(PostWidth, seen.Y);
        // Each shows what fits the window; the rest would lie on the other.
        var share = seen.X / (PictureWidth * _place.Scale.X);
        _left.Shown = _place.Shown = new((1 - share) / 2, 0, share, 1);
        var turn = Scene.Current.Tweens.Start(_place, TurnSeconds, Move, Ease.CubicInOut);
        turn.Landed = () =>
        {
            _place.Shown = new(0, 0, 1, 1);
            _left.Active = _post.Active = false;
        };
        Move(0);
        return turn;

        void Move(float part)
        {
            _left.Position = new(-way * part, 0);
            _place.Position = new(way * (1 - part), 0);
            _post.Position = new((way / 2) - (way * part), 0);
        }
    }

    public override void Wake()
    {
        Add(_place);
        Add(_left);
        Add(_post);
        Add(_home);
        Devices.Current.Window.Resized += Cover;
        Cover();
    }

    public override void Destroyed() => Devices.Current.Window.Resized -= Cover;

    private void Cover()
    {
        var seen = Devices.Current.Window.CanvasSize;
        _home.Scale = _place.Scale = new Vector2(Math.Max(1, Math.Max(seen.X / PictureWidth, seen.Y / PictureHeight)));
    }
}
