namespace FiveChairs.Game;

// Who comes to the table, and who leaves it.
public sealed partial class MonsterManager
{
    public bool CanAddMonster(MonsterCharacter? monster, bool createBattle)
    {
        if (monster is null)
            return false;
        if (monster.IsKingCookie)
            return true;
        var size = monster.Size > LargestMonster ? monster.Size : LargestMonster;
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
        var largest = others.Select(static monster => monster.Size).Append(template.Size).Max();
        return others.Count(static monster => !monster.IsDead) < GetTrueMaxMonsters(largest);
    }

    /// <summary>Seats a copy of the template in this slot, where another shape of it stood.</summary>
    public MonsterCharacter? AddMonsterShapeChangeBattle(Character template, int slot)
    {
        var added = Seat(template, PlacesLeftToRight[slot], slot);
        UpdateAllPositions(sort: false);
        UpdateReach();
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
        UpdateReach();
        BattleEvents.Current.FormationChanged.Tell(static listener => listener());
        return added;
    }

    public void RemoveMonster(int position, bool updateFillOrder)
    {
        if (GetPlace(position, useFillOrder: false) is not { } place)
            return;
        place.Monster?.Destroy();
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
            _destroyOnReset.Add(boss);
            boss.SpawnNextPhase();
            return null;
        }

        if (place.Monster is { IsDead: false })
        {
            // Nobody is sat upon.
            if (FirstFreeSlot is not (>= 0 and var free))
                return null;
            place = PlacesInFillOrder[free];
        }

        if (place.Monster is { } corpse)
            _destroyOnReset.Add(corpse);

        monster.ChatIndex = index;
        Stage.Add(monster);
        monster.InitializeMonster();
        place.SetMonster(monster);
        UpdateDepth(place);
        LastAddedMonster = monster;
        return monster;
    }
}
