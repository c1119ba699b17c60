namespace FiveChairs.Game;

/// <summary>What happens to any character, for screens and portraits; once per character at the end of the frame.</summary>
public sealed class CharacterEvents
{
    /// <summary>At once, with the skill that caused it.</summary>
    public event Action<Character, Skill?>? DamageReceived;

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

    internal void RaiseDamageReceived(Character character, Skill? skill)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(DamageReceived))
            Guard(() => listener(character, skill));
    }

    internal bool HasListeners(Kind kind) => Of(kind) is not null;

    internal void Raise(Kind kind, Character character)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(Of(kind)))
            Guard(() => listener(character));
    }

    private static void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            Log.Error("A listener to the characters failed", error);
        }
    }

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
