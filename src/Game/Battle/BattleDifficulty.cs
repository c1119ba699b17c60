namespace FiveChairs.Game;

/// <summary>How the two sides of a battle compare.</summary>
public static class BattleDifficulty
{
    private const float FairChance = 0.25f;

    private const float LargestPower = 10000;
    private const float LowestPerMonster = 0.05f;
    private const float Highest = 2;

    public static float GetPowerLevelFor(IEnumerable<Character> characters) => characters.Sum(static character => character.PowerLevel);

    public static float GetMonsterPowerLevel() => GetPowerLevelFor(MonsterManager.Current.GetAllMonsters(includingDead: false));

    /// <summary>Whom one of the monsters could fell with a single blow.</summary>
    public static List<PlayerCharacter> EndangeredMembers() => EndangeredBy([.. MonsterManager.Current.GetAllMonsters(includingDead: false)]);

    /// <summary>As above, by one of these, and within a single turn with a fair chance: critical blows are rare, but some strike often.</summary>
    public static List<PlayerCharacter> EndangeredBy(params ReadOnlySpan<MonsterCharacter> monsters)
    {
        List<PlayerCharacter> endangered = [];
        foreach (var monster in monsters)
            endangered.AddRange(Party.Current.GetAlivePlayers().Where(member => !endangered.Contains(member) && MayFell(monster, member)));
        return [.. endangered.OrderBy(static member => member.SeatIndex)];
    }

    private static bool MayFell(MonsterCharacter monster, PlayerCharacter member) =>
        HitsOf(monster, member).Any(hit => IsDeadly(hit, member.HpTarget, monster.NumberOfAttacks));

    // Whoever thinks of skills in every turn has no plain blows.
    private static IEnumerable<Forecast> HitsOf(MonsterCharacter monster, PlayerCharacter member)
    {
        var skills = monster.NeverUsesSkill ? [] : monster.Skills.FindAll(static skill => skill is { IsActivable: true, TargetsEnemies: true });
        var hits = skills.Select(skill => skill.ForecastHit(member));
        return monster.AlwaysUsesSkill && skills.Count > 0 ? hits : hits.Prepend(monster.ForecastBlow(member));
    }

    private static bool IsDeadly(Forecast blow, int health, int blows)
    {
        var critical = blow.Critical >= health ? Math.Clamp(blow.CriticalChance / 100f, 0, 1) : 0;
        var plain = Math.Clamp((blow.High - health + 1f) / (blow.High - blow.Low + 1), 0, 1);
        return 1 - MathF.Pow((1 - critical) * (1 - plain), blows) >= FairChance;
    }

    /// <summary>Of those who can fight.</summary>
    public static float GetPartyPowerLevel() => GetPowerLevelFor(Party.Current.GetAlivePlayers());

    /// <summary>Of the battle on the table; clamped it lies between 0 and 1.</summary>
    public static float GetBattleDifficulty(bool clamped)
    {
        var monsters = MonsterManager.Current.MonstersAlive;
        if (monsters == 0)
            return 0;
        return clamped
            ? GetBattleDifficulty(GetMonsterPowerLevel(), GetPartyPowerLevel(), monsters)
            : GetBattleDifficultyUnclamped(GetMonsterPowerLevel(), GetPartyPowerLevel());
    }

    /// <summary>Even powers give a half. Many monsters are never quite easy.</summary>
    public static float GetBattleDifficulty(float monsterPower, float partyPower, int monsters)
    {
        var difficulty = GetBattleDifficultyUnclamped(monsterPower, partyPower);
        var lowest = LowestPerMonster * monsters;
        return (difficulty < lowest ? lowest : Math.Min(difficulty, Highest)) * 0.5f;
    }

    public static float GetBattleDifficultyUnclamped(float monsterPower, float partyPower)
    {
        while (float.IsFinite(monsterPower + partyPower) && (monsterPower > LargestPower || partyPower > LargestPower))
        {
            monsterPower *= 0.1f;
            partyPower *= 0.1f;
        }

        return monsterPower * monsterPower / (partyPower * partyPower);
    }
}
