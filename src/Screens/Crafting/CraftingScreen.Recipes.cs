/*
 * Shows the recipe list, sorts it, and lets the player choose a recipe, look at its parts and lay
 * them on the bench. BuildRecipes fetches the list in the wanted order and rebuilds the rows; row
 * i stands for _recipes[i], and the handlers carry indexes instead of recipes. ChooseRecipe
 * switches to the recipe tab and marks the row, and UseRecipe moves the parts into the slots and
 * switches back. The marks on rows follow _chosenRecipe and _chosenPart, which are changed through
 * MarkRecipe and MarkPart while the screen is in use.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The recipes that the campaign knows.
public sealed partial class CraftingScreen
{
    private static readonly Vector2 RowSize = new(184, 30);

    /// <summary>
    /// In the order shown. BuildRecipes replaces it, so an index kept from before a sort may mean
    /// another recipe.
    /// </summary>
    private List<ICraftRecipe> _recipes = [];
    private readonly List<(SimpleButton Button, Sprite Face, Label Caption, Sprite Arrow)> _sortButtons = [];
    private LongList<RecipeListItem>? _rows;
    private ScrollView? _recipeScrollView;
    private ICraftRecipe? _chosenRecipe;
    private int _chosenPart = -1; // of the recipe's parts, the one that is explained
    private bool _sortByIngredients = true;
    private bool _ascendingOrder = true;

    public override void LateFrame() => _rows?.Follow();

    public void SortByIngredientsPress() => SortBy(ingredients: true);

    public void SortByResultPress() => SortBy(ingredients: false);

    /// <summary>Shows a recipe; the button now lays its parts out.</summary>
    public void ChooseRecipe(int index)
    {
        // An index outside the list does nothing, such as the -1 of a search that found no recipe.
        if (_recipes.ElementAtOrDefault(index) is not { } recipe)
            return;
        _inventory.SelectedIndex = -1;
        MarkSlots(null);
        MarkPart(-1);
        // Set directly and not through SetTab, which would update the button before the new recipe
        // is marked.
        CurrentTab = Tab.Recipes;
        MarkRecipe(recipe);
        UpdateButton();
        DescribeRecipe();
        if (_rows?.At(index) is { } row)
            _recipeScrollView?.Reveal(row.Get<HitBox>());
    }

    /// <summary>Chooses the recipe, and explains one of its parts.</summary>
    /// <param name="place">The part, counted through all recipes.</param>
    public void ChoosePart(int place)
    {
        // A place is recipe index times MostParts plus part. With three parts per recipe, place 7
        // is recipe 2, part 1. ChooseRecipe resets the part to -1, so the part has to be marked
        // after it.
        ChooseRecipe(place / Workshop.MostParts);
        MarkPart(place % Workshop.MostParts);
        DescribeRecipe();
    }

    /// <summary>The mouse points at a recipe: what does it make?</summary>
    public void HighlightRecipe(int index) => DescribeResultOf(_recipes.ElementAtOrDefault(index));

    /// <summary>The mouse points at a part.</summary>
    public void HighlightRecipePart(int place) => Describe(_recipes.ElementAtOrDefault(place / Workshop.MostParts), place % Workshop.MostParts);

    /// <summary>Describes what is chosen again.</summary>
    public void RemoveRecipeHighlight(int place) => RemoveHighlight();

    /// <summary>Lays the parts of the chosen recipe on the bench; those in the stash are fetched first.</summary>
    public void UseRecipe()
    {
        if (_chosenRecipe is not { } recipe || !Workshop.CanLayOut(recipe))
            return;
        // Fetching comes before the parts are laid out; CanLayOut has already confirmed that this
        // is possible.
        Workshop.FetchParts(recipe);
        var parts = recipe.Ingredients;
        // Empties the bench before filling it, as this also clears an earlier result. Places
        // beyond the recipe's parts stay null.
        EmptySlots();
        for (var i = 0; i < Math.Min(Workshop.MostParts, parts.Count); i++)
            _slots[i] = parts[i];
        // This sets _chosenRecipe to null, which is why the method works on its own local. The row
        // can stay marked all the same: once UpdateCraftTab has found the recipe again from the
        // parts, MarkedRecipe falls back to it if it is known.
        SetTab(Tab.Crafting);
        _inventory.SelectedIndex = -1;
        UpdateCraftTab();
        // Follows UpdateCraftTab, so that the icons growing into view are already those of the new
        // parts.
        for (var i = 0; i < Workshop.MostParts; i++)
            Appear(_craftSlots[i], i);
        DescribeResult();
        ControllerSelector.Instance.Reset();
    }

    /// <summary>The chosen one; without one, what lies on the bench.</summary>
    private ICraftRecipe? MarkedRecipe => _chosenRecipe ?? (KnownRecipeSelected ? _selectedRecipe : null);

    private void AddRecipeList()
    {
        // The order of these two calls counts: BuildRecipes takes the first tab for sorting by
        // parts, and AddSortButton gives the first one the TabLeft key.
        AddSortButton("Crafting_Parts", -213.5f, nameof(SortByIngredientsPress), "Crafting_SortBy_Ingredients");
        AddSortButton("Crafting_Result", -112.5f, nameof(SortByResultPress), "Crafting_SortBy_Alphabetical");
        var list = _root.Add(new SceneObject("RecipeList") { Position = ListRoom.Centre });
        list.Attach(Skin.Frame(Skin.Page, ListRoom.Width, ListRoom.Height));
        list.Attach(new HitBox());
        _recipeScrollView = list.Add(new ScrollView(new(ListRoom.Width - 12, ListRoom.Height - 12)));
        // One callback makes a row for an index, the other fills it with the recipe now at that
        // index. The second also restores both marks, so a row filled later looks right without
        // another call to ShowMark or MarkPart.
        _rows = new(_recipeScrollView, 1, new(0, 32.4f), MakeRow, (row, index) =>
        {
            row.Show(_recipes[index]);
            row.IsSelected = _recipes[index] == MarkedRecipe;
            row.MarkPart(_recipes[index] == _chosenRecipe ? _chosenPart : -1);
        });
        list.Add(new Panel { Depth = 64 }).Add(new ScrollBar(_recipeScrollView));
    }

    private RecipeListItem MakeRow(int index)
    {
        var row = new RecipeListItem(RowSize) { Name = $"Recipe {index + 1}" };
        // Face and result button act alike. They hold the row's index, so after a sort they mean
        // whatever recipe stands in that row.
        foreach (var button in (SimpleButton[])[row.Button, row.Result])
        {
            button.SetClickDelegate(nameof(ChooseRecipe), this, index);
            button.SetDoubleClickDelegate(nameof(UseRecipe), this);
            button.Object.Attach(new Hovers(this, nameof(HighlightRecipe), nameof(RemoveRecipeHighlight), index));
        }

        row.LookedAt += LookAtPart;
        row.Object.Attach(new FocusWay());
        for (var i = 0; i < row.Parts.Count; i++)
        {
            // Counts the parts through all rows, the reverse of the division in ChoosePart: row 2,
            // part 1 with three parts per recipe gives 7.
            var place = (index * Workshop.MostParts) + i;
            row.Parts[i].SetClickDelegate(nameof(ChoosePart), this, place);
            row.Parts[i].SetDoubleClickDelegate(nameof(UseRecipe), this);
            row.Parts[i].Object.Attach(new Hovers(this, nameof(HighlightRecipePart), nameof(RemoveRecipeHighlight), place));
        }

        return row;
    }

    private void AddSortButton(string captionKey, float x, string method, string hintKey)
    {
        var face = _root.Add(Skin.Frame("tab_unselected", 98, 21));
        (face.Name, face.Position) = (captionKey, new(x, 102));
        face.Object.Attach(new HitBox());
        face.Object.Attach(new Hint(() => ("", Texts.Current.Get(hintKey))));
        var button = face.Object.Attach(new SimpleButton());
        button.SetClickDelegate(method, this);
        // Read before this button is added to the list, so the count is 0 for the first tab only.
        KeyTag.AddForPad(button, _sortButtons.Count == 0 ? InputEvents.TabLeft : InputEvents.TabRight);
        var caption = face.Add(new Line(captionKey)
        {
            FontSize = Skin.ButtonText, Pivot = new(0, 0.5f), Position = new(-37, 0), Size = new(58, 16), Depth = 1,
        });
        var arrow = face.Add(new Sprite("ui-arrow-up", new(12, 12)) { Name = "Arrow", Position = new(35, 0), Depth = 1 });
        _sortButtons.Add((button, face, caption, arrow));
    }

    private void SortBy(bool ingredients)
    {
        // The same tab again turns the order round; the other tab keeps the direction. From parts
        // ascending, pressing parts gives descending, and pressing result then sorts by result,
        // still descending.
        if (_sortByIngredients == ingredients)
            _ascendingOrder = !_ascendingOrder;
        _sortByIngredients = ingredients;
        BuildRecipes();
        // Who stands on a tab can press it again; elsewhere the focus follows the chosen recipe.
        if (!_sortButtons.Exists(static tab => tab.Button == ControllerSelector.Instance.CurrentSelection))
            ControllerSelector.Instance.Reset();
    }

    private void BuildRecipes()
    {
        for (var i = 0; i < _sortButtons.Count; i++)
        {
            var (_, face, caption, arrow) = _sortButtons[i];
            // Tab 0 is in use when sorting by parts, tab 1 when not: with _sortByIngredients
            // false, i = 0 gives false and i = 1 gives true.
            var isUsed = _sortByIngredients == (i == 0);
            face.Picture = isUsed ? "tab_selected" : "tab_unselected";
            face.Size = face.Size with { Y = isUsed ? 25 : 21 };
            caption.Colour = isUsed ? Skin.Ink : Skin.Paper;
            caption.Outline = isUsed ? null : Skin.Outline;
            arrow.Object.Rotation = _ascendingOrder ? 0 : 180;
        }

        // List and row count change together, as the rows read _recipes by index.
        _recipes = Workshop.InOrder(new(_sortByIngredients, _ascendingOrder));
        _rows?.Build(_recipes.Count);
    }

    private void MarkRecipe(ICraftRecipe? recipe)
    {
        // The part mark goes first, while _chosenRecipe still names the old recipe; afterwards its
        // row could no longer be found through it.
        MarkPart(-1);
        _chosenRecipe = recipe;
        ShowMark();
    }

    private void ShowMark()
    {
        // Without a marked recipe the comparison is with null, and each row loses its mark.
        for (var i = 0; i < _recipes.Count; i++)
            _rows?.At(i)?.IsSelected = _recipes[i] == MarkedRecipe;
    }

    private void MarkPart(int part)
    {
        _chosenPart = part;
        // Only the chosen recipe's row is touched, so the recipe has to be set before one of its
        // parts is marked.
        if (_chosenRecipe is { } recipe)
            _rows?.At(_recipes.IndexOf(recipe))?.MarkPart(part);
    }

    // From the chosen recipe to what can be done with it, and back: else the nearest would be a tab, or another recipe.
    private void LeadAside()
    {
        if (_chosenRecipe is not { } recipe || _rows?.At(_recipes.IndexOf(recipe)) is not { } row || _craftButton is not { } button)
            return;
        // If the parts can't be laid out the button is off, and right leads to the first bag slot
        // instead. UpdateButton calls this last, because the way depends on IsEnabled.
        row.Get<FocusWay>().Right = button.IsEnabled ? button : _inventory.InventorySlots[0].Button;
        FocusWay.From(button).Left = row.Button;
    }

    // How far a key leafs through the recipes: a page, or to their end.
    private int RowsAway(string evt)
    {
        // The tab events mean a page only while the page key itself is down. Otherwise the answer
        // is 0, and PerformKey goes on to sort the list.
        var (keys, page) = (Devices.Current.Keys, _rows?.LinesInSight ?? 0);
        return evt switch
        {
            InputEvents.ListStart => -_recipes.Count,
            InputEvents.ListEnd => _recipes.Count,
            InputEvents.TabLeft when keys.IsPressed(Key.PageUp) => -page,
            InputEvents.TabRight when keys.IsPressed(Key.PageDown) => page,
            _ => 0,
        };
    }

    private void LeafThrough(int rows)
    {
        var index = _chosenRecipe is { } recipe ? _recipes.IndexOf(recipe) : 0;
        // Clamping makes the large steps stop at the ends: from row 5 of 20, ListEnd gives 25 and
        // lands on 19. It needs at least one recipe, as Clamp throws for an upper end of -1;
        // PerformKey calls this only with the focus on a row.
        if (_rows?.At(Math.Clamp(index + rows, 0, _recipes.Count - 1)) is { } row)
            ControllerSelector.Instance.MoveTo(row.Button);
    }

    // Keys look at one part after the other, and then at what they make.
    private void LookAtNextPart()
    {
        // With three parts the presses go 0, 1, 2, then -1 for the result, and round again. An
        // enchantment counts its kinds of ingredient, and without a chosen recipe the count is 0,
        // which gives -1.
        var count = (_chosenRecipe as GenericRecipe)?.GenericIngredients.Count ?? _chosenRecipe?.Ingredients.Count ?? 0;
        LookAtPart(_chosenPart + 1 < count ? _chosenPart + 1 : -1);
    }

    private void LookAtPart(int part)
    {
        MarkPart(part);
        DescribeRecipe();
    }

    private void DescribeRecipe()
    {
        if (_chosenPart >= 0)
            Describe(_chosenRecipe, _chosenPart);
        else
            DescribeResultOf(_chosenRecipe);
    }

    private void DescribeResultOf(ICraftRecipe? which)
    {
        // The order of cases matters: the last one takes any recipe, so enchantments and furniture
        // have to be caught before it. Null fits no case and leaves the description as it was.
        switch (which)
        {
            case GenericRecipe:
                _itemStats?.ShowSpecialInfo(
                    "enchant_recipes_general_enchanted",
                    Texts.Current.Get("Crafting_Generic_Result_Title"),
                    Texts.Current.Get("Crafting_Generic_Result_Text"));
                break;
            case { ResultingGoodie: { } piece }:
                _itemStats?.ShowFurniture(piece);
                break;
            case { } recipe:
                _itemStats?.ShowItem(recipe.MultiResult ? Item.RandomCharm : recipe.ResultingItem);
                break;
        }
    }

    // An enchantment takes any thing of a kind.
    private void Describe(ICraftRecipe? recipe, int part)
    {
        if (recipe is not GenericRecipe generic)
        {
            _itemStats?.ShowItem(recipe?.Ingredients.ElementAtOrDefault(part));
            return;
        }

        // A recipe may have fewer kinds than the row has places. With two kinds, part 2 leaves the
        // description unchanged.
        if (part >= generic.GenericIngredients.Count)
            return;
        var kind = generic.GenericIngredients[part];
        // Text keys come from the enum's names, except that Charm reads as CharmStone: its title
        // is Crafting_Generic_CharmStone_Title. Renaming another kind would change its keys.
        var key = $"Crafting_Generic_{(kind == GenericIngType.Charm ? "CharmStone" : kind)}_";
        _itemStats?.ShowSpecialInfo(RecipeListItem.PictureOf(kind), Texts.Current.Get(key + "Title"), Texts.Current.Get(key + "Text"));
    }
}
