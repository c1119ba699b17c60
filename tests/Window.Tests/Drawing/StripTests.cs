/*
 * Checks how Strip lays a picture along a length, as stretched slices or as a repeated pattern,
 * and how a single strip is cut and mirrored. A strip reads as from and to in units, then from and
 * to in pixels.
 */
namespace FiveChairs.Window.Tests;

public class StripTests
{
    // 20 units long with borders of 4 and 6; its 48 pixels, two a unit, begin 2 units before it and end 2 units after it.
    private static readonly Strip.Picture Picture = new(20, -2, 100, 48, 2, 4, 6, 0);

    [Fact]
    public void Borders_keep_their_width_and_the_middle_stretches()
    {
        var strips = Lay(SpriteFill.Sliced, 50);
        // The first border shows 2 units of margin and 4 of border, 6 units or 12 pixels. The last
        // shows 6 and 2, which is 16 pixels. The 20 pixels between them stretch over 40 units.
        Assert.Equal([new(-2, 4, 100, 112), new(4, 44, 112, 132), new(44, 52, 132, 148)], strips);
    }

    [Fact]
    public void Borders_shrink_together_in_a_place_too_small_for_them()
    {
        var strips = Lay(SpriteFill.Sliced, 5);
        // Borders of 4 and 6 need 10 units and get 5, so all is halved: they take 2 and 3, nothing
        // is left for the middle, and the margin of 2 ends 1 unit past the edge.
        Assert.Equal(2, strips[0].To);
        Assert.Equal(strips[1].From, strips[1].To);
        Assert.Equal(6, strips[2].To);
    }

    [Fact]
    public void Pattern_ends_at_the_edge_and_flows_by_shares_of_a_picture()
    {
        var pattern = new Strip.Picture(20, 0, 0, 40, 2, 0, 0, 0);
        Assert.Equal([new(0, 20, 0, 40), new(20, 30, 0, 20)], Lay(SpriteFill.Tiled, 30, pattern));
        // Only the fraction of the scroll matters: a quarter of 40 pixels is 10, so the first
        // strip begins there and is 15 units long.
        Assert.Equal([new(0, 15, 10, 40), new(15, 30, 0, 30)], Lay(SpriteFill.Tiled, 30, pattern with { Scroll = 3.25f }));
    }

    [Fact]
    public void Cut_and_mirrored_strips_show_the_right_pixels()
    {
        var strip = new Strip(0, 10, 50, 70);
        Assert.Equal(new(2, 5, 54, 60), strip.Cut(2, 5));
        // Within a length of 20, 0 to 10 becomes 10 to 20, and the pixels run backwards.
        Assert.Equal(new(10, 20, 70, 50), strip.Mirror(20));
    }

    private static Strip[] Lay(SpriteFill fill, float length, Strip.Picture? picture = null)
    {
        var strips = new Strip[Strip.Most];
        return strips[..Strip.Lay(strips, fill, picture ?? Picture, length)];
    }
}
