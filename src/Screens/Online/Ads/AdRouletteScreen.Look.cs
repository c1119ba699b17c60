/*
 * Builds the two views of one field, its prize on the disc and its row in the list, and stores
 * both under the field's index.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// Each field with its prize, on the wheel and in the list.
public sealed partial class AdRouletteScreen
{
    private void AddField(int i)
    {
        // Field 2 lies at 90 degrees, right of the middle, its picture turned by -90 to stand
        // upright under the pointer.
        var angle = float.DegreesToRadians(i * FieldDegrees);
        var prize = new Sprite { Name = $"Prize {i + 1}", Position = PrizeRadius * new Vector2(MathF.Sin(angle), MathF.Cos(angle)), Depth = 3 };
        prize.Object.Rotation = -i * FieldDegrees;
        _wheel.Add(prize);
        _prizes.Add(prize);
        var y = ListTop - (i * RowStep);
        var picture = new Sprite { Name = $"Sign {i + 1}", Position = new(-49, y), Depth = 3 };
        var name = new Line { Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(-37, y), Size = new(94, 14), Depth = 3 };
        _list.Add(picture);
        _list.Add(name);
        _rows.Add((picture, name));
    }
}
