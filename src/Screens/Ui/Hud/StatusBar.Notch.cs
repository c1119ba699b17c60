namespace FiveChairs.Screens;

// Some displays hide their upper edge; there the bar hangs lower.
public sealed partial class StatusBar
{
    private const float MaxOffset = 20;
    private const string NotchPreference = "notch";

    /// <summary>How far it is moved down, from 0 to 1.</summary>
    public static float CurrentRelativeYOffset
    {
        get => Scene.Current.Find<Preferences>()?.GetFloat(NotchPreference) is { } share and >= 0 and <= 1 ? share : 0;
        set
        {
            Preferences.Current.Set(NotchPreference, value);
            Instance?.HangUp();
        }
    }

    /// <summary>In canvas units from the middle.</summary>
    public static float LowerEdge => (Devices.Current.Window.CanvasSize.Y / 2) - CurrentOffset - Height;

    /// <summary>How much of something below it a lowered bar hides, from above; where it usually hangs, screens leave it room.</summary>
    public float HiddenPart(Rect bounds)
    {
        var canvas = Devices.Current.Window.CanvasSize / 2;
        var isBelowButtons = bounds.Right > _buttonCard.Position.X - (_buttonCard.Size.X / 2);
        return CurrentOffset > 0 && IsActiveInScene && isBelowButtons ? Math.Max(0, bounds.Top - (canvas.Y - CurrentOffset - Height)) : 0;
    }

    private static float CurrentOffset => MathF.Round(CurrentRelativeYOffset * MaxOffset);

    [Setup("status-lowered")]
    private static void ShowLowered()
    {
        CurrentRelativeYOffset = 1;
        Setups.Open("map");
    }
}
