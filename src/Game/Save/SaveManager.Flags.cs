namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private const string SpecialShownPreference = "special_shown";
    private const float PlayTimeStepSeconds = 10;
    private const int LongAbsenceDays = 8;

    private int _newGameLevelOfLast;
    private bool _countsPlayTime;

    /// <summary>The campaign's opening scene was played.</summary>
    public bool IntroShown { get => Loaded.IntroShown; set => Loaded.IntroShown = value; }

    /// <summary>The campaign's tutorial battle was played.</summary>
    public bool TutorialShown { get => Loaded.TutorialShown; set => Loaded.TutorialShown = value; }

    public bool HasShownTutorial { get => SharedSave.HasShownTutorial; set => SharedSave.HasShownTutorial = value; }

    public bool SpecialOfferShown
    {
        get => Preferences.Current.GetInt(SpecialShownPreference) != 0;
        set
        {
            Preferences.Current.Set(SpecialShownPreference, value ? 1 : 0);
            Preferences.Current.Flush();
        }
    }

    /// <summary>How often the campaign was begun again; in the main menu that of the last one continued.</summary>
    public int GetNewGameLevel => CampaignSave?.NewGamePlus ?? _newGameLevelOfLast;

    private SaveData.Campaign Loaded => CampaignSave ?? throw new InvalidOperationException("No campaign is loaded.");

    /// <summary>Whether the campaign has received an article's items and recipes; without a campaign there is nothing to receive.</summary>
    public bool HasMagazineContentBeenProvisioned(string id) =>
        CampaignSave?.MagazineContentProvisioned.Contains(id) ?? true;

    public void SetMagazineContentProvisioned(string id) => Loaded.MagazineContentProvisioned.AddOnce(id);

    /// <summary>Counts the time played, from the first campaign of a run until the game ends.</summary>
    public IEnumerator<Wait> UpdateLastTimePlayed()
    {
        if (_countsPlayTime)
            yield break;
        _countsPlayTime = true;
        yield return Wait.NextFrame;
        if (SharedSave.LastPlayedTime != default)
        {
            var isLong = (Clock.Current.Now - SharedSave.LastPlayedTime).TotalDays >= LongAbsenceDays;
            ITalk.Current?.RandomChat(isLong ? ChatCategory.NotPlayingForLongTime : ChatCategory.StartPlayingAgain, 1);
        }

        while (true)
        {
            SharedSave.LastPlayedTime = Clock.Current.Now;
            yield return Wait.Seconds(PlayTimeStepSeconds);
            SharedSave.LifeTimePlayed += (int)PlayTimeStepSeconds;
        }
    }
}
