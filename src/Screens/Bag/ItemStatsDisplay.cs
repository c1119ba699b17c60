using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The page that describes one thing: what it is called and what it gives; of something to wear also what would change.</summary>
public sealed partial class ItemStatsDisplay : Component
{
    /// <summary>Of a line of numbers.</summary>
    public static readonly Colour DefaultLabelColor = Skin.SoftInk;

    public static readonly Colour NegativeLabelColor = Colour.Hex("B3263A");

    private const float Margin = 5;
    private const float BandHeight = 26;
    private const float MostRowHeight = 18;
    private const float NoteHeight = 13;
    private const int EnoughRows = 8; // for what a thing changes

    private readonly SceneObject _itemAttributeNest = new("Stats");
    private readonly Sprite _frame;
    private readonly Sprite _itemBackground = new(Sprite.Plain) { Name = "Band" };
    private readonly Sprite _itemSprite = new("", new(28, 28)) { Name = "Icon", Depth = 2 };
    private readonly Sprite _itemTypeSprite = new("", new(16, 16)) { Name = "Type", Depth = 2 };
    private readonly Line _itemName = new() { Name = "ItemName", FontSize = Skin.HeadingText, MaxLines = 2, Pivot = new(0, 0.5f), Depth = 2 };
    private readonly Line _note = new() { Name = "Note", FontSize = Skin.SmallText, MaxLines = 0, Colour = DefaultLabelColor, Pivot = new(0, 0.5f), Depth = 2 };
    private readonly bool _isFlat;
    private Action? _shown;

    /// <param name="isFlat">The name stands beside the numbers rather than over them.</param>
    public ItemStatsDisplay(Vector2 size, bool isFlat = false)
    {
        _isFlat = isFlat;
        _frame = Object.Attach(Skin.Frame(Skin.Page, 0, 0));
        Object.Attach(new HitBox());
        Add(_itemBackground);
        Add(_itemSprite);
        Add(_itemTypeSprite);
        Add(_itemName);
        Add(_note);
        Object.Add(_itemAttributeNest);
        Size = size;
    }

