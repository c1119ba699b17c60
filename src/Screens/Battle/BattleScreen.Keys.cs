using System.Numerics;

namespace FiveChairs.Screens;

// Keys and pad.
public sealed partial class BattleScreen
{
    private const float SurpriseSeconds = 3;
    private const float BreathSeconds = 0.6f;

    private double _addsUntil; // what is pressed; the player may move the focus before

    protected override int FirstFocus
    {
        get
        {
            var buttons = FocusButtons().ToList();
            var wanted = buttons.IndexOf(_addMonsterButton!); // built by then
            // With the table full there is nothing left but an easy fight.
            return Math.Max(0, wanted >= 0 ? wanted : buttons.IndexOf(_startBattleBtn!));
        }
    }

    // The table is full, and nobody is led into a fight in which friends may fall.
    private bool StaysOnAdd => _addMonsterButton is { IsEnabled: false } && BattleProspect.OutlookAt(_difficulty) > BattleOutlook.NobodyFalls;

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        if (movement != default)
            _addsUntil = 0;
        base.OnAxisMovement(evt, movement);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Confirm when ControllerSelector.Instance.CurrentSelection is { } focused
                && (focused == _startBattleBtn ? IsMeantToAdd() : focused == _addMonsterButton && StaysOnAdd):
                _startBattleBtn?.Object.PunchScale(new(0.12f), 0.4f);
                break;
            case InputEvents.TabLeft:
                PreviousMonster();
                break;
            case InputEvents.TabRight:
                NextMonster();
                break;
            case InputEvents.Action2:
                AddMonster();
                break;
            case InputEvents.Action3:
                RemoveRandomMonster();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    // The table is full, so the focus has gone on to the fight by itself: who still taps the key is busy adding, and takes a breath before beginning.
    private bool IsMeantToAdd()
    {
        var isBusy = Clock.Current.Real < _addsUntil;
        _addsUntil = isBusy ? Clock.Current.Real + BreathSeconds : 0;
        return isBusy;
    }

    // Who stands on the table can be reached, and the battle may begin by now.
    private static void RefreshFocus() => ControllerSelector.Instance.Reset(); // it comes back at the end of the frame
}
