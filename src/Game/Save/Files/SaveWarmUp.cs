namespace FiveChairs.Game;

/// <summary>Gets the runtime ready to write saves, beside the start of the game: else the first would take four times as long as a frame may.</summary>
public static class SaveWarmUp
{
    /// <summary>Once for all games of this run.</summary>
    public static readonly Task Done = Task.Run(async () =>
    {
        await Task.Delay(1000); // until the menu is there, which needs all processors
        RecordStamp.Of(new SaveData.General());
        var key = new byte[16];
        var campaign = new SaveData.Campaign
        {
            Inventory = [new() { Name = "", GivenToSave = [0] }],
            CompletedQuests = [""],
            PlacesVisited = { [""] = 0 },
            TableCharacters = [new()],
            MonsterManualEntries = [new()],
            CurrentQuest = new(),
            CurrentDungeon = new() { Floors = [new() { Rooms = [new() { OwnCells = [new()], DungeonEvents = [new()] }] }] },
        };
        RecordStamp.Of(campaign);
        // The runtime makes code faster in steps: what ran 30 times, after a moment of rest.
        for (var step = 0; step < 3; step++)
        {
            for (var i = 0; i < 40; i++)
            {
                new SaveCipher(key, key).Encrypt(RecordFormat.Encode(campaign));
                new SaveCipher(key, key).Encrypt(RecordFormat.Encode(new SaveData.General()));
            }

            await Task.Delay(200);
        }
    });
}
