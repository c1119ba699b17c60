namespace FiveChairs.Game;

/// <summary>What the party of the campaign in play has learnt of monsters, by fighting them.</summary>
public sealed partial class MonsterManual : Component
{
    private const int SoftSpotDamage = 40;

    private readonly List<MonsterManualEntry> _entries = [];
    private readonly Dictionary<string, MonsterManualEntry> _byName = [];
    private readonly HashSet<(string Monster, string Skill)> _seenWeaknesses = []; // since the campaign was opened

    /// <summary>None in games without campaigns, such as simulations.</summary>
    public static MonsterManual? Current => Scene.Current.Find<MonsterManual>();

    /// <summary>One for each kind that fights against the party.</summary>
    public List<MonsterManualEntry> Entries => _entries;

    /// <summary>The last monster beaten since the campaign was opened, of those that can be looked up.</summary>
    public string? LastKilled { get; private set; }

    /// <summary>The party has beaten something worth writing down; from then on it can look things up.</summary>
    public bool Unlocked { get; private set; }

    public override void Wake()
    {
        Scene.Current.Provide(this);
        StatsCenter.Events.KilledMonsterEvent += IncrementKillCount;
    }

    public override void Destroyed()
    {
        StatsCenter.Events.KilledMonsterEvent -= IncrementKillCount;
        Scene.Current.Withdraw(this);
    }

    /// <summary>Opens the notes of a campaign; without one there is nothing to learn.</summary>
    public void Load(SaveData.Campaign? campaign)
    {
        _entries.Clear();
        _byName.Clear();
        _seenWeaknesses.Clear();
        LastKilled = null;
        if (campaign is not null)
        {
            foreach (var record in campaign.MonsterManualEntries)
                Add(new(record.Name ?? "", record.KillCount, record.Experience));
            // Monsters that came into the game since then have a page too.
            foreach (var monster in GameLibrary.Instance.MonsterTypes.Where(static monster => monster is not PlayerSummon))
                Add(new(monster.Name));
        }

        Unlocked = _entries.Exists(static entry => entry.KillCount > 0);
    }

    /// <summary>Forgets everything that was learnt.</summary>
    public void ResetRecords()
    {
        var names = _entries.ConvertAll(static entry => entry.SimpleName);
        _entries.Clear();
        _byName.Clear();
        names.ForEach(name => Add(new(name)));
    }

    /// <summary>None for a name that nobody knows.</summary>
    public MonsterManualEntry? GetMonsterInfo(string monsterName) => _byName.GetValueOrDefault(monsterName);

    /// <summary>Extra damage against a monster whose weak spots are known.</summary>
    public int GetSoftSpotBonus(Character monster) => GetMonsterInfo(monster.Name) is { EntryLevel: TopLevel } ? SoftSpotDamage : 0;

    /// <summary>Everybody saw how much this skill did to a monster of this kind.</summary>
    public void LearnWeakness(Character monster, string skill) => _seenWeaknesses.Add((monster.Name, skill));

    /// <summary>Whether the party has seen or read that this skill does more to such a monster.</summary>
    public bool KnowsWeakness(Character monster, string skill) => _seenWeaknesses.Contains((monster.Name, skill))
        || (GetMonsterInfo(monster.Name) is { } entry && GetRevealedInformation(entry.EntryLevel).Contains(RevealableInformation.Vulnerabilities));

    /// <summary>As if the party had beaten so many of them.</summary>
    public void IncrementKillCountCheat(Character monster, int count)
    {
        if (GetMonsterInfo(monster.Name) is not { } entry)
            return;
        entry.KillCount += count;
        Unlocked = true;
    }

    /// <summary>As if it had never met so many of them. What it knows, it knows.</summary>
    public void DecrementKillCountCheat(Character monster, int count)
    {
        if (GetMonsterInfo(monster.Name) is { } entry)
            entry.KillCount = Math.Max(0, entry.KillCount - count);
    }

    private void IncrementKillCount(MonsterCharacter monster)
    {
        IncrementKillCountCheat(monster, 1);
        if (monster.ShowInMonsterManual)
            LastKilled = monster.Name;
    }

    private void Add(MonsterManualEntry entry)
    {
        if (_byName.TryAdd(entry.SimpleName, entry))
            _entries.Add(entry);
    }
}
