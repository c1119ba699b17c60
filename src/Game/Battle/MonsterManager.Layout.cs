/*
 * Spreads the slots of the formation around the middle, shares the living monsters out among them
 * and darkens those out of reach. UpdateAllPositions goes by the fill order, optionally after Sort
 * has seated everyone anew.
 */
using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class MonsterManager
{
    /// <summary>Distance between two columns, by the largest size.</summary>
    public float GetSpacingBetweenEnemies() => LargestMonster switch
    {
        Character.EnemySize.M => 24,
        Character.EnemySize.L => 32,
        Character.EnemySize.XL => 40,
        _ => 100,
    };

    /// <summary>Puts everyone in their places. Sorted, clever ones go to the back and sturdy ones to the front.</summary>
    public void UpdateAllPositions(bool sort)
    {
        if (MonstersAlive == 0)
            return;
        // Comes before Sort and the loop because reading LargestMonster can also replace the fill
        // order that both go by.
        var spacing = GetSpacingBetweenEnemies();
        if (sort)
            Sort();
        for (var rank = 0; rank < PlacesInFillOrder.Count; rank++)
        {
            var place = PlacesInFillOrder[rank];
            // Ranks 0 to 4 give columns 0, -1, 1, -2 and 2; at a spacing of 24, rank 3 stands at
            // -48.
            var column = (rank + 1) / 2 * (rank % 2 == 0 ? 1 : -1);
            place.Position = new Vector2(column * spacing, place.Position.Y);
            place.monster?.SnapToSlot(place);
        }
    }

    /// <summary>Darkens whom the acting character can't reach.</summary>
    public void SetMonsterGraphicsDarkening(bool backRowTargetable)
    {
        foreach (var place in placesLeftToRight)
            place.monster?.SetSpriteDark(place.monster.isDead || !(backRowTargetable || IsOpenToAttack(place.index)));
    }

    private void Sort()
    {
        var monsters = GetAllMonsters(includingDead: false);
        // With a leg present the monsters keep their order, and the first place of the fill order
        // stays empty.
        var hasLeg = monsters.Exists(static monster => monster.Name.Contains("King Cookie Leg", StringComparison.Ordinal));
        if (!hasLeg)
            monsters = [.. monsters.OrderByDescending(static monster => monster.mindtotal).ThenBy(static monster => (1f + monster.ResistDamage) * monster.maxHP)];
        // The dead aren't in the list, so they lose their slots here for good.
        foreach (var place in placesLeftToRight)
            place.SetMonster(null);
        foreach (var place in PlacesInFillOrder.Skip(hasLeg ? 1 : 0))
        {
            if (monsters.Count == 0)
                return;
            // The back takes from the head of the list, the front from its tail. Minds 5, 3 and 1
            // in seven slots: slot 3 gets 5, slot 2 in front gets 1, slot 4 gets 3.
            var next = place.IsInFrontRow ? monsters.Count - 1 : 0;
            place.SetMonster(monsters[next]);
            monsters.RemoveAt(next);
        }
    }
}
