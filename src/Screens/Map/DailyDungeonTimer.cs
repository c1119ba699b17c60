/*
 * Shows a plate with the time left until the daily dungeon opens, checking each frame but writing
 * the text only when the count of minutes changes, and hides itself when that count reaches zero.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Stands at the daily dungeon while it is closed, and counts down to the next.</summary>
public sealed class DailyDungeonTimer : Component
{
    private static readonly Vector2 Margin = new(8, 3);

    private readonly Sprite _plate = new("ui-tag", default(Vector2)) { Name = "Plate", Depth = MapScreen.SignDepth + 1 };
    private readonly Line _label = new() { FontSize = Skin.SmallText, Depth = MapScreen.SignDepth + 2 };
    /// <summary>
    /// Rounded up, so 61 seconds count as 2 minutes and the last second still as 1. Zero comes only
    /// when no time is left.
    /// </summary>
    private readonly ValueChangeMonitor<int?> _minutes = new(static () => (int)Math.Ceiling(IDailyDungeonService.TimeUntilOpen.TotalMinutes));

    public override void Wake()
    {
        Position = new(-1, 17);
        Add(_plate);
        _plate.Add(_label).Object.Attach(new ResizingButtonLabel(Margin));
        _minutes.ValueChanged += (_, minutes) =>
        {
            _label.Text = LockTimerUtility.TimeRemainingSmartString(IDailyDungeonService.TimeUntilOpen);
            Active = minutes > 0;
        };
        // Checks once at the end, after the handler is attached, so the label needn't wait for the
        // next frame.
        EachFrame();
    }

    public override void EachFrame() => _minutes.CheckChanged();

    /// <summary>The map after today's dungeon.</summary>
    [Setup("map-closed")]
    private static void Show()
    {
        _ = IDailyDungeonService.Current?.OnDungeonCompleted(5, 3);
        Setups.Open("map");
        GameManager.Instance.DelayedAction(static () => ScreenHelper.Instance.GetScreen<MapScreen>()?.SelectPlace(DungeonDaily.PlaceKey), 2f);
    }
}
