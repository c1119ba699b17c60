/*
 * Builds the draw list for one picture from the current panels. Paint readies what all widgets
 * share (glyphs, brush, scale and atlas pages), then goes through the panels in order, sets each
 * one's clip and hands its widgets to the painter of their kind. These all draw through the one
 * brush, whose Place and Alpha are set anew for each widget. Load, Take and Expect bring pages in
 * ahead of that.
 */
using System.Numerics;
using FiveChairs.Stage;
using Microsoft.Xna.Framework.Graphics;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace FiveChairs.Window;

/// <summary>Turns the visible panels and widgets of a scene into a draw list.</summary>
internal sealed class Painter : IDisposable
{
    private readonly Pages _pages;
    private readonly Glyphs _glyphs;
    private readonly LabelPainter _labels;
    private readonly Brush _brush;

    /// <summary>
    /// The brush takes its textures from the same pages that Prepare fills, and labels share their
    /// glyphs with plain fills; so pages and glyphs are made first.
    /// </summary>
    public Painter(GraphicsDevice device, ScreenFont font, Atlas atlas)
    {
        _pages = new(device);
        _glyphs = new(device, font);
        _labels = new(_glyphs, font, atlas);
        _brush = new(_pages);
    }

    /// <inheritdoc cref="Pages.Load(IEnumerable{AtlasPage})"/>
    public void Load(IEnumerable<AtlasPage> pages) => _pages.Load(pages);

    /// <inheritdoc cref="Pages.Take"/>
    public void Take(Dictionary<AtlasPage, byte[]> unpacked) => _pages.Take(unpacked);

    /// <inheritdoc cref="Pages.Expect"/>
    public bool Expect(AtlasPage page) => _pages.Expect(page);

    public void Paint(WindowState window, DrawList list)
    {
        _glyphs.Tidy();
        _brush.List = list;
        // With 2 pixels a unit in a window of 800 by 600, the point (10, 20) comes to pixel (420,
        // 260).
        var unit = window.PixelsPerUnit;
        // Units go up from the middle of the window, pixels down from its corner.
        var toPixels = new Matrix3x2(unit, 0, 0, -unit, window.Width / 2f, window.Height / 2f);
        _labels.PixelsPerUnit = unit;
        var panels = Panels.Current.All;
        // Once a picture and before anything is drawn: it counts the pictures and may dispose
        // textures to make room, which must not hit one already given to the brush.
        _pages.Prepare(panels);
        for (var i = 0; i < panels.Count; i++)
        {
            var (alpha, clip) = Limits(panels[i], toPixels, new Rectangle(0, 0, window.Width, window.Height));
            // Skipped before the clip is set, so an unseen panel leaves nothing in the list.
            if (alpha <= 0 || clip.IsEmpty)
                continue;
            list.Clip(clip);
            var widgets = panels[i].Widgets;
            for (var k = 0; k < widgets.Count; k++)
            {
                var widget = widgets[k];
                if (widget.Alpha <= 0)
                    continue;
                _brush.Place = widget.Object.World * toPixels;
                _brush.Alpha = alpha;
                // Has to be asked before the general sprite, which would match as well. Plain ones
                // are only a colour and need no page.
                if (widget is Sprite { IsPlain: true } plain)
                    Fill(plain);
                else if (widget is Sprite sprite)
                    SpritePainter.Paint(sprite, _brush);
                else if (widget is Label label)
                    _labels.Paint(label, _brush);
                else if (widget is Veil veil)
                    VeilPainter.Paint(veil, _brush, _glyphs.White);
            }
        }
    }

    public void Dispose()
    {
        _pages.Dispose();
        _glyphs.Dispose();
    }

    private void Fill(Sprite plain)
    {
        if (_glyphs.White.Texture is { } white)
            _brush.Fill(white, plain.Bounds, _glyphs.White.Part, _brush.Ink(plain.Colour));
    }

    // A panel within another fades and is cut off with it.
    private static (float Alpha, Rectangle Clip) Limits(Panel panel, Matrix3x2 toPixels, Rectangle clip)
    {
        var alpha = 1f;
        // The search goes on from the parent, or it would find the same panel again. Alphas
        // multiply: 0.5 within 0.8 gives 0.4.
        for (var next = panel; next is not null; next = next.Object.Parent?.FindAbove<Panel>())
        {
            alpha *= next.Alpha;
            if (next.Clip is not { } region)
                continue;
            var place = next.Object.World * toPixels;
            var a = Vector2.Transform(new(region.Left, region.Top), place);
            var b = Vector2.Transform(new(region.Right, region.Bottom), place);
            var (left, top) = ((int)MathF.Round(a.X), (int)MathF.Round(a.Y));
            // The size comes from the rounded edges, so that neighbouring regions meet without a
            // gap: 10.4 to 20.6 becomes 10 to 21, 11 wide.
            clip = Rectangle.Intersect(clip, new(left, top, (int)MathF.Round(b.X) - left, (int)MathF.Round(b.Y) - top));
        }
        return (alpha, clip);
    }
}
