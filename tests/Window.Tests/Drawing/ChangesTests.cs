/*
 * Checks that the regions found by comparing two draw lists are enough to bring a screen up to
 * date. Things become rectangles of four corners through Fill, Compare finds the regions in which
 * two lists differ, and AddWithin gathers what has to be drawn again there. Paint stands in for
 * the graphics card and writes colours into an array, so the repaired and the fully drawn picture
 * can be compared pixel by pixel. A list that has been filled gets its MakeMarks before it is
 * compared or cut.
 */
using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window.Tests;

public class ChangesTests
{
    private const int Side = 400;
    /// <summary>
    /// A packed colour has its alpha in the top byte, so values from here up are opaque, while the
    /// small numbers used for other things have an alpha of zero.
    /// </summary>
    private const uint Solid = 0xFF000000;

    // One that no graphics card knows.
    private static readonly Texture2D SolidTexture = (Texture2D)RuntimeHelpers.GetUninitializedObject(typeof(Texture2D));

    private readonly Dice _dice = new(7);

    /// <summary>
    /// The texture was made without running a constructor, so it needs no device. Field
    /// initialisers run before this body, so it exists by the time it is tagged.
    /// </summary>
    static ChangesTests() => SolidTexture.Tag = Pages.Solid;

    /// <summary>Random pictures in which things come, go, move and change places, repaired on a screen made of numbers.</summary>
    [Fact]
    public void Drawing_only_the_changed_regions_shows_the_same_as_drawing_everything()
    {
        var things = Enumerable.Range(0, 60).Select(_ => Thing()).ToList();
        var (shown, next, repair) = (new DrawList(), new DrawList(), new DrawList());
        var changes = new Changes();
        // Starts as zeros, which no expected pixel is, so the first comparison, against an empty
        // list, has to yield regions that cover the whole screen. It isn't wiped between pictures
        // either: a change that is missed stays on it and fails the comparison.
        var screen = new uint[Side * Side];
        for (var picture = 0; picture < 300; picture++)
        {
            Change(things);
            next.Clear();
            foreach (var (place, colour, clip) in things)
            {
                next.Clip(clip);
                Fill(next.Add(colour >= Solid ? SolidTexture : null!), place, colour);
            }

            next.MakeMarks();
            changes.Clear();
            // The list in shown is what the screen holds since the last round, which is why the
            // two lists change places at the end of each.
            changes.Compare(shown, next);
            repair.Clear();
            foreach (var region in changes.Regions)
            {
                repair.AddWithin(region, next, backdrop: null!);
            }

            // A batch has to count as inked exactly when at least one of its corners has a colour
            // other than white.
            Assert.All(repair.Batches, batch => Assert.Equal(batch.IsInked, repair.Corners.Skip(batch.First * 4).Take(batch.Count * 4).Any(static c => c.Color != Color.White)));
            Paint(repair, screen);
            var expected = new uint[Side * Side];
            Array.Fill(expected, Color.White.PackedValue);
            Paint(next, expected);
            Assert.Equal(expected, screen);
            (shown, next) = (next, shown);
        }
    }

    [Fact]
    public void A_small_change_costs_a_small_region()
    {
        var (before, after) = (new DrawList(), new DrawList());
        foreach (var (list, mover) in new[] { (before, 100), (after, 103) })
        {
            list.Clip(new(0, 0, Side, Side));
            Fill(list.Add(null!), new(0, 0, Side, Side), 1);
            Fill(list.Add(null!), new(mover, 50, 20, 20), 2);
            Fill(list.Add(null!), new(10, 10, 300, 300), 3);
            list.MakeMarks();
        }

        var changes = new Changes();
        changes.Compare(before, after);
        // The mover covers 100 to 120 in one list and 103 to 123 in the other, so the region runs
        // from 100 to 123 and is 23 wide. The large rectangles under and over it are alike in both
        // lists and add nothing.
        Assert.Equal([new Rectangle(100, 50, 23, 20)], changes.Regions.ToArray());
    }

