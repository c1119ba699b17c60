using System.Numerics;

namespace FiveChairs.Screens;

// Keys and pad.
public sealed partial class BattleScreen
{
    // Enter begins the fight; adding has a key of its own.
    protected override int FirstFocus => FocusButtons().ToList().IndexOf(_startBattleBtn!); // the screen is built

    // Whoever adds one monster after another stays where he is when the table is full: the same key would begin the fight.
    protected override IReadOnlyList<SimpleButton> FocusButtons() => [.. base.FocusButtons().Union([_addMonsterButton!, _startBattleBtn!]), .. MonsterButtons];

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        var selector = ControllerSelector.Instance;
        if (movement.X < 0 && _startBattleBtn is { IsEnabled: true } start && selector.CurrentSelection is not null && !selector.SampleMove(movement, out _))
            selector.MoveTo(start); // past the last monster
        else
            base.OnAxisMovement(evt, movement);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.TabLeft:
                PreviousMonster();
                break;
            case InputEvents.TabRight:
                NextMonster();
                break;
            case InputEvents.Action2:
                AddMonster();
                ControllerSelector.Instance.Reset();
                break;
            case InputEvents.Action3:
                RemoveRandomMonster();
                ControllerSelector.Instance.Reset();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }
}
