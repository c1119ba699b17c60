/*
 * Draws one cell of a goods list from parts that the constructor builds once and that the two Show
 * methods or ShowEmpty refill. Whether the cell has a price is fixed at construction and decides
 * its layout, its corner sign and its tag. Showing an item leaves IsEmpty and IsTooDear behind,
 * and ShowTag works out the tag from these and the selection, so on a priced cell whatever changes
 * one of them has to call it afterwards.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One of the goods: its slot, its main effect at the corner, and, where it is for sale, its price.</summary>
public sealed class ItemEnchanterList : Component
{
    private const float TagHeight = 16;
    private const float Lift = 2; // keeps the foot of the thing out from under its price

    private readonly Sprite _primaryEffect = new("", new(13, 13)) { Name = "Effect", Depth = 3 };
    private readonly Sprite _wanted = new("search_icon_specialitem", new(16, 16)) { Name = "Wanted", Depth = 3, Active = false };
    private readonly Label _wantedCount = new Label
    {
        Name = "WantedCount", FontSize = Skin.BodyText, Pivot = new(1, 0.5f), Position = new(7, -13), Depth = 3,
    }.OnPicture();
    private readonly Sprite _tag;
    private readonly Line _price = new() { FontSize = Skin.ButtonText, Position = new(0, 0.5f), Depth = 4 };

    public ItemEnchanterList(Vector2 size, bool hasPrice)
    {
        // With a price the slot gives up 11 of its height and moves up by half of that. In a cell
        // 67 high it is 56 high, from -22.5 to 33.5, and the tag, from -33.5 to -17.5, covers its
        // lowest 5.
        Slot = Add(new SlotRefHelper(new Vector2(size.X, size.Y - (hasPrice ? 11 : 0))));
        Slot.Position = new(0, hasPrice ? 5.5f : 0);
        _primaryEffect.Position = new((-size.X / 2) + 8, (size.Y / 2) - 8);
        Add(_primaryEffect);
        _wanted.Position = new((size.X / 2) - 8, (size.Y / 2) - 8);
        Add(_wanted).Add(_wantedCount);
        _tag = Add(Skin.Frame("ui-tag", size.X, TagHeight));
        (_tag.Name, _tag.Depth, _tag.Active) = ("Price", 3, hasPrice);
        _tag.Position = new(0, (-size.Y / 2) + (TagHeight / 2));
        _tag.Add(_price).Size = new(size.X - 5, TagHeight - 3);
        HasPrice = hasPrice;
        if (hasPrice)
        {
            Slot.Foreground.Size -= new Vector2(2 * Lift);
            Slot.Foreground.Position = new(0, Lift);
        }

        // The price belongs to what is pressed, framed and scrolled to.
        Slot.Foreground.Get<HitBox>().Centre = -Slot.Position - Slot.Foreground.Position;
    }

    public SlotRefHelper Slot { get; }

    public bool HasPrice { get; }

    public bool IsSelected
    {
        get => Slot.IsSelected;
        set
        {
            Slot.IsSelected = value;
            ShowTag();
        }
    }

    /// <summary>How many the quest asks for.</summary>
    public int Wanted
    {
        set
        {
            _wanted.Active = value > 0;
            _wantedCount.Text = $"×{value}";
        }
    }

    private bool IsTooDear { get; set; }

    private bool IsEmpty { get; set; } = true;

    public void Show(Item item, int count)
    {
        IsEmpty = false;
        Slot.Show(item, count);
        Slot.IsNew &= !HasPrice; // the merchant's own things are nobody's news
        _primaryEffect.Picture = HasPrice ? EffectOf(item) : "";
        // Without a price the purse isn't asked, and the tag stays away as the constructor left
        // it.
        if (!HasPrice)
            return;
        var price = item.PriceWithDiscounts;
        IsTooDear = !Purse.Current.CanAfford(price);
        _price.Text = $"[icon_gold] {Helper.NumberToHuman(price)}";
        ShowTag();
    }

    public void Show(TimedGlobalBuff buff)
    {
        Slot.Show(null);
        (Slot.Foreground.Picture, Slot.Foreground.Thing) = (buff.IconName, buff.Name);
        _primaryEffect.Picture = "";
    }

    public void ShowEmpty()
    {
        Slot.Show(null);
        _primaryEffect.Picture = "";
        IsEmpty = true;
        ShowTag();
    }

    // A price out of reach is grey, and its number red.
    private void ShowTag()
    {
        _tag.Active = HasPrice && !IsEmpty;
        // Too dear goes before selected: a chosen thing that the purse can't pay for keeps the
        // grey tag.
        _tag.Picture = IsTooDear ? "ui-tag-grey" : IsSelected ? "ui-tag-gold" : "ui-tag";
        _price.Colour = IsTooDear ? Skin.Bad : Skin.Ink;
    }

    private static string EffectOf(Item item)
    {
        // The first of the item's own attributes gives the sign, else its first critical
        // condition, else there is none. If that is the general sign for causing a condition, the
        // picture of the first passive condition stands in for it, or nothing where there is none.
        var sign = item.OwnAttributes is [var first, ..] ? ItemStatsDisplay.SignOf(first.Type)
            : item.CriticalConditions is [var condition, ..] ? condition.Sprite : "";
        return sign == ItemAttribute.GetSprite(ItemAttributeType.CauseCondition)
            ? item.PassiveConditions.FirstOrDefault()?.Condition?.Sprite ?? ""
            : sign;
    }
}
