namespace FiveChairs.Battles;

/// <summary>Puts monsters together that match a party.</summary>
internal sealed class Encounters(SimulatedTable table, int seed)
{
    private const int Tries = 400;
    private const int LevelsApart = 2;
    private const float Tolerance = 0.1f;

    private readonly Dice _dice = new(seed);

    /// <summary>Monsters of about the party's level whose strength is this share of the party's; none when no mix comes close.</summary>
    public List<Character>? Matching(int level, float power)
    {
        var near = SimulatedTable.Library.MonsterTypes.FindAll(monster =>
            monster is MonsterCharacter { IsElite: false, ShowInMonsterManual: true } && Math.Abs(monster.BaseLevel - level) <= LevelsApart);
        if (near.Count == 0)
            return null;
        for (var i = 0; i < Tries; i++)
        {
            // A few kinds, as places have them.
            Character[] kinds = [_dice.Pick(near), _dice.Pick(near), _dice.Pick(near)];
            var group = Enumerable.Range(0, _dice.Next(1, MonsterManager.GetTrueMaxMonsters(kinds.Max(static kind => kind.Size)) + 1)).Select(_ => _dice.Pick(kinds)).ToList();
            if (table.PowerOf(group) is var found && found > power * (1 - Tolerance) && found < power * (1 + Tolerance))
                return group;
        }

        return null;
    }
}
