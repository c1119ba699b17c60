using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The twenty faces of a die in a row, the lowest at the left. Those that succeed stand tall; the one that fell sticks out.</summary>
public sealed class FaceRow : Component
{
    public const float Height = 6;

    private const string Picture = "die-faces";
    private const float Border = 2;
    private const float LowHeight = 1.3f;
    private const float TallHeight = 4.4f;
    private const float FrameWidth = 0.8f;

    private static readonly Colour Tall = Colour.Hex("B3CF6C");
    private static readonly Colour Low = Colour.Hex("E3C9A0");

    private readonly float _length;
    private readonly Sprite _succeed;
    private readonly Sprite[] _fail;
    private readonly Sprite _fallen;
    private readonly Sprite _frame;

    /// <param name="hasGroove">Cut into light card; dark plates need none.</param>
    public FaceRow(float width, int depth, bool hasGroove = false)
    {
        Name = "Faces";
        _length = width - (hasGroove ? 2 * Border : 0);
        if (hasGroove)
            Add(Skin.Frame(Skin.SliderBack, width, Height)).Depth = depth;
        _fail = [Part(LowHeight, Low), Part(LowHeight, Low)];
        _succeed = Part(TallHeight, Tall);
        var face = new Vector2(_length / PartyDie.Sides, Height + 1);
        _frame = Add(new Sprite(Sprite.Plain, face + new Vector2(2 * FrameWidth)) { Colour = Skin.Ink, Depth = depth });
        _fallen = Add(new Sprite(Sprite.Plain, face) { Name = "Fallen", Colour = Skin.Paper, Depth = depth });
        Fall(0);

        Sprite Part(float height, Colour colour) => Add(new Sprite(Picture, new(_length, height)) { Colour = colour, Depth = depth });
    }

    /// <summary>These succeed; none when the highest is below the lowest.</summary>
    public void Show(int lowest, int highest)
    {
        (Lowest, Highest) = (lowest, highest);
        Clip(_fail[0], 1, lowest - 1);
        Clip(_succeed, lowest, highest);
        Clip(_fail[1], Math.Max(lowest, highest + 1), PartyDie.Sides);
        Fall(0);
    }

    public int Lowest { get; private set; }

    public int Highest { get; private set; }

    /// <summary>The die lies still and shows this; 0 while it doesn't.</summary>
    public void Fall(int face)
    {
        _fallen.Active = _frame.Active = face > 0;
        _fallen.Position = _frame.Position = new((face - ((PartyDie.Sides + 1) / 2f)) * _length / PartyDie.Sides, 0);
    }

    private static void Clip(Sprite part, int first, int last)
    {
        part.Active = last >= first;
        part.Shown = new((first - 1f) / PartyDie.Sides, 0, (last - first + 1f) / PartyDie.Sides, 1);
    }
}
