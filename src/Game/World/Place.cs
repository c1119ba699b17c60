using System.Numerics;
using System.Text.Json.Serialization;

namespace FiveChairs.Game;

/// <summary>One location of the world map. The party stands in a copy of its own.</summary>
[JsonDerivedType(typeof(Dungeon), "dungeon")]
[JsonDerivedType(typeof(DungeonDaily), "dailyDungeon")]
public partial class Place : INamed
{
    public const string DefaultImage = "Background_ThroneRoom";

    private const string ImagePrefix = "Background_";

    public string Name { get; set; } = "";

    [Authored]
    public bool ShowOnMap { get; set; } = true;

    [Authored]
    public bool ShowOnlyAfterVisit { get; set; }

    [Authored("showAfterQuest"), Refers("quests")]
    public string ShowOnlyAfterQuestDone { get; set; } = "";

    /// <summary>Also while that quest is still running.</summary>
    [Authored]
    public bool ShowDuringQuest { get; set; }

    [Authored("music")]
    public PlaceMusic PlaceMusic { get; set; }

    /// <summary>A piece that only its region has, in place of the one for its kind of place. Fights there sound like it, too.</summary>
    [Authored, Refers("audio")]
    public string Theme { get; set; } = "";

    [Authored("offers")]
    public PlaceElements Elements { get; set; } = new();

    [Authored]
    public string Icon { get; set; } = "";

    [Authored("level")]
    public int BaseLevel { get; set; } = 1;

    /// <summary>Nobody teleports from or to here before it is done.</summary>
    [Authored, Refers("quests")]
    public string TeleportUnlockQuest { get; set; } = "";

    /// <summary>On the map, from its middle.</summary>
    [Authored("map")]
    public float[] MapPosition { get; set; } = [0, 0];

    public Vector2 Position => MapPosition is [var x, var y] ? new(x, y) : default;

    [Authored, Refers("monsters")]
    public List<string> Monsters { get; set; } = [];

    [Authored("background")]
    public string BackgroundImage { get; set; } = DefaultImage;

    [Authored]
    public List<Secret> Secrets { get; set; } = [];

    [Authored("questEffect")]
    public QuestRequiredEffect QuestRequiredBackgroundEffect { get; set; } = new();

    [Authored("terrain"), Refers("terrain")]
    public List<string> TerrainEffectNames { get; set; } = [];

    public virtual List<TerrainEffect> TerrainEffects
    {
        get => field ??= [.. TerrainEffectNames.Select(GameLibrary.Instance.GetTerrainEffect).OfType<TerrainEffect>()];
        set;
    }

    /// <summary>Only one of the terrain effects acts in a battle, whichever.</summary>
    [Authored("oneTerrainEffect")]
    public bool RandomizeOneTerrainEffect { get; set; }

    /// <summary>Whoever searches here, digs.</summary>
    [Authored]
    public bool IsRock { get; set; }

    /// <summary>The part that the game master gets into here: its remarks greet whoever comes back.</summary>
    [Authored]
    public ChatCategory MasterAs { get; set; } = ChatCategory.None;

    /// <summary>Every monster of the game can be met here, but for the party's own and the loose pieces of others.</summary>
    [Authored("allMonsters")]
    public bool CanFightAllEnemiesInEnemiesList { get; set; }

    public string PlaceName => Texts.Current.Get(Name, "Places");

    /// <summary>It changes the place, which is described in other words from then on.</summary>
    [Authored, Refers("quests")]
    public string ChangedBy { get; set; } = "";

    public string Description
    {
        get
        {
            var isChanged = ChangedBy.Length > 0 && QuestBook.Current.IsQuestCompleted(ChangedBy);
            return Texts.Current.Get(isChanged ? LaterDescriptionKey : $"{Name}_Description", "Places");
        }
    }

    internal string LaterDescriptionKey => $"{Name}_Description_Later";

    public virtual int Level => GameManager.Instance.NewGamePlusLevelIncrease(BaseLevel);

    /// <summary>A dungeon has rooms of its own and keeps its state in the save.</summary>
    public virtual bool IsDungeon => false;

    /// <summary>The party stands in a room with a fight that somebody planned.</summary>
    public virtual bool IsDungeonBossRoom => false;

    public virtual bool IsDailyDungeonBossRoom => false;

    /// <summary>"Background_BigTown" is the picture "place-bigtown".</summary>
    public static string PictureOf(string image) =>
        "place-" + image.Replace(ImagePrefix, "", StringComparison.Ordinal).ToLowerInvariant();

    public Place Copy() => (Place)MemberwiseClone();

    /// <summary>A place to stand in: what changes in it leaves the template alone.</summary>
    public virtual Place Enter()
    {
        var place = Copy();
        place.Elements = Elements.Copy();
        if (Secrets.Count > 0)
            place.Elements.CanSearch = true;
        ITalk.Current?.RenewRemarks();
        place.Monsters = CanFightAllEnemiesInEnemiesList
            ? [.. from known in GameLibrary.Instance.MonstersByName
                  where known.Value is not (PlayerSummon or KingCookieSubCharacter)
                  select known.Key]
            : [.. Monsters];
        return place;
    }

    /// <summary>The party has arrived.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>The party is elsewhere.</summary>
    public virtual void End()
    {
    }

    /// <summary>A delivered quest may change what one sees here.</summary>
    public void EnableQuestDependentBgAnimation(string questName)
    {
        var effect = QuestRequiredBackgroundEffect;
        if (!effect.IsNamed)
            return;
        if (effect.DisableEffectQuest == questName)
            SessionEvents.Current.SceneryChanged.Tell(listener => listener(effect.BgEffectName, false));
        if (effect.QuestName == questName)
            SessionEvents.Current.SceneryChanged.Tell(listener => listener(effect.BgEffectName, true));
    }

    public override string ToString() => Name;
}
