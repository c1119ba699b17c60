namespace FiveChairs.Game;

// Everything that can be owned.
public sealed partial class GameLibrary
{
    /// <summary>As content describes it; the game plays with copies.</summary>
    public static List<Item> ThingsIn(ContentFolder content) =>
        [.. content.Load<Item>("items"), .. content.Load<CharmStone>("charm-stones"), .. content.Load<NewCharm>("charms")];

    private void AddThings(ContentFolder content)
    {
        Add(ThingsIn(content).Select(static item => item.Copy()));
        GlobalBuffs.AddRange(content.Load<TimedGlobalBuff>("timed-buffs"));
        Recipes.AddRange(content.Load<CraftRecipe>("recipes"));
        Coupons.AddRange(content.LoadIfAny<Coupon>("coupons"));
    }
}
