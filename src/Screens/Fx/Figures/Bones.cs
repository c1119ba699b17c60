/*
 * Lays three hidden sprites over a monster's figure: an enlarged bright blank as rim, an
 * ink-coloured blank, and the bones. The constructor fits them to the figure once, and Show then
 * switches them together.
 */
namespace FiveChairs.Screens;

/// <summary>The bones that a figure of card shows while lightning goes through it.</summary>
internal sealed class Bones
{
    private const float RimSize = 1.08f;
    private const float ShareOfHeight = 0.62f;

    private static readonly Colour Ink = Colour.Hex("2B2038");

    private readonly Sprite _figure;
    private readonly Sprite _rim;
    private readonly Sprite _shape;
    private readonly Sprite _bones;

    public Bones(Sprite figure, string blank, bool hasSkull)
    {
        _figure = figure;
        _rim = Layer(blank);
        (_rim.Brightness, _rim.Scale) = (1, new(RimSize));
        _shape = Layer(blank);
        _shape.Colour = Ink;
        _bones = Layer(hasSkull ? "fx-bones-1" : "fx-bones-2");
        _bones.Pivot = new(0.5f, 0.5f);
        var height = figure.NaturalSize.Y;
        _bones.Position = new(0, height / 2);
        // The smaller ratio wins, so the bones fit both ways. For a figure of 200 by 300 and bones
        // of 100 by 100, 1.24 is taken over 1.86.
        _bones.Scale = new(Math.Min(ShareOfHeight * height / _bones.NaturalSize.Y, ShareOfHeight * figure.NaturalSize.X / _bones.NaturalSize.X));
    }

    public void Show(bool isOn)
    {
        // Depth is read from the figure at each call, so a change of it reaches the layers only
        // with the next Show.
        foreach (var layer in (ReadOnlySpan<Sprite>)[_rim, _shape, _bones])
            (layer.Active, layer.Depth) = (isOn, _figure.Depth + (layer == _bones ? 1 : 0));
    }

    private Sprite Layer(string picture) => _figure.Add(new Sprite(picture) { Name = "Bones", Pivot = _figure.Pivot, Active = false });
}
