using System.Numerics;

namespace FiveChairs.Game;

/// <summary>One picture of an effect and how it moves.</summary>
public sealed class EffectPart
{
    /// <summary>Pictures shown in turn: "fx-hit" stands for "fx-hit-1" and on.</summary>
    [Authored, Refers("sprites")]
    public string Frames { get; set; } = "";

    /// <summary>A still picture instead.</summary>
    [Authored, Refers("sprites")]
    public string Picture { get; set; } = "";

    /// <summary>From the effect's middle.</summary>
    [Authored]
    public Vector2 At { get; set; }

    [Authored]
    public float Size { get; set; } = 1;

    [Authored]
    public EffectMotion Motion { get; set; }

    [Authored]
    public float Delay { get; set; }

    [Authored]
    public float Seconds { get; set; } = 0.45f;
}
