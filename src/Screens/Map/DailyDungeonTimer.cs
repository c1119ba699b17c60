using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Stands at the daily dungeon while it is closed, and counts down to the next.</summary>
public sealed class DailyDungeonTimer : Component
{
    private static readonly Vector2 Plate = new(50, 13);

    private readonly Label _label = Skin.Literal("", 8);
    private int _minutes = -1;

    public override void Wake()
    {
        Position = new(-1, 17);
        Add(new Sprite("ui-tag", Plate) { Depth = MapScreen.SignDepth + 1 });
        (_label.Depth, _label.Size, _label.Fit, _label.MaxLines) = (MapScreen.SignDepth + 2, new(Plate.X - 6, 12), TextFit.Shrink, 1);
        Add(_label);
        EachFrame();
    }

    public override void EachFrame()
    {
        var left = IDailyDungeonService.TimeUntilOpen;
        var minutes = (int)Math.Ceiling(left.TotalMinutes);
        if (minutes == _minutes)
            return;
        _minutes = minutes;
        _label.Text = LockTimerUtility.TimeRemainingSmartString(left);
        Active = minutes > 0;
    }

    /// <summary>The map after today's dungeon.</summary>
    [Setup("map-closed")]
    private static void Show()
    {
        _ = IDailyDungeonService.Current?.OnDungeonCompleted(5, 3);
        Setups.Open("map");
        GameManager.Instance.DelayedAction(static () => ScreenHelper.Instance.GetScreen<MapScreen>("Panel-Map")?.SelectPlace(DungeonDaily.PlaceKey), 2f);
    }
}
