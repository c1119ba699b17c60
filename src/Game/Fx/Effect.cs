using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A battle effect: a hit, a spell, a glow. The media library holds the templates.</summary>
public partial class Effect : Component
{
    /// <summary>Where it stands, seen from the head of its character.</summary>
    public Vector2 offset { get; set; }

    public bool canNotInvert { get; set; }

    public bool MirrorWhenUsedOnPlayers { get; set; }

    /// <summary>Seconds before its sound.</summary>
    public float AudioDelay { get; set; }

    /// <summary>A flight in legs: start and end of each, its seconds and its ease.</summary>
    public List<Vector2> points { get; set; } = [];

    public List<Vector2> targets { get; set; } = [];

    public List<float> times { get; set; } = [];

    public List<Ease> easings { get; set; } = [];

    public bool tweenCharacterColor { get; set; }

    public Colour tweenColor { get; set; } = Colour.White;

    public float tweenDuration { get; set; }

    /// <summary>Seconds until it removes itself; endless without.</summary>
    public float? Lifetime { get; set; }

    /// <summary>The buff that owns it has ended.</summary>
    public bool MarkedAsCanDestroy { get; set; }

    public bool HasPath => points.Count > 0;

    public virtual Effect Copy() => (Effect)Twin();
}
