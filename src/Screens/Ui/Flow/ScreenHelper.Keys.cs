/*
 * Gives keys their meaning at the table, as long as input is enabled. A key that leads to
 * something ends in the tap sound; one that leads to nothing returns before it.
 */
namespace FiveChairs.Screens;

public sealed partial class ScreenHelper : IInputKeyListener
{
    /// <summary>The keys that no screen above has taken.</summary>
    public void OnKeyPress(string evt, bool pressed)
    {
        if (!InputManager.InputEnabled)
            return;
        switch (evt)
        {
            // Must stand before the plain Confirm case, which would otherwise take the key for the
            // menu while somebody still talks.
            case InputEvents.Confirm when CurrentPanelState == PanelStates.Background
                && MasterManager.Instance is { IsAvailable: false } && ChatManager.Instance is { IsAnybodyTalking: true } talk:
                talk.GoToNextChat(); // a remark holds up what comes next
                break;
            case InputEvents.Confirm:
                MasterManager.Instance?.ToggleMenu();
                break;
            case InputEvents.Menu when !Blackness.HidesAll:
                GameManager.Instance.TogglePlayersHandbook();
                break;
            case InputEvents.Close:
                AskToLeave();
                break;
            // When no sheet opens, the key falls to the default and stays silent.
            case InputEvents.CharacterSheet when MasterManager.Instance?.OpenSheet() == true:
                break;
            default:
                return;
        }

        MediaLibrary.PlayTapSound();
    }
}
