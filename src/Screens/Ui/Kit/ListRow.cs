/*
 * Lays itself out once, in the constructor, from left to right: the optional icon takes its room
 * first, then caption and detail share what remains. Afterwards the owner writes to the exposed
 * parts, and IsSelected swaps the picture of the face.
 */
namespace FiveChairs.Screens;

/// <summary>An entry of a list: a picture, a caption, a detail at the right; a click selects it.</summary>
public sealed class ListRow : Component
{
    public const float Height = 22;

    private const float Margin = 6;

    public ListRow(float width, string picture = "", float height = Height)
    {
        Face = Object.Attach(Skin.Frame(Skin.Row, width, height));
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { DefaultLabelColor = Skin.Ink });
        var left = (-width / 2) + Margin;
        if (picture.Length > 0)
        {
            var side = height - 4;
            Icon = Add(new Sprite(picture) { Name = "Icon", Position = new(left + (side / 2), 0) });
            Icon.FitInto(new(side));
            left += side + 4;
        }

        // For width 200 and height 20 with an icon, left is now -74 and right 94. Of the 168
        // between, the caption gets 114.24 and the detail 50.4, so 2 % stays free as a gap.
        var right = (width / 2) - Margin;
        Caption = Add(new Line
        {
            Name = "Caption", Fit = TextFit.Ellipsis,
            Pivot = new(0, 0.5f), Position = new(left, 0), Size = new((right - left) * 0.68f, height - 4),
        });
        Detail = Add(new Line
        {
            Name = "Detail", Fit = TextFit.Ellipsis, Colour = Skin.SoftInk,
            Pivot = new(1, 0.5f), Position = new(right, 0), Size = new((right - left) * 0.3f, height - 4),
        });
    }

    public Sprite Face { get; }

    public SimpleButton Button { get; }

    public Sprite? Icon { get; }

    public Label Caption { get; }

    public Label Detail { get; }

    public bool IsSelected { set => Face.Picture = value ? Skin.RowSelected : Skin.Row; }
}
