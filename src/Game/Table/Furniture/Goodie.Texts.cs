namespace FiveChairs.Game;

// What a piece gives, in words and numbers.
public sealed partial class Goodie
{
    private const string Sheet = "Furniture";

    /// <summary>The fill of its level bar, 0 to 1.</summary>
    public float LevelShare => (float)GetLevel / MaxLevel;

    /// <summary>"Lv. 2/5".</summary>
    public string LevelText => Texts.Current.Get("Mall_Store_Furniture_Lvl", Texts.DefaultSheet, GetLevel, MaxLevel);

    /// <summary>What it gives now, or would give if one had it; and, if it can be improved, what comes next, or how to have it without diamonds.</summary>
    public (string Effect, string? More) GetDescriptionTexts() => (
        EffectAt(Math.Max(1, GetLevel)),
        GoodieManager.Instance?.IsGoodieNextLevelAvailable(this) == true
            ? Texts.Current.Get("Mall_Store_Furniture_NextLevel", Texts.DefaultSheet, EffectAt(GetLevel + 1))
            : GetLevel == 0 && SaveManager.Campaign is not null && CraftRecipeStorage.Instance.GetKnownRecipe(this) is { } recipe
                ? Texts.Current.Get("Mall_Store_Furniture_Build", Texts.DefaultSheet, Workshop.Cost, recipe.PartNames)
                : null);

    /// <summary>Most pieces give more of the same with each level. Those that don't, or say it better, have a text of their own.</summary>
    private string EffectAt(int level)
    {
        var given = Stats.Clone();
        var more = PerLevelValue * (level - 1);
        given.IntValue += (int)MathF.Round(more);
        given.FloatValue += more;
        foreach (var key in (string[])[$"{Name}_Level{level}", $"{Name}_Effect"])
        {
            if (Texts.Current.Has(key, Sheet))
                return given.WithEnd(Texts.Current.Get(key, Sheet, given.Value, given.IntValue));
        }

        return given.Description;
    }
}
