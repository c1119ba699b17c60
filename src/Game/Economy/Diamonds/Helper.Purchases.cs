/*
 * Answers a refused purchase in two independent steps: the error code first picks which of the
 * backend's data to fetch anew, then which text the dialog shows. The stores call it once an
 * answer is an error, and it gives them nothing back.
 */
namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>After a purchase that the backend refused: learns anew what was wrong, and tells the player.</summary>
    public static void HandlePurchaseError(FunctionResponse response, bool showPopup = true)
    {
        Log.Info($"Purchase failed: {response.GetErrorReport()}");
        if (BackendManager.Current is { } manager)
        {
            // The fetch is started but not awaited, so the dialog may come before the new data.
            // ItemAlreadyOwned falls to the last case, as the stores fetch the unlocks themselves.
            _ = response.ErrorCode switch
            {
                BackendError.PriceMismatch => manager.Configuration.FetchOrUpdate(),
                BackendError.BalanceMismatch or BackendError.CantAffordPurchase => manager.Inventory.FetchOrUpdate(),
                BackendError.TimerLocked => manager.Timers.FetchOrUpdate(),
                _ => Task.CompletedTask,
            };
        }

        if (showPopup)
        {
            IDialogs.Current?.Tell(new(Texts.Current.Get("Mall_Store_Error_Title"), response.ErrorCode switch
            {
                BackendError.PriceMismatch => Texts.Current.Get("Mall_Store_Error_Price"),
                BackendError.BalanceMismatch => Texts.Current.Get("Mall_Store_Error_Diamonds"),
                BackendError.CantAffordPurchase => Texts.Current.Get("Mall_Morediamonds_Message"),
                BackendError.TimerLocked => Texts.Current.Get("Mall_Store_Error_Connection"),
                var code => Texts.Current.Get("Mall_Store_Error_Undefined", Texts.DefaultSheet, code, response.ErrorDetails ?? ""),
            }));
        }
    }
}
