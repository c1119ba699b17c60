/*
 * Builds the campaign record that save tests share. Campaign fills a new record for a slot, and
 * Rooms gives twenty rooms to each of its five floors, a hundred in all. Apart from slot and
 * duration the values set here are fixed, so tests can compare bytes and count on them.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Records with something in every corner.</summary>
internal static class SampleSaves
{
    public static SaveData.Campaign Campaign(int slot, int duration = 7)
    {
        var campaign = SaveData.Campaign.Create($"slot-{slot}.sav", slot);
        campaign.CampaignDuration = duration;
        campaign.LastSaved = new(2024, 5, 6, 7, 8, 9);
        campaign.Place = "Place_ThroneRoom";
        // RecordFormatTests expects this 3, and the cells (1, 2) and (2, 1) in Rooms.
        campaign.PlacesVisited["Place_ThroneRoom"] = 3;
        campaign.Inventory = [.. Enumerable.Range(0, 18).Select(i => new SaveData.Item { Name = $"Item {i}", Quantity = i + 1, Charm = "Opal" })];
        campaign.CurrentQuest = new() { Name = "C1MQ01", State = QuestState.Started, StartTime = new(2024, 5, 6) };
        campaign.TimedBuffs = [new(GlobalBuffType.ExtraXp, new(2024, 5, 6), 30)];
        campaign.MonsterManualEntries = [new() { Name = "Goblin", KillCount = 12 }];
        campaign.TableCharacters =
        [
            .. Enumerable.Range(0, 5).Select(chair => new SaveData.Character
            {
                CharacterName = "Player-Goth",
                Position = chair,
                SkillLevels = [1, 0, 2],
                Weapons = [new() { Name = "Greatsword", Quantity = 1 }],
            }),
        ];
        campaign.CurrentDungeon = new()
        {
            PlaceName = "Place_Cellar",
            Floors = [.. Enumerable.Range(0, 5).Select(floor => new SaveData.DungeonFloor { FloorIndex = floor, Rooms = [.. Rooms()] })],
        };
        return campaign;
    }

    /// <summary>
    /// The query runs anew for each floor, so the floors share no room objects and a change to one
    /// leaves the others alone.
    /// </summary>
    private static IEnumerable<SaveData.DungeonRoom> Rooms() => Enumerable.Range(0, 20).Select(room => new SaveData.DungeonRoom
    {
        RoomId = room,
        NearbyRooms = [room + 1],
        OwnCells = [new(1, 2), new(2, 1)],
        DungeonEvents = [new() { DungeonEventType = 1, DECID = -1, Stacked = "0.5" }],
        IconPosX = 0.25f,
    });
}
