using System.Security.Cryptography;
using System.Text;

namespace FiveChairs.Game;

// Several saves that belong together: after a crash or on a full disk either all of them are as they should be, or none has changed.
public sealed partial class FileFunctions
{
    private const string TogetherFile = "together.bin";
    private const string InTheWay = "!";

    /// <summary>All that is ever saved; each has a copy.</summary>
    public static readonly IReadOnlyList<string> SaveNames =
        [SaveManager.SharedFileName, LedgerState.LedgerFileName, .. Enumerable.Range(0, SaveManager.CampaignSlotCount).Select(SaveManager.FileOf)];

    // What the disk has taken into together.bin, but not yet into the save's own file. Until it does, that is the save.
    private readonly Dictionary<string, byte[]> _owed = [];

    /// <summary>Takes the saves as they are now, and writes them while the game goes on. Answers which of them it couldn't write.</summary>
    public async Task<Dictionary<string, Exception>> SaveTogetherLater(IReadOnlyList<SaveData.SaveFile> saves)
    {
        var problems = new Dictionary<string, Exception>();
        var contents = new Dictionary<string, byte[]>();
        foreach (var save in saves)
        {
            var name = NameOf(save);
            try
            {
                contents[name] = Encrypted(save);
            }
            catch (InvalidDataException error)
            {
                problems[name] = error;
            }
        }

        try
        {
            await disk.RunLater(to => Write(to, contents, problems)).ConfigureAwait(false);
        }
        catch (Exception error) when (IsExpected(error))
        {
            foreach (var name in contents.Keys)
                problems[name] = error;
        }

        return problems;
    }

    /// <summary>For a game that ended between two files of one step. While the disk refuses them, they are read from where they wait.</summary>
    public void FinishTogether() => disk.RunNow(to =>
    {
        if (to.Load(TogetherFile) is not { } packed)
            return;
        try
        {
            foreach (var (name, bytes) in Unpack(packed))
            {
                if (SaveNames.Contains(name))
                    _owed[name] = bytes;
                else
                    _inTheWay[name[..^InTheWay.Length]] = Locked;
            }
        }
        catch (Exception error) when (error is IOException or FormatException or ArgumentException or InvalidDataException)
        {
            _owed.Clear();
            SetAside(to, TogetherFile);
        }

        foreach (var (name, bytes) in _owed)
        {
            // Neither the old state nor the new one: somebody has put it there meanwhile.
            if (Open(to, name) is { } there && !there.AsSpan().SequenceEqual(bytes) && !IsSame(to, name, CopyOf(name)) && !IsHalfWritten(to, name))
                to.Copy(name, FreeName(to, name, Older));
        }

        Settle(to);
    });

    private void Write(SaveDisk to, Dictionary<string, byte[]> contents, Dictionary<string, Exception> problems)
    {
        cipher.Keep(to);
        if (contents.Count + _owed.Count > 1)
        {
            // What was refused last time belongs to what was written then: it goes along until it is written, too.
            var all = new Dictionary<string, byte[]>(_owed);
            foreach (var (name, bytes) in contents)
                all[name] = bytes;
            // What nobody could open or move is still the player's: the next start must not write over it.
            to.Replace(TogetherFile, Pack(all.Concat(_inTheWay.Keys.Select(static name => KeyValuePair.Create(name + InTheWay, Array.Empty<byte>())))));
            foreach (var (name, bytes) in all)
                _owed[name] = bytes;
            contents = all;
        }
        else
        {
            Settle(to);
        }

        foreach (var (name, bytes) in contents)
        {
            try
            {
                Write(to, name, bytes);
                _owed.Remove(name);
            }
            catch (Exception error) when (IsExpected(error))
            {
                problems[name] = error;
            }
        }

        if (_owed.Count == 0)
            ForgetTogether(to);
    }

    // Before anything is written or deleted by itself, which together.bin would undo later.
    private void Settle(SaveDisk to)
    {
        foreach (var (name, bytes) in _owed.ToList())
        {
            Write(to, name, bytes);
            _owed.Remove(name);
        }

        ForgetTogether(to);
    }

    private static void ForgetTogether(SaveDisk to)
    {
        if (to.Has(TogetherFile))
            to.Delete(TogetherFile);
    }

    private static byte[] Pack(IEnumerable<KeyValuePair<string, byte[]>> contents)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        foreach (var (name, bytes) in contents)
        {
            writer.Write(name);
            writer.Write(bytes.Length);
            writer.Write(bytes);
        }

        writer.Write(SHA256.HashData(stream.GetBuffer().AsSpan(0, (int)stream.Length)));
        return stream.ToArray();
    }

    private static List<(string Name, byte[] Bytes)> Unpack(byte[] packed)
    {
        var contents = new List<(string, byte[])>();
        var end = packed.Length - SHA256.HashSizeInBytes;
        if (end < 0 || !SHA256.HashData(packed.AsSpan(0, end)).AsSpan().SequenceEqual(packed.AsSpan(end)))
            throw new InvalidDataException($"{TogetherFile} is damaged");
        using var reader = new BinaryReader(new MemoryStream(packed, 0, end), Encoding.UTF8);
        while (reader.BaseStream.Position < end)
        {
            var name = reader.ReadString();
            var bytes = reader.ReadBytes(reader.ReadInt32());
            // A name inside a file never chooses another path.
            if (SaveNames.Any(save => name == save || name == save + InTheWay || name == CopyOf(save) + InTheWay))
                contents.Add((name, bytes));
        }

        return contents;
    }
}