    [Fact]
    public void A_picture_cut_off_at_a_region_shows_the_same_part_there()
    {
        var (whole, cut) = (new DrawList(), new DrawList());
        whole.Clip(new(0, 0, Side, Side));
        var corners = whole.Add(null!);
        Fill(corners, new(-100, 0, 200, 100), 1);
        (corners[0].TextureCoordinate, corners[1].TextureCoordinate) = (new(1, 0), new(0, 0)); // mirrored
        (corners[2].TextureCoordinate, corners[3].TextureCoordinate) = (new(0, 0.5f), new(1, 0.5f));
        whole.MakeMarks();
        cut.AddWithin(new(0, 50, Side, Side - 50), whole, backdrop: null!);
        // The first four corners belong to the backdrop. The picture runs from -100 to 100 with
        // its texture going from 1 down to 0, so the cut at 0 falls on 0.5. Downwards 0 to 100
        // shows 0 to 0.5, so the cut at 50 falls on 0.25.
        Assert.Equal([(0, 50, 0.5f, 0.25f), (100, 50, 0, 0.25f), (100, 100, 0, 0.5f), (0, 100, 0.5f, 0.5f)],
            cut.Corners[4..8].Select(static c => (c.Position.X, c.Position.Y, c.TextureCoordinate.X, c.TextureCoordinate.Y)));
    }

    /// <summary>
    /// Makes up to five changes, or none, so that lists which are alike get compared as well.
    /// </summary>
    private void Change(List<(Rectangle Place, uint Colour, Rectangle Clip)> things)
    {
        for (var i = _dice.Next(0, 6); i > 0; i--)
        {
            var at = _dice.Next(0, things.Count);
            switch (_dice.Next(0, 4))
            {
                case 0:
                    things.Insert(at, Thing());
                    break;
                // With 20 things or fewer this case doesn't apply and the draw falls through to
                // the swap, so the list never gets shorter than 20.
                case 1 when things.Count > 20:
                    things.RemoveAt(at);
                    break;
                case 2:
                    things[at] = Thing();
                    break;
                default:
                    // Swaps two neighbours, which changes what covers what. The limit keeps the
                    // pair inside the list: of 60 things, 59 becomes 58 and the last two are
                    // swapped.
                    things.Reverse(Math.Min(at, things.Count - 2), 2);
                    break;
            }
        }
    }

    private (Rectangle Place, uint Colour, Rectangle Clip) Thing() => _dice.Next(0, 30) == 0
        ? (new(_dice.Next(-20, 60), _dice.Next(-20, 60), 350, 350), Solid + (uint)_dice.Next(1, 1000), new(0, 0, Side, Side))
        : SmallThing();

    /// <summary>
    /// Places may stick out over the edges, and about one thing in three gets a small clip that may
    /// cut it or miss it altogether.
    /// </summary>
    private (Rectangle Place, uint Colour, Rectangle Clip) SmallThing() => (
        new(_dice.Next(-20, Side), _dice.Next(-20, Side), _dice.Next(1, 90), _dice.Next(1, 90)),
        (uint)_dice.Next(1, 1000),
        _dice.Next(0, 3) == 0 ? new(_dice.Next(0, 200), _dice.Next(0, 200), 150, 150) : new(0, 0, Side, Side));

    /// <summary>
    /// The corners go clockwise from the top left. Paint relies on this, as it takes corners 0 and
    /// 2 for opposite ones.
    /// </summary>
    private static void Fill(Span<VertexPositionColorTexture> corners, Rectangle place, uint colour)
    {
        var ink = new Color(colour);
        corners[0] = new(new(place.Left, place.Top, 0), ink, default);
        corners[1] = new(new(place.Right, place.Top, 0), ink, default);
        corners[2] = new(new(place.Right, place.Bottom, 0), ink, default);
        corners[3] = new(new(place.Left, place.Bottom, 0), ink, default);
    }

    /// <summary>
    /// Later rectangles overwrite earlier ones without blending, in the colour of their first
    /// corner, so the result depends on the order in the list.
    /// </summary>
    private static void Paint(DrawList list, uint[] screen)
    {
        foreach (var batch in list.Batches)
        {
            for (var i = batch.First; i < batch.First + batch.Count; i++)
            {
                var (from, to) = (list.Corners[i * 4], list.Corners[(i * 4) + 2]);
                var place = Rectangle.Intersect(batch.Clip, new((int)from.Position.X, (int)from.Position.Y,
                    (int)(to.Position.X - from.Position.X), (int)(to.Position.Y - from.Position.Y)));
                for (var y = Math.Max(place.Top, 0); y < Math.Min(place.Bottom, Side); y++)
                {
                    for (var x = Math.Max(place.Left, 0); x < Math.Min(place.Right, Side); x++)
                        screen[(y * Side) + x] = from.Color.PackedValue;
                }
            }
        }
    }
}
