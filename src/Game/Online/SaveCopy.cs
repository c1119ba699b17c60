using System.Security.Cryptography;
using System.Text;
using static FiveChairs.Game.CloudSaveConflict;

namespace FiveChairs.Game;

/// <summary>All saves of a player as they were at one moment, in one file that each of his computers can read.</summary>
/// <remarks>
/// The file brings a key of its own, so whoever can open it can play on with it. The key of the saves never leaves its computer.
/// Nothing here needs a scene: copies are made and read on other threads.
/// </remarks>
public sealed class SaveCopy
{
    /// <summary>More bytes than any copy has: three campaigns with everything that can be found have a tenth.</summary>
    public const int MostBytes = 2 << 20;

    private const string Beginning = "five chairs copy";
    private const int KeySize = 16;
    private const int LongestMark = 8;
    private const int MostMarks = 100;

    private SaveCopy(SaveManager.SaveFileCollection saves, string mark, IReadOnlyList<string> marks) => (Saves, Mark, Marks) = (saves, mark, marks);

    public SaveManager.SaveFileCollection Saves { get; }

    /// <summary>Tells these saves from others. Settings and the hour don't count.</summary>
    public string Mark { get; }

    /// <summary>The copies that were made on the way to this one, itself included.</summary>
    public IReadOnlyList<string> Marks { get; private set; }

    /// <summary>It comes from the shared folder, in which others write, too.</summary>
    public bool IsShared { get; init; }

    public string PlayerId => Saves.Ledger?.PlayerId ?? "";

    /// <summary>What his friends call the player; empty for one without friends.</summary>
    public string PlayerName => FriendPage.TidyName(Saves.Ledger?.Friends.DisplayName ?? "");

    /// <summary>Local time.</summary>
    public DateTime Played => Saves.General.LastPlayedTime;

    /// <summary>Takes saves that nobody else changes.</summary>
    public static SaveCopy Of(SaveManager.SaveFileCollection saves, bool isShared = false)
    {
        var mark = MarkOf(saves);
        var copy = new SaveCopy(saves, mark, [mark]) { IsShared = isShared };
        copy.AddMarks(MarksOf(saves.General));
        return copy;
    }

    /// <summary>The copies that a shared save goes back to.</summary>
    public static IReadOnlyList<string> MarksOf(SaveData.General general) => Join((general.CloudSaveHash ?? "").Split(' '));

    /// <summary>For saves that go back to the copies of both. Those that still lie somewhere come last, and each has room for half of its own.</summary>
    public static string JoinMarks(SaveData.General one, SaveData.General other) =>
        string.Join(' ', MarksOf(one).TakeLast(MostMarks / 2).Concat(MarksOf(other).TakeLast(MostMarks / 2)));

    /// <summary>Reads what may come from anybody, or be cut or damaged.</summary>
    public static (GetSaveStatus Status, SaveCopy? Copy) Read(byte[]? bytes, bool isShared = false)
    {
        if (bytes is null)
            return (GetSaveStatus.NotFound, null);
        try
        {
            var saves = Unpack(bytes);
            // Another version of the game may count in another way.
            var copy = MarksOf(saves.General) is [.., var mark] marks ? new(saves, mark, marks) { IsShared = isShared } : Of(saves, isShared);
            return (GetSaveStatus.Changed, copy);
        }
        catch (FileCollectionException error) when (error.Code == FileCollectionException.ErrorCode.SaveNewerThanGame)
        {
            return (GetSaveStatus.TooNew, null);
        }
        catch (Exception error) when (error is FileCollectionException or IOException or FormatException
            or InvalidDataException or ArgumentException or InsufficientExecutionStackException)
        {
            return (GetSaveStatus.Corrupt, null);
        }
    }

    /// <summary>These saves go back to other copies, too.</summary>
    public void AddMarks(IReadOnlyList<string> others)
    {
        Marks = Join([.. Marks, .. others.Except(Marks), Mark]);
        Saves.General.CloudSaveHash = string.Join(' ', Marks);
    }

    /// <summary>Forgets these last: their copies still lie somewhere.</summary>
    public void Refresh(IEnumerable<string> marks)
    {
        Marks = Join([.. Marks, .. marks.Where(Marks.Contains), Mark]);
        Saves.General.CloudSaveHash = string.Join(' ', Marks);
    }

    /// <summary>The file. What the player signs in with stays on his computer.</summary>
    public byte[] Write()
    {
        var (account, ids) = (Saves.General.OrvantaAccount, Saves.Ledger?.CustomIds ?? []);
        try
        {
            Saves.General.OrvantaAccount = new();
            Saves.Ledger?.CustomIds = [];
            return WriteAll();
        }
        finally
        {
            Saves.General.OrvantaAccount = account;
            Saves.Ledger?.CustomIds = ids;
        }
    }