    /// <summary>Everything on it finds its place again.</summary>
    public Vector2 Size
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _frame.Size = value;
            PlaceHeader();
            _shown?.Invoke();
        }
    }

    /// <summary>Left free between the name and the sign at its right.</summary>
    public float NameMargin
    {
        get;
        set
        {
            field = value;
            PlaceHeader();
        }
    }

    /// <summary>What it shows can be put on here and now.</summary>
    public bool IsForWearing { get; init; }

    /// <summary>Left free at the right of the lines, for a button that lies on the page.</summary>
    public float ButtonRoom { get; init; }

    /// <summary>It stands on the window's own page.</summary>
    public bool IsBare { init => _frame.Picture = value ? Sprite.Empty : Skin.Page; }

    private float HeaderWidth => _isFlat ? Size.X * 0.4f : Size.X;

    /// <summary>The room for the lines, clear of the header.</summary>
    private Rect Room => _isFlat
        ? new((-Size.X / 2) + HeaderWidth, (-Size.Y / 2) + 4, Size.X - HeaderWidth - Margin, Size.Y - 8)
        : new((-Size.X / 2) + Margin, (-Size.Y / 2) + 4, Size.X - (2 * Margin) - ButtonRoom, Size.Y - BandHeight - 11);

    /// <param name="remark">More important than what else is told below the numbers.</param>
    /// <param name="howMany">So many come together; the name says it.</param>
    public void ShowItem(Item? item, ItemComparison? comparison = null, string remark = "", int? howMany = null)
    {
        _shown = () => ShowItem(item, comparison, remark, howMany);
        Clear();
        if (item is null)
            return;
        var lines = LinesOf(item, comparison);
        // A charm's description says what it gives.
        if (lines.Count == 0 || (item is NewCharm && !_isFlat))
        {
            var use = Workshop.IsPart(item) && !_isFlat ? Texts.Current.Get("Stash_ForWorkshop") : ""; // at the workbench itself nobody asks
            ShowSpecialInfo(item, $"{use}\n{item.Description ?? item.UseDescription}\n{remark}".Trim(), howMany);
            return;
        }

        ShowHeader(item.SpriteName, item.Name, Counted(item, howMany), GetEquipmentBackgroundSpriteName(item), GetBackgroundColorForItem(item));
        ShowLines(lines, _isFlat ? ""
            : remark.Length > 0 ? remark
            : NoteOn(item, comparison));
    }

    /// <summary>What it would change for a member, each number with its name.</summary>
    public void ShowFitting(Item item, PlayerCharacter member, ItemComparison comparison)
    {
        _shown = () => ShowFitting(item, member, comparison);
        Clear();
        ShowHeader(item.SpriteName, item.Name, item.ItemName(1), GetEquipmentBackgroundSpriteName(item), GetBackgroundColorForItem(item));
        var room = Room;
        var rows = (int)((Size.Y - BandHeight - Margin) / FittingTable.RowHeight);
        if (rows > EnoughRows)
        {
            _note.Text = item.Description ?? "";
            (_note.Position, _note.Size) = (new(room.Left + 4, room.Bottom + NoteHeight), new(room.Width - 8, 2 * NoteHeight));
            rows -= 2;
        }

        var table = new FittingTable(room.Width, rows, hasDifference: true) { Position = new(room.Centre.X, room.Top - (FittingTable.RowHeight / 2) + 1) };
        _itemAttributeNest.Add(table);
        table.Show(item, member, comparison);
        if (table.IsEmpty)
            ShowItem(item); // the same is worn already
    }

    /// <summary>The name of an item and a text.</summary>
    public void ShowSpecialInfo(Item item, string text, int? howMany = null)
    {
        Clear();
        ShowHeader(item.SpriteName, item.Name, Counted(item, howMany), GetEquipmentBackgroundSpriteName(item), GetBackgroundColorForItem(item));
        ShowText(text);
    }

    /// <summary>A free name and a text, which may be missing.</summary>
    public void ShowSpecialInfo(string itemSpriteName, string name, string text)
    {
        _shown = () => ShowSpecialInfo(itemSpriteName, name, text);
        Clear();
        ShowHeader(itemSpriteName, name, name, "", default);
        ShowText(Texts.IsMissing(text) ? "" : text);
    }

    public void ShowFurniture(Goodie? furniture)
    {
        _shown = () => ShowFurniture(furniture);
        Clear();
        if (furniture is null)
            return;
        var kind = Texts.Current.Language.Aside(Texts.Current.Get("Mall_Furniture_Button"));
        ShowHeader(furniture.IconName, furniture.Name, furniture.TranslatedName + kind, "", default);
        ShowText($"{furniture.GetDescriptionTexts().Effect}\n{furniture.TranslatedDescription}");
    }

    /// <param name="showTime">With how long it lasts.</param>
    public void ShowBuff(TimedGlobalBuff? buff, bool showTime)
    {
        _shown = () => ShowBuff(buff, showTime);
        Clear();
        if (buff is null)
            return;
        var name = buff.GetName;
        if (showTime)
            name += ": " + Texts.Current.Get("Timer_MinutesOnly", parameters: (int)MathF.Ceiling(buff.Duration));
        ShowHeader(buff.IconName, buff.Name, name, "", default);
        ShowText(buff.GetDescription);
    }

    public static Colour GetBackgroundColorForItem(Item item) => ColorStorage.Of(item).BackgroundHighlight;

    /// <summary>Where an item is worn, as a sign.</summary>
    public static string GetEquipmentBackgroundSpriteName(Item? item) => item switch
    {
        { EquipsInHand: true, SlotRequirement: 3 } => "inventory_icon_3hands",
        { EquipsInHand: true, SlotRequirement: 2 } => "inventory_icon_handlr",
        { EquipsInHand: true, IsWeapon: true } => "inventory_icon_handr",
        { EquipsInHand: true } => "inventory_icon_handl",
        { ItemType: ItemType.Armor } => "inventory_icon_armor",
        { ItemType: ItemType.Trinket } => "inventory_trinket",
        _ => "",
    };

    private static string Counted(Item item, int? howMany) => howMany is null ? item.ItemName(1) : $"{item.ItemName(1)} × {howMany}";

    private string NoteOn(Item item, ItemComparison? comparison)
    {
        if (comparison is not null)
            return Against(comparison);
        return IsForWearing && DollScreen.IsFood(item) ? $"{item.Description}\n{HowTo("Item_Use")}".Trim() : item.Description ?? "";
    }

    private string Against(ItemComparison comparison)
    {
        var worn = Helper.Listed(comparison.Worn.Select(static worn => worn.ItemName(1)));
        var text = Texts.Current.Get(worn.Length == 0 ? "Item_Compare_Nothing" : "Item_Compare_Worn", parameters: worn);
        return IsForWearing ? Texts.Current.Language.Sentences(text, HowTo("Item_Compare_Wear")) : text;
    }

    /// <summary>How a thing is used: keys and pad act at once, a tap only with a second one.</summary>
    /// <param name="key">Of the words for the mouse; those for keys end in "ByKey".</param>
    public static string HowTo(string key)
    {
        var sign = KeyFor(InputEvents.Confirm);
        return sign.Length > 0 ? Texts.Current.Get(key + "ByKey", parameters: sign) : Texts.Current.Get(key);
    }

    /// <summary>What the player would press for it on keys or pad; empty for whoever holds the mouse.</summary>
    public static string KeyFor(string evt)
    {
        if (InputManager.UsesPad)
            return InputManager.PadSign(evt);
        return ControllerSelector.Instance.Initialized ? KeyName.Of(InputManager.Instance.GetKey(evt).Key) : "";
    }

    private void Clear()
    {
        _itemAttributeNest.DestroyAllChildren();
        _note.Text = "";
        foreach (var part in (Widget[])[_itemBackground, _itemSprite, _itemTypeSprite, _itemName])
            part.Active = false;
    }

    private void ShowHeader(string picture, string thing, string name, string typeSign, Colour band)
    {
        foreach (var part in (Widget[])[_itemBackground, _itemSprite, _itemTypeSprite, _itemName])
            part.Active = true;
        (_itemSprite.Picture, _itemSprite.Thing) = (picture, thing);
        _itemName.Text = name;
        _itemTypeSprite.Picture = _isFlat ? "" : typeSign;
        _itemTypeSprite.Colour = Skin.SoftInk.WithAlpha(0.55f);
        _itemBackground.Colour = band;
    }

    private void PlaceHeader()
    {
        var y = _isFlat ? 0 : (Size.Y / 2) - Margin - (BandHeight / 2);
        var (left, width) = (-Size.X / 2, HeaderWidth);
        _itemBackground.Size = new(Size.X - 8, _isFlat ? Size.Y - 8 : BandHeight);
        _itemBackground.Position = new(0, y);
        _itemSprite.Position = new(left + 20, y);
        _itemTypeSprite.Position = new(left + width - 17, y);
        _itemName.Position = new(left + 38, y);
        _itemName.Size = new(width - (_isFlat ? 42 : 65) - NameMargin, BandHeight);
    }
}
