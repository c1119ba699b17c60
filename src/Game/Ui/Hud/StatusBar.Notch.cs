namespace FiveChairs.Game;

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

    private static float CurrentOffset => MathF.Round(CurrentRelativeYOffset * MaxOffset);
}
