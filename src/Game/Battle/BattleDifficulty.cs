namespace FiveChairs.Game;

/// <summary>How the two sides of a battle compare.</summary>
public static class BattleDifficulty
{
    private const float MostOfHealth = 0.75f;

    private const float LargestPower = 10000;
    private const float LowestPerMonster = 0.05f;
    private const float Highest = 2;

    public static float GetPowerLevelFor(IEnumerable<Character> characters) => characters.Sum(static character => character.PowerLevel);

    public static float GetMonsterPowerLevel() => GetPowerLevelFor(MonsterManager.Current.GetAllMonsters(includingDead: false));

    /// <summary>Whom one of the monsters could fell with a single blow.</summary>
    public static List<PlayerCharacter> EndangeredMembers() => EndangeredBy([.. MonsterManager.Current.GetAllMonsters(includingDead: false)]);

    /// <summary>A plain blow of one of these takes most of the health, and a critical one all of it; or a skill does. Who strikes several times a turn needn't wait long for a critical one.</summary>
    public static List<PlayerCharacter> EndangeredBy(params ReadOnlySpan<MonsterCharacter> monsters)
    {
        List<PlayerCharacter> endangered = [];
        foreach (var monster in monsters)
            endangered.AddRange(Party.Current.GetAlivePlayers().Where(member => !endangered.Contains(member) && HitsOf(monster, member).Any(hit => IsDeadly(hit, member.HpTarget, monster.NumberOfAttacks > 1))));
        return [.. endangered.OrderBy(static member => member.SeatIndex)];
    }

    private static IEnumerable<Forecast> HitsOf(MonsterCharacter monster, PlayerCharacter member) => monster.NeverUsesSkill
        ? [monster.ForecastAttack(member)]
        : monster.Skills.Where(static skill => skill is { IsActivable: true, TargetsEnemies: true }).Select(skill => skill.ForecastHit(member)).Prepend(monster.ForecastAttack(member));

    private static bool IsDeadly(Forecast blow, int health, bool isOneOfMany) => (isOneOfMany || blow.High >= MostOfHealth * health) && Math.Max(blow.High, blow.Critical) >= health;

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
