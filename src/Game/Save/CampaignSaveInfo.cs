namespace FiveChairs.Game;

/// <summary>One campaign slot as the player sees it. A save by a newer game has data, but may lack everything except its version.</summary>
public sealed record CampaignSaveInfo(FileState FileState, SaveData.Campaign? Data);
