namespace FiveChairs.Game;

public sealed partial class Buff
{
    private const string StatsSheet = "DynamicDescriptions";
    private const int MightiestBlow = 1000;

    private static readonly Colour GainColour = new(0, 1, 0);
    private static readonly Colour LossColour = new(1, 0, 0);

    private IEnumerable<(int Change, string Stat)> Changes => new[]
    {
        (Aggro, "Threat"),
        (Attack, "WeaponDamage"), // spells and the like stay as they are
        (DamageResistance, "ResistDamage"),
        (Critical, "Critical"),
        (Initiative, "Initiative"),
        (Hp, "ExtraHP"),
        (Mp, "ExtraMp"),
        (Body, "Body"),
        (Senses, "Senses"),
        (Mind, "Mind"),
    }.Where(static change => change.Item1 != 0);

    /// <summary>What it does as long as it lasts, with the skill that it comes from. Empty where nobody would notice.</summary>
    public string Description
    {
        get
        {
            List<string> effects = [.. Changes.Select(TextOf)];
            if (BonusToSkillCosts != 0)
                effects.Add(Texts.Current.Get("Item_BonusToSkillCosts", StatsSheet, $"{BonusToSkillCosts:+0;-0}"));
            if (Heal != 0)
                effects.Add($"{Texts.Current.Get("Item_Heal_Name", StatsSheet)} {Heal:+0;-0}");
            if (Skill is { BlockAllDamage: true })
                effects.Add(Texts.Current.Get("Battle_Buff_StopsHit"));
            else if (Skill is { BlockPhysicalDamage: true })
                effects.Add(Texts.Current.Get("Battle_Buff_StopsWeapon"));
            if (Skill is { PassiveCallBackSkill.Counter: true })
                effects.Add(Texts.Current.Get("Battle_Buff_Answers"));
            return effects.Count == 0 || Skill is null ? "" : Helper.Labelled(Skill.KnownName, Helper.Listed(effects));
        }
    }

    /// <summary>Tells over its bearer what is different from now on. What it does each turn is seen each turn.</summary>
    public void Announce()
    {
        if (ICombatLabels.Current is null || Target is not { } bearer)
            return;
        foreach (var change in Changes)
            bearer.ShowFloater(TextOf(change), 0, change.Change > 0 ? GainColour : LossColour, useHalfBold: false, enableColorTween: false);
    }

    private static string TextOf((int Change, string Stat) change) => change is { Change: < -MightiestBlow, Stat: "WeaponDamage" }
        ? Texts.Current.Get("Battle_Buff_Harmless")
        : Texts.Current.Get($"Item_{change.Stat}", StatsSheet, $"{change.Change:+0;-0}");
}
