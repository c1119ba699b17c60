/*
 * Seats the monsters, spaces their columns and decides where each can be tapped.
 * UpdateAllPositions runs the whole chain: an optional sort, the columns, the table's own
 * arrangement, then each monster's place, depth and tap box. Place.Position counts in the spacing
 * of the rules, and Spread stretches that to what the table draws. Reach is worked out separately,
 * and the last choice is remembered so that UpdateReach can repeat it after a change.
 */
using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class MonsterManager
{
    private const float MinColliderWidthForOneMonster = 70;
    private const float MinColliderWidthForPiece = 50;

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
        // With nobody alive everything stays as it is, even if a sort was asked for.
        if (MonstersAlive == 0)
            return;
        var spacing = GetSpacingBetweenEnemies();
        if (sort)
            Sort();
        // Drawn step over rule spacing: for size M, a step of 30 over 24 gives 1.25.
        var spread = Table is null ? 1 : Table.StepFor(LargestMonster) / spacing;
        for (var rank = 0; rank < PlacesInFillOrder.Count; rank++)
        {
            var place = PlacesInFillOrder[rank];
            // The division is between integers, so ranks 0 to 6 give columns 0, -1, 1, -2, 2, -3,
            // 3: from the middle outwards, left before right.
            var column = (rank + 1) / 2 * (rank % 2 == 0 ? 1 : -1);
            // Must come before Position, whose setter passes the spread place on to the slot;
            // setting Spread alone moves nothing.
            place.Spread = spread;
            place.Position = new Vector2(column * spacing, place.Position.Y);
        }

        Table?.Arrange();
        foreach (var place in PlacesInFillOrder)
        {
            place.Monster?.SnapToSlot(place);
            UpdateDepth(place);
        }

        ResizeColliders();
    }

    /// <summary>Those in front are drawn over those behind.</summary>
    public void UpdateDepths()
    {
        if (MonstersAlive == 0)
            return;
        foreach (var place in PlacesLeftToRight)
            UpdateDepth(place);
        ResizeColliders();
    }

    /// <summary>Gives each living monster as much room to be tapped as its neighbours leave.</summary>
    public void ResizeColliders()
    {
        if (Table is null)
            return;
        var half = GetSpacingBetweenEnemies() / 2;
        var isAlone = MonsterCount == 1;
        foreach (var place in PlacesLeftToRight)
        {
            // Empty places and corpses are skipped, so their boxes keep the size they had.
            if (place.Monster is not { IsDead: false } monster || place.MonsterSlot?.Collider is not { Size: { } size } box)
                continue;
            if (monster.IsKingCookie) // its pieces stand beside their places
            {
                var room = Vector2.Max(monster.Sprite?.Size ?? default, size with { X = MinColliderWidthForPiece });
                box.Size = room;
                // The centre is relative to the slot, hence the subtraction; half the height puts
                // the bottom of the box at the monster's position.
                box.Centre = monster.Position - place.MonsterSlot.Position + new Vector2(0, room.Y / 2);
                continue;
            }

            // Half a column is gained on each open side. For size M, half is 12: with only the
            // left side open the box is 36 wide and centred at -6, so it reaches from -24 to 12.
            var left = IsOpenSide(place.Index - 1) ? half : 0;
            var right = IsOpenSide(place.Index + 1) ? half : 0;
            // A corpse still counts in MonsterCount, so the last survivor beside one gets the
            // column width, not the width for a lone monster.
            var width = isAlone ? Math.Max(monster.Sprite?.Size.X ?? 0, MinColliderWidthForOneMonster) : (2 * half) + left + right;
            box.Size = size with { X = isAlone ? width : width * place.Spread };
            box.Centre = box.Centre with { X = (right - left) / 2 * place.Spread };
        }
    }

    /// <summary>Finds out whom the acting character can reach; only those can be pressed.</summary>
    public void SetMonsterGraphicsDarkening(bool backRowTargetable)
    {
        _isBackRowTargetable = backRowTargetable;
        foreach (var place in PlacesLeftToRight)
        {
            var canBeAimedAt = place.Monster is { IsDead: false } && (backRowTargetable || IsOpenToAttack(place.Index));
            place.Monster?.Targetable = canBeAimedAt;
            place.MonsterSlot?.IsEnabled = canBeAimedAt;
        }
    }

    /// <summary>Somebody came, went or fell, maybe while the player chooses: others can be reached now.</summary>
    public void UpdateReach() => SetMonsterGraphicsDarkening(_isBackRowTargetable);

    /// <summary>
    /// Works on a list with the cleverest first and, among equals, the frailest first. Front places
    /// take from its end and back places from its start. With a King Cookie Leg the order from left
    /// to right is kept instead, and the first place of the fill order stays empty.
    /// </summary>
    private void Sort()
    {
        var monsters = GetAllMonsters(includingDead: false);
        var hasLeg = monsters.Exists(static monster => monster.Name.Contains("King Cookie Leg", StringComparison.Ordinal));
        if (!hasLeg)
        {
            monsters = [.. monsters.OrderByDescending(static monster => monster.MindTotal)
                .ThenBy(static monster => (1f + monster.ResistDamage) * monster.MaxHP)];
        }

        foreach (var place in PlacesLeftToRight)
        {
            // Once its place is emptied, GetAllMonsters no longer finds a corpse, so it is noted
            // here for its later destruction.
            if (place.Monster is { IsDead: true } corpse)
                _destroyOnReset.Add(corpse);
            place.SetMonster(null);
        }

        foreach (var place in PlacesInFillOrder.Skip(hasLeg ? 1 : 0))
        {
            if (monsters.Count == 0)
                return;
            var next = place.IsInFrontRow ? monsters.Count - 1 : 0;
            place.SetMonster(monsters[next]);
            monsters.RemoveAt(next);
        }
    }

    /// <summary>
    /// A slot beyond the edge has no monster and counts as open, so the outermost ones gain room
    /// there.
    /// </summary>
    private bool IsOpenSide(int index) => GetMonster(index) is null or { IsDead: true };

    private void UpdateDepth(Place place)
    {
        if (place.Monster is { } monster)
            Table?.Fit(monster, place);
    }
}
