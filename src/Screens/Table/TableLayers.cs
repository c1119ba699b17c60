using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The layers that make up the picture of the table, for what is put on them or shakes them. None in games without screens.</summary>
public static class TableLayers
{
    private const string RoomLayer = "Panel-Scene";
    private const string BackgroundLayer = "Panel-Background";
    private const string PortraitLayer = "Panel-HUD";
    private const int TrembleSteps = 10;
    private const float TrembleSeconds = 1;

    private static readonly Vector2 TrembleWay = new(2, 2);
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

    public static SceneObject? Find(string name) => ScreenHelper.Current?.GetScreen(name);

    /// <summary>The room trembles for a second, and stands where it was, even when whoever asked for it has gone.</summary>
    public static IEnumerator<Wait> Tremble()
    {
        // The party's portraits, too.
        List<(SceneObject Panel, Vector2 Home)> panels =
            [.. new[] { BackgroundLayer, RoomLayer, PortraitLayer }.Select(Find).OfType<SceneObject>().Select(static panel => (panel, panel.Position))];
        yield return Scene.Current.Tweens.Start(panels, TrembleSeconds, Move);

        void Move(float share)
        {
            var isAway = share < 1 && (int)(share * TrembleSteps) % 2 == 0;
            foreach (var (panel, home) in panels)
                panel.Position = isAway ? home + TrembleWay : home;
        }
    }
}
