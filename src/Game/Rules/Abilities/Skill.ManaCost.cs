namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>Mana that each level after the first adds.</summary>
    public static int ManaCostIncreasePerLevel => GameConfiguration.Current.Balancing.ManaCostIncreasePerLevel;

    /// <summary>What the user pays.</summary>
    public int ManaCost => CostAtLevel(BaseCost(false), Level - 1);

    /// <summary>As shown: a free skill shows the cost of the skill that follows it.</summary>
    public int ManaCostWithCb => CostAtLevel(ShownBaseCost(false), Level - 1);

    public int ManaCostWithCbNextLevel => CostAtLevel(ShownBaseCost(true), NextIndex);

    private int BaseCost(bool nextLevel) => BaseManaCost + GetChildSkillValueInt(SkillsEnum.ManaCost, nextLevel);

    private int ShownBaseCost(bool nextLevel)
    {
        var cost = BaseCost(nextLevel);
        for (var i = 0; cost <= 0 && i < CallbackSkills.Count; i++)
            cost = CallbackSkills[i].BaseCost(nextLevel);
        return cost;
    }

    private int CostAtLevel(int cost, int levelsAbove)
    {
        if (cost <= 0)
            return 0; // free skills stay free
        cost += (Caster?.BonusToManaCosts ?? 0) + (Math.Max(0, levelsAbove) * ManaCostIncreasePerLevel);
        return Math.Max(0, cost - (int)MathF.Round(cost * (Caster?.ReducedManaCostPercent ?? 0)));
    }
}
