/*
 * Moves monsters between slots during a fight: one pulled to the front, two swapped, or nearly all
 * shuffled. Each move first seats everyone for good, then refreshes positions and reach, and only
 * then lets Follow play the slide from the old position. The rules therefore see the new seating
 * at once, while the picture catches up.
 */
using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class MonsterManager
{
    private const float SwapSeconds = 0.25f;

    /// <summary>
    /// Odd seats are the back row. A front place also counts as free if its corpse didn't die this
    /// turn.
    /// </summary>
    public bool CanPullToFrontRow(Character character) =>
        character.SeatIndex % 2 != 0 && !character.IsImmuneToPullToFrontRow && IndexOfFree(static place => place.IsInFrontRow) >= 0;

    /// <summary>Moves a monster of the back row to a free slot in front.</summary>
    public void PullToFrontRow(int from)
    {
        var free = GetFreePlacesForRow(getFrontRow: true);
        if (free.Count > 0)
            MoveMonsterFromSlotToSlot(from, (free.Count == 1 ? free[0] : GetLeastObstructingSlot(free, from)).Index, animate: true);
    }

    public void MoveMonsterFromSlotToSlot(int from, int to, bool animate)
    {
        var (first, second) = (PlacesLeftToRight[from], PlacesLeftToRight[to]);
        var (moved, displaced) = (first.Monster, second.Monster);
        // Read before SetMonster, which snaps monsters to their new places and would lose the
        // start of the slide.
        var (movedFrom, displacedFrom) = (moved?.Position ?? default, displaced?.Position ?? default);
        second.SetMonster(moved);
        first.SetMonster(displaced);
        // A sort here would undo the swap.
        UpdateAllPositions(sort: false);
        UpdateReach();
        Follow(moved, movedFrom, animate);
        Follow(displaced, displacedFrom, animate);
    }

    /// <summary>Deals all but dragons and pieces of King Cookie onto the slots anew.</summary>
    public void ShufflePositions()
    {
        PositionsBeforeShuffle.Clear();
        var places = PlacesInFillOrder.Take(TrueMaxMonsterCount).ToList();
        for (var i = 0; i < places.Count; i++)
        {
            // Keyed to the rank in the fill order, not to Place.Index, and noted before dragons
            // and pieces of King Cookie are left out.
            if (places[i].Monster is { } monster)
                PositionsBeforeShuffle[monster] = i;
        }

        places.RemoveAll(static place => place.Monster is { IsDragon: true } or { IsKingCookie: true });
        // Empty places are dealt too, as null, so the gaps wander with the monsters.
        var dealt = places.Select(static place => place.Monster).ToList().Randomize();
        var before = dealt.ConvertAll(static monster => monster?.Position ?? default);
        for (var i = 0; i < places.Count; i++)
            places[i].SetMonster(dealt[i]);
        UpdateAllPositions(sort: false);
        UpdateReach();
        for (var i = 0; i < places.Count; i++)
            Follow(dealt[i], before[i], slide: true);
    }

    // It is in its new place; now it is seen to go there.
    private static void Follow(MonsterCharacter? monster, Vector2 start, bool slide)
    {
        if (monster is null)
            return;
        // Told before the jump back to the start, so listeners find the monster at its final
        // position.
        BattleEvents.Current.MonsterPlaced.Tell(listener => listener(monster));
        if (!slide)
            return;
        var place = monster.Position;
        monster.Position = start;
        monster.Object.MoveTo(place, SwapSeconds);
    }

    // It should stand in nobody's way; else it shields those with the most health.
    private Place GetLeastObstructingSlot(List<Place> freeSlots, int ignore)
    {
        // Pulling from slot 3 with 2 and 4 free: slot 3 is ignored because it is being left. If
        // slot 1 holds 30 health and slot 5 holds 10, slot 2 wins with 30; if slot 5 were empty,
        // slot 4 would score 0 and be taken as clear.
        var clear = freeSlots.FindAll(place => HealthBehind(place) == 0);
        return clear.GetRandomItem() ?? freeSlots.MaxBy(HealthBehind)!; // never empty

        int HealthBehind(Place place) => HealthIn(place.Index - 1) + HealthIn(place.Index + 1);
        int HealthIn(int index) => index == ignore ? 0 : GetMonster(index)?.ShownHp ?? 0;
    }
}
