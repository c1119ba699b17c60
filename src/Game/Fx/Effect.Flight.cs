using System.Numerics;

namespace FiveChairs.Game;

// Here: where effects are shown, and their way through the air.
public partial class Effect
{
    /// <summary>The layer above the battle; the scene itself where there are no screens.</summary>
    public static SceneObject Layer => ScreenHelper.Current?.GetScreen("Panel-CombatEffects") ?? Scene.Current.Root;

    /// <summary>Sends it along its path; answers how many seconds that takes.</summary>
    /// <param name="mirror">(1, -1) turns the path upside down.</param>
    public float Fly(Vector2 mirror)
    {
        var start = Position;
        Position = start + (points[0] * mirror);
        var seconds = 0f;
        for (var i = 0; i < targets.Count; i++)
        {
            Object.MoveTo(start + (targets[i] * mirror), times[i], easings.ElementAtOrDefault(i), delay: seconds);
            seconds += times[i];
        }

        return seconds;
    }
}
