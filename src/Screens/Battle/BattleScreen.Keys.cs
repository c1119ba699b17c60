namespace FiveChairs.Screens;

// Keys and pad.
public sealed partial class BattleScreen
{
    private const float BreathSeconds = 0.8f;
    private const float SurpriseSeconds = 3;

    protected override int FirstFocus
    {
        get
        {
            var buttons = FocusButtons().ToList();
            var wanted = buttons.IndexOf(_nextFocus ?? _addMonsterButton!); // built by then
            // With the table full there is nothing left but to fight.
            return Math.Max(0, wanted >= 0 ? wanted : buttons.IndexOf(_startBattleBtn!));
        }
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            // The focus has only just gone on to the fight: the key was meant to add one more.
            case InputEvents.Confirm when ControllerSelector.Instance.CurrentSelection == _startBattleBtn && Clock.Current.Real - _enoughSince < (_isSurprise ? SurpriseSeconds : BreathSeconds):
                _isSurprise = false; // it is seen now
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

    // Who stands on the table can be reached, and the battle may begin by now.
    private void RefreshFocus(SimpleButton? next = null)
    {
        _nextFocus = next;
        ControllerSelector.Instance.Reset(); // it comes back at the end of the frame
        Scene.Current.AtEndOfFrame(() => _nextFocus = null);
    }
}
