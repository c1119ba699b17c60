namespace FiveChairs.Game;

/// <summary>A whole story: its places and quests, where it begins, falls back and ends. Its name is also that of its text sheet.</summary>
public sealed class Campaign : WorldPart
{
    public string CampaignName => Name;

    [Authored, Refers("places")]
    public string InitialPlace { get; set; } = "";

    /// <summary>Where the map falls back to.</summary>
    [Authored, Refers("places")]
    public string DefaultPlace { get; set; } = "";

    [Authored, Refers("places")]
    public string GameOverPlace { get; set; } = "";

    /// <summary>Until it is done the party is still being formed.</summary>
    [Authored, Refers("quests")]
    public string InitialQuest { get; set; } = "";

    /// <summary>Its delivery ends the campaign.</summary>
    [Authored, Refers("quests")]
    public string EndQuest { get; set; } = "";

    /// <summary>After it the table has room for five.</summary>
    [Authored, Refers("quests")]
    public string PartyUnlockQuest { get; set; } = "";

    /// <summary>The game master offers the map once it is done; without one, always. So with those below.</summary>
    [Authored, Refers("quests")]
    public string MapBtnQuest { get; set; } = "";

    [Authored, Refers("quests")]
    public string StashBtnQuest { get; set; } = "";

    [Authored, Refers("quests")]
    public string SearchBtnQuest { get; set; } = "";

    [Authored, Refers("quests")]
    public string TavernBtnQuest { get; set; } = "";
}
