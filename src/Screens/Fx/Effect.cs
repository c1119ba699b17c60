using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A battle effect: a hit, a spell, a glow. Written in content/effects; each showing is a copy.</summary>
public partial class Effect : ShownEffect, INamed
{
    /// <summary>What is seen of it, the lowest first.</summary>
    [Authored]
    public List<EffectPart> Parts { get; set; } = [];

    /// <summary>Where it stands, seen from the head of its character.</summary>
    [Authored]
    public Vector2 Offset { get; set; }

    [Authored]
    public bool CanNotInvert { get; set; }

    [Authored]
    public bool MirrorWhenUsedOnPlayers { get; set; }

    /// <summary>This showing is upside down: monsters aim at the party from above.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>What it is made of: the struck give way as it suits.</summary>
    [Authored]
    public EffectFamily Family { get; set; }

    /// <summary>The room is dark while it lasts.</summary>
    [Authored("dims")]
    public bool DimsRoom { get; set; }

    /// <summary>A flight in legs: start and end of each, its seconds and its ease.</summary>
    [Authored]
    public List<Vector2> Points { get; set; } = [];

    [Authored]
    public List<Vector2> Targets { get; set; } = [];

    [Authored]
    public List<float> Times { get; set; } = [];

    [Authored]
    public List<Ease> Easings { get; set; } = [];

    [Authored("tintsCharacter")]
    public bool TweenCharacterColor { get; set; }

    public Colour TweenColor { get; set; } = Colour.White;

    /// <summary>The colour in which its character blinks, in hex digits.</summary>
    [Authored("tint")]
    public string TweenColorDigits { get => ""; set => TweenColor = Colour.Hex(value); }

    [Authored("tintSeconds")]
    public float TweenDuration { get; set; } = 0.15f;

    /// <summary>Pause between two showings of an effect that stays.</summary>
    [Authored]
    public float RestSeconds { get; set; } = 2.5f;

    [Authored]
    public List<EffectScript> Scripts { get; set; } = [];

    public bool HasPath => Points.Count > 0;

    /// <summary>How long something flies until it strikes, also where the blow itself doesn't wait for that.</summary>
    public float FlightSeconds { get; private set; }

    public override bool IsScripted => Find<ICustomAnimationEffect>() is not null;

    /// <summary>What is wrong with it as a template.</summary>
    public IEnumerable<string> Problems()
    {
        if (Targets.Count != Points.Count || Times.Count != Points.Count || Easings.Count != Points.Count)
            yield return $"has {Points.Count} points, {Targets.Count} targets, {Times.Count} times and {Easings.Count} easings; each leg needs one of each";
        if (Parts.Count == 0 && Scripts.Count == 0)
            yield return "has no parts, so nobody would see it";
        foreach (var problem in Scripts.Select(static script => script.Problem).OfType<string>())
            yield return problem;
    }

    public override Routine? Play(Character? target)
    {
        var script = Object.AllBelow<Component>(hiddenToo: false).FirstOrDefault(static part => part is ICustomAnimationEffect);
        return script is ICustomAnimationEffect custom ? script.Run(custom.DoCustomStuff(target, this, null)) : null;
    }

    public override void Centre() => Position = Position with { X = Offset.X };

    public Effect Copy()
    {
        var copy = (Effect)CopyObject();
        copy.FlightSeconds = Contact;
        if (Parts.Count > 0)
            copy.Lifetime ??= Parts.Max(static part => part.Delay + Math.Max(part.Seconds, part.Scraps.Length > 0 ? Scraps.LifeSeconds : 0));
        foreach (var script in Scripts)
            copy.Object.Attach(script.Make());
        return copy;
    }
}
