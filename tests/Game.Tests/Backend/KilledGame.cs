using static FiveChairs.Game.Tests.FaultyBackend;

namespace FiveChairs.Game.Tests;

/// <summary>Loses answers for a while, and ends the game at any change of a file. FIVE_CHAIRS_KILLS=1000 tries harder.</summary>
internal static class KilledGame
{
    private const int Frames = 90;

    /// <param name="before">The files of a game whose first campaign goes on.</param>
    /// <param name="act">Does something now and then, as the dice say.</param>
    /// <param name="look">Sees the game after its next start, and answers what has become of it.</param>
    public static HashSet<string> Outcomes(Dictionary<string, byte[]> before, Action<Dice> act, Func<TestGame, int, string> look)
    {
        var kills = int.TryParse(Environment.GetEnvironmentVariable("FIVE_CHAIRS_KILLS"), out var asked) ? asked : 25;
        var outcomes = new HashSet<string>();
        for (var i = 0; i < kills; i++)
        {
            var left = PlayUntilKilled(before, new(i), act);
            using var game = new TestGame().RollFreely().StartGame(DiskWith(left));
            outcomes.Add(look(game, i));
        }

        return outcomes;
    }

    private static Dictionary<string, byte[]> PlayUntilKilled(Dictionary<string, byte[]> before, Dice dice, Action<Dice> act)
    {
        var disk = DiskWith(before);
        using var game = new TestGame { Expected = { "The backend", "Error: " } }.RollFreely().StartGame(disk);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!);
        game.Advance(1);
        GameLibrary.Instance.GlobalBuffs.Clear(); // so that each chest holds a thing that can be counted
        var backend = game.BreakBackend();
        backend.Faults = _ => dice.Next(0, 6) switch
        {
            0 => new(IsDone: true) { Until = Fault.Never },
            1 => new(IsDone: true) { Error = new BackendException(BackendException.Reason.ClientRequestRateLimitExceeded) },
            2 => new() { Error = new BackendException(BackendException.Reason.ClientRequestRateLimitExceeded) },
            _ => null,
        };

        Dictionary<string, byte[]>? left = null;
        var changes = dice.Next(0, 40);
        disk.Changing = _ =>
        {
            if (changes-- == 0)
                left = disk.Files.ToDictionary();
        };
        for (var frame = 0; frame < Frames && left is null; frame++)
        {
            if (dice.Next(0, 3) == 0)
                act(dice);
            game.Frame();
        }

        return left ?? disk.Files.ToDictionary();
    }

    private static MemoryDisk DiskWith(Dictionary<string, byte[]> files)
    {
        var disk = new MemoryDisk();
        foreach (var (name, bytes) in files)
            disk.Files[name] = bytes;
        return disk;
    }
}
