namespace FiveChairs.Game;

/// <summary>A place of floors and rooms, built anew each time the party enters it; see its file in content/places.</summary>
public partial class Dungeon : Place
{
    private const int SilentDoors = 5;

    /// <summary>Each floor is so much harder than the one above.</summary>
    [Authored("levelPerFloor")]
    public int LevelModifier { get; set; }

    /// <summary>The game master lets nobody in before it is done or under way; without one, always.</summary>
    [Authored("openedBy"), Refers("quests")]
    public string DungeonQuest { get; set; } = "";

    /// <summary>What the first floor is called.</summary>
    [Authored]
    public int StartingFloor { get; set; } = 1;

    [Authored("floors")]
    public int FloorCount { get; set; } = 1;

    /// <summary>On each floor. The other rooms come with them.</summary>
    [Authored]
    public int BigRooms { get; set; } = 1;

    /// <summary>What may be seen behind the table, a draw for each room.</summary>
    [Authored("roomBackgrounds")]
    public List<string> Backgrounds { get; set; } = [];

    /// <summary>The ground of the map.</summary>
    [Authored("ground"), Refers("art")]
    public string DungeonMap { get; set; } = "dungeonmap";

    /// <summary>Begins the names of the pictures of its rooms and doors.</summary>
    [Authored("look")]
    [Refers("art", Pattern = "{0}_1x1"), Refers("art", Pattern = "{0}_doorway")]
    [Refers("art", Pattern = "{0}_board"), Refers("art", Pattern = "{0}_screen")]
    public string GraphicsSetName { get; set; } = "stonedungeon";

    /// <summary>Lies on the table while the party is here.</summary>
    public string Board => GraphicsSetName + "_board";

    /// <summary>The game master holds it up.</summary>
    public string Screen => GraphicsSetName + "_screen";

    /// <summary>How much stronger ambushes get with each able member, as a share.</summary>
    [Authored("ambushPower")]
    public float AmbushPower { get; set; }

    // Of a hundred draws for its rooms so many bring each kind; the rest brings nothing.
    [Authored("traps")]
    public int TrapsProbability { get; set; } = 20;

    [Authored("battles")]
    public int BattlesProbability { get; set; } = 20;

    [Authored("events")]
    public int EventsProbability { get; set; } = 20;

    [Authored("treasures")]
    public int TreasuresProbability { get; set; } = 20;

    /// <summary>What waits at the end of each floor: its row in the sheet "Dungeons", or nothing. A boss, or a quest that leads here, comes first.</summary>
    [Authored("ends")]
    public List<string> FloorEnds { get; set; } = [];

    /// <summary>They wait at the end of the last floor.</summary>
    [Authored("boss"), Refers("monsters")]
    public List<string> DungeonBoss { get; set; } = [];

    /// <summary>For floors that aren't like the others; else it is <see cref="Place.Monsters"/>.</summary>
    [Authored("monstersByFloor")]
    public List<DungeonEnemies> MonstersByDungeonFloor { get; set; } = [];

    public List<DungeonFloor> Floors { get; private set; } = [];

    public int FloorIndex { get; private set; }

    public int RoomIndex { get; private set; }

    /// <summary>Where a beaten party retreats to.</summary>
    public int PreviousRoom { get; private set; }

    /// <summary>The map also shows what the party hasn't seen.</summary>
    [Authored("mapIsKnown")]
    public bool ShowMap { get; set; }

    /// <summary>No trap goes off any more.</summary>
    public bool TrapsRemoved { get; private set; }

    public DungeonFloor? CurrentFloor => Floors.ElementAtOrDefault(FloorIndex);

    public DungeonRoom? CurrentRoom => CurrentFloor?.Rooms.ElementAtOrDefault(RoomIndex);

    public override bool IsDungeon => true;

    public override bool IsDungeonBossRoom => CurrentRoom?.NextEvent is { Type: DungeonEventType.Battle } fight
        && fight.SubEvents.Exists(static outcome => !outcome.IsRandomBattle);

    /// <summary>Behind one of the doors waits what the dungeon ends with.</summary>
    public bool IsBeforeLastRoom => CurrentRoom is { } here && here.NearbyRooms.Exists(room => !room.IsDone && IsLastRoom(room));

    public override int Level => BaseLevel + (FloorIndex * LevelModifier) + GameManager.NewGamePlusDungeonLevels;

    public override float PowerLevelModifier => AmbushPower;

    public virtual int MediumRoomCount => (2 * BigRooms) + 1;

    public virtual int SmallRoomCount => (3 * BigRooms) + 2;

    /// <summary>The name, with the floor where there are several.</summary>
    public string FloorText => FloorCount < 2
        ? PlaceName
        : Texts.Current.Get("Dungeon_EnteredFloor", Texts.DefaultSheet, PlaceName, FloorIndex + StartingFloor);

    /// <summary>What a room of this floor tells from outside. One in five keeps it to itself.</summary>
    public DoorSign SignOf(DungeonRoom room) => room switch
    {
        _ when IsLastRoom(room) => DoorSign.Boss,
        _ when room.Has(DungeonEventType.ChangeFloor) => DoorSign.Stairs,
        { OwnCells: [var cell, ..] } when (room.RoomId + (7 * cell.X) + (3 * cell.Y)) % SilentDoors == 0 => DoorSign.Unknown,
        _ when room.Has(DungeonEventType.Battle) => DoorSign.Fight,
        _ when room.Has(DungeonEventType.Treasure) => DoorSign.Treasure,
        _ => DoorSign.Unknown,
    };

    private bool IsLastRoom(DungeonRoom room) => FloorIndex == FloorCount - 1
        && room.DungeonEvents.Exists(static waiting => waiting.Source is DRESource.EndEvents or DRESource.Quest);

    /// <summary>The current quest is about this dungeon.</summary>
    public bool IsQuestDungeon => QuestBook.Current.CurrentQuest is { Kind.IsInDungeon: true, IsAtDestination: true };

    /// <summary>The game master lets the party in.</summary>
    public bool ShowDungeonIcon => DungeonQuest.Length == 0
        || QuestBook.Current.IsQuestCompleted(DungeonQuest)
        || QuestBook.Current.CurrentQuest?.Name == DungeonQuest;

    /// <summary>Those of this floor, and whom the current quest is looking for here.</summary>
    public override List<Character> GetMonsters() =>
        WithQuestTargets(MonstersByDungeonFloor.ElementAtOrDefault(FloorIndex) is { Monsters.Count: > 0 } here ? here.Monsters : Monsters);
}
