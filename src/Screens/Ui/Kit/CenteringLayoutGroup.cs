using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Lays its visible children out in a centred row or column.</summary>
public sealed class CenteringLayoutGroup(float spacing, bool isColumn = false) : Component
{
    public float Spacing { get; set; } = spacing;

    /// <summary>Where one of several stands beside the middle of their row.</summary>
    public static float PlaceOf(int index, int count, float spacing) => (index - ((count - 1) / 2f)) * spacing;

    /// <summary>Called by the owner after children were added, shown or hidden.</summary>
    public void UpdateLayout()
    {
        var children = Object.Children.Where(child => child.Active).ToList();
        for (var i = 0; i < children.Count; i++)
        {
            var place = PlaceOf(i, children.Count, Spacing);
            children[i].Position = isColumn ? new(0, -place) : new Vector2(place, 0);
        }
    }
}
