/*
 * Lays out an icon for each condition of the selected member during a fight and describes the one
 * that is pointed at or clicked. Each update builds the icons anew, and an icon's place among the
 * children of _conditions is the index its handlers pass on. Events about other characters are
 * ignored.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// In a fight: what the member suffers from, those that cost health at the left.
public sealed partial class PlayerSheet
{
    private const int Rows = 3;

    private static readonly Vector2 FirstIcon = new(-214, -87);
    private static readonly Vector2 RightHalf = new(62, 0);

    private readonly SceneObject _conditions = new("Conditions");

    private IEnumerable<SimpleButton> ConditionButtons => Icons.Select(static icon => icon.Button);

    private IEnumerable<ConditionIcon> Icons => _conditions.Children.Select(static child => child.Get<ConditionIcon>());

    public void UpdateConditions()
    {
        if (SelectedPlayer is not { } member)
            return;
        // Emptied before the fight is checked, so that no icon outlasts it.
        _conditions.DestroyAllChildren();
        if (!IsInBattle || !IsActiveInScene)
            return;
        var (damaging, others) = (0, 0);
        foreach (var condition in member.Conditions)
        {
            var icon = new ConditionIcon(condition, member.ForecastAilment(condition));
            icon.Button.SetClickDelegate(nameof(ShowConditionInfo), this, damaging + others);
            icon.Button.SetMouseOverEnterDelegate(nameof(ShowConditionInfo), this, damaging + others);
            // A copy, because the lambda would otherwise see the counters as they stand after the
            // loop.
            var index = damaging + others;
            icon.Object.Get<HitBox>().Hovered += over => ShowConditionInfo(over ? index : -1);
            var n = icon.IsDamaging ? damaging++ : others++;
            // Columns of three, filled downwards, counted separately for each half: n = 4 gives
            // column 1 and row 1, one step right and one down.
            icon.Position = FirstIcon + (icon.IsDamaging ? default : RightHalf) + (new Vector2(n / Rows, -(n % Rows)) * (ConditionIcon.Side + 5));
            _conditions.Add(icon);
        }

        LeadDown();
    }

    /// <summary>Explains a condition; an index without one empties the page.</summary>
    public void ShowConditionInfo(int i) => Stats.ShowDescription(Icons.ElementAtOrDefault(i));

    private void UpdateConditions(Character character)
    {
        if (character == SelectedPlayer)
            UpdateConditions();
    }

    private void UpdateStats(Character character)
    {
        if (character == SelectedPlayer)
            UpdateStats();
    }
}
