namespace FiveChairs.Screens;

/// <summary>The layers that make up the picture of the table, for what is put on them or shakes them. None in games without screens.</summary>
public static class TableLayers
{
    private const string RoomLayer = "Panel-Scene";
    private const string BackgroundLayer = "Panel-Background";
    private const string PortraitLayer = "Panel-HUD";
    private const string EffectLayer = "Panel-CombatEffects";

    /// <summary>Of the one above the fighters: effects come and go there.</summary>
    public static ScreenRow EffectsRow => new(EffectLayer, ScreenList.EffectsDepth, static () => [], PanelStates.BattleMode) { IsAlwaysThere = true };

    /// <summary>What trembles when something heavy comes down.</summary>
    public static IReadOnlyList<string> Shaken { get; } = [RoomLayer, BackgroundLayer];

    /// <summary>The one with the chairs.</summary>
    public static SceneObject? Room => Find(RoomLayer);

    /// <summary>The place itself, behind the room.</summary>
    public static SceneObject? Background => Find(BackgroundLayer);

    /// <summary>The one above the fighters.</summary>
    public static SceneObject? Effects => Find(EffectLayer);

    /// <summary>Bars and signs of all fighters.</summary>
    public static SceneObject? Portraits => Find(PortraitLayer);

    /// <summary>The room, with the party's portraits.</summary>
    public static IEnumerable<SceneObject> All => new[] { BackgroundLayer, RoomLayer, PortraitLayer }.Select(Find).OfType<SceneObject>();

    public static SceneObject? Find(string name) => ScreenHelper.Current?.GetScreen(name);
}
