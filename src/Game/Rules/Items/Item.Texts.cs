namespace FiveChairs.Game;

/// <summary>What the player reads and sees of it.</summary>
public partial class Item
{
    private const string Sheet = "Items";
    private const string StatsSheet = "DynamicDescriptions";

    /// <summary>The picture. One whose name ends in 0 has another one for each enchantment level.</summary>
    public string SpriteName =>
        ItemType != ItemType.CraftScroll && Image.EndsWith('0') ? $"{Image[..^1]}{RawEnchantmentLevel}" : Image;

    public string RawSpriteName => Image;

    public string CharmItemName => RawCharmItem?.Name ?? RawNewCharmItem?.Name ?? UnknownCharm;

    public string CharmItemPrefix => RawCharmItem?.Prefix ?? RawNewCharmItem?.Prefix ?? "";

    /// <summary>None when it has none.</summary>
    public string? Description
    {
        get
        {
            var key = $"Item_Description_{Name}";
            if (!Texts.Current.Has(key, Sheet))
                return null;
            var text = Texts.Current.Get(key, Sheet);
            return this is NewCharm { EnchantAttribute: var gift } && text.Contains("{0}", StringComparison.Ordinal)
                ? text.Replace("{0}", $"{ItemAttribute.GetFontSprite(gift.Type)}\u00A0{gift.Description}", StringComparison.Ordinal)
                : text;
        }
    }

    /// <summary>A line for each thing that a consumable does; what it does to enemies stays a surprise.</summary>
    public string UseDescription => TargetType == ItemTargetType.TargetEnemies ? "" : EffectDescription;

    /// <summary>The same for everything, also for what is thrown.</summary>
    public string EffectDescription => EffectFor(null);

    /// <summary>What it cures; empty when that is nothing.</summary>
    public string CureDescription
    {
        get
        {
            if (RemoveConditions.Count == 0)
                return "";
            if (RemoveAllConditions)
                return Texts.Current.Get("Item_CuresAll");
            var cured = RemoveConditions.Select(static type => GameLibrary.Instance.FindCondition(type)).OfType<Condition>();
            return Texts.Current.Get("Item_Cures", parameters: Helper.Listed(cured.Select(static condition => Texts.Current.Get(condition.ConditionNameKey))));
        }
    }

    /// <summary>How long it works; empty when that is just once.</summary>
    public string TimeDescription => Duration <= 0 ? "" : Texts.Current.Get("Item_Lasts", parameters: Buff.TurnsFelt(Duration, IsForActing));

    private bool IsForActing => OwnAttributes.Exists(static attribute => attribute.Type
        is ItemAttributeType.Damage or ItemAttributeType.Critical or ItemAttributeType.HpSteal or ItemAttributeType.MpSteal
        or ItemAttributeType.BonusToSkillCosts);

    /// <summary>All that a consumable does in these hands: some get more out of it.</summary>
    /// <param name="user">Nobody in particular when null.</param>
    /// <param name="target">What lasts is as strong as whoever has it makes it; the user when null.</param>
    public string EffectFor(Character? user, Character? target = null)
    {
        var victim = target;
        target ??= user;
        var potency = 1 + ((Duration > 0 ? target : user)?.PassiveExtraPotionEffect ?? 0);
        var attributes = OwnAttributes;
        // For a while everybody may enjoy what one of them uses.
        if (user is not null && TargetType != ItemTargetType.TargetSelf && GetIntAttribute(ItemAttributeType.Range) >= WholeTableRange)
        {
            attributes = attributes.FindAll(static attribute => attribute.Type != ItemAttributeType.Range);
            attributes.Add(new() { Type = ItemAttributeType.Range, IntValue = WholeTableRange });
        }

        var lines = attributes.Select(attribute => IconOf(attribute) + TextOf(InHands(attribute, potency, target), victim));
        return string.Join('\n', lines.Append(CureDescription).Append(TimeDescription).Where(static line => line.Length > 0));
    }

    /// <summary>What it gives, in one line.</summary>
    public string InShort => Helper.Listed(MergedAttributes
        .Select(attribute => attribute.Type == ItemAttributeType.CanAttackBackRow ? attribute.ShortDescription : TextOf(attribute))
        .Append(TimeDescription).Where(static line => line.Length > 0));

    /// <summary>What one of its attributes says: what is worn or lasts heals again and again, and ailments have names.</summary>
    /// <param name="victim">As for <see cref="Condition.PainOf"/>.</param>
    public string TextOf(ItemAttribute attribute, Character? victim = null) => attribute switch
    {
        { Type: ItemAttributeType.CauseCondition } => AilmentsOf(attribute, victim),
        { Type: ItemAttributeType.Range, IntValue: >= WholeTableRange } when TargetType == ItemTargetType.TargetEnemies => GetText("Item_RangeEnemies"),
        { Type: ItemAttributeType.Heal or ItemAttributeType.RecoverMana } when ItemType != ItemType.Usable || Duration > 0 =>
            $"{GetText($"Item_{attribute.Type}_Name")} {attribute.Value}",
        _ => attribute.Description,
    };

    /// <summary>The same in somebody's hands.</summary>
    public string TextFor(Character user, ItemAttribute attribute) => TextOf(InHands(attribute, 1 + user.PassiveExtraPotionEffect, user));

    private ItemAttribute InHands(ItemAttribute attribute, float potency, Character? target)
    {
        if (attribute.Type == ItemAttributeType.Range || (Duration <= 0 && !IsAmount(attribute.Type)))
            return attribute;
        var felt = attribute.Clone();
        (felt.IntValue, felt.FloatValue) = ((int)MathF.Round(potency * felt.IntValue), potency * felt.FloatValue);
        if (felt.Type == ItemAttributeType.ExtraXpWhenUsed && target is not null)
            felt.IntValue = target.LearnsFrom(felt.IntValue);
        if (felt.Type == ItemAttributeType.Resurrect)
            felt.IntValue = Math.Min(felt.IntValue, 100); // nobody rises with more than all his health
        return felt;
    }

    public static string GetText(string id) => Texts.Current.Get(id, StatsSheet);

    public string ItemName(int howMany)
    {
        var name = Texts.Current.Get((howMany > 1 ? "Item_Plural_" : "Item_Name_") + Name, Sheet);
        if (CharmItemPrefix is { Length: > 0 } prefix)
            name = Texts.Current.Get(RawCharmItem is null ? "Item_WithCharm" : "Item_WithStone", parameters: [prefix, name]);
        return RawEnchantmentLevel > 0 ? $"{name} +{RawEnchantmentLevel}" : name;
    }

    /// <summary>"3 Carrots", or just "Carrot". Where a language can't count a name as it stands, the number comes after it.</summary>
    public string CountedName(int howMany) =>
        howMany > 1 ? Texts.Current.Get("Several_Things", Texts.DefaultSheet, Helper.NumberToHuman(howMany), ItemName(howMany)) : ItemName(1);

    private string IconOf(ItemAttribute attribute) =>
        attribute.Type == ItemAttributeType.CauseCondition && PassiveConditions is [{ Condition: { } only }] ? $"[{only.Icon}]" : "";

    private string AilmentsOf(ItemAttribute attribute, Character? victim)
    {
        if (PassiveConditions is [{ Condition: { } only, Level: var strength }])
            return only.InWords(strength, victim);
        var names = PassiveConditions.Select(one => one.Condition?.NameWithPain(one.Level, victim));
        return Texts.Current.Get("Ailment_Choice", parameters: [attribute.IntValue, Helper.Listed(names)]);
    }
}
