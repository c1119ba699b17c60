using System.Numerics;

namespace FiveChairs.Game;

/// <summary>
/// The enemy formation: seven slots from left to right, the even ones in front. Monsters take them in a fill order that
/// depends on the largest one, since big ones need more room.
/// </summary>
public sealed partial class MonsterManager
{
    private readonly List<MonsterCharacter> _destroyOnReset = [];
    private Character.EnemySize _largestMonster;
    private int _currentSlotCount = Constants.MaxMonsters;

    public MonsterManager()
    {
        placesLeftToRight = [.. Enumerable.Range(0, Constants.MaxMonsters).Select(index => new Place(index))];
        PlacesInFillOrder = InFillOrder(Constants.MaxMonsters);
    }

    public IReadOnlyList<Place> placesLeftToRight { get; }

    public IReadOnlyList<Place> PlacesInFillOrder { get; private set; }

    public MonsterCharacter? LastAddedMonster { get; private set; }

    /// <summary>Each monster's place in the fill order before the last shuffle.</summary>
    public Dictionary<Character, int> PositionsBeforeShuffle { get; } = [];

    /// <summary>Where the monsters stand to be seen and tapped; none in simulations.</summary>
    public MonsterTable? Table
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < placesLeftToRight.Count; i++)
                placesLeftToRight[i].monsterSlot = value?.Slots[i];
        }
    }

    private SceneObject Stage => Table?.Object ?? Scene.Current.Root;

    /// <summary>The largest size seated so far; it only falls with a reset.</summary>
    public Character.EnemySize LargestMonster
    {
        get
        {
            foreach (var place in placesLeftToRight)
            {
                if (place.monster is { } monster && monster.enemySize > _largestMonster)
                    _largestMonster = monster.enemySize;
            }

            UpdateFillOrder(GetTrueMaxMonsters(_largestMonster));
            return _largestMonster;
        }
    }

    public int TrueMaxMonsterCount => GetTrueMaxMonsters(LargestMonster);

    /// <summary>Place of the first free slot in the fill order, or -1.</summary>
    public int FirstFreeSlot => IndexOfFree(static _ => true);

    public static int GetTrueMaxMonsters(Character.EnemySize size) => Constants.MaxMonsters - (2 * (int)size);

    /// <summary>How many a new encounter may have.</summary>
    public static int GetMaxMonsters(Character.EnemySize size) =>
        Math.Min(Math.Max(1, 5 - (2 * (int)size)) + GameManager.Instance.GetExtraEnemyCount(), GetTrueMaxMonsters(size));

    /// <summary>Empties the formation for the next battle.</summary>
    public void Reset()
    {
        LastAddedMonster = null;
        foreach (var place in placesLeftToRight)
            RemoveMonster(place.index, updateFillOrder: false);
        _largestMonster = Character.EnemySize.M;
        UpdateFillOrder(Constants.MaxMonsters);
        foreach (var monster in _destroyOnReset)
            monster.Destroy();
        _destroyOnReset.Clear();
        PositionsBeforeShuffle.Clear();
    }

    public bool CanAddMonster(MonsterCharacter? monster, bool createBattle)
    {
        if (monster is null)
            return false;
        if (monster.isKingCookie)
            return true;
        var size = monster.enemySize > LargestMonster ? monster.enemySize : LargestMonster;
        return MonstersAlive < (createBattle ? GetMaxMonsters(size) : GetTrueMaxMonsters(size));
    }

    public bool CanAddMonster(string monsterName, bool createBattle) =>
        CanAddMonster(GameLibrary.Instance.GetMonster(monsterName) as MonsterCharacter, createBattle);

    /// <summary>Seats a copy of the template in the first free slot, if there is room; answers its place in the fill order, or -1.</summary>
    public int AddMonster(Character template)
    {
        var index = FirstFreeSlot;
        if (index < 0 || !CanAddMonster(template as MonsterCharacter, createBattle: false))
            return -1;
        AddMonster(template, index);
        return index;
    }

    /// <summary>Seats a copy of the template at this place of the fill order.</summary>
    public void AddMonster(Character template, int index) => _ = Seat(template, PlacesInFillOrder[index], index);

    /// <summary>Whether there is room for this one where the other stands: large ones need more.</summary>
    public bool CanReplace(MonsterCharacter old, Character template)
    {
        var others = GetAllMonsters(includingDead: true).FindAll(monster => monster != old);
        var largest = others.Select(static monster => monster.enemySize).Append(template.enemySize).Max();
        return others.Count(static monster => !monster.isDead) < GetTrueMaxMonsters(largest);
    }

    /// <summary>Seats a copy of the template in this slot, where another shape of it stood.</summary>
    public MonsterCharacter? AddMonsterShapeChangeBattle(Character template, int slot)
    {
        var added = Seat(template, placesLeftToRight[slot], slot);
        UpdateAllPositions(sort: false);
        return added;
    }

    /// <summary>As <see cref="AddMonster(Character, int)"/>, in a running battle: the newcomer joins the turns. None when there is no room.</summary>
    public MonsterCharacter? AddMonsterMidBattle(Character template, int monsterIndex = -1)
    {
        if (monsterIndex == -1)
        {
            if (!CanAddMonster(template as MonsterCharacter, createBattle: false))
                return null;
            monsterIndex = FirstFreeSlot;
            if (monsterIndex == -1)
            {
                Log.Info("Might cause hud not appearing");
                return null;
            }
        }

        var added = Seat(template, PlacesInFillOrder[monsterIndex], monsterIndex);
        if (added is not null)
            BattleManager.Instance?.Initiative.AddCharacter(added);
        UpdateAllPositions(sort: false);
        IBattleView.Current?.InitMonsterHUDs();
        return added;
    }

    public void RemoveMonster(int position, bool updateFillOrder)
    {
        if (GetPlace(position, useFillOrder: false) is not { } place)
            return;
        place.monster?.Destroy();
        place.SetMonster(null);
        if (!updateFillOrder)
            return;
        _largestMonster = Character.EnemySize.M;
        _ = LargestMonster;
    }

    /// <returns>None when there is no room, or when it is only the pieces of it that sit down.</returns>
    private MonsterCharacter? Seat(Character template, Place place, int index)
    {
        if (template is not MonsterCharacter original || !CanAddMonster(original, createBattle: false))
            return null;
        var monster = (MonsterCharacter)original.Copy();
        if (monster is KingCookieBossCharacter boss)
        {
            // Never seated itself: it brings its pieces.
            Stage.Add(boss);
            boss.SpawnNextPhase();
            return null;
        }

        if (place.monster is { isDead: false })
        {
            // Nobody is sat upon.
            if (FirstFreeSlot is not (>= 0 and var free))
                return null;
            place = PlacesInFillOrder[free];
        }

        if (place.monster is { } corpse)
            _destroyOnReset.Add(corpse);

        monster.ChatIndex = index;
        Stage.Add(monster);
        monster.InitializeMonster();
        if (Table is not null)
            monster.Scale = new(1 / MonsterTable.Width); // only the columns are wider
        place.SetMonster(monster);
        UpdateDepth(place);
        LastAddedMonster = monster;
        return monster;
    }

    private int IndexOfFree(Predicate<Place> which)
    {
        _ = LargestMonster; // fits the order to who is here
        for (var i = 0; i < PlacesInFillOrder.Count; i++)
        {
            if (PlacesInFillOrder[i].IsFree && which(PlacesInFillOrder[i]))
                return i;
        }

        return -1;
    }

    private void UpdateFillOrder(int count)
    {
        if (count == _currentSlotCount)
            return;
        _currentSlotCount = count;
        var seated = PlacesInFillOrder.Select(static place => place.monster).OfType<MonsterCharacter>().ToList();
        foreach (var place in placesLeftToRight)
        {
            place.SetMonster(null);
            place.IsAvailable = place.index < count;
        }

        PlacesInFillOrder = InFillOrder(count);
        for (var i = 0; i < seated.Count; i++)
            PlacesInFillOrder[i].SetMonster(seated[i]);
    }

    private Place[] InFillOrder(int count)
    {
        int[] order = count switch
        {
            7 => [3, 2, 4, 1, 5, 0, 6],
            5 => [2, 1, 3, 0, 4, 5, 6],
            3 => [1, 0, 2, 3, 4, 5, 6],
            _ => [0, 1, 2, 3, 4, 5, 6],
        };
        return [.. order.Select(index => placesLeftToRight[index])];
    }

    /// <summary>One slot. A dead monster stays in it until another takes its place.</summary>
    public sealed class Place(int index)
    {
        public int index { get; } = index;

        public MonsterCharacter? monster { get; private set; }

        /// <summary>Its place to tap; none in simulations.</summary>
        public VovSimpleButton? monsterSlot
        {
            get;
            set
            {
                field = value;
                Position = value?.Position ?? Position;
            }
        }

        /// <summary>Where its monster stands.</summary>
        public Vector2 Position
        {
            get;
            set
            {
                field = value;
                monsterSlot?.Position = value;
            }
        }

        /// <summary>Its monster can be seen.</summary>
        public bool IsActive
        {
            get;
            set
            {
                field = value;
                monsterSlot?.Active = value;
            }
        }

        public bool IsAvailable { get; set; } = true;

        public bool IsInFrontRow => this.index % 2 == 0;

        public bool IsFree => IsAvailable && monster is null or { isDead: true, DiedThisTurn: false };

        public void SetMonster(MonsterCharacter? newMonster)
        {
            monster = newMonster;
            IsActive = newMonster is { isDead: false };
            newMonster?.SnapToSlot(this);
        }
    }
}
