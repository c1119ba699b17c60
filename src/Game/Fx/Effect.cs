using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A battle effect: a hit, a spell, a glow. Written in content/effects; each showing is a copy.</summary>
public partial class Effect : Component, INamed
{
    /// <summary>What is seen of it, the lowest first.</summary>
    [Authored]
    public List<EffectPart> parts { get; set; } = [];

    /// <summary>Where it stands, seen from the head of its character.</summary>
    [Authored]
    public Vector2 offset { get; set; }

    [Authored]
    public bool canNotInvert { get; set; }

    [Authored]
    public bool MirrorWhenUsedOnPlayers { get; set; }

    /// <summary>This showing is upside down: monsters aim at the party from above.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>Seconds before its sound.</summary>
    [Authored]
    public float AudioDelay { get; set; }

    /// <summary>A flight in legs: start and end of each, its seconds and its ease.</summary>
    [Authored]
    public List<Vector2> points { get; set; } = [];

    [Authored]
    public List<Vector2> targets { get; set; } = [];

    [Authored]
    public List<float> times { get; set; } = [];

    [Authored]
    public List<Ease> easings { get; set; } = [];

    [Authored("tintsCharacter")]
    public bool tweenCharacterColor { get; set; }

    public Colour tweenColor { get; set; } = Colour.White;

    /// <summary>The colour in which its character blinks, in hex digits.</summary>
    [Authored("tint")]
    public string TweenColorDigits { get => ""; set => tweenColor = Colour.Hex(value); }

    [Authored("tintSeconds")]
    public float tweenDuration { get; set; } = 0.15f;

    /// <summary>Seconds until it removes itself; as long as its parts take when not said, and endless where its owner removes it.</summary>
    [Authored]
    public float? Lifetime { get; set; }

    /// <summary>Pause between two showings of an effect that stays.</summary>
    [Authored]
    public float RestSeconds { get; set; } = 2.5f;

    [Authored]
    public List<EffectScript> scripts { get; set; } = [];

    /// <summary>The buff that owns it has ended.</summary>
    public bool MarkedAsCanDestroy { get; set; }

    public bool HasPath => points.Count > 0;

    /// <summary>What is wrong with it as a template.</summary>
    public IEnumerable<string> Problems()
    {
        if (targets.Count != points.Count || times.Count != points.Count || easings.Count != points.Count)
            yield return $"has {points.Count} points, {targets.Count} targets, {times.Count} times and {easings.Count} easings; each leg needs one of each";
        if (parts.Count == 0 && scripts.Count == 0)
            yield return "has no parts, so nobody would see it";
    }

    public Effect Copy()
    {
        var copy = (Effect)Twin();
        copy.Lifetime ??= parts.Count == 0 ? null : parts.Max(static part => part.Delay + part.Seconds);
        foreach (var script in scripts)
            copy.Object.Attach(script.Make());
        return copy;
    }
}
