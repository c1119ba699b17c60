namespace FiveChairs.Game;

/// <summary>
/// The enemy formation: seven slots from left to right, the even ones in front. Monsters take them in a fill order that
/// depends on the largest one, since big ones need more room.
/// </summary>
/// <remarks>What nobody calls is there for whoever counts, reports or adds content.</remarks>
public sealed partial class MonsterManager
{
    private readonly List<MonsterCharacter> _destroyOnReset = [];
    private Character.EnemySize _largestMonster;
    private bool _isBackRowTargetable = true;
    private int _currentSlotCount = Constants.MaxMonsters;

    public MonsterManager()
    {
        PlacesLeftToRight = [.. Enumerable.Range(0, Constants.MaxMonsters).Select(index => new Place(index))];
        PlacesInFillOrder = InFillOrder(Constants.MaxMonsters);
    }

    public static MonsterManager Current => Scene.Current.Find<MonsterManager>() ?? Scene.Current.Provide(new MonsterManager());

    public IReadOnlyList<Place> PlacesLeftToRight { get; }

    public IReadOnlyList<Place> PlacesInFillOrder { get; private set; }

    public MonsterCharacter? LastAddedMonster { get; private set; }

    /// <summary>Each monster's place in the fill order before the last shuffle.</summary>
    public Dictionary<Character, int> PositionsBeforeShuffle { get; } = [];

    /// <summary>Where the monsters stand to be seen and tapped; none in simulations.</summary>
    public IMonsterTable? Table
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < PlacesLeftToRight.Count; i++)
                PlacesLeftToRight[i].MonsterSlot = value?.Spots[i];
        }
    }

    private SceneObject Stage => Table?.Object ?? Scene.Current.Root;

    /// <summary>The largest size seated so far; it only falls with a reset.</summary>
    public Character.EnemySize LargestMonster
    {
        get
        {
            foreach (var place in PlacesLeftToRight)
            {
                if (place.Monster is { } monster && monster.Size > _largestMonster)
                    _largestMonster = monster.Size;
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
        Math.Min(Math.Max(1, 5 - (2 * (int)size)) + Party.Current.GetExtraEnemyCount(), GetTrueMaxMonsters(size));

    /// <summary>Empties the formation for the next battle.</summary>
    public void Reset()
    {
        LastAddedMonster = null;
        foreach (var place in PlacesLeftToRight)
        {
            RemoveMonster(place.Index, updateFillOrder: false);
            place.MonsterSlot?.IsEnabled = true; // whoever stood here may have been out of reach
        }

        _largestMonster = Character.EnemySize.M;
        UpdateFillOrder(Constants.MaxMonsters);
        foreach (var monster in _destroyOnReset)
            monster.Destroy();
        _destroyOnReset.Clear();
        PositionsBeforeShuffle.Clear();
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
        var seated = PlacesInFillOrder.Select(static place => place.Monster).OfType<MonsterCharacter>().ToList();
        foreach (var place in PlacesLeftToRight)
        {
            place.SetMonster(null);
            place.IsAvailable = place.Index < count;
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
        return [.. order.Select(index => PlacesLeftToRight[index])];
    }
}
