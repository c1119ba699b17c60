namespace FiveChairs.Stage;

/// <summary>What becomes of a text that is larger than its region.</summary>
public enum TextFit
{
    /// <summary>As large as the text; the region doesn't matter.</summary>
    Free,

    /// <summary>Wraps at the region's width and grows downwards.</summary>
    GrowHeight,

    /// <summary>Wraps, and takes smaller letters until all of it fits.</summary>
    Shrink,

    /// <summary>Wraps, and drops what the region can't hold.</summary>
    Clamp,

    /// <summary>Like <see cref="Clamp"/>, with "..." for what is dropped.</summary>
    Ellipsis,
}

public enum TextAlign
{
    Left,
    Centre,
    Right,
}
