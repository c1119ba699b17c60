namespace FiveChairs.Screens;

/// <summary>How the player left a tab.</summary>
public sealed class TabHelper
{
    /// <summary>How far it is scrolled, 0 to 1.</summary>
    public float ScrollPos { get; set; }

    public int SelectedIndex { get; set; }

    /// <summary>Since the screen opened.</summary>
    public bool IsSeen { get; set; }
}
