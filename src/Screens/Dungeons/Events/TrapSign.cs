/*
 * Drops a plate with the trap's name, and its effect if there is one, into view beside the master,
 * and draws it up again later. Show builds the sign in a panel of its own just above the HUD, and
 * Wake starts the fall. The caller keeps what Show returns and ends it with Leave, which destroys
 * the whole object.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows what has gone off, while the party tries to resist it.</summary>
public sealed class TrapSign(Condition.ConditionType type) : Component
{
    private const float FallSeconds = 0.35f;
    private const float LeaveSeconds = 0.25f;

    private const int PlateDepth = 110; // over the effect, so that it can be read

    private static readonly Vector2 PlateSize = new(126, 22);
    private static readonly Vector2 BesideMaster = new(150, 115);
    private static readonly Vector2 OutOfSight = BesideMaster + new Vector2(0, 140);

    /// <summary>None in games without screens.</summary>
    public static TrapSign? Show(Condition.ConditionType type)
    {
        // Callers have to reckon with null here.
        if (ScreenHelper.Current is null)
            return null;
        var sign = new TrapSign(type);
        Scene.Current.Root.Add(new SceneObject("TrapSign", new Panel { Depth = ScreenList.HudDepth + 1 }, sign));
        return sign;
    }

    public override void Wake()
    {
        // Without a template of that name the plate appears alone.
        if (EffectTemplates.GetEffectByName($"dungeon-fx/trap-{type.ToString().ToLowerInvariant()}")?.Copy() is { } effect)
            Add(effect);
        var plate = Add(Skin.Frame(Skin.DarkPanel, PlateSize.X, PlateSize.Y));
        (plate.Position, plate.Depth) = (new(0, -32), PlateDepth);
        var name = new Line($"Trap_{type}")
        {
            Sheet = "DynamicDescriptions", FontSize = Skin.ButtonText, Size = PlateSize - new Vector2(16, 8), Depth = PlateDepth + 1,
        };
        plate.Add(name.OnPicture());
        // It has to start above the view, since the fall begins from wherever it is.
        Position = OutOfSight;
        Object.MoveTo(BesideMaster, FallSeconds, Ease.BounceOut);
    }

    public void Leave()
    {
        // The sign may already be gone, for instance after an earlier Leave; then nothing is left
        // to do.
        if (!this.IsAlive())
            return;
        StopAll();
        Run(GoAway());

        IEnumerator<Wait> GoAway()
        {
            // The object is destroyed after the move has ended, not while it is still seen.
            yield return Object.MoveTo(OutOfSight, LeaveSeconds, Ease.CubicIn);
            Object.Destroy();
        }
    }
}
