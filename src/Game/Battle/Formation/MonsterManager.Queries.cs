namespace FiveChairs.Game;

public sealed partial class MonsterManager
{
    private const float LimbWidth = 55;

    public int MonstersAlive
    {
        get
        {
            var alive = 0;
            for (var i = 0; i < PlacesLeftToRight.Count; i++) // asked in each frame: no enumerator
                alive += PlacesLeftToRight[i].Monster is { IsDead: false } ? 1 : 0;
            return alive;
        }
    }

    /// <summary>The dead included.</summary>
    public int MonsterCount => PlacesLeftToRight.Count(static place => place.Monster is not null);

    /// <summary>Those seated, from left to right.</summary>
    public List<MonsterCharacter> GetAllMonsters(bool includingDead)
    {
        var monsters = new List<MonsterCharacter>(Constants.MaxMonsters);
        foreach (var place in PlacesLeftToRight)
        {
            if (place.Monster is { } monster && (includingDead || !monster.IsDead))
                monsters.Add(monster);
        }

        return monsters;
    }

    public List<MonsterCharacter> GetAllDeadMonsters() => GetAllMonsters(includingDead: true).FindAll(static monster => monster.IsDead);

    public MonsterCharacter? GetRandomDeadMonster() => GetAllDeadMonsters().GetRandomItem();

    public MonsterCharacter? GetRandomAliveMonster() => GetAllMonsters(includingDead: false).GetRandomItem();

    public MonsterCharacter? GetRandomAliveUnStunnedMonster() =>
        GetAllMonsters(includingDead: false).FindAll(static monster => !monster.HasCondition(Condition.ConditionType.Stun)).GetRandomItem();

    /// <summary>The first living one that can be reached, from the left.</summary>
    public MonsterCharacter? GetFirstTargetableMonster() =>
        GetAllMonsters(includingDead: false).Find(monster => !monster.UnderCover && IsOpenToAttack(monster.SeatIndex));

    /// <summary>By slot; none for an empty slot, or one that doesn't exist.</summary>
    public MonsterCharacter? GetMonster(int index) => GetPlace(index, useFillOrder: false)?.Monster;

    public MonsterCharacter? GetMonsterByFillOrder(int index) => GetPlace(index, useFillOrder: true)?.Monster;

    public Place? GetPlace(int placeIndex, bool useFillOrder)
    {
        var places = useFillOrder ? PlacesInFillOrder : PlacesLeftToRight;
        return placeIndex >= 0 && placeIndex < places.Count ? places[placeIndex] : null;
    }

    public Place? GetSlotForMonster(MonsterCharacter monster) => PlacesLeftToRight.FirstOrDefault(place => place.Monster == monster);

    public static bool IsInFrontRow(int index) => index % 2 == 0;

    /// <summary>The back row can be reached only where nobody stands in front of it.</summary>
    public bool IsOpenToAttack(int index) =>
        index % 2 == 0 || (GetMonster(index - 1) is null or { IsDead: true } && GetMonster(index + 1) is null or { IsDead: true });

    /// <summary>Place in the fill order of a free slot of the front row, else of any; -1 when all are taken.</summary>
    public int TryGetFreeFrontRowSlot()
    {
        // A boss's limbs stand beside their places: nobody is put onto one as long as there is room elsewhere.
        var limbs = GetAllMonsters(includingDead: false).FindAll(static monster => monster.SpriteOffset.X != 0);
        var clear = IndexOfFree(place => place.IsInFrontRow && !limbs.Exists(limb => MathF.Abs(limb.Position.X - place.SeenAt.X) < LimbWidth));
        return clear >= 0 ? clear : FreeSlotOrAny(static place => place.IsInFrontRow);
    }

    public int TryGetFreeBackRowSlot() => FreeSlotOrAny(static place => !place.IsInFrontRow);

    /// <summary>A raised monster can be seen again.</summary>
    public void ActivateMonsterSlot(int position) => GetPlace(position, useFillOrder: false)?.IsActive = true;

    public List<Place> GetFreePlaces() => [.. PlacesInFillOrder.Where(static place => place.IsFree)];

    public List<Place> GetFreePlacesForRow(bool getFrontRow) => GetFreePlaces().FindAll(place => place.IsInFrontRow == getFrontRow);

    /// <summary>One more than the last slot with a monster; -1 when there is none.</summary>
    public int FurthestSlotInUse => PlacesLeftToRight.LastOrDefault(static place => place.Monster is not null) is { } last ? last.Index + 1 : -1;

    /// <summary>Living ones that don't hide.</summary>
    public List<MonsterCharacter> GetAllTargetableMonsters() => GetAllMonsters(includingDead: false).FindAll(static monster => !monster.UnderCover);

    public int TargetsAvailableInBattle() => GetAllTargetableMonsters().Count;

    /// <summary>How many of them nobody shields.</summary>
    public int GetOpenToAttackCount() => GetAllTargetableMonsters().Count(monster => IsOpenToAttack(monster.SeatIndex));

    public int GetTargetableMonsterCount(Skill skill) =>
        GetAllTargetableMonsters().Count(monster => skill.CanTargetBackRow || IsOpenToAttack(monster.SeatIndex));

    public List<MonsterCharacter> MonstersOnSameRow(Character character, bool includeDead) =>
        GetAllMonsters(includeDead).FindAll(monster => monster.SeatIndex % 2 == character.SeatIndex % 2);

    /// <summary>Slots that can be tapped now.</summary>
    public List<Place> GetTargetableMonsterSlots() =>
        [.. PlacesLeftToRight.Where(static place => place is { IsActive: true, MonsterSlot.IsEnabled: true })];

    private int FreeSlotOrAny(Predicate<Place> which)
    {
        var index = IndexOfFree(which);
        return index >= 0 ? index : FirstFreeSlot;
    }
}
