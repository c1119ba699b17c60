namespace FiveChairs.Game;

public sealed partial class GameManager
{
    public float newGamePlusStatIncrease { get; set; } = 10;

    public float newGamePlusStatMultiplier { get; set; } = 10;

    public float newGamePlusLevelIncrease { get; set; } = 10;

    public float newGamePlusLevelMultiplier { get; set; } = 30;

    public float newGameConditionDamangeMultiplier { get; set; } = 2;

    public int newGameSpellLevelIncrease { get; set; } = 10;

    /// <summary>How often the campaign was begun anew; 0 in the first play-through.</summary>
    public static int NewGamePlusRound => Scene.Current.Find<SaveManager>()?.CampaignSave?.NewGamePlus ?? 0;

    public int NewGamePlusStatIncreace(int stat) =>
        (int)MathF.Round((newGamePlusStatMultiplier * MathF.Log10(newGamePlusStatIncrease + stat)) - MathF.Log10(Math.Max(1, stat) / 100f));

    public int NewGamePlusLevelIncreace(int level) => NewGamePlusRound < 1
        ? level
        : (int)MathF.Round(newGamePlusLevelMultiplier * NewGamePlusRound * (float)Math.Log10(newGamePlusLevelIncrease + level));

    public int NewGameMonsterConditionDamage(int damage) =>
        NewGamePlusRound < 1 ? damage : (int)MathF.Round(newGameConditionDamangeMultiplier * NewGamePlusRound * damage);

    public int NewGameMonsterSpellLevel(int level) => NewGamePlusRound < 1 ? level : level + (newGameSpellLevelIncrease * NewGamePlusRound);
}
