namespace FiveChairs.Game;

public static partial class Helper
{
    private const string DailyDungeon = "Place_DailyDungeon";

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    /// <summary>Puts a new thing into the daily dungeon once a day; never while the party is looking for the old one.</summary>
    public static void RandomDungeonItemReward(bool forceNew)
    {
        if (SaveManager.Current?.CampaignSave is not { } campaign)
            return;
        var now = Clock.Current.Now;
        if (campaign.DungeonReward is { } drawn && drawn.TimeDrawn - now > Day)
            drawn.TimeDrawn = now; // the clock was ahead: the dungeon never stays closed for longer than a day
        var isFresh = campaign.DungeonReward is { ItemName.Length: > 0 } reward && now - reward.TimeDrawn <= Day;
        if (!forceNew && (isFresh || campaign.Place == DailyDungeon))
            return;
        if (Drops.Current.GetGreenEquipment() is { } item)
            campaign.DungeonReward = new() { ItemName = item.Name, TimeDrawn = now + IDailyDungeonService.TimeUntilOpen }; // its day begins with the dungeon's
    }
}
