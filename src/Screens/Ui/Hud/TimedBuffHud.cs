using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The column of icons of the running timed buffs, at the upper left. A new one greets the party from the middle first; one that
/// got more time flies onto its icon.
/// </summary>
public sealed class TimedBuffHud : Component, ITimedBuffView, IOnLanguageChange
{
    public static ScreenRow Row => new("Panel-TimedBuffHud", ScreenList.HudDepth, static () => [ScreenRow.Provide<ITimedBuffView, TimedBuffHud>(new())]);

    public const float RowHeight = 22;
    public const float TopRow = (Units.Height / 2) - 40;
    public const float SideMargin = 16;
    public const float StepSeconds = 0.5f;
    public const float GreetingSeconds = 1.5f;
    public const float FriendGreetingSeconds = 3;

    private readonly Queue<(TimedGlobalBuff Buff, bool IsNew)> _arrivals = [];
    private readonly TimedBuffDescription _description = new() { Active = false };
    private TimedBuffIcon? _arriving;

    // The name of the place is read first.
    private static bool IsPlaceTaken => SceneSubPanels.Instance is { IsNamingPlace: true };

    private static float Column => SideMargin - (Devices.Current.Window.CanvasSize.X / 2);

    // Over the monsters and what can be done to them.
    public override void Wake() => Object.Add(new SceneObject("In front", new Panel { Depth = ScreenList.CommandDepth })).Add(_description);

    public override void Activated()
    {
        Devices.Current.Window.Resized += RefreshLater;
        RefreshIcons();
        if (_arrivals.Count > 0)
            Run(ShowArrivals());
    }

    public override void Deactivated()
    {
        Devices.Current.Window.Resized -= RefreshLater;
        _arriving?.Destroy(); // it greets again when the table is back
        _arriving = null;
    }

    /// <summary>The next look at an icon reads it in the new one.</summary>
    public void OnLanguageChange() => _description.Active = false;

    /// <summary>Welcomes a buff that has just begun.</summary>
    public void AddEffect(TimedGlobalBuff effect) => Announce(effect, isNew: true);

    /// <summary>Shows that a running buff got more time.</summary>
    public void ExtendEffect(TimedGlobalBuff effect) => Announce(effect, isNew: false);

    public void RemoveIcon(TimedGlobalBuff buff)
    {
        buff.UiIconReference?.Destroy();
        buff.UiIconReference = null;
    }

    /// <summary>Moves every icon to its row.</summary>
    public void RefreshIcons()
    {
        var running = TimedGlobalBuffs.Running;
        for (var row = 0; row < running.Count; row++)
        {
            if (running[row].UiIconReference is { } icon && icon != _arriving)
                icon.Object.MoveTo(PlaceOf(row), StepSeconds);
        }
    }

    public void ShowDescription(TimedGlobalBuff buff)
    {
        ToolTip.HideToolTip(); // it says the same
        _description.Toggle(buff);
    }

    /// <summary>Forgets everything: the party leaves the campaign.</summary>
    public void ClearAndHide()
    {
        StopAll();
        _arrivals.Clear();
        _arriving?.Destroy();
        _arriving = null;
        _description.Active = false;
        foreach (var buff in TimedGlobalBuffs.Running)
            RemoveIcon(buff);
    }

    public bool IsDescriptionOpen => _description.IsActiveInScene;

    private static Vector2 PlaceOf(int row) => new(Column, TopRow - (row * RowHeight));

    private void Announce(TimedGlobalBuff effect, bool isNew)
    {
        _arrivals.Enqueue((effect, isNew));
        if (IsActiveInScene && _arrivals.Count == 1)
            Run(ShowArrivals());
    }

    private void RefreshLater() => this.DelayedAction(RefreshIcons, StepSeconds);

    private IEnumerator<Wait> ShowArrivals()
    {
        while (_arrivals.TryPeek(out var next))
        {
            var (buff, isNew) = next;
            yield return Wait.Until(static () => !IsPlaceTaken);
            var icon = _arriving = Add(new TimedBuffIcon(buff, this));
            icon.Position = new(icon.CenterOffset, TopRow);
            icon.FadeAll(1, StepSeconds);
            var end = Clock.Current.Game + (buff.SenderName.Length > 0 ? FriendGreetingSeconds : GreetingSeconds);
            yield return Wait.Until(() => Clock.Current.Game >= end || IsPlaceTaken);
            icon.FadeBackground(0, StepSeconds);
            yield return Wait.Seconds(StepSeconds);

            // At each moment its time may have run out, or a stronger one have come, and with it its row is gone.
            if (RowOf(buff, isNew) is >= 0 and var row)
                yield return icon.Object.MoveTo(PlaceOf(row), StepSeconds);
            if (isNew && RowOf(buff, isNew) >= 0)
                buff.UiIconReference = icon;
            else
                icon.Destroy();
            _arriving = null;
            _arrivals.Dequeue(); // no wait after this: a newcomer to an empty queue starts a routine of its own
        }
    }

    private static int RowOf(TimedGlobalBuff buff, bool isNew)
    {
        var running = TimedGlobalBuffs.Running;
        for (var row = 0; row < running.Count; row++)
        {
            if (isNew ? running[row] == buff : running[row].BuffType == buff.BuffType)
                return row;
        }

        return -1;
    }

    /// <summary>Two running buffs, and a friend's present on its way.</summary>
    [Setup("timed-buffs")]
    private static void ShowBuffs()
    {
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        TimedGlobalBuffs.AddBuff(["study-hour", "big-breakfast"]);
        TimedGlobalBuffs.AddBuff(TimedGlobalBuffs.Find("team-spirit"), "Marga");
        ScreenHelper.Instance.GetScreen("Panel-TimedBuffHud")?.FindBelow<TimedBuffHud>()?.ShowDescription(TimedGlobalBuffs.Running[0]);
    }

    /// <summary>In a fight its text stands beside the monsters.</summary>
    [Setup("battle-buff")]
    private static void ShowInFight() => BattlePhaseSetups.Fight(static () =>
    {
        TimedGlobalBuffs.AddBuff(["study-hour", "big-breakfast"]);
        GameManager.Instance.DelayedAction(
            static () => ScreenHelper.Instance.GetScreen("Panel-TimedBuffHud")?.FindBelow<TimedBuffHud>()?.ShowDescription(TimedGlobalBuffs.Running[0]), 6);
    });
}
