namespace FiveChairs.Game;

/// <summary>Asks what the player thinks of the game.</summary>
public static class Rating
{
    private const string NeverAgain = "RatePopUp";
    private const string Printed = "Popup_Rate_Printed";
    private const int MostStars = 5;

    // Where the game can be rated. Without such a page the magazine prints the answer.
    private static string StorePage => Scene.Current.Find<Settings>()?.GetText("storePage") ?? "";

    /// <summary>Asks for stars, once for each occasion.</summary>
    public static void RateMe(int occasion)
    {
        if (SaveManager.Shared is not { } saved || saved.Limits.Contains(NeverAgain) || !saved.Limits.AddOnce($"{NeverAgain}_{occasion}"))
            return;
        StatsCenter.RateWindow(-1, " ");
        IDialogs.Current?.AskForStars((button, stars) =>
        {
            if (button == 1 && StorePage.Length > 0)
            {
                WebPages.Current.OpenUrl(StorePage);
            }
            else if (button == 1)
            {
                var review = Texts.Current.Get($"{Printed}_{Math.Clamp(stars, 0, MostStars)}");
                IDialogs.Current?.Tell(new(Texts.Current.Get(Printed), review) { Picture = "rating_star" });
            }

            if (button is 1 or 2)
                saved.Limits.AddOnce(NeverAgain);
            StatsCenter.RateWindow(button, $"{stars}");
        });
    }
}
