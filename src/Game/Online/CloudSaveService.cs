using System.Security.Cryptography;

namespace FiveChairs.Game;

/// <summary>
/// Copies the saves now and then: always beside them, and into the shared folder if there is one. When another computer has
/// played on, the player decides which saves to keep. No set of saves is replaced before it has been put away.
/// </summary>
public sealed partial class CloudSaveService : BackendService, ICloudSaves
{
    private const string JobName = "Cloud Save Sync";
    private const string ComputerPreference = "computer";

    // The first copy has time when there is nobody to exchange it with.
    private const double FirstCopySeconds = 30;
    private const double CheckSeconds = 2;
    private const double SecondsAfterChange = 1;

    // Whoever leaves doesn't wait for a slow network.
    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(2);

    private BackendManager? _manager;
    private ScheduledTask? _job;
    private SaveCopy? _found;
    private bool _hasCopied;
    private bool _isNewerGameTold;
    private bool _waitsForFolder;
    private bool _isTaking;

    // The player has left a question open: nothing is exchanged until the next start.
    private bool _isOff;

    public CloudSaveConflict? CurrentConflict { get; private set; }

    /// <summary>It is at work.</summary>
    public bool SyncActive { get; private set; }

    /// <summary>How the last exchange with the shared folder went; none before the first.</summary>
    public bool? IsShared { get; private set; }

    private static SaveManager Saves => SaveManager.Instance;

    // Nobody has played later than now, though other computers may be a day ahead. A clock that has gone back tells nothing.
    private static DateTime Latest
    {
        get
        {
            var latest = Clock.Current.Now.AddDays(1);
            return latest < Saves.SharedSave.LastPlayedTime || Clock.Current.UtcNow < Saves.Ledger.Created ? DateTime.MaxValue : latest;
        }
    }

    // Each computer has a file of its own in the folder: two that write at once don't disturb each other.
    private static string Computer
    {
        get
        {
            if (Preferences.Current.GetText(ComputerPreference) is { Length: > 0 } known)
                return known;
            return ChangeComputer();
        }
    }

    public override void Bind(BackendManager manager)
    {
        _manager = manager;
        Scene.Current.Provide<ICloudSaves>(this);
        Devices.Current.Window.Closing += CopyAtLast;
        Saves.SavesReplaced += () =>
        {
            _ = manager.Update(); // another player may have come with them
            _job?.RescheduleNext(SecondsAfterChange);
        };
    }

    public override void Begin() => StartSync();

    /// <summary>Copies from now on.</summary>
    public void StartSync()
    {
        if (_job is not null || _manager is null)
            return;
        _job = _manager.Scheduler.ScheduleRepeating(JobName, GameConfiguration.Current.CloudSave.SyncIntervalMinutes * 60.0, ForceSync);
        _job.RescheduleNext(SharedFolder.Current is null ? FirstCopySeconds : 0);
        _manager.Scheduler.ScheduleOnce("Corruption Check", CheckSeconds, () => _ = CheckCorruption());
    }

    /// <summary>An evening may just have ended.</summary>
    public void MenuOpened()
    {
        if (_hasCopied)
            _job?.RescheduleNext(0);
    }

    /// <summary>Copies at once, in the background.</summary>
    public void ForceSync() => _ = Sync();

    public async Task Sync()
    {
        if (SyncActive || _isTaking || SaveManager.Current is not { IsReady: true })
            return;
        (SyncActive, _hasCopied) = (true, true);
        try
        {
            await Exchange();
        }
        catch (Exception error)
        {
            Logger.LogNonFatalException(error, "The saves can't be copied");
        }
        finally
        {
            (SyncActive, _waitsForFolder) = (false, false);
        }
    }

    /// <summary>Offers copies of what is lost or can't be read.</summary>
    public async Task CheckCorruption()
    {
        var written = await Saves.ReadAllLater();
        OfferCopies(written.Damaged);
        if (await KeepLost(written.Readable))
            await AskForLost();
    }

    private static string ChangeComputer()
    {
        var name = CloudSaveHelper.ByteArrayToString(RandomNumberGenerator.GetBytes(4));
        Preferences.Current.Set(ComputerPreference, name);
        return name;
    }

