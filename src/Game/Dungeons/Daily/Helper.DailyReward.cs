namespace FiveChairs.Game;

public static partial class Helper
{
    private const string DailyDungeon = "Place_DailyDungeon";

    /// <summary>Puts a new thing into the daily dungeon once a day; never while the party is looking for the old one.</summary>
    public static void RandomDungeonItemReward(bool forceNew)
    {
        if (SaveManager.Current?.CampaignSave is not { } campaign)
            return;
        var now = Clock.Current.Now;
        var isFresh = campaign.DungeonReward is { ItemName.Length: > 0 } reward && reward.TimeDrawn.AddDays(1) >= now;
        if (!forceNew && (isFresh || campaign.Place == DailyDungeon))
            return;
        if (GameManager.Instance.GetGreenEquipment() is { } item)
            campaign.DungeonReward = new() { ItemName = item.Name, TimeDrawn = now + IDailyDungeonService.TimeUntilOpen }; // its day begins with the dungeon's
    }
}
