namespace FiveChairs.Game;

// Keys and pad.
public sealed partial class BattleScreen
{
    protected override int FirstFocus => Math.Max(0, FocusButtons().ToList().IndexOf(_lastFocus ?? _addMonsterButton!)); // built by then

    public override void OnKeyPress(string evt, bool pressed)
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
                break;
            case InputEvents.Action3:
                RemoveRandomMonster();
                break;
            default:
                base.OnKeyPress(evt, pressed);
                return;
        }

        MediaLibrary.PlayTapSound();
    }

    // Who stands on the table can be reached, and the battle may begin by now.
    private void RefreshFocus()
    {
        _lastFocus = ControllerSelector.Instance.CurrentSelection;
        ControllerSelector.Instance.Reset();
        _lastFocus = null;
    }
}