    private async Task Exchange()
    {
        var written = await Saves.ReadAllLater();
        OfferCopies(written.Damaged);
        if (written is not { IsWhole: true, Readable: { } mine } || !await KeepLost(mine))
            return; // the last sound copy stays as it is
        var isUndecided = await AskForLost();
        Remember(mine);
        if (mine.Saves.Campaigns.Count > 0)
            await CopyShelf.Keep(Saves.Copies, mine);
        if (isUndecided || _isOff || SharedFolder.Current is not { } folder)
            return;
        if (mine.PlayerId.Length == 0)
        {
            _job?.RescheduleNext(GameConfiguration.Current.CloudSave.RetryIntervalSeconds); // nobody could tell yet whose copy it is
            return;
        }

        var answer = await Exchange(folder, mine, Computer);
        if (answer?.IsOtherComputer == true)
            answer = await Exchange(folder, mine, ChangeComputer());
        if (answer is null)
        {
            _job?.RescheduleNext(0);
            return;
        }

        Remember(mine);
        IsShared = answer.IsWritten;
        if (!answer.IsWritten)
            _job?.RescheduleNext(GameConfiguration.Current.CloudSave.RetryIntervalSeconds);
        if (answer.Newer is { } newer)
            Ask(newer);
        else if (answer.HasNewerGame && !_isNewerGameTold)
            _manager?.Run(TellOfNewerGame());
    }

    // None when the player has taken other saves meanwhile: he doesn't wait for the folder.
    private async Task<CopyShelf.Exchanged?> Exchange(SharedFolder folder, SaveCopy mine, string computer)
    {
        var (shared, latest) = (Saves.SharedSave, Latest);
        _waitsForFolder = true;
        var answer = await folder.Ask(f => CopyShelf.Exchange(f, mine, computer, latest), new(false, null));
        _waitsForFolder = false;
        return ReferenceEquals(shared, Saves.SharedSave) ? answer : null;
    }

    // Before the shared save learns of any copy: one that knows none has begun anew, and what was lost is in the last one.
    private static Task<bool> KeepLost(SaveCopy? mine) =>
        SaveCopy.MarksOf(Saves.SharedSave).Count > 0 ? Task.FromResult(true) : CopyShelf.KeepLost(Saves.Copies, mine?.Mark);

    private static Task<SaveCopy?> FindLost() => CopyShelf.FindLost(Saves.Copies, SaveCopy.MarksOf(Saves.SharedSave));

    /// <returns>Whether the player has yet to decide.</returns>
    private async Task<bool> AskForLost()
    {
        if (await FindLost() is not { } lost)
            return false;
        if (!_isOff)
            Ask(lost);
        return true;
    }

    // The saves know which copies they go back to. They learn it first: else this computer's own copy could look like another's.
    private static void Remember(SaveCopy copy)
    {
        copy.AddMarks(SaveCopy.MarksOf(Saves.SharedSave)); // what is on the disk may be older
        Saves.SharedSave.CloudSaveHash = copy.Saves.General.CloudSaveHash;
        copy.Saves.General.LastPlayedTime = Saves.SharedSave.LastPlayedTime; // the disk hears of it later
    }

    /// <summary>What was played since the last copy isn't lost on the other computer. The game is about to end, so this waits, but not for long.</summary>
    private void CopyAtLast()
    {
        if (_job is null || SaveManager.Current is not { IsReady: true } saves)
            return;
        var reading = saves.ReadAllLater();
        if (Task.WaitAny([reading], LongestFarewell) < 0 || reading.Result is not { IsWhole: true, Readable: { Saves.Campaigns.Count: > 0 } mine })
            return;
        var keeping = KeepLost(mine);
        if (Task.WaitAny([keeping], LongestFarewell) < 0 || !keeping.Result)
            return;
        Remember(mine);
        saves.SaveEverythingNow();
        var (folder, shelf) = (_isOff || mine.PlayerId.Length == 0 ? null : SharedFolder.Current, saves.Copies);
        var (computer, latest) = (folder is null ? "" : Computer, Latest);
        var copying = Task.Run(async () =>
        {
            await CopyShelf.Keep(shelf, mine);
            // After what it is busy with: two writers could leave half a file.
            if (folder is not null && !CopyShelf.HasLost(shelf))
                await folder.Ask(f => CopyShelf.Exchange(f, mine, computer, latest), new(false, null));
        });
        if (Task.WaitAny([copying], LongestFarewell) < 0)
            Logger.LogWarning("The last copy isn't ready; the next start makes it");
    }
}
