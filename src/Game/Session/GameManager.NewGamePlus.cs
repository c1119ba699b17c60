namespace FiveChairs.Game;

/// <summary>A campaign that begins again is harder each time.</summary>
public sealed partial class GameManager
{
    /// <summary>How often the campaign was begun anew; 0 in the first play-through.</summary>
    public static int NewGamePlusRound => SaveManager.Campaign?.NewGamePlus ?? 0;

    private static NewGamePlusConfig NewGamePlusSettings => GameConfiguration.Current.NGPlus;

    public int NewGamePlusStatIncrease(int stat)
    {
        stat = Math.Max(1, stat);
        return (int)MathF.Round((NewGamePlusSettings.StatMultiplier * MathF.Log10(NewGamePlusSettings.StatIncrease + stat)) - MathF.Log10(stat / 100f));
    }

    public int NewGamePlusLevelIncrease(int level) => NewGamePlusRound < 1
        ? level
        : (int)MathF.Round(NewGamePlusSettings.LevelMultiplier * NewGamePlusRound * (float)Math.Log10(NewGamePlusSettings.LevelIncrease + level));

    /// <summary>Dungeons rise evenly, by the number that lifts monsters, too.</summary>
    public static int NewGamePlusDungeonLevels => (int)MathF.Round(NewGamePlusSettings.LevelMultiplier * NewGamePlusRound);

    public int NewGameMonsterConditionDamage(int damage) =>
        NewGamePlusRound < 1 ? damage : (int)MathF.Round(NewGamePlusSettings.ConditionDamageMultiplier * NewGamePlusRound * damage);

    public int NewGameMonsterSpellLevel(int level) => NewGamePlusRound < 1 ? level : level + (NewGamePlusSettings.SpellLevelIncrease * NewGamePlusRound);

    /// <summary>Each round that is begun for the first time earns tokens. When there is something to choose for them, it is shown.</summary>
    private static IEnumerator<Wait> CheckNGRewards(int newGamePlus)
    {
        if (BackendManager.Current is not { } manager || !VIPLocalCache.BringsTokens(newGamePlus))
            yield break;
        yield return Wait.For(manager.Vip.ReportNewGamePlus(newGamePlus));
        if (VIPLocalCache.BringsTokens(newGamePlus) || VIPLocalCache.CurrentReward.Length == 0)
            yield break; // it couldn't be reported, or there is nothing to choose
        // Whoever was attacked on the road fights first.
        yield return Wait.Until(static () => IScreens.Current is { CurrentPanelState: PanelStates.DungeonMasterMenu });
        IScreens.Current?.Trigger(PanelStates.VIP);
    }
}
