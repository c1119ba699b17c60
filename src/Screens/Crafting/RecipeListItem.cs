/*
 * Shows one recipe as a row of ingredient icons, an arrow and a result slot, and lets sideways
 * input step through them. The constructor makes Workshop.MostParts icons once, and Show fills or
 * hides them, so the same row can take another recipe later. TryMove does not move the mark
 * itself: it raises LookedAt with the wanted index. The index changes in MarkPart alone, so a
 * listener has to call that for the next step to start from the new place.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A recipe the party knows: its parts, pale where one is missing, and what they make.</summary>
public sealed class RecipeListItem : Component, ITakesMovement
{
    private const float IconSide = 24;
    private const float Missing = 0.38f;

    private readonly Sprite _face;
    private readonly List<Sprite> _ingredients = [];
    private readonly List<SimpleButton> _parts = [];
    private readonly Sprite _slot = Skin.Frame(Skin.SlotSelected, IconSide + 5, IconSide + 5);
    private readonly Sprite _arrow = new("icon_right", new(12, 12)) { Position = new(24, 0), Depth = 1 };
    private readonly SlotRefHelper _result = new(28) { Position = new(64, 0.5f) };
    /// <summary>
    /// Index of the framed part; -1 while none is framed, which TryMove treats as standing on the
    /// result.
    /// </summary>
    private int _part = -1;

    public RecipeListItem(Vector2 size)
    {
        _face = Object.Attach(Skin.Frame(Skin.Row, size.X, size.Y));
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { HoverAsClick = true, HighlightOnPress = false });
        for (var i = 0; i < Workshop.MostParts; i++)
        {
            // Places lie 31 apart, at -74, -43, -12 and so on, so the 29 wide frame round one icon
            // does not reach into the next.
            var icon = Add(new Sprite("", new(IconSide)) { Name = $"Part {i + 1}", Position = new(-74 + (i * 31), 0.5f), Depth = 1 });
            icon.Object.Attach(new HitBox { Depth = 2 });
            _ingredients.Add(icon);
            _parts.Add(icon.Object.Attach(new SimpleButton { HighlightOnPress = false, KeepsColours = true }));
        }

        (_slot.Name, _slot.Active) = ("Chosen part", false);
        Add(_slot);
        Add(_arrow);
        Add(_result);
    }

    public SimpleButton Button { get; }

    /// <summary>What it makes.</summary>
    public SimpleButton Result => _result.Button;

    /// <summary>One for each place; those of missing parts are hidden.</summary>
    public IReadOnlyList<SimpleButton> Parts => _parts;

    public ICraftRecipe? Recipe { get; private set; }

    /// <summary>Sideways movements went to one of the parts, or to the result: -1.</summary>
    public event Action<int>? LookedAt;

    public bool IsSelected { set => _face.Picture = value ? Skin.RowSelected : Skin.Row; }

    /// <summary>Puts the part that is explained into a frame; -1 for none.</summary>
    public void MarkPart(int part)
    {
        _part = part;
        _slot.Active = part >= 0;
        // For -1 the frame is hidden and keeps its old position, as there is no icon to take one
        // from.
        if (part >= 0)
            _slot.Position = _ingredients[part].Position;
    }

    /// <summary>From the result to the left through the parts, and back; from the result to the right the focus goes on.</summary>
    public bool TryMove(Vector2 pressed)
    {
        var isLeft = Helper.AxisCompareTo(-Vector2.UnitX, pressed);
        // A push to the right counts only while a part is marked; from the result it is refused,
        // so that the focus can go on.
        if (!isLeft && (_part < 0 || !Helper.AxisCompareTo(Vector2.UnitX, pressed)))
            return false;
        // Answering true without a step uses the movement up, so one push moves by one place.
        if (InputManager.Instance.LastAxisMovement != default)
            return true; // still held
        var parts = _ingredients.Count(static icon => icon.Active);
        // With three parts, left from the result gives 3 - 1 = 2, the last part. Right from 2
        // gives 3, which is no part, so -1 is reported. Left from 0 gives -1, which is raised to 0
        // and stays on the first part.
        var next = (_part < 0 ? parts : _part) + (isLeft ? -1 : 1);
        LookedAt?.Invoke(next < parts ? Math.Max(0, next) : -1);
        return true;
    }

    public void Show(ICraftRecipe recipe)
    {
        Recipe = recipe;
        if (recipe is GenericRecipe generic)
        {
            ShowKinds(generic);
            return;
        }

        var parts = recipe.Ingredients;
        var isComplete = true;
        for (var i = 0; i < _ingredients.Count; i++)
        {
            var icon = _ingredients[i];
            // Places beyond the recipe's parts are hidden and skipped, since parts[i] would be out
            // of range there.
            icon.Active = i < parts.Count;
            if (!icon.Active)
                continue;
            // Equal parts earlier in the row use up what is owned. If a recipe needs the same
            // thing twice and one is owned, the first icon is there (1 > 0) and the second is pale
            // (1 > 1 fails).
            var isThere = Workshop.CountOwned(parts[i]) > parts.Take(i).Count(part => part == parts[i]);
            isComplete &= isThere;
            (icon.Picture, icon.Thing, icon.Alpha) = (parts[i].SpriteName, parts[i].Name, isThere ? 1 : Missing);
        }

        _arrow.IsGrey = !isComplete;
        if (recipe.ResultingGoodie is { } piece)
        {
            _result.Show(null);
            (_result.Foreground.Picture, _result.Foreground.Thing) = (piece.IconName, piece.Name);
        }
        else
        {
            // A recipe with several possible results has no single item to show, so RandomCharm
            // stands for them.
            _result.Show(recipe.MultiResult ? Item.RandomCharm : recipe.ResultingItem);
            _result.IsNew = false;
        }
    }

    private void ShowKinds(GenericRecipe recipe)
    {
        for (var i = 0; i < _ingredients.Count; i++)
        {
            _ingredients[i].Active = i < recipe.GenericIngredients.Count;
            if (!_ingredients[i].Active)
                continue;
            var kind = recipe.GenericIngredients[i];
            // One matching item in the bag or the stash is enough, and nothing is counted: two
            // places of the same kind both look filled by a single item.
            var isThere = Bag.Current.ItemInventory.Keys.Concat(Bag.Current.ItemStash.Keys).Any(item => GenericRecipe.ItemMatchesGenericType(item, kind));
            (_ingredients[i].Picture, _ingredients[i].Thing, _ingredients[i].Alpha) = (PictureOf(kind), "", isThere ? 1 : Missing);
        }

        _arrow.IsGrey = true; // these parts are laid out by hand
        _result.Show(null);
        _result.Foreground.Picture = PictureOf(GenericIngType.Result);
    }

    /// <summary>
    /// Lowering with the invariant culture keeps the sprite name the same in any system language;
    /// Result alone has a name that does not follow from its type.
    /// </summary>
    public static string PictureOf(GenericIngType type) =>
        "enchant_recipes_general_" + (type == GenericIngType.Result ? "enchanted" : type.ToString().ToLowerInvariant());
}
