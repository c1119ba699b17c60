/*
 * Packs a fixed mix of 301 sizes and checks that each is placed exactly once, inside its sheet and
 * clear of its neighbours.
 */
using SkiaSharp;

namespace FiveChairs.Baker.Tests;

public sealed class PackerTests
{
    [Fact]
    public void Every_picture_has_its_own_room_on_a_page()
    {
        // The remainders spread widths over 20 to 419 and heights over 10 to 309, the same on each
        // run. The big square needs a page at least 2048 wide.
        SKSizeI[] sizes = [.. Enumerable.Range(0, 300).Select(i => new SKSizeI(20 + (i * 37 % 400), 10 + (i * 53 % 300))), new(2048, 2048)];

        var sheets = Packer.Pack(sizes);

        Assert.Equal(Enumerable.Range(0, sizes.Length), sheets.SelectMany(s => s.Places).Select(p => p.Index).Order());
        foreach (var sheet in sheets)
        {
            var taken = sheet.Places.Select(p => SKRectI.Create(p.At, sizes[p.Index])).ToArray();
            Assert.All(taken, place => Assert.True(SKRectI.Create(sheet.Size).Contains(place)));
            Assert.True(sheet.Size.Width <= Packer.PageSize && sheet.Size.Height <= Packer.PageSize);
            // Overlap works both ways, so comparing with later places covers each pair. Touching
            // edges don't count.
            for (var i = 0; i < taken.Length; i++)
                Assert.DoesNotContain(taken[(i + 1)..], other => other.IntersectsWith(taken[i]));
        }
    }
}
