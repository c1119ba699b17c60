namespace FiveChairs.Game;

/// <summary>A campaign that begins again is harder each time.</summary>
public sealed partial class GameManager
{
    /// <summary>How often the campaign was begun anew; 0 in the first play-through.</summary>
    public static int NewGamePlusRound => CampaignSave?.NewGamePlus ?? 0;

    private static NewGamePlusConfig Harder => IRemoteConfiguration.Current.NGPlus;

    public int NewGamePlusStatIncreace(int stat)
    {
        stat = Math.Max(1, stat);
        return (int)MathF.Round((Harder.statMultiplier * MathF.Log10(Harder.statIncrease + stat)) - MathF.Log10(stat / 100f));
    }

    public int NewGamePlusLevelIncreace(int level) => NewGamePlusRound < 1
        ? level
        : (int)MathF.Round(Harder.levelMultiplier * NewGamePlusRound * (float)Math.Log10(Harder.levelIncrease + level));

    public int NewGameMonsterConditionDamage(int damage) =>
        NewGamePlusRound < 1 ? damage : (int)MathF.Round(Harder.conditionDamageMultiplier * NewGamePlusRound * damage);

    public int NewGameMonsterSpellLevel(int level) => NewGamePlusRound < 1 ? level : level + (Harder.spellLevelIncrease * NewGamePlusRound);
}
