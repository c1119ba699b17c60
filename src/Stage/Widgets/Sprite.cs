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
    public Sprite(string picture = "", Vector2? size = null)
    {
        Picture = picture;
        if (size is { } wanted)
            Size = wanted;
    }

    /// <summary>The name of the picture.</summary>
    public string Picture
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Changed();
        }
    }

    public SpriteFill Fill
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    /// <summary>Mirrored left to right.</summary>
    public bool FlipX
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    public bool FlipY
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    /// <summary>0 shows the picture as it is, 1 a white silhouette.</summary>
    public float Brightness
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Changed();
        }
    }

    /// <summary>Shows only this part: 0 to 1 of the width and of the height, from the lower left.</summary>
    public Rect Shown
    {
        get;
        set
        {
            field = value;
            Changed();
        }
    }

    = new(0, 0, 1, 1);

    protected override string DefaultName => Picture.Length > 0 ? Picture : "Sprite";
}
