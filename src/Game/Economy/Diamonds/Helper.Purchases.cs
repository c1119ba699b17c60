namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>After a purchase that the backend refused: learns anew what was wrong, and tells the player.</summary>
    public static void HandlePurchaseError(FunctionResponse response, bool showPopup = true)
    {
        Log.Info($"Purchase failed: {response.GetErrorReport()}");
        if (BackendManager.Current is { } manager)
        {
            _ = response.ErrorCode switch
            {
                BackendError.BalanceMismatch or BackendError.CantAffordPurchase => manager.Inventory.Update(),
                BackendError.TimerLocked => manager.Timers.Update(),
                _ => Task.CompletedTask,
            };
        }

        if (showPopup)
        {
            IDialogs.Current?.Tell(new(Texts.Current.Get("Mall_Store_Error_Title"), Texts.Current.Get(response.ErrorCode switch
            {
                BackendError.PriceMismatch => "Mall_Store_Error_Price",
                BackendError.BalanceMismatch => "Mall_Store_Error_Diamonds",
                BackendError.CantAffordPurchase => "Mall_Morediamonds_Message",
                _ => "Mall_Store_Error_Connection",
            })));
        }
    }
}
