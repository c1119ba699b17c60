namespace FiveChairs.Game;

/// <summary>Brings what the player owns for good into the save. It only adds: what the save knows stays.</summary>
public static class UnlocksService
{
    public static async Task FetchUnlocks()
    {
        var response = await BackendManager.Call(static backend => backend.GetUnlocks());
        if (response.IsError)
            Log.Error($"Failed to update unlocks - {response.GetErrorReport()}");
        else if (SaveManager.Shared is { } shared)
            GrantUnlocks(response, shared);
    }

    private static void GrantUnlocks(GetUnlocksResponse response, SaveData.General shared)
    {
        foreach (var id in response.Unlocks)
            shared.MagazineContentUnlocked.AddOnce(id);
        foreach (var race in response.PlayerRaces)
            shared.UnlockedRaces.AddOnce(race);
        foreach (var (name, level) in response.FurnitureLevels)
        {
            var levels = shared.Goodies.GoodieLevels;
            levels[name] = Math.Max(level, levels.GetValueOrDefault(name));
            shared.Goodies.UnlockedGoodies.AddOnce(name);
        }
    }
}
