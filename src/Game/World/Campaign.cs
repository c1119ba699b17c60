namespace FiveChairs.Game;

/// <summary>A whole story: its places and quests, where it begins, falls back and ends. Its name is also that of its text sheet.</summary>
public sealed class Campaign : WorldPart
{
    public string campaignName => Name;

    [Authored, Refers("places")]
    public string initialPlace { get; set; } = "";

    /// <summary>Where the map falls back to.</summary>
    [Authored, Refers("places")]
    public string defaultPlace { get; set; } = "";

    [Authored, Refers("places")]
    public string gameOverPlace { get; set; } = "";

    /// <summary>Until it is done the party is still being formed.</summary>
    [Authored, Refers("quests")]
    public string initialQuest { get; set; } = "";

    /// <summary>Its delivery ends the campaign.</summary>
    [Authored, Refers("quests")]
    public string endQuest { get; set; } = "";

    /// <summary>After it the table has room for five.</summary>
    [Authored, Refers("quests")]
    public string partyUnlockQuest { get; set; } = "";

    /// <summary>The game master offers the map once it is done; without one, always. So with those below.</summary>
    [Authored, Refers("quests")]
    public string mapBtnQuest { get; set; } = "";

    [Authored, Refers("quests")]
    public string stashBtnQuest { get; set; } = "";

    [Authored, Refers("quests")]
    public string searchBtnQuest { get; set; } = "";

    [Authored, Refers("quests")]
    public string tavernBtnQuest { get; set; } = "";
}
