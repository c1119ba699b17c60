namespace FiveChairs.Screens;

/// <summary>Stands at the daily dungeon while it is closed, and counts down to the next.</summary>
public sealed class DailyDungeonTimer : Component
{
    private const float PlateHeight = 13;
    private const float Margin = 8;

    private readonly Sprite _plate = new("ui-tag", new(0, PlateHeight)) { Name = "Plate", Depth = MapScreen.SignDepth + 1 };
    private readonly Label _label = Skin.Literal("", Skin.SmallText);
    private int _minutes = -1;

    public override void Wake()
    {
        Position = new(-1, 17);
        Add(_plate);
        _label.Depth = MapScreen.SignDepth + 2;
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
        _plate.Size = new(_label.PrintedSize.X + Margin, PlateHeight);
        Active = minutes > 0;
    }

    /// <summary>The map after today's dungeon.</summary>
    [Setup("map-closed")]
    private static void Show()
    {
        _ = IDailyDungeonService.Current?.OnDungeonCompleted(5, 3);
        Setups.Open("map");
        GameManager.Instance.DelayedAction(static () => ScreenHelper.Instance.GetScreen<MapScreen>()?.SelectPlace(DungeonDaily.PlaceKey), 2f);
    }
}
