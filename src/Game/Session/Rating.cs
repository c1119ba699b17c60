namespace FiveChairs.Game;

/// <summary>Asks what the player thinks of the game.</summary>
public static class Rating
{
    private const string NeverAgain = "RatePopUp";

    // Where the game can be rated; without such a page nobody is asked.
    private static string StorePage => Scene.Current.Find<Settings>()?.GetText("storePage") ?? "";

    /// <summary>Asks for stars, once for each occasion.</summary>
    public static void RateMe(int occasion)
    {
        if (StorePage.Length == 0 || SaveManager.Shared is not { } saved || saved.Limits.Contains(NeverAgain) || !saved.Limits.AddOnce($"{NeverAgain}_{occasion}"))
            return;
        StatsCenter.RateWindow(-1, " ");
        IDialogs.Current?.AskForStars((button, stars) =>
        {
            if (button == 1)
                WebPages.Current.OpenUrl(StorePage);
            if (button is 1 or 2)
                saved.Limits.AddOnce(NeverAgain);
            StatsCenter.RateWindow(button, $"{stars}");
        });
    }
}