    private byte[] WriteAll()
    {
        var key = RandomNumberGenerator.GetBytes(2 * KeySize);
        var (files, disk) = FilesOf(key);
        foreach (var save in Saves.All)
            files.SaveToDisk(save);
        var ledger = disk.Files.GetValueOrDefault(LedgerState.LedgerFileName, []);
        var packed = CloudSaveHelper.CreateBinaryFileCollection(files, CloudSaveHelper.GetFilenames(Saves));
        if (!CloudSaveHelper.ValidateFileCollection(files, packed))
            throw new InvalidDataException("The copy can't be read back");
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(Beginning);
        writer.Write(key);
        writer.Write(ledger.Length);
        writer.Write(ledger);
        writer.Write(packed);
        writer.Write(SHA256.HashData(stream.GetBuffer().AsSpan(0, (int)stream.Length)));
        return stream.ToArray();
    }

    // Each once, where it comes last. A copy that is put away is called by its mark, which others may have written.
    private static List<string> Join(IReadOnlyList<string> marks) =>
        [.. marks.Where((mark, i) => mark.Length == LongestMark && SharedFolder.IsName(mark) && !marks.Skip(i + 1).Contains(mark)).TakeLast(MostMarks)];

    private static SaveManager.SaveFileCollection Unpack(byte[] bytes)
    {
        var end = bytes.Length - SHA256.HashSizeInBytes;
        if (end < 0 || !SHA256.HashData(bytes.AsSpan(0, end)).AsSpan().SequenceEqual(bytes.AsSpan(end)))
            throw new InvalidDataException("The copy is cut or damaged");
        using var reader = new BinaryReader(new MemoryStream(bytes, 0, end), Encoding.UTF8);
        if (reader.ReadString() != Beginning)
            throw new InvalidDataException("This is no copy");
        var key = reader.ReadBytes(2 * KeySize);
        var ledger = reader.ReadBytes(Math.Clamp(reader.ReadInt32(), 0, end));
        var saves = CloudSaveHelper.UnpackBinaryFileCollection(FilesOf(key).Files, reader.ReadBytes(end), skipBrokenFiles: true);
        if (ledger.Length > 0)
            saves = saves with { Ledger = RecordFormat.Decode<LedgerState>(CipherOf(key).Decrypt(ledger)) };

        if (saves.All.Any(static save => save.CompatibilityVersion > SaveData.SaveFile.CompatibilityVersionConst))
            throw new FileCollectionException(FileCollectionException.ErrorCode.SaveNewerThanGame);
        return Named(saves);
    }

    // A name that stands inside a file never chooses a path.
    private static SaveManager.SaveFileCollection Named(SaveManager.SaveFileCollection saves)
    {
        var campaigns = saves.Campaigns.Where(static c => c.SlotNumber is >= 0 and < SaveManager.CampaignSlotCount)
            .DistinctBy(static c => c.SlotNumber)
            .ToList();
        campaigns.ForEach(static campaign =>
        {
            campaign.FileName = SaveManager.FileOf(campaign.SlotNumber);
            SaveManager.KeepOnChairs(campaign);
        });
        saves.General.FileName = SaveManager.SharedFileName;
        saves.General.SaveGameNames = campaigns.ToDictionary(static campaign => campaign.SlotNumber, static campaign => campaign.FileName);
        if (saves.Ledger is { } ledger)
        {
            ledger.FileName = LedgerState.LedgerFileName;
            if (!SharedFolder.IsName(ledger.PlayerId))
                ledger.PlayerId = "";
        }

        return saves with { Campaigns = campaigns };
    }

    private static (FileFunctions Files, MemoryDisk Disk) FilesOf(byte[] key)
    {
        var disk = new MemoryDisk();
        return (new(disk, CipherOf(key)), disk);
    }

    private static SaveCipher CipherOf(byte[] key) => new(key[..KeySize], key[KeySize..]);

    private static string MarkOf(SaveManager.SaveFileCollection saves)
    {
        var counted = new List<byte>();
        foreach (var campaign in saves.Campaigns.OrderBy(static campaign => campaign.SlotNumber))
        {
            var saved = campaign.LastSaved;
            campaign.LastSaved = default; // whoever only looked has changed nothing
            counted.AddRange(RecordFormat.Encode(campaign));
            campaign.LastSaved = saved;
        }

        var (general, ledger) = (saves.General, saves.Ledger);
        counted.AddRange(RecordFormat.Encode(new SaveData.General
        {
            Gold = general.Gold,
            Goodies = general.Goodies,
            MagazineContentUnlocked = general.MagazineContentUnlocked,
            Mounts = general.Mounts,
            UnlockedRaces = general.UnlockedRaces,
            HardCurrency = ledger?.Diamonds ?? general.HardCurrency,
            DailyChallengeRerollsAvailable = ledger?.VipTokens ?? 0,
            OwedByMerchant = general.OwedByMerchant,
        }));
        if (ledger is { Friends: var known }) // nothing for a player without friends, so his marks stay as earlier versions made them
        {
            var friends = string.Concat([known.FriendCode, known.DisplayName, .. known.Friends.Select(static friend => friend.Id), .. known.Removed]);
            counted.AddRange(Encoding.UTF8.GetBytes(friends));
        }

        return CloudSaveHelper.ComputeHash([.. counted])[..LongestMark];
    }
}
