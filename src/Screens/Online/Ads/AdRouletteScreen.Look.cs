using System.Numerics;

namespace FiveChairs.Screens;

// Each field with its prize, on the wheel and in the list.
public sealed partial class AdRouletteScreen
{
    private void AddField(int i)
    {
        var angle = float.DegreesToRadians(i * FieldDegrees);
        var prize = new Sprite { Name = $"Prize {i + 1}", Position = PrizeRadius * new Vector2(MathF.Sin(angle), MathF.Cos(angle)), Depth = 3 };
        prize.Object.Rotation = -i * FieldDegrees;
        _wheel.Add(prize);
        _prizes.Add(prize);
        var y = ListTop - (i * RowStep);
        var picture = new Sprite { Name = $"Sign {i + 1}", Position = new(-49, y), Depth = 3 };
        var name = Skin.Literal("", Skin.BodyText);
        (name.Pivot, name.Position, name.Size) = (new(0, 0.5f), new(-37, y), new(94, 14));
        (name.Fit, name.Align, name.MaxLines, name.Depth, name.Colour) = (TextFit.Shrink, TextAlign.Left, 1, 3, Skin.SoftInk);
        _list.Add(picture);
        _list.Add(name);
        _rows.Add((picture, name));
    }

    private Label AddLine(Label line, float y)
    {
        (line.Position, line.Size, line.Fit, line.MaxLines, line.Depth) = (new(0, y), new(112, 14), TextFit.Shrink, 1, 3);
        return _list.Add(line);
    }
}
