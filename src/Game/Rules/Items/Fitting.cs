using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game;

/// <summary>A number of a member's sheet as it is, and as it would be in other clothes.</summary>
/// <param name="Stat">Its name is the text "CharacterStats_Title_" with this behind it.</param>
public sealed record Fitting(string Stat, string Sign, int Now, int Then, bool IsShare = false)
{
    // With what things give of it themselves. Other things may follow from that: less mind means less mana, too.
    private static readonly (string Stat, string Sign, Func<PlayerCharacter, int> Read, bool IsShare, ItemAttributeType[] Given)[] Numbers =
    [
        ("Attack", "stat_damage", static member => member.AttackMax, false, [Damage, DamagePercentage, DamageRange]),
        ("Spells", "stat_special", StrongestSpell, false, [SpellDamageBonus, SpellDamageBonusPercentage]),
        ("Health", "stat_health", static member => member.FullHP, false, [ExtraHP, ExtraHpPercentage, DoubleHp]),
        ("DamageResistance", "stat_armor", static member => member.ResistDamage, false, [ResistDamage, DRPercentage]),
        ("Critical", "stat_critical", static member => member.CriticalChance, true, [Critical, CriticalPercentage]),
        ("Mana", "stat_energy", static member => member.FullMP, false, [ExtraMp, ExtraMpPercentage, DoubleMp]),
        ("Initiative", "stat_initiative", static member => member.Initiative, false, [ItemAttributeType.Initiative, InitiativePercentage]),
        ("Body", "icon_body", static member => member.BodyTotal, false, [Body]),
        ("Senses", "icon_senses", static member => member.SensesTotal, false, [Senses]),
        ("Mind", "icon_mind", static member => member.MindTotal, false, [Mind]),
        ("Aggro", "stat_threat", static member => member.Aggro, false, [Threat, ThreatPercentage]),
    ];

    /// <summary>Where a number goes from one to another, as damage does: the lower ends.</summary>
    public (int Now, int Then)? Least { get; private init; }

    /// <summary>By how much; of a range its middle counts.</summary>
    public int Change => Least is { } least ? (int)MathF.Round((Then + least.Then - Now - least.Now) / 2f) : Then - Now;

    /// <summary>Better (1), worse (-1), or a matter of taste (0), as who is attacked.</summary>
    public int Gain => Stat == "Aggro" ? 0 : Math.Sign(Change);

    /// <summary>The number that such a gift is a part of. None for what no number tells, as of spells to whoever knows none.</summary>
    public static string? StatOf(ItemAttributeType gift, PlayerCharacter member) =>
        Array.Find(Numbers, number => number.Given.Contains(gift)).Stat is { } stat && (stat != "Spells" || StrongestSpell(member) > 0) ? stat : null;

    /// <summary>What would change for somebody with this on, gains first. Nobody notices that it was tried on.</summary>
    /// <param name="slot">Where it would be put.</param>
    public static List<Fitting> Of(Item item, PlayerCharacter member, int slot)
    {
        int[] Read() => [.. Numbers.Select(number => number.Read(member)), member.LeastAttack];
        var now = Read();
        var then = now;
        member.Equipment.TryOn(item, slot, () => then = Read());
        return
        [
            .. Numbers.Select(Compare).Where(static change => change.Now != change.Then || change.Least is { } least && least.Now != least.Then)
                .OrderByDescending(static change => change.Gain)
                .ThenByDescending(change => IsBoughtFor(item, change.Stat))
                .ThenByDescending(static change => MathF.Abs(change.Change) / Math.Max(1, change.Now)),
        ];

        Fitting Compare((string Stat, string Sign, Func<PlayerCharacter, int>, bool IsShare, ItemAttributeType[]) number, int i) =>
            new(number.Stat, number.Sign, now[i], then[i], number.IsShare) { Least = number.Stat == "Attack" ? (now[^1], then[^1]) : null };
    }

    /// <summary>What one looks for first: how hard a weapon hits, how much clothes keep off.</summary>
    private static bool IsBoughtFor(Item item, string stat) => item.ItemType switch
    {
        ItemType.Weapon => stat is "Attack" or "Spells",
        ItemType.Armor or ItemType.Shield => stat == "DamageResistance",
        _ => false,
    };

    /// <summary>What it takes from somebody who resists nothing; 0 for who knows none that hurts.</summary>
    public static int StrongestSpell(PlayerCharacter member) =>
        member.Skills.Where(static skill => skill is { IsSpell: true, IsPassive: false, Level: > 0 })
            .Select(static skill => skill.ForecastDamage(null).High).DefaultIfEmpty().Max();
}
