using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Places its object by the window's shape: one place for high windows, and two for wide ones with all between.</summary>
public sealed class PositionRatioBased : Component
{
    private const float Narrowest = 1.1875f;
    private const float Widest = 1.5f;
    private const float Wide = 16f / 9;
    private const float NearlySquare = 5f / 4;

    public Vector2 HighPosition { get; init; }

    public Vector2 Position5To4 { get; init; }

    public Vector2 Position16To9 { get; init; }

    /// <summary>Hides the object once it is placed, until something shows it.</summary>
    public bool DeactivateAfterRepositioning { get; init; }

    public override void Activated()
    {
        ResolutionChange.ResolutionChanged += Place;
        Place();
    }

    public override void Start()
    {
        if (DeactivateAfterRepositioning)
            Object.Active = false;
    }

    public override void Deactivated() => ResolutionChange.ResolutionChanged -= Place;

    private void Place()
    {
        var window = Devices.Current.Window;
        var ratio = Math.Clamp((float)window.Width / window.Height, 0, Widest);
        var share = Math.Clamp((Wide - ratio) / (Wide - NearlySquare), 0, 1);
        Object.Position = ratio < Narrowest ? HighPosition : Vector2.Lerp(Position16To9, Position5To4, share);
    }
}
