namespace FiveChairs.Players;

// What it makes: for quests, for itself, and out of new things better ones.
public sealed partial class Robot
{
    // Times the price of a try at the workbench.
    private const int RichEnough = 4;

    private static CraftRecipe? RecipeFor(Quest? quest) => quest?.Kind.WorkOf(quest) is { } asked && !Bag.Current.ItemInventory.ContainsKey(asked)
        ? GameLibrary.Instance.Recipes.Find(recipe => recipe.Results.Contains(asked))
        : null;

    private static CraftRecipe? AskedRecipe() => Quest is { QuestState: QuestState.Started } quest ? RecipeFor(quest) : null;

    /// <summary>Parts that the current quest's work still needs.</summary>
    private static IEnumerable<Item> Missing() => MissingFor(AskedRecipe());

    private static IEnumerable<Item> MissingFor(CraftRecipe? recipe) => recipe?.Ingredients.GroupBy(static part => part)
        .Where(static part => Workshop.CountOwned(part.Key) < part.Count()).Select(static part => part.Key) ?? [];

    private static IEnumerable<CraftRecipe> KnownRecipes => GameLibrary.Instance.Recipes.Where(static recipe => Workshop.Knows(recipe) && !CraftRecipeStorage.IsBlocked(recipe));

    /// <summary>The best that the party can make and would like to have; for what isn't needed it must be rich, and then it tries what it hasn't made yet.</summary>
    private CraftRecipe? Hobby => Gold - GoldKept > Workshop.Cost && Bag.Current.FreeInventorySlots > 0 && !SavesForFriend
        ? KnownRecipes.Where(static recipe => !MissingFor(recipe).Any()
                && (recipe.Results.Exists(IsWanted) || (Gold - GoldKept > Workshop.Cost * RichEnough && (recipe.ResultingGoodie is not null || recipe.Results.Exists(IsLuxury)))))
            .MaxBy(recipe => (recipe.Results.Select(GainForAny).DefaultIfEmpty(0).Max(), !IsTried(recipe)))
        : null;

    private bool IsTried(CraftRecipe recipe) => recipe.Results.Exists(result => Diary.Found.Contains(result.Name));

    /// <summary>What one tries once, when it costs little: something to eat or to throw that no other shop has, or that the party can make and never made.</summary>
    private Item? Curiosity(IReadOnlyCollection<Item> goods, int purse)
    {
        if (Bag.Current.FreeInventorySlots <= SlotsFree)
            return null;
        if (goods.FirstOrDefault(item => item.SoldAt != SoldAtShop.All && IsLuxury(item) && !Diary.Found.Contains(item.Name) && item.PriceWithDiscounts * RichEnough <= purse) is { } speciality)
            return speciality;
        if (Journey.Current.CurrentPlace is not { Elements.HaveCrafting: true })
            return null;
        return KnownRecipes.Where(recipe => recipe.Results.Exists(IsLuxury) && !IsTried(recipe)).Select(recipe => (Parts: MissingFor(recipe).ToList(), Recipe: recipe))
            .FirstOrDefault(dish => dish.Parts.Count > 0 && dish.Parts.TrueForAll(goods.Contains)
                && (Workshop.Cost + dish.Parts.Sum(part => part.PriceWithDiscounts * dish.Recipe.Ingredients.Count(other => other == part))) * RichEnough <= purse).Parts?[0];
    }

    /// <summary>The first missing part of each thing that could be made of what is for sale here, and what the whole does for its gold.</summary>
    private static IEnumerable<(Item Item, float Gain)> PartsOfHobbies(IEnumerable<Item> goods, int purse)
    {
        if (Journey.Current.CurrentPlace is not { Elements.HaveCrafting: true } || purse < Workshop.Cost || Bag.Current.FreeInventorySlots <= SlotsFree)
            yield break;
        foreach (var recipe in KnownRecipes.Where(static recipe => recipe.Results.Exists(IsWanted)))
        {
            var missing = MissingFor(recipe).ToList();
            var price = Workshop.Cost + missing.Sum(part => part.PriceWithDiscounts * recipe.Ingredients.Count(other => other == part));
            if (missing.Count > 0 && price <= purse && missing.TrueForAll(goods.Contains))
                yield return (missing[0], recipe.Results.Max(GainForAny) / price);
        }
    }

    /// <summary>Makes what the quest asks for, or what one fancies.</summary>
    private bool Craft()
    {
        var rows = _scene.Root.AllBelow<RecipeListItem>(hiddenToo: false).ToList();
        if (CanEnchant)
            return Enchant();
        if ((Missing().Any() ? Hobby : AskedRecipe() ?? Hobby) is not { } asked || rows.Count == 0 || !Purse.Current.CanAfford(Workshop.Cost))
            return Strike(Key.Escape, "leave the workshop");
        // First its parts are laid out, then they are worked.
        if (_crafting == asked && _scene.Root.FindNamed("Button-Craft", hiddenToo: false)?.Find<SimpleButton>() is { IsEnabled: true } make)
            return Press(make);
        _crafting = asked;
        var isAbove = PlaceInList(asked) < PlaceInList(rows[0].Recipe);
        return PressInList((rows.Find(row => row.Recipe == asked) ?? (isAbove ? rows[0] : rows[^1])).Button);
    }

    // The campaign keeps them as the workshop lists them.
    private static int PlaceInList(ICraftRecipe? recipe) => SaveManager.Campaign?.UnlockedRecipes.FindIndex(id => id == recipe?.Id) ?? -1;

    private static Item? Scroll => Bag.Current.ItemInventory.Keys.FirstOrDefault(static item => item.ItemType == ItemType.CraftScroll);

    private static Item? Charm => Bag.Current.ItemInventory.Keys.FirstOrDefault(static item => item.ItemType == ItemType.CraftGem);

    /// <summary>Something new to wear that nobody has improved yet.</summary>
    private static Item? Plain => Bag.Current.ItemInventory.Keys.FirstOrDefault(static item => GenericRecipe.ItemMatchesGenericType(item, GenericIngType.Equipment) && Members.Any(member => GainOf(item, member) > 0));

    private static bool CanEnchant => Journey.Current.CurrentPlace is { Elements.HaveCrafting: true } && Scroll is not null && Plain is not null && Purse.Current.CanAfford(Workshop.Cost);

    /// <summary>Lays the piece and the scroll on the bench, then works them.</summary>
    private bool Enchant()
    {
        if (_scene.Root.AllBelow<PartyInventory>(hiddenToo: false).FirstOrDefault() is not { } bag)
            return false;
        foreach (var part in (Item?[])[Plain, Scroll, Charm])
        {
            if (part is null || _onBench.Contains(part))
                continue;
            var button = bag.InventorySlots.ElementAtOrDefault(bag.GetItemIndex(part))?.Button;
            if (!Press(button))
                break;
            Wait(FrameSeconds);
            _onBench.Add(part);
            return Press(button);
        }

        var isReady = _onBench.Count > 1;
        _onBench.Clear();
        return (isReady && Press("Button-Craft")) || Strike(Key.Escape, "leave the workshop");
    }

    private readonly List<Item> _onBench = [];
    private ICraftRecipe? _crafting;
}
