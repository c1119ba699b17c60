namespace FiveChairs.Game;

/// <summary>Save and backend tell each other what the player owns for good. Nothing is ever taken away.</summary>
public sealed class UnlocksService : DataService<GetUnlocksResponse>
{
    private static SaveData.General Shared => SaveManager.Instance.SharedSave;

    /// <summary>In games without a backend there is nothing to learn.</summary>
    public static Task Fetch() => BackendManager.Current?.Unlocks.FetchOrUpdate() ?? Task.CompletedTask;

    public override void Begin() => _ = FetchOrUpdate();

    protected override Task<GetUnlocksResponse> Ask(IBackend backend) =>
        backend.ReportLocalUnlocks(Shared.MagazineContentUnlocked, Shared.Goodies.GoodieLevels, Shared.UnlockedRaces);

    protected override void Take(GetUnlocksResponse answer)
    {
        var shared = Shared;
        foreach (var id in answer.Unlocks)
            MagazineInfo.AddMagazineContentUnlocked(id);
        foreach (var race in answer.PlayerRaces)
            shared.UnlockedRaces.AddOnce(race);
        foreach (var (name, level) in answer.FurnitureLevels)
        {
            var levels = shared.Goodies.GoodieLevels;
            levels[name] = Math.Max(level, levels.GetValueOrDefault(name));
            shared.Goodies.UnlockedGoodies.AddOnce(name);
        }
    }
}
