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

    private static IEnumerable<CraftRecipe> KnownRecipes =>
        GameLibrary.Instance.Recipes.Where(static recipe => Workshop.Knows(recipe) && !CraftRecipeStorage.IsBlocked(recipe));

    /// <summary>The best that the party can make and would like to have; once it is rich, also what nobody needs, if it's new.</summary>
    private CraftRecipe? Hobby
    {
        get
        {
            var purse = Gold - GoldKept;
            if (purse <= Workshop.Cost || FreeSlots == 0 || SavesForFriend)
                return null;
            var isRich = purse > Workshop.Cost * RichEnough;
            return KnownRecipes.Where(recipe => !MissingFor(recipe).Any() && (recipe.Results.Exists(IsWanted) || (isRich && IsNice(recipe))))
                .MaxBy(recipe => (recipe.Results.Select(GainForAny).DefaultIfEmpty(0).Max(), !IsTried(recipe)));
        }
    }

    private static bool IsNice(CraftRecipe recipe) => recipe.ResultingGoodie is not null || recipe.Results.Exists(IsLuxury);

    private bool IsTried(CraftRecipe recipe) => recipe.Results.Exists(result => Diary.Found.Contains(result.Name));

    /// <summary>
    /// What one tries once, when it costs little: something to eat or to throw that no other shop has, or that the party can make and never made.
    /// </summary>
    private Item? Curiosity(IReadOnlyCollection<Item> goods, int purse)
    {
        if (FreeSlots <= SlotsFree)
            return null;
        var little = purse / (float)RichEnough;
        var specialities = goods.Where(item => item.SoldAt != SoldAtShop.All && IsLuxury(item) && !Diary.Found.Contains(item.Name));
        if (specialities.FirstOrDefault(item => item.PriceWithDiscounts <= little) is { } speciality)
            return speciality;
        if (!HasWorkshop)
            return null;
        foreach (var recipe in KnownRecipes.Where(recipe => recipe.Results.Exists(IsLuxury) && !IsTried(recipe)))
        {
            var missing = MissingFor(recipe).ToList();
            if (missing.Count > 0 && missing.TrueForAll(goods.Contains) && PriceWith(missing, recipe) <= little)
                return missing[0];
        }

        return null;
    }

    /// <summary>A try, and what has to be bought for it.</summary>
    private static int PriceWith(List<Item> missing, CraftRecipe recipe) =>
        Workshop.Cost + missing.Sum(part => part.PriceWithDiscounts * recipe.Ingredients.Count(other => other == part));

    /// <summary>The first missing part of each thing that could be made of what is for sale here, and what the whole does for its gold.</summary>
    private static IEnumerable<(Item Item, float Gain)> PartsOfHobbies(IEnumerable<Item> goods, int purse)
    {
        if (!HasWorkshop || purse < Workshop.Cost || FreeSlots <= SlotsFree)
            yield break;
        foreach (var recipe in KnownRecipes.Where(static recipe => recipe.Results.Exists(IsWanted)))
        {
            var missing = MissingFor(recipe).ToList();
            var price = PriceWith(missing, recipe);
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

    private static Item? Scroll => Carried.FirstOrDefault(static item => item.ItemType == ItemType.CraftScroll);

    private static Item? Charm => Carried.FirstOrDefault(static item => item.ItemType == ItemType.CraftGem);

    /// <summary>Something new to wear that nobody has improved yet.</summary>
    private static bool IsWorthEnchanting(Item item) => GenericRecipe.ItemMatchesGenericType(item, GenericIngType.Equipment) && IsWanted(item);

    private static bool CanEnchant => HasWorkshop && Scroll is not null && Carried.Any(IsWorthEnchanting) && Purse.Current.CanAfford(Workshop.Cost);

    /// <summary>Lays the piece and the scroll on the bench, then works them.</summary>
    private bool Enchant()
    {
        if (_scene.Root.AllBelow<PartyInventory>(hiddenToo: false).FirstOrDefault() is not { } bag)
            return false;
        foreach (var part in (Item?[])[Carried.FirstOrDefault(IsWorthEnchanting), Scroll, Charm])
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
