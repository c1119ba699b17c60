namespace FiveChairs.Screens;

public sealed partial class InputManager
{
    /// <summary>Whether the player's keys, pad and pointer reach the screens.</summary>
    public static bool InputEnabled => Devices.Current.IsEnabled;

    /// <summary>Scenes that play by themselves switch it off. Travelling needs it throughout.</summary>
    public static void EnableInput(bool enabled)
    {
        if (!enabled && IScreens.Current?.CurrentPanelState == PanelStates.TravelMode)
            return;
        if (ScreenHelper.Current?.StateObject.PutOff(enabled) == true)
            return;
        Devices.Current.IsEnabled = enabled;
    }
}
