namespace FiveChairs.Screens;

/// <summary>The layer in which a part of an effect stands.</summary>
public enum EffectPlace
{
    /// <summary>Over everything, seen from the effect's own middle.</summary>
    Above = 0,

    /// <summary>On the table, below the figure.</summary>
    Mat = 1,

    Behind = 2,

    Before = 3,
}

/// <summary>From which point of the figure a part's place counts.</summary>
public enum EffectAnchor
{
    Middle = 0,
    Foot = 1,
    Head = 2,

    /// <summary>As the head, but never above the picture: some bosses are that tall.</summary>
    HeadInSight = 3,
}
