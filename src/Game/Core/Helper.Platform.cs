namespace FiveChairs.Game;

public static partial class Helper
{
    private const int Platform = 2;

    /// <summary>Reports the player's language to the statistics.</summary>
    public static void ReportLanguage() => StatsCenter.LanguageSet(SaveManager.Instance.SharedSave.LanguagePreference switch
    {
        "French" => "fr",
        "Spanish" => "es",
        "Italian" => "it",
        "German" => "de",
        "Russian" => "ru",
        "Portuguese_Brazil" => "pt",
        _ => "en",
    });

    /// <summary>The number by which the game's services know this build.</summary>
    public static int GetPlatform() => Platform;
}
