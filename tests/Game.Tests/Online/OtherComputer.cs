using System.Diagnostics;

namespace FiveChairs.Game.Tests;

/// <summary>A whole game in a process of its own, which shares a folder with others. It is told what to do line by line, and answers with a line.</summary>
internal sealed partial class OtherComputer : IDisposable
{
    private readonly Process _game;

    public OtherComputer(string data, string shared) => _game = Process.Start(new ProcessStartInfo("dotnet", [typeof(OtherComputer).Assembly.Location, "share", data, shared])
    {
        RedirectStandardInput = true, RedirectStandardOutput = true,
    }) ?? throw new InvalidOperationException("dotnet can't be started");

    /// <summary>
    /// "day n" plays up to that day and copies, "days n m" each one between, "copy" only copies, "see" answers with the day here and
    /// the one that the player is asked about, "yes" and "no" answer the question, "move" takes what is in the folder, "leave" closes the window.
    /// </summary>
    public string Tell(string what)
    {
        Begin(what);
        return Hear();
    }

    public void Begin(string what) => _game.StandardInput.WriteLine(what);

    public string Hear() => _game.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The other game has ended.");

    public void Kill()
    {
        _game.Kill();
        _game.WaitForExit();
    }

    public void Dispose()
    {
        if (!_game.HasExited)
            Kill();
        _game.Dispose();
    }

    public static int Run(string data, string shared)
    {
        using var game = new TestGame().RollFreely().StartGame(new FolderDisk(data), data);
        game.Expected.Add("shared folder"); // it comes and goes
        if (SharedFolder.Current is null)
            game.Share(shared);
        while (Console.ReadLine() is { } line)
        {
            Console.WriteLine(Do(game, line.Split(' ')));
            if (line == "leave")
                break;
        }

        return 0;
    }

    /// <summary>Plays a campaign up to this day.</summary>
    public static void Play(int slot, int day)
    {
        var saves = SaveManager.Instance;
        saves.CreateNewSave(slot);
        saves.UnloadSave();
        var campaign = saves.GetCampaignSave(slot)!; // made now or earlier
        (campaign.Place, campaign.CampaignDuration) = ("Place_SpawnPointVillage", day);
        campaign.TableCharacters = [new() { CharacterName = "Player-Jock", RaceName = "Race-Human", ClassName = "Class-Knight" }];
        saves.WriteSlot(campaign);
        (saves.SharedSave.LastPlayedSaveGameIndex, saves.SharedSave.LastPlayedTime) = (slot, Clock.Current.Now.AddHours(day));
    }

    private static string Do(TestGame game, string[] words)
    {
        var copies = BackendManager.Current!.CloudSave; // the whole game has one
        switch (words)
        {
            case ["friends", .. var what]:
                return MeetFriends(game, what);
            case ["day", var day]:
                Play(0, int.Parse(day));
                return Copy();
            case ["days", var first, var last]:
                for (var day = int.Parse(first); day <= int.Parse(last); day++)
                {
                    Play(0, day);
                    Copy();
                }

                return "played";
            case ["copy"]:
                return Copy();
            case ["see"]:
                game.Await(() => !copies.SyncActive);
                game.Advance(0.5f);
                return $"{SaveManager.Instance.GetCampaignSave(0)?.CampaignDuration} {copies.CurrentConflict?.CloudSave?.Campaigns[0].CampaignDuration}";
            case ["yes" or "no"]:
                game.Press(words[0] == "yes" ? "CloudSave_Conflict_KeepCloud" : "CloudSave_Conflict_KeepLocal");
                game.Await(() => copies.CurrentConflict is null && !copies.SyncActive);
                return Copy();
            case ["move"]:
                return $"{game.Await(copies.Take(game.Await(copies.FindCopies())[0]))}";
            default:
                Devices.Current.Window.Close();
                return "left";
        }

        string Copy()
        {
            game.Await(() => !copies.SyncActive);
            game.Await(copies.Sync());
            return copies.IsShared == true ? "copied" : "not copied";
        }
    }
}
