namespace FiveChairs.Game;

// What the player reads of a quest.
public sealed partial class Quest
{
    /// <summary>Holds all its texts.</summary>
    public string Sheet => Campaign != CampaignPart.Main
        ? Campaign.ToString()
        : GameManager.Instance.CurrentCampaign?.Name ?? GameLibrary.Instance.Campaigns.FirstOrDefault()?.Name ?? "";

    public string QuestName => Texts.Current.Get($"{Name}_Title", Sheet);

    /// <summary>In general words: what one does in quests of this kind.</summary>
    public string TypeDescription => Texts.Current.Get($"Quest_Description_{Kind.TextsOf(this)}");

    /// <summary>What it is about, in its own words where it has any.</summary>
    public string QuestDescription => Texts.Current.Has($"{Name}_Description", Sheet) ? Texts.Current.Get($"{Name}_Description", Sheet) : TypeDescription;

    public string TypeName => Texts.Current.Get($"Quest_Type_{Kind.TextsOf(this)}");

    public string WhatTranslated
    {
        get
        {
            var (texts, library) = (Texts.Current, GameLibrary.Instance);
            return texts.Has(What, "DynamicDescriptions") ? texts.Get(What, "DynamicDescriptions")
                : library.FindMonster(What)?.CharacterName(HowMany)
                ?? library.FindItem(What)?.ItemName(HowMany)
                ?? (texts.Has($"{Name}_What", Sheet) ? texts.Get($"{Name}_What", Sheet) : What);
        }
    }

    /// <summary>A seasonal quest has a sign of its own.</summary>
    public string Icon => SeasonalEvent == ISeasonalEvents.Christmas ? "quest_event_winter"
        : IsCampaignQuest ? "quest_mainquest"
        : "quest_sidequest";

    public string TypeIcon => this switch
    {
        { SeasonalEvent: ISeasonalEvents.Christmas } => "quest_event_winter",
        _ => Kind.SignOf(this),
    };
}
