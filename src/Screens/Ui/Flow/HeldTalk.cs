namespace FiveChairs.Screens;

/// <summary>What has to wait while a screen lies over the table.</summary>
public enum HeldTalk
{
    None,

    /// <summary>What nobody planned to say. The story doesn't go on under such a screen.</summary>
    Remarks,

    /// <summary>The story, too: it can be opened while somebody talks.</summary>
    All,
}
