using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// A piece of card in an effect, worked by hand. Its movements are laid down in advance, one after the other:
/// <c>prop.Pop().After(0.3f).Fold()</c>. Nothing is allocated while it moves.
/// </summary>
public sealed partial class Prop : Component
{
    private readonly List<Sprite> _faces = new(1);

    public Prop(string picture)
    {
        if (picture.Length > 0)
            _faces.Add(Object.Attach(new Sprite(picture)));
        Name = picture;
    }

    /// <summary>Where it hangs; it stands still while all there holds its breath.</summary>
    public Spot? Spot { get; init; }

    public float Age { get; private set; }

    /// <summary>Its pictures: one, except for copies of figures.</summary>
    public IReadOnlyList<Sprite> Faces => _faces;

    public Vector2 NaturalSize => _faces.Count > 0 ? _faces[0].NaturalSize : default;

    public string Picture
    {
        set
        {
            if (_faces.Count > 0)
                _faces[0].Picture = value;
        }
    }

    public int Depth
    {
        set
        {
            foreach (var face in _faces)
                face.Depth = value;
        }
    }

    public Colour Colour
    {
        set
        {
            foreach (var face in _faces)
                face.Colour = value;
        }
    }

    public float Alpha
    {
        get => _faces.Count > 0 ? _faces[0].Alpha : 0;
        set
        {
            foreach (var face in _faces)
                face.Alpha = value;
        }
    }

    /// <summary>Only this part of it: 0 to 1 of the width and the height, from the lower left.</summary>
    public Rect Shown
    {
        set
        {
            foreach (var face in _faces)
                face.Shown = value;
        }
    }

    public bool FlipX
    {
        set
        {
            foreach (var face in _faces)
                face.FlipX = value;
        }
    }

    /// <summary>Stands on its lower edge, so that it grows from there and folds down to it.</summary>
    public Prop OnFoot()
    {
        foreach (var face in _faces)
            face.Pivot = new(0.5f, 0);
        return this;
    }

    /// <summary>Its pictures in turn: "fx-puff" stands for "fx-puff-1" and on.</summary>
    public Prop Play(string frames, float framesPerSecond = 12, bool loop = false)
    {
        Object.Attach(new SpriteAnimation($"{frames}-", framesPerSecond, loop));
        return this;
    }

    /// <summary>A figure's pictures, as it looks now. Rules and names stay with the figure.</summary>
    public static Prop Of(Character figure, Spot? spot = null)
    {
        var copy = new Prop("") { Spot = spot, Name = "Copy" };
        foreach (var part in FigureParts.Of(figure))
        {
            var face = copy.Add(new Sprite(part.Picture) { Pivot = part.Pivot, FlipX = part.FlipX, Depth = part.Depth });
            (face.Position, face.Scale) = (part.Position, part.Scale);
            copy._faces.Add(face);
        }

        return copy;
    }
}
