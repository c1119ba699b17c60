using System.Numerics;

namespace FiveChairs.Stage;

public enum SpriteFill
{
    /// <summary>The whole picture, stretched to the size.</summary>
    Simple,

    /// <summary>The picture's borders keep their width, its middle stretches.</summary>
    Sliced,

    /// <summary>Repeated at its natural size.</summary>
    Tiled,
}

/// <summary>A picture from the atlases, by name. A name that doesn't exist draws nothing.</summary>
public sealed class Sprite : Widget
{
    /// <summary>What a thing shows whose picture isn't drawn yet, with its initials on it.</summary>
    public const string Card = "card";

    /// <summary>Draws nothing, on purpose.</summary>
    public const string Empty = "__120984_asdfoir";

    /// <summary>A rectangle filled with the sprite's colour: shades, carets. It has no picture in the atlases.</summary>
    public const string Plain = "plain";

    // Without pictures, as in most tests, things still have a size to be pressed at.
    private static readonly Vector2 SizeWithoutPictures = new(32, 32);

    private Vector2? _size;
    private SpriteData? _data;
    private bool _isLookedUp;
    private Label? _initials;

    public Sprite(string picture = "", Vector2? size = null)
    {
        Picture = picture;
        _size = size;
    }

    /// <summary>The name of the picture. Empty, or begun with two underscores, it draws nothing on purpose.</summary>
    public string Picture
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            LookAgain();
        }
    }

    /// <summary>The thing of the game that it shows (item, monster, skill): its initials stand on a card until the picture is drawn.</summary>
    public string Thing
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            LookAgain();
        }
    }

    = "";

    /// <summary>Whether to fill the bounds with the colour instead of drawing <see cref="Data"/>.</summary>
    public bool IsPlain => Picture == Plain;

    /// <summary>What to draw; null draws nothing.</summary>
    public SpriteData? Data
    {
        get
        {
            if (!_isLookedUp)
                LookUp();
            return _data;
        }
    }

    /// <summary>The picture's own size, unless another was set.</summary>
    public override Vector2 Size
    {
        get => _size ?? NaturalSize;
        set
        {
            if (_size == value)
                return;
            _size = value;
            Changed();
        }
    }

    public Vector2 NaturalSize => Data?.Size ?? (Picture.Length > 0 && Scene.Current.Find<Atlas>() is null ? SizeWithoutPictures : default);

    public SpriteFill Fill { get; set => Change(ref field, value); }

    /// <summary>Mirrored left to right.</summary>
    public bool FlipX { get; set => Change(ref field, value); }

    public bool FlipY { get; set => Change(ref field, value); }

    /// <summary>0 shows the picture as it is, 1 a white silhouette.</summary>
    public float Brightness { get; set => Change(ref field, Math.Clamp(value, 0, 1)); }

    /// <summary>Without its colours: spent, locked, not for now.</summary>
    public bool IsGrey { get; set => Change(ref field, value); }

    /// <summary>How far the pattern of a tiled sprite has moved to the left and down, in pictures.</summary>
    public Vector2 Scroll { get; set => Change(ref field, value); }

    /// <summary>Shows only this part: 0 to 1 of the width and of the height, from the lower left.</summary>
    public Rect Shown { get; set => Change(ref field, value); } = new(0, 0, 1, 1);

    protected override string DefaultName => Picture.Length > 0 ? Picture : "Sprite";

    /// <summary>Takes the picture's own size again, now and whenever the picture changes.</summary>
    public void TakeNaturalSize()
    {
        _size = null;
        Changed();
    }

    public override void Activated()
    {
        base.Activated();
        ShowInitials();
    }

    private void LookAgain()
    {
        _isLookedUp = false;
        Changed();
        if (IsShown)
            ShowInitials();
    }

    private void LookUp()
    {
        if (Scene.Current.Find<Atlas>() is not { } atlas)
            return;
        _isLookedUp = true;
        _data = Picture.Length > 0 ? atlas.Find(Picture) : null;
        if (_data is not null || IsPlain || Picture.Length == 0 || Picture.StartsWith("__", StringComparison.Ordinal))
            return;
        Panels.Current.MissPicture(Picture, this);
        if (Thing.Length > 0)
            _data = atlas.Find(Card);
    }

    private void ShowInitials()
    {
        var text = Thing.Length > 0 && Data?.Name == Card && Picture != Card ? Initials(Thing) : "";
        if (text.Length == 0 && _initials is null)
            return;
        _initials ??= Object.Add(new Label { Name = "Initials", IsStandIn = true, Colour = Colour.Hex("4A3628") });
        _initials.Text = text;
        _initials.Depth = Depth;
        _initials.FontSize = Math.Max(8, Size.Y * 0.4f);
        _initials.Position = Bounds.Centre;
    }

    private static string Initials(string thing) =>
        string.Concat(thing.Split([' ', '-', '_'], StringSplitOptions.RemoveEmptyEntries).Take(2).Select(word => char.ToUpperInvariant(word[0])));
}
