namespace FiveChairs.Game;

/// <summary>Shows battle effects by name. A fight waits by the numbers of what it gets back, or not at all.</summary>
public interface IEffects
{
    /// <summary>None in games where nothing is seen, such as simulations.</summary>
    static IEffects? Current => Scene.Current.Find<IEffects>();

    /// <summary>The whole table trembles; figures wait with finding back to their places.</summary>
    bool IsTableShaking { get; }

    /// <summary>On one figure.</summary>
    ShownEffect? Show(string name, Character figure, EffectWish wish);

    /// <summary>One for all targets together.</summary>
    ShownEffect? ShowForAll(string name, Character user, EffectWish wish);

    /// <summary>Over the whole table, with its sound. Whoever shows it plays what is to be played by hand.</summary>
    ShownEffect? ShowOverTable(string name, string sound);

    /// <summary>The figure shows by itself that it was struck.</summary>
    bool GivesWay(Character figure);
}

/// <param name="Loops">It stays until its owner removes it.</param>
/// <param name="OnlyOnce">Not while the same is shown there already.</param>
/// <param name="Sender">Who causes it: things thrown come from there.</param>
/// <param name="IsInverted">Effects in a row look less alike when every other one is mirrored.</param>
public readonly record struct EffectWish(bool Loops = false, string Sound = "", bool OnlyOnce = false, Character? Sender = null, bool IsInverted = false);

/// <summary>An effect that is being shown, as far as rules know it.</summary>
public abstract class ShownEffect : Component
{
    /// <summary>Seconds from its beginning to the blow, for which what it does waits.</summary>
    [Authored]
    public float Contact { get; set; }

    /// <summary>Seconds before its sound.</summary>
    [Authored]
    public float AudioDelay { get; set; }

    /// <summary>Seconds until it removes itself; as long as its parts take when not said, and endless where its owner removes it.</summary>
    [Authored]
    public float? Lifetime { get; set; }

    /// <summary>Seconds that it flies before it arrives.</summary>
    public float Flight { get; set; }

    /// <summary>The buff that owns it has ended.</summary>
    public bool MarkedAsCanDestroy { get; set; }

    /// <summary>The picture of what was used: food, a bottle, something thrown.</summary>
    public string Thing { get; set; } = "";

    /// <summary>The skill that it shows, from its second frame on.</summary>
    public Skill? Skill { get; set; }

    /// <summary>Somebody plays it by hand.</summary>
    public abstract bool IsScripted { get; }

    /// <summary>Begins what is played by hand.</summary>
    /// <returns>None where there is nothing.</returns>
    public abstract Routine? Play(Character? target);

    /// <summary>It stands for all targets, in the middle of the table.</summary>
    public abstract void Centre();

    /// <summary>The same blow goes on to the next target: nobody winds up for it again.</summary>
    public abstract void SkipWindUp();

    /// <summary>All of it comes this much later.</summary>
    public abstract void BeginAfter(float seconds);
}
