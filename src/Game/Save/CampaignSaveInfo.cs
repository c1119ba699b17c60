namespace FiveChairs.Game;

/// <summary>One campaign slot as the player sees it. A save by a newer game has data, but may lack everything except its version.</summary>
public sealed record CampaignSaveInfo(FileState FileState, SaveData.Campaign? Data)
{
    /// <summary>It isn't damaged, but comes from another computer, and its file save.key isn't here.</summary>
    public bool LacksKey { get; init; }

    /// <summary>What the slot counts as: one without a place has nothing to go on with.</summary>
    public FileState State => this is { FileState: FileState.Ok, Data.Place: null or "" } ? FileState.Missing : FileState;
}
