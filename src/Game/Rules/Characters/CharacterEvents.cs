namespace FiveChairs.Game;

/// <summary>What happens to any character, for screens and portraits; once per character at the end of the frame.</summary>
public sealed class CharacterEvents
{
    /// <summary>At once, with the skill that caused it.</summary>
    public event Action<Character, Skill?>? DamageReceived;

    /// <summary>At once: a blow went past it.</summary>
    public event Action<Character>? HitAvoided;

    /// <summary>At once: somebody swings at a victim, if it is known, and lands the blow after so many seconds.</summary>
    public event Action<Character, Character?, float>? BlowBegun;

    public event Action<Character>? HPChanged;

    public event Action<Character>? MPChanged;

    public event Action<Character>? XPChanged;

    public event Action<Character>? ConditionsChanged;

    public event Action<Character>? StatsChanged;

    public event Action<Character>? DeathStateChanged;

    public event Action<Character>? LevelChanged;

    internal enum Kind
    {
        HP,
        MP,
        XP,
        Conditions,
        Stats,
        DeathState,
        Level,
    }

    internal void RaiseDamageReceived(Character character, Skill? skill) => DamageReceived.Tell(listener => listener(character, skill));

    internal void RaiseHitAvoided(Character character) => HitAvoided.Tell(listener => listener(character));

    internal void RaiseBlowBegun(Character attacker, Character? victim, float secondsToContact) =>
        BlowBegun.Tell(listener => listener(attacker, victim, secondsToContact));

    internal bool HasListeners(Kind kind) => Of(kind) is not null;

    internal void Raise(Kind kind, Character character) => Of(kind).Tell(listener => listener(character));

    private Action<Character>? Of(Kind kind) => kind switch
    {
        Kind.HP => HPChanged,
        Kind.MP => MPChanged,
        Kind.XP => XPChanged,
        Kind.Conditions => ConditionsChanged,
        Kind.Stats => StatsChanged,
        Kind.DeathState => DeathStateChanged,
        _ => LevelChanged,
    };
}
