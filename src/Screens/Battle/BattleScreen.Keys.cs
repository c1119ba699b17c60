using System.Numerics;

namespace FiveChairs.Screens;

// Keys and pad. Each button has a key of its own. The focus goes over the monsters on the table, where a press sends one home, and on to the fight.
public sealed partial class BattleScreen
{
    protected override IReadOnlyList<SimpleButton> FocusButtons() => [.. MonsterButtons, .. CanStart ? [_startBattleBtn!] : Array.Empty<SimpleButton>()];

    // On a monster the key means it.
    public override void EachFrame() =>
        _startKey.Active = ControllerSelector.Instance.CurrentSelection is not { } focused || focused == _startBattleBtn;

    // The focus comes when somebody moves it, not with the screen: until then Enter begins the fight.
    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        var selector = ControllerSelector.Instance;
        if (movement.X < 0 && CanStart && selector.CurrentSelection is not null && !selector.SampleMove(movement, out _))
            selector.MoveTo(_startBattleBtn!); // past the last monster
        else if (movement != default)
            base.OnAxisMovement(evt, movement);
    }

    protected override bool PerformKey(string evt)
    {
        var selector = ControllerSelector.Instance;
        switch (evt)
        {
            case InputEvents.Confirm or InputEvents.Action3 when selector.CurrentSelection is { } focused && focused != _startBattleBtn:
                selector.Select();
                selector.Close(exit: true);
                base.OnAxisMovement(InputEvents.LeftStick, default); // the next one may have to go, too
                return true;
            case InputEvents.Confirm when CanStart:
                StartBattle();
                return true;
            case InputEvents.Confirm:
                _addMonsterButton?.Hop(); // first there must be somebody to fight
                return true;
            case InputEvents.Close when selector.CurrentSelection is not null:
                break;
            case InputEvents.TabLeft:
                PreviousMonster();
                return true;
            case InputEvents.TabRight:
                NextMonster();
                return true;
            case InputEvents.Action2:
                AddMonster();
                break;
            case InputEvents.Action3:
                RemoveRandomMonster();
                break;
            default:
                return base.PerformKey(evt);
        }

        selector.Close(exit: true);
        return true;
    }
}
