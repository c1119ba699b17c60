using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What a point spent on a skill changes: each number as it is and as it will be.</summary>
public sealed class SkillSteps(Rect room, int mostColumns) : Component
{
    private const float RowHeight = 10;

    /// <summary>None empties it.</summary>
    public void Show(Skill? skill)
    {
        Object.DestroyAllChildren();
        var steps = skill?.NextLevel ?? [];
        var columns = steps.Count * RowHeight <= room.Height ? 1 : mostColumns; // below each other nothing has to shrink
        var rows = (int)MathF.Ceiling(steps.Count / (float)columns);
        var width = room.Width / columns;
        var height = Math.Min(RowHeight, room.Height / Math.Max(1, rows));
        for (var i = 0; i < steps.Count; i++)
        {
            var place = new Vector2(room.Left + (i / rows * width), room.Centre.Y + (((rows - 1) / 2f - (i % rows)) * height));
            var text = $"{steps[i].Name} {steps[i].Now} → {(steps[i].IsPrice ? "[8D2A3B]" : "[3D6F5C]")}{steps[i].Then}[-]";
            Add(new Line
            {
                Name = "Step", Text = text, FontSize = Skin.SmallText, Colour = Skin.SoftInk,
                Pivot = new(0, 0.5f), Position = place, Size = new(columns > 1 ? width - 6 : width, height),
            });
        }
    }
}
