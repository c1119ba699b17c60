using System.Numerics;

namespace FiveChairs.Screens;

// Here: where effects are shown, and their way through the air.
public partial class Effect
{
    /// <summary>The layer above the battle; the scene itself where there are no screens.</summary>
    public static SceneObject Layer => TableLayers.Effects ?? Scene.Current.Root;

    /// <summary>Sends it along its path; answers how many seconds that takes.</summary>
    /// <param name="mirror">(1, -1) turns the path upside down.</param>
    public float Fly(Vector2 mirror)
    {
        var start = Position;
        Position = start + (Points[0] * mirror);
        var seconds = 0f;
        for (var i = 0; i < Targets.Count; i++)
        {
            Object.MoveTo(start + (Targets[i] * mirror), Times[i], Easings.ElementAtOrDefault(i), delay: seconds);
            seconds += Times[i];
        }

        return seconds;
    }
}
