namespace FiveChairs.Game;

// Everything that can be owned.
public sealed partial class GameLibrary
{
    private void AddThings(ContentFolder content)
    {
        Add(content.Load<Item>("items")
            .Concat(content.Load<CharmStone>("charm-stones"))
            .Concat(content.Load<NewCharm>("charms"))
            .Select(static item => item.Copy()));
        GlobalBuffs.AddRange(content.Load<TimedGlobalBuff>("timed-buffs"));
        Recipes.AddRange(content.Load<CraftRecipe>("recipes"));
        Coupons.AddRange(content.LoadIfAny<Coupon>("coupons"));
    }
}
