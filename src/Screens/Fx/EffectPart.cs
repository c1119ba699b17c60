using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One picture of an effect and how it moves.</summary>
public sealed class EffectPart
{
    /// <summary>Pictures shown in turn: "fx-hit" stands for "fx-hit-1" and on.</summary>
    [Authored, Refers("art")]
    public string Frames { get; set; } = "";

    /// <summary>A still picture instead.</summary>
    [Authored, Refers("art")]
    public string Picture { get; set; } = "";

    /// <summary>Or the thing that was used; nothing where none was.</summary>
    [Authored]
    public bool ShowsThing { get; set; }

    /// <summary>Over everything, or around the figure: on the table, behind it, before it.</summary>
    [Authored]
    public EffectPlace Place { get; set; }

    /// <summary>Around a figure it begins there.</summary>
    [Authored]
    public EffectAnchor Anchor { get; set; }

    /// <summary>From the effect's middle, or from its anchor.</summary>
    [Authored]
    public Vector2 At { get; set; }

    [Authored]
    public float Size { get; set; } = 1;

    /// <summary>Degrees, counterclockwise.</summary>
    [Authored]
    public float Turn { get; set; }

    [Authored]
    public EffectMotion Motion { get; set; }

    [Authored]
    public float Delay { get; set; }

    [Authored]
    public float Seconds { get; set; } = 0.45f;

    /// <summary>Confetti of this colour flies off as it appears.</summary>
    [Authored]
    public string Scraps { get; set; } = "";
}
