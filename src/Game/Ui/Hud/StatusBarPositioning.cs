namespace FiveChairs.Game;

/// <summary>How far the status bar hangs down, for displays whose upper edge hides something.</summary>
public sealed class StatusBarPositioning(int maxOffset, int defaultOffset, string prefsKey)
{
    public int MaxOffset => maxOffset;

    public int DefaultOffset => defaultOffset;

    /// <summary>A share of <see cref="MaxOffset"/>.</summary>
    public float CurrentRelativeOffset
    {
        get => Preferences.Current.GetFloat(prefsKey, defaultOffset / (float)maxOffset);
        set => Preferences.Current.Set(prefsKey, value);
    }

    /// <summary>In canvas units.</summary>
    public int CurrentOffset
    {
        get => (int)MathF.Round(CurrentRelativeOffset * maxOffset);
        set => CurrentRelativeOffset = value / (float)maxOffset;
    }
}
