using System.Numerics;

namespace FiveChairs.Game;

/// <summary>One location of the world map. The party stands in a copy of its own.</summary>
public partial class Place : INamed
{
    public string Name { get; set; } = "";

    [Authored]
    public bool showOnMap { get; set; } = true;

    [Authored]
    public bool showOnlyAfterVisit { get; set; }

    [Authored("showAfterQuest"), Refers("quests")]
    public string showOnlyAfterQuestDone { get; set; } = "";

    /// <summary>Also while that quest is still running.</summary>
    [Authored]
    public bool showDuringQuest { get; set; }

    [Authored("music")]
    public PlaceMusic placeMusic { get; set; }

    [Authored("offers")]
    public PlaceElements elements { get; set; } = new();

    [Authored]
    public string icon { get; set; } = "";

    [Authored]
    public int level { get; set; } = 1;

    /// <summary>Nobody teleports from or to here before it is done.</summary>
    [Authored, Refers("quests")]
    public string teleportUnlockQuest { get; set; } = "";

    /// <summary>On the map, from its middle.</summary>
    [Authored("map")]
    public float[] MapPosition { get; set; } = [0, 0];

    public Vector2 position => MapPosition is [var x, var y] ? new(x, y) : default;

    [Authored, Refers("monsters")]
    public List<string> monsters { get; set; } = [];

    [Authored("background")]
    public string backgroundImage { get; set; } = DrawBackground.DefaultImage;

    [Authored]
    public List<Secret> secrets { get; set; } = [];

    [Authored("questEffect")]
    public QuestRequiredEffect questRequiredBackgroundEffect { get; set; } = new();

    [Authored("terrain"), Refers("terrain")]
    public List<string> TerrainEffectNames { get; set; } = [];

    public List<TerrainEffect> TerrainEffects { get; set; } = [];

    /// <summary>Only one of the terrain effects acts in a battle, whichever.</summary>
    [Authored("oneTerrainEffect")]
    public bool RandomizeOneTerrainEffect { get; set; }

    /// <summary>Every monster of the game can be met here.</summary>
    [Authored("allMonsters")]
    public bool CanFightAllEnemiesInEnemiesList { get; set; }

    public string placeName => Texts.Current.Get(Name, "Places");

    public string description => Texts.Current.Get($"{Name}_Description", "Places");

    public virtual int Level => GameManager.Instance.NewGamePlusLevelIncreace(level);

    /// <summary>A dungeon has rooms of its own and keeps its state in the save.</summary>
    public virtual bool IsDungeon => false;

    /// <summary>The party stands in a room with a fight that somebody planned.</summary>
    public virtual bool IsDungeonBossRoom => false;

    public virtual bool IsDailyDungeonBossRoom => false;

    public Place Copy() => (Place)MemberwiseClone();

    /// <summary>A place to stand in: what changes in it leaves the template alone.</summary>
    public virtual Place Enter()
    {
        var place = Copy();
        place.elements = elements.Copy();
        if (secrets.Count > 0)
            place.elements.canSearch = true;
        ChatManager.Instance?.usedChatsInCurrentScene.Clear(); // old remarks are new again elsewhere
        place.monsters = CanFightAllEnemiesInEnemiesList ? [.. GameLibrary.Instance.dicMonster.Keys] : [.. monsters];
        return place;
    }

    /// <summary>A delivered quest may change what one sees here.</summary>
    public void EnableQuestDependedBgAnimation(string questname)
    {
        var effect = questRequiredBackgroundEffect;
        if (!effect.IsNamed)
            return;
        if (effect.disableEffectQuest == questname)
            DrawBackground.Instance?.ShowEffect(effect.bgEffectName, false);
        if (effect.questName == questname)
            DrawBackground.Instance?.ShowEffect(effect.bgEffectName, true);
    }

    public void RestoreReferences(GameLibrary library) =>
        TerrainEffects = [.. TerrainEffectNames.Select(library.GetTerrainEffect).OfType<TerrainEffect>()];

    public override string ToString() => Name;
}
