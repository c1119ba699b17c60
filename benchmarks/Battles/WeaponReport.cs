namespace FiveChairs.Battles;

/// <summary>
/// What casters do with the weapon that hits hardest, and with the one that helps their spells most:
/// a spell has to be worth its mana, or everybody carries a bow.
/// </summary>
internal static class WeaponReport
{
    // Levels, and how far a party has improved its weapons by then.
    private static readonly (int Level, int Enchantment)[] Stages = [(3, 0), (6, 1), (10, 2), (14, 3), (19, 4), (22, 5)];

    public static void Write(SimulatedTable table)
    {
        foreach (var type in SimulatedTable.Library.PlayerClasses.Where(static type => type.Mind >= Math.Max(type.Body, type.Senses)))
        {
            Console.WriteLine($"\n{type.ClassName}");
            foreach (var (level, enchantment) in Stages)
            {
                var weapons = SimulatedTable.Library.Items.FindAll(item => item.IsWeapon && item.CanBeLoot([ItemType.Weapon], level, false));
                Write(weapons.MaxBy(static item => item.GetIntAttribute(ItemAttributeType.Damage))!);
                Write(weapons.MaxBy(item => (item.GetFloatAttribute(ItemAttributeType.SpellDamageBonusPercentage) * 15 * level) + item.GetIntAttribute(ItemAttributeType.SpellDamageBonus))!);

                void Write(Item weapon)
                {
                    table.Seat(level, type.ClassName);
                    var member = Party.Current.Players[0]!;
                    member.Equip(weapon.GetCopyWithModifiers("", enchantment), 0);
                    var spells = member.Skills.Where(static skill => skill is { IsPassive: false, IsSpell: true })
                        .Select(static skill => (skill.Name, skill.ForecastDamage(null).High)).Where(static spell => spell.High > 0);
                    Console.WriteLine($"  {level,2} {$"{weapon.Name} +{enchantment}",-30} blow {(member.AttackMin + member.AttackMax) / 2,4}  {string.Join("  ", spells.Select(static spell => $"{spell.Name} {spell.High}"))}");
                }
            }
        }
    }
}
