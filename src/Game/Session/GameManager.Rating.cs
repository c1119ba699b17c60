/*
 * Asks the player to rate the game in a popup and keeps the outcome in the shared save. RateMe
 * returns at once, while the answer comes later through the callback. The save's limits then
 * decide whether a further call still shows anything.
 */
namespace FiveChairs.Game;

public sealed partial class GameManager
{
    private const string NeverAgain = "RatePopUp";

    // Where the game can be rated; without such a page nobody is asked.
    private static string StorePage => Scene.Current.Find<Settings>()?.GetText("storePage") ?? "";

    /// <summary>Asks for stars, once for each occasion.</summary>
    public void RateMe(int occasion)
    {
        // AddOnce stands last because it uses up the occasion: a call that stops at an earlier
        // test leaves it free for later.
        if (StorePage.Length == 0 || SharedSave is not { } saved || saved.Limits.Contains(NeverAgain) || !saved.Limits.AddOnce($"{NeverAgain}_{occasion}"))
            return;
        StatsCenter.RateWindow(-1, " ");
        PopupThreewayQuestion.Show(new()
        {
            Title = Texts.Current.Get("Popup_Rate_Title"),
            Message = Texts.Current.Get("Popup_Rate_Description"),
            MidButtonText = Texts.Current.Get("Popup_Rate_DonotAsk"),
            OkButtonText = Texts.Current.Get("Popup_Rate_Now"),
            AnsweredThree = (button, stars) =>
            {
                if (button == 1)
                    WebPages.Current.OpenUrl(StorePage);
                // Either answer ends the asking for all occasions; any other button blocks only
                // this one.
                if (button is 1 or 2)
                    saved.Limits.AddOnce(NeverAgain);
                StatsCenter.RateWindow(button, $"{stars}");
            },
        });
    }
}
