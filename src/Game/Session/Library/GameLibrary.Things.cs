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
        Goodies.AddRange(content.Load<Goodie>("furniture"));
        GlobalBuffs.AddRange(content.Load<TimedGlobalBuff>("timed-buffs"));
        Offers.AddRange(content.Load<StoreOffer>("offers"));
        Recipes.AddRange(content.Load<CraftRecipe>("recipes"));
    }
}
