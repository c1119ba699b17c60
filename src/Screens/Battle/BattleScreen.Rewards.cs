/*
 * Sums what the given monsters yield, then runs the sums through bonuses to get one experience and
 * one gold figure. The experience sum loses its fraction before its bonuses are worked out, the
 * gold only after its bonus is added.
 */
namespace FiveChairs.Screens;

// An estimate: who falls, and how soon, nobody knows yet.
public sealed partial class BattleScreen
{
    public static (int Experience, int Gold) CountGoldAndExp(IReadOnlyList<MonsterCharacter> monsters)
    {
        var (experience, tally) = (0f, 0f);
        foreach (var monster in monsters)
        {
            BattleManager.GetRewards(monster, out var exp, out var gold);
            experience += exp;
            tally += gold;
        }

        return (ExperienceWithBonuses((int)experience, monsters), GoldFor(tally, monsters));
    }

    private static int ExperienceWithBonuses(int own, IReadOnlyList<MonsterCharacter> monsters)
    {
        var (forGroup, forVariety) = BattleManager.ExperienceBonuses(own, monsters.Count, BattleManager.KindsAmong(monsters));
        return Party.Current.Learn(own + forGroup + forVariety).All;
    }

    private static int GoldFor(float tally, IReadOnlyList<MonsterCharacter> monsters)
    {
        var rules = GameConfiguration.Current.Loot.BattleGoldRewards;
        // The legacy model works from the tally and the number of monsters; the other leaves the
        // tally aside and goes by the monsters and the party's average level.
        var gold = rules.UseLegacyModel ? rules.OfTally(tally, monsters.Count) : rules.Of(monsters, Party.Current.FloatLevelAvg, boss: null);
        Helper.CalculateCharacterGoldBonuses(gold, out var bonus);
        return (int)MathF.Floor(gold + bonus);
    }
}
