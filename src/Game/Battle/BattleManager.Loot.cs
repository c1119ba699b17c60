/*
 * Finds loot for the party after a fight. A fight marked DropsLegendary rolls for a legendary item
 * and nothing else; other fights get a find only while ItemsDropped is empty, first by a small
 * chance of a rare item, then by the kind that KindOfLoot picks. It reads KilledMonsters and
 * ItemsDropped, so the deaths must be counted before FindLoot runs.
 */
namespace FiveChairs.Game;

// What lies on the battlefield when no monster dropped anything.
public sealed partial class BattleManager
{
    private const int LegendaryPercent = 5;
    private const int SpecialPercent = 1;
    private const float WeighedPrice = 800;

    private void FindLoot(Fight fight, int standing)
    {
        if (fight.DropsLegendary)
        {
            if (Dice.Rules.Next(0, 100) < LegendaryPercent)
                DropByPrice(static item => item is { IsLegendary: true, CantBeDropped: false });
            return;
        }

        if (ItemsDropped.Count > 0)
            return;
        ReseedDice();
        var luck = Dice.Rules.Share();
        // When no item fits, DropByPrice returns false and the search goes on to ordinary loot.
        if (Dice.Rules.Next(0, 100) < SpecialPercent && DropByPrice(static item => item is { IsRare: true, CantBeDropped: false }))
            return;
        var kind = KindOfLoot(luck, fight.IsBoss, standing);
        if (kind == DropType.Nothing)
            return;
        // Killed levels 4, 6 and 8 among three monsters give 6 before the bonus; Max prevents a
        // division by zero.
        var level = Party.Current.GetBetterItemDropBonus() + (KilledMonsters.Sum(static monster => monster.Level) / Math.Max(1, fight.Monsters.Count));
        if (Drops.Current.GetRandomRewardItem(kind, level, includeUnique: false) is { } item)
            Drop(item, 1, FromCombat);
    }

    /// <summary>
    /// The bands are nested, so the narrower ones must be tested first. With two monsters, no boss
    /// and luck 0.12, equipment (below 0.1) fails and trinket (below 0.2) wins. A boss gives at
    /// least a trinket.
    /// </summary>
    private static DropType KindOfLoot(float luck, bool isBoss, int monsters)
    {
        var charms = Party.Current.GetCharmDropBonus() ? 2 : 1;
        if (Party.Current.GetCharmsAsItemDrops() && (luck < 0.01f * charms * monsters || (isBoss && luck < 0.1f * charms)))
            return DropType.Charm;
        if (luck < 0.05f * monsters || (isBoss && luck < 0.5f))
            return DropType.Equipment;
        if (luck < 0.1f * monsters || isBoss)
            return DropType.Trinket;
        return luck < 0.2f * monsters ? DropType.Usable : DropType.Nothing;
    }

    /// <summary>One that fits the party; cheap ones turn up more often.</summary>
    private bool DropByPrice(Predicate<Item> which)
    {
        var fitting = GameLibrary.Instance.Items.FindAll(item => item.ItemLevel <= Party.Current.LevelAvg && which(item))
            .ConvertAll(static item => new WeightedRandomItem(item, WeighedPrice, hc: false));
        if (new WeightedRandomizer(fitting).GetItem()?.Thing is not Item found)
            return false;
        Drop(found, 1, "");
        return true;
    }
}
