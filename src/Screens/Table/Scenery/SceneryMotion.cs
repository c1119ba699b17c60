namespace FiveChairs.Screens;

public enum SceneryMotion
{
    None,

    /// <summary>Hangs from its upper end and swings.</summary>
    Sway,

    /// <summary>Goes round.</summary>
    Turn,

    /// <summary>Rocks on waves, or in the air.</summary>
    Bob,

    /// <summary>Looks out from behind something now and then: its foot is where the hiding place ends.</summary>
    Peek,

    /// <summary>Crosses the picture slowly, from right to left.</summary>
    Pass,

    /// <summary>A bird far away.</summary>
    Fly,

    /// <summary>Rolls through, from either side.</summary>
    Roll,

    /// <summary>Comes once, a while after the party, and goes again.</summary>
    Appear,

    /// <summary>A pattern that flows on, as water does. It has a width.</summary>
    Flow,

    /// <summary>A band that drifts by and has no end, as fog does. It has a width.</summary>
    Drift,

    /// <summary>Drifts out of the window, and comes back at the other side when as much time has passed again.</summary>
    Roam,

    /// <summary>The skull that snaps at the air now and then.</summary>
    Snap,

    /// <summary>Has another colour at each moment.</summary>
    Flicker,

    /// <summary>Greets whoever comes with a rainbow.</summary>
    Greet,
}
