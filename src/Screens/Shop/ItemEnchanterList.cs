using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// One of the goods: its slot, its main effect at the corner, and, where it is for sale, its price. Large ones also tell whom of the party
/// it would help, or what it would do.
/// </summary>
public sealed class ItemEnchanterList : Component
{
    private const float TagHeight = 16;
    private const float Lift = 2; // keeps the foot of the thing out from under its price
    private const float HeadHeight = 20;
    private const float HeadStep = 17;
    private const float ChangeHeight = 11;
    private const float NoUse = 0.75f;
    private const float StillReadable = Skin.SmallText / 7.5f; // smaller capitals can't be read

    private readonly Sprite _primaryEffect = new("", new(13, 13)) { Name = "Effect", Depth = 3 };
    private readonly Sprite _wanted = new("search_icon_specialitem", new(16, 16)) { Name = "Wanted", Depth = 3, Active = false };
    private readonly Label _wantedCount = new Label { Name = "WantedCount", FontSize = Skin.BodyText, Pivot = new(1, 0.5f), Position = new(7, -13), Depth = 3 }.OnPicture();
    private readonly Sprite _tag;
    private readonly Line _price = new() { FontSize = Skin.ButtonText, Position = new(0, 0.5f), Depth = 4 };

    private readonly float _width;
    private readonly SceneObject _heads = new("Heads");
    private readonly Sprite _change;
    private readonly Line _changeText = new() { FontSize = Skin.SmallText, Colour = Skin.Paper, Position = new(0, 0.5f), Depth = 3 };
    private readonly Sprite _changeSign = new("", new(11, 11)) { Position = new(-12, 0), Depth = 3 };

    public ItemEnchanterList(Vector2 size, bool hasPrice, bool hasAdvice)
    {
        _width = size.X;
        HasAdvice = hasAdvice;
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

        Object.Add(_heads);
        _heads.Position = new(0, (-size.Y / 2) + TagHeight + (HeadHeight / 2) - 2);
        _change = Add(new Sprite(Sprite.Plain, new(size.X - 7, ChangeHeight)) { Name = "Change", Colour = Skin.Good, Depth = 2, Active = false });
        _change.Position = new(0, (-size.Y / 2) + TagHeight + (ChangeHeight / 2) + 0.5f);
        _change.Add(_changeText).Size = new(size.X - 8, ChangeHeight);
        _change.Add(_changeSign);
        // The price belongs to what is pressed, framed and scrolled to.
        var touched = Slot.Foreground.Get<HitBox>();
        (touched.Size, touched.Centre) = (size, -Slot.Position - Slot.Foreground.Position);
    }

    public SlotRefHelper Slot { get; }

    public bool HasPrice { get; }

    private bool HasAdvice { get; }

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
        if (HasAdvice)
        {
            // There is a row of heads only before things to wear.
            Slot.Foreground.Size = new(item.IsEquippable ? 34 : 42);
            Slot.Foreground.Position = new(0, item.IsEquippable ? 8.5f : Lift);
            Slot.Foreground.Get<HitBox>().Centre = -Slot.Position - Slot.Foreground.Position;
        }

        _primaryEffect.Picture = HasPrice && !(HasAdvice && item.IsEquippable) ? EffectOf(item) : "";
        if (!HasPrice)
            return;
        var price = item.PriceWithDiscounts;
        IsTooDear = !Purse.Current.CanAfford(price);
        _price.Text = $"[icon_gold] {Helper.NumberToHuman(price)}";
        ShowTag();
    }

    /// <summary>Shows behind the price whom it helps, the one who gains most at the left, or else what it does.</summary>
    public void Advise(IReadOnlyList<PlayerCharacter> helped, ItemAttribute? change, bool isOfUse)
    {
        _heads.DestroyAllChildren();
        Slot.Foreground.Alpha = isOfUse ? 1 : NoUse;
        var step = Math.Min(HeadStep, (_width - HeadHeight) / Math.Max(1, helped.Count - 1));
        for (var i = helped.Count - 1; i >= 0; i--)
        {
            var head = new HeadIcon(HeadHeight) { Position = new(CenteringLayoutGroup.PlaceOf(i, helped.Count, step), 0) };
            head.Setup(helped[i]);
            WidgetTools.RaiseDepths(head.Object, 2);
            _heads.Add(head);
        }

        _change.Active = change is not null;
        if (change is null)
            return;
        // Where the words are too long, the sign stands for them.
        var fits = _changeText.Measure(change.Description) <= _changeText.Size.X * StillReadable;
        var isNumber = ItemAttribute.GetValueType(change.Type) is ItemAttribute.ValueType.Int or ItemAttribute.ValueType.Float;
        _changeText.Text = fits ? change.Description : isNumber ? ItemStatsDisplay.NumberOf(change) : "";
        _changeText.Position = new(fits ? 0 : 7, 0.5f);
        _changeSign.Picture = fits ? "" : ItemStatsDisplay.SignOf(change.Type);
    }

    /// <summary>The heads hop, one after the other.</summary>
    public void HopHeads()
    {
        const float height = 3, seconds = 0.12f, apart = 0.04f;
        foreach (var head in _heads.Children.Where(static head => !head.IsDestroyed))
        {
            head.StopTweens();
            var (place, wait) = (head.Position with { Y = 0 }, (head.Position.X + (_width / 2)) / HeadStep * apart);
            Scene.Current.Tweens.Start(head, seconds + wait, share =>
                head.Position = place + new Vector2(0, height * MathF.Sin(Math.Clamp(((share * (seconds + wait)) - wait) / seconds, 0, 1) * MathF.PI)), realTime: true);
        }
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
        Advise([], null, isOfUse: true);
        _primaryEffect.Picture = "";
        IsEmpty = true;
        ShowTag();
    }

    // A price out of reach is grey, and its number red.
    private void ShowTag()
    {
        _tag.Active = HasPrice && !IsEmpty;
        _tag.Picture = IsTooDear ? "ui-tag-grey" : IsSelected ? "ui-tag-gold" : "ui-tag";
        _price.Colour = IsTooDear ? Skin.Bad : Skin.Ink;
    }

    private static string EffectOf(Item item)
    {
        var sign = item.OwnAttributes is [var first, ..] ? ItemStatsDisplay.SignOf(first.Type)
            : item.CriticalConditions is [var condition, ..] ? condition.Sprite : "";
        return sign == ItemAttribute.GetSprite(ItemAttributeType.CauseCondition)
            ? item.PassiveConditions.FirstOrDefault()?.Condition?.Sprite ?? ""
            : sign;
    }
}
