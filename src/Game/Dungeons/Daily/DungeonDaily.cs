namespace FiveChairs.Game;

/// <summary>A dungeon that suits whoever enters it, with a reward behind its boss.</summary>
public sealed partial class DungeonDaily : Dungeon
{
    public const string PlaceKey = "Place_DailyDungeon";

    private const float NoticeSeconds = 2;

    private DailyDungeonSize? _size;
    private DungeonRoom? _bossRoom;
    private Task<int>? _completedResponse;
    private bool _popupShown;

    /// <summary>Shown on the map.</summary>
    public static int GoldAmountForMap => DailyDungeonSize.Current.GoldAmount;

    public override int Level
    {
        get
        {
            var size = DailyDungeonSize.Current;
            return (size.MonsterLevelLow + size.MonsterLevelHigh) / 2;
        }
    }

    public override int MediumRoomCount => (int)MathF.Round((Size.Config.MediumRoomRelativeMultiplier * BigRooms) + Size.Config.MediumRoomBase);

    public override int SmallRoomCount => (int)MathF.Round((Size.Config.SmallRoomRelativeMultiplier * BigRooms) + Size.Config.SmallRoomBase);

    public override bool IsDailyDungeonBossRoom => CurrentRoom is { } room && room == _bossRoom;

    protected override int PartyLevel => Size.Level;

    // A party that has changed meanwhile goes on in the dungeon that it began, for the prizes that were announced.
    private DailyDungeonSize Size => _size ??= SaveManager.Campaign?.CurrentDungeon is { PartyLevel: > 0 } saved && saved.PlaceName == Name
        ? new(GameConfiguration.Current.DailyDungeon, saved.PartyLevel)
        : DailyDungeonSize.Current;

    public override void Begin()
    {
        (_size, _bossRoom, _completedResponse, _popupShown) = (null, null, null, false);
        // Older saves don't know the level, and the party may have grown since.
        var saved = SaveManager.Campaign?.CurrentDungeon;
        FloorCount = saved?.PlaceName == Name && saved.Floors is { Count: > 0 } floors ? floors.Count : Size.FloorCount;
        BigRooms = Size.BigRooms;
        (TrapsProbability, BattlesProbability) = (Size.TrapPercentage, Size.BattlePercentage);
        (EventsProbability, TreasuresProbability) = (Size.EventPercentage, Size.TreasurePercentage);
        SetMonsters();
        base.Begin();
        _bossRoom = Floors[^1].Rooms.Find(static room => room.DungeonEvents.Exists(static waiting => waiting.Source == DRESource.EndEvents));
    }

    protected override void SetVictory()
    {
        _completedResponse ??= IDailyDungeonService.Current?.OnDungeonCompleted(Size.Level, FloorCount);
        base.SetVictory();
    }

    /// <summary>At the entrance the game master shows what there is to win.</summary>
    protected override IEnumerator<Wait> Welcome(DungeonRoom room)
    {
        if (_popupShown || !Size.Config.UseItemDescription || FloorIndex > 0 || !room.IsEntrance
            || RewardItem is not { } item || IDialogs.Current is not { } dialogs)
            yield break;
        _popupShown = true;
        yield return Wait.Seconds(NoticeSeconds);
        var prizes = Texts.Current.Get("Place_DailyDungeon_Popup_1", Texts.DefaultSheet, Size.GoldAmount, item.ItemName(1));
        if (SaveManager.Shared is { SaveGameNames.Count: > 1 }) // a strong party would find more
            prizes = Texts.Current.Language.Sentences(prizes, Texts.Current.Get("Place_DailyDungeon_Shared"));
        yield return Wait.For(dialogs.Prize(new(PlaceName, prizes), item).Result); // its card tells the rest
    }

    /// <summary>What it was announced with; chosen once a day.</summary>
    public static Item? RewardItem => GameLibrary.Instance.FindItem(SaveManager.Current?.CampaignSave?.DungeonReward?.ItemName ?? "");

    /// <summary>Those of whom one waits in the last room: a little above the others.</summary>
    public static List<Character> BossesFor(DailyDungeonSize size) => Between(size.MonsterLevelHigh + 1, size.MonsterLevelHigh + 2, 1);

    /// <summary>Of the strongest of them.</summary>
    public static int BossLevel => BossesFor(DailyDungeonSize.Current).Max(static boss => boss.NGPlusMonsterLevel);

    /// <summary>Three or four kinds around the party's level, and a boss.</summary>
    private void SetMonsters()
    {
        var (low, high) = (Size.MonsterLevelLow, Size.MonsterLevelHigh);
        var chosen = Between(low, low, 2).GetRandomItems(2);
        chosen.AddRange(Between(high, high, 2).GetRandomItems(1));
        chosen.AddRange(Between(low, high, 2).Except(chosen).ToList().GetRandomItems(1));
        Monsters = chosen.ConvertAll(static monster => monster.Name);
        DungeonBoss = [.. BossesFor(Size).GetRandomItems(1).Select(static monster => monster.Name)];
    }

    // The range grows until there are enough, or all of them.
    private static List<Character> Between(int from, int to, int atLeast)
    {
        var known = GameLibrary.Instance.MonsterTypes.FindAll(static monster => monster.ShowInMonsterManual);
        atLeast = Math.Min(atLeast, known.Count);
        for (var more = 0; ; more++)
        {
            var found = known.FindAll(monster => monster.NGPlusMonsterLevel >= from - more && monster.NGPlusMonsterLevel <= to + more);
            if (found.Count >= atLeast)
                return found;
        }
    }
}
