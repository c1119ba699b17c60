using System.Numerics;

namespace FiveChairs.Screens;

// The craft itself is done before its animation begins: whatever happens then, nothing is lost.
public sealed partial class CraftingScreen
{
    private const float AppearSeconds = 0.06f;
    private const float SlideSeconds = 0.5f;
    private const float SlideStep = 0.1f;
    private const float BurstSeconds = 0.35f;

    private Routine? _craftingAnimation;
    private Routine? _attempt;

    private static void Alert(string titleKey, string textKey) =>
        PopupAlert.Show(new() { Title = Texts.Current.Get(titleKey), Message = Texts.Current.Get(textKey) });

    private IEnumerator<Wait> StartCrafting()
    {
        var ingredients = Ingredients;
        if (ingredients.Count < 2)
            yield break;
        if (!CheckRoomForResultingItem(ingredients))
        {
            Alert("Crafting_NoRoomForItem_Title", "Crafting_NoRoomForItem_Text");
            yield break;
        }

        if (!Purse.Current.CanAfford(CraftingCost.Gold))
        {
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("Crafting_OutOfGold"));
            yield break;
        }

        var answer = PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Crafting_PayForCraft_Title"),
            Message = Texts.Current.Get("Crafting_PayForCraft_Text", parameters: CraftingCost.Gold),
        }).Result;
        yield return Wait.For(answer);
        if (answer.Data)
            ConfirmCrafting(ingredients);
    }

    private void ConfirmCrafting(List<Item> ingredients)
    {
        // What lay there may have gone another way meanwhile.
        if (ingredients.GroupBy(static item => item).Any(static part => Bag.Current.ItemInventory.GetValueOrDefault(part.Key) < part.Count()))
            return;
        if (!Purse.Current.SpendGold(CraftingCost.Gold))
            return;
        var isKnown = KnownRecipeSelected;
        var recipe = Table.GetRecipeWithIngredients(ingredients);
        if (recipe is not null && CraftRecipeStorage.IsBlocked(recipe))
            recipe = null;
        if (recipe is GenericRecipe generic)
            generic.SetIngredients(ingredients);
        var result = recipe?.ResultingItem; // asked once: luck decides once
        var piece = recipe?.ResultingGoodie;
        (recipe as GenericRecipe)?.SetIngredients(null);
        StatsCenter.CraftedItem(result, piece, isKnown, CraftingCost.Gold);
        if (recipe is not null && (result is not null || piece is not null))
            Make(recipe, ingredients, result, piece);
        _craftingAnimation = Run(CraftingAnimation(result, piece));
    }

    private static void Make(ICraftRecipe recipe, List<Item> ingredients, Item? result, Goodie? piece)
    {
        foreach (var ingredient in ingredients)
        {
            Bag.Current.RemoveItemFromInventory(ingredient, 1);
            StatsCenter.Item(ingredient, "crafting", true);
        }

        if (result is not null)
        {
            StatsCenter.Item(result, "crafting", false);
            StatsCenter.PartyGainedNewItem(result, 1);
            Bag.Current.AddItemToInventory(result, 1);
            Journey.Current.AddRecipeUnlocked(recipe.Id ?? "");
        }

        if (piece is not null)
            Furnish(piece);
    }

    private static void Furnish(Goodie piece)
    {
        StatsCenter.UnlockedGoodie(piece);
        Table.RemoveGoodieBlockedRecipes(piece);
        if (SaveManager.Shared?.Goodies is { } saved)
        {
            saved.UnlockedGoodies.AddOnce(piece.Name);
            // A level that was bought stays.
            saved.GoodieLevels[piece.Name] = Math.Max(1, saved.GoodieLevels.GetValueOrDefault(piece.Name));
        }

        GoodieManager.Instance?.SetGoodieActive(piece);
    }

    private bool CheckRoomForResultingItem(List<Item> ingredients)
    {
        if (_selectedRecipe is { ResultingGoodie: not null } || !Bag.Current.InventoryFull)
            return true;
        if (KnownRecipeSelected && _selectedRecipe is { MultiResult: false, ResultingItem: { } result } && Bag.Current.ItemInventory.ContainsKey(result))
            return true;
        return ingredients.GroupBy(static item => item).Any(static part => Bag.Current.ItemInventory.GetValueOrDefault(part.Key) == part.Count());
    }

    private IEnumerator<Wait> CraftingAnimation(Item? result, Goodie? piece)
    {
        MediaLibrary.PlayAudio("craft-item");
        _craftButton?.IsEnabled = false;
        var goal = _resultSlot.Object.ScenePosition;
        for (var i = 0; i < SlotCount; i++)
        {
            var icon = _craftSlots[i].Foreground.Object;
            icon.MoveTo(icon.Parent?.FromScene(goal) ?? default, SlideSeconds - (SlideStep * i), realTime: true);
        }

        _hammer.Object.RotateTo(50, SlideSeconds / 2, realTime: true);
        yield return Wait.RealSeconds(SlideSeconds / 2);
        _hammer.Object.RotateTo(0, SlideSeconds / 4, Ease.BackOut, realTime: true);
        yield return Wait.RealSeconds(SlideSeconds / 4);
        Burst(goal);
        yield return Wait.RealSeconds(SlideSeconds / 4);
        EmptySlots();
        (_crafted, _craftedGoodie) = (result, piece);
        _craftingAnimation = null; // the bench can be used again
        RestoreSlotPositions();
        BuildRecipes();
        UpdateCraftTab();
        if (result is null && piece is null)
        {
            yield return Wait.For(PopupAlert.Show(new()
            {
                Title = Texts.Current.Get("Crafting_Failed_Title"),
                Message = Texts.Current.Get("Crafting_Failed_Text"),
                ItemSpriteName = "crafting_failed_icon",
            }).Result);
        }
        else
        {
            _resultSlot.Pop();
            SetSelectedSlot(ResultSlot);
        }

        ControllerSelector.Instance.Reset();
    }

    private void RestoreSlotPositions()
    {
        foreach (var slot in _craftSlots)
        {
            slot.Foreground.Object.StopTweens();
            slot.Foreground.Position = default;
        }

        _hammer.Object.StopTweens();
        _hammer.Object.Rotation = 0;
    }

    // The parts arrive one after the other.
    private static void Appear(SlotRefHelper slot, int index)
    {
        slot.Foreground.Object.StopTweens();
        slot.Foreground.Scale = new(0.01f);
        slot.Foreground.Object.ScaleTo(Vector2.One, 0.15f, Ease.BackOut, realTime: true, delay: index * AppearSeconds);
    }

    private void Burst(Vector2 place)
    {
        for (var i = 0; i < 14; i++)
        {
            var angle = i * MathF.Tau / 14;
            var spark = _root.Add(new Sprite("spark", new(12, 12)) { Name = "Spark", Depth = 8, Colour = i % 2 == 0 ? Skin.Gold : Skin.Paper });
            spark.Object.ScenePosition = place;
            spark.Object.MoveBy(new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (28 + (i % 3 * 9)), BurstSeconds, realTime: true);
            spark.AlphaTo(0, BurstSeconds).Landed = spark.Destroy;
        }
    }
}
