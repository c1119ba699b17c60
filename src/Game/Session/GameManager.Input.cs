namespace FiveChairs.Game;

public sealed partial class GameManager
{
    private bool _inputEnabled = true;

    /// <summary>Whether the player's keys, pad and pointer reach the screens.</summary>
    public static bool InputEnabled => Instance._inputEnabled;

    /// <summary>Scenes that play by themselves switch it off. Travelling needs it throughout.</summary>
    public static void EnableInput(bool enabled)
    {
        if (!enabled && ScreenHelper.Instance.CurrentPanelState == PanelStates.TravelMode)
            return;
        Instance._inputEnabled = enabled;
    }
}
