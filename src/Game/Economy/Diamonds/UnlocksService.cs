namespace FiveChairs.Game;

/// <summary>Save and backend tell each other what the player owns for good. Nothing is ever taken away.</summary>
public static class UnlocksService
{
    public static async Task FetchUnlocks()
    {
        if (SaveManager.Shared is not { } shared)
            return;
        var response = await BackendManager.Call(backend =>
            backend.ReportLocalUnlocks(shared.MagazineContentUnlocked, shared.Goodies.GoodieLevels, shared.UnlockedRaces));
        if (response.IsError)
            Log.Error($"Failed to update unlocks - {response.GetErrorReport()}");
        else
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
