namespace FiveChairs.Screens;

/// <summary>Shows some objects in windows of one shape, and others in those of the other.</summary>
public sealed class ActivateByOrientation(SimpleOrientation orientation, IReadOnlyList<SceneObject> show, IReadOnlyList<SceneObject> hide) : Component
{
    public override void Activated()
    {
        ResolutionChange.ScreenOrientationChanged += Apply;
        Apply(ResolutionChange.Orientation);
    }

    public override void Deactivated() => ResolutionChange.ScreenOrientationChanged -= Apply;

    private void Apply(SimpleOrientation current)
    {
        foreach (var thing in show)
            thing.Active = orientation == current;
        foreach (var thing in hide)
            thing.Active = orientation != current;
    }
}
