/*
 * Runs the SavingProgram assembly as a child process on a temporary folder, kills it at a random
 * moment and loads what is left there. The child reports on standard output, and SaveUntilKilled
 * turns lines of step, file and number into `_states`. Look then holds the loaded saves against
 * these numbers, so it has to follow each kill.
 */
using System.Diagnostics;

namespace FiveChairs.Game.Tests;

public sealed class KilledWhileSavingTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("five-chairs-saves-").FullName;
    private readonly Dictionary<string, (int Done, int Begun)> _states = [];

    /// <summary>FIVE_CHAIRS_KILLS=200 tries harder.</summary>
    [Fact]
    public void Every_save_holds_its_last_or_the_one_before_last_state()
    {
        var kills = int.TryParse(Environment.GetEnvironmentVariable("FIVE_CHAIRS_KILLS"), out var asked) ? asked : 8;
        var dice = new Dice();
        for (var i = 0; i < kills; i++)
        {
            SaveUntilKilled(dice.Next(0, 40));
            Look();
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private void SaveUntilKilled(int milliseconds)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(SavingProgram).Assembly.Location, "save", _folder])
        {
            RedirectStandardOutput = true,
        }) ?? throw new InvalidOperationException("dotnet can't be started");
        var lines = new List<string?>();
        // Waiting for "ready" keeps the start of dotnet out of the delay; null means the output
        // ended early, which the assertion below reports.
        while (lines is not [.., null] and not [.., "ready"])
            lines.Add(game.StandardOutput.ReadLine());
        game.WaitForExit(milliseconds);
        game.Kill();
        lines.AddRange(game.StandardOutput.ReadToEnd().Split('\n'));
        game.WaitForExit();
        Assert.Contains("ready", lines);
        foreach (var line in lines.OfType<string>())
        {
            if (line.Split(' ') is not [var step, var file, var text] || !int.TryParse(text, out var state))
                continue;
            var (done, _) = _states.GetValueOrDefault(file);
            // After "done" with 4 and another step with 5 the pair is (4, 5), so either may be
            // found.
            _states[file] = step == "done" ? (state, state) : (done, state);
        }
    }

    private void Look()
    {
        using var game = new TestGame();
        var saves = game.AddSaves(new FolderDisk(_folder));
        foreach (var (file, (done, begun)) in _states)
        {
            var found = file == SaveManager.SharedFileName
                ? saves.SharedSave.Gold
                : saves.GetCampaignSaves().Find(s => s.Data?.FileName == file)?.Data?.CampaignDuration ?? 0;
            Assert.True(found == done || found == begun, $"{file} holds {found}; {done} was saved and {begun} begun.");
            // The next child goes on from what the disk holds, so older numbers no longer count.
            _states[file] = (found, found);
        }
    }
}
