namespace FiveChairs.Game;

/// <summary>How well the party knows one kind of monster.</summary>
/// <param name="simpleName">The name of the monster's template.</param>
public sealed class MonsterManualEntry(string simpleName, int killCount = 0, int experience = 0)
{
    private int _killCount = killCount;

    public string SimpleName => simpleName;

    /// <summary>Each kill also brings what the party's skills and things add to it.</summary>
    public int KillCount
    {
        get => _killCount;
        set
        {
            var more = value - _killCount;
            _killCount = value;
            Experience += Math.Max(0, Party.Current.BestiaryXpBonus) * more;
            EntryLevel = Math.Max(EntryLevel, MonsterManual.LevelFor(TotalExperience));
        }
    }

    /// <summary>Beyond what the kills themselves taught.</summary>
    public int Experience { get; private set; } = experience;

    public int TotalExperience => _killCount + Experience;

    /// <summary>0 to <see cref="MonsterManual.TopLevel"/>. What is known isn't forgotten.</summary>
    public int EntryLevel { get; private set; } = MonsterManual.LevelFor(killCount + experience);

    /// <summary>None when it is no longer in the game.</summary>
    public MonsterCharacter? Monster => GameLibrary.Instance.FindMonster(simpleName) as MonsterCharacter;

    /// <summary>How full the page is, 0 to 1.</summary>
    public float OverAllProgress() => Math.Clamp(TotalExperience / (float)MonsterManual.TopLimit, 0, 1);

    public override string ToString() => $"{simpleName}:{_killCount}:{Experience}|";
}
