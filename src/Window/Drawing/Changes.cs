using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;

namespace FiveChairs.Window;

/// <summary>The few regions of the window in which one picture differs from the next.</summary>
internal sealed class Changes
{
    private const int MostRegions = 8;

    // Pixels: one region more costs about as much as drawing these.
    private const int RegionCost = 8000;

    // How far a rectangle is looked for after others came or went before it.
    private const int Reach = 48;

    private readonly List<Rectangle> _regions = new(MostRegions + 1);

    public ReadOnlySpan<Rectangle> Regions => CollectionsMarshal.AsSpan(_regions);

    public void Clear() => _regions.Clear();

    /// <summary>Adds all that only one of the two has. What both have lies in the same order, so the rest looks the same.</summary>
    public void Compare(DrawList before, DrawList after)
    {
        var old = before.Marks;
        var now = after.Marks;
        var (i, k) = (0, 0);
        while (i < old.Length && k < now.Length)
        {
            if (old[i].Equals(now[k]))
            {
                i++;
                k++;
                continue;
            }

            var (gone, come) = Skip(old[i..], now[k..]);
            for (; gone > 0; gone--)
                Add(old[i++].Bounds);
            for (; come > 0; come--)
                Add(now[k++].Bounds);
        }

        while (i < old.Length)
            Add(old[i++].Bounds);
        while (k < now.Length)
            Add(now[k++].Bounds);
    }

    public void Add(Rectangle region)
    {
        if (region.IsEmpty)
            return;
        for (var i = 0; i < _regions.Count; i++)
        {
            if (_regions[i].Contains(region))
                return;
            var both = Rectangle.Union(_regions[i], region);
            if (Area(both) > Area(_regions[i]) + Area(region) + RegionCost)
                continue;
            _regions.RemoveAt(i);
            Add(both);
            return;
        }

        _regions.Add(region);
        if (_regions.Count > MostRegions)
            JoinTwo();
    }

    // The number of rectangles on either side before both go on alike.
    private static (int Gone, int Come) Skip(ReadOnlySpan<DrawList.Mark> old, ReadOnlySpan<DrawList.Mark> now)
    {
        for (var skipped = 1; skipped < Reach; skipped++)
        {
            if (skipped < old.Length && skipped < now.Length && old[skipped].Equals(now[skipped]))
                return (skipped, skipped);
            if (skipped < now.Length && old[0].Equals(now[skipped]))
                return (0, skipped);
            if (skipped < old.Length && old[skipped].Equals(now[0]))
                return (skipped, 0);
        }

        return (1, 1);
    }

    private void JoinTwo()
    {
        var (first, second, least) = (0, 1, int.MaxValue);
        for (var i = 0; i < _regions.Count; i++)
        {
            for (var k = i + 1; k < _regions.Count; k++)
            {
                var waste = Area(Rectangle.Union(_regions[i], _regions[k])) - Area(_regions[i]) - Area(_regions[k]);
                if (waste < least)
                    (first, second, least) = (i, k, waste);
            }
        }

        var both = Rectangle.Union(_regions[first], _regions[second]);
        _regions.RemoveAt(second);
        _regions.RemoveAt(first);
        Add(both);
    }

    private static int Area(Rectangle region) => region.Width * region.Height;
}
