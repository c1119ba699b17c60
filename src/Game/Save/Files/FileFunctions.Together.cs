using System.Security.Cryptography;
using System.Text;

namespace FiveChairs.Game;

// Several saves that belong together: after a crash either all of them are as they should be, or none has changed.
public sealed partial class FileFunctions
{
    private const string TogetherFile = "together.bin";

    private static readonly string[] SaveNames =
        [SaveManager.SharedFileName, LedgerState.LedgerFileName, .. Enumerable.Range(0, SaveManager.CampaignSlotCount).Select(SaveManager.FileOf)];

    /// <summary>Takes the saves as they are now, and writes them while the game goes on. Answers which of them it couldn't write.</summary>
    public async Task<Dictionary<string, Exception>> SaveTogetherLater(IReadOnlyList<SaveData.SaveFile> saves)
    {
        var problems = new Dictionary<string, Exception>();
        var contents = new List<(string Name, byte[] Bytes)>();
        foreach (var save in saves)
        {
            var name = NameOf(save);
            try
            {
                contents.Add((name, Encrypted(save)));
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
            foreach (var (name, _) in contents)
                problems[name] = error;
        }

        return problems;
    }

    /// <summary>For a game that ended between two files of one step.</summary>
    public void FinishTogether() => disk.RunNow(to =>
    {
        if (to.Load(TogetherFile) is not { } packed)
            return;
        // Damage can only have happened before the first of its files was touched, or they are written already.
        foreach (var (name, bytes) in Unpack(packed))
        {
            to.Replace(name, bytes);
            to.Replace(CopyOf(name), bytes);
        }

        ForgetTogether(to);
    });

    private void Write(SaveDisk to, List<(string Name, byte[] Bytes)> contents, Dictionary<string, Exception> problems)
    {
        cipher.Keep(to);
        if (contents.Count > 1)
            to.Replace(TogetherFile, Pack(contents));
        else
            ForgetTogether(to);
        foreach (var (name, bytes) in contents)
        {
            try
            {
                Write(to, name, bytes);
            }
            catch (Exception error) when (IsExpected(error))
            {
                problems[name] = error;
            }
        }

        ForgetTogether(to);
    }

    // What is written later must not be undone by it.
    private static void ForgetTogether(SaveDisk to)
    {
        if (to.Has(TogetherFile))
            to.Delete(TogetherFile);
    }

    private static byte[] Pack(List<(string Name, byte[] Bytes)> contents)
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
            return contents;
        using var reader = new BinaryReader(new MemoryStream(packed, 0, end), Encoding.UTF8);
        while (reader.BaseStream.Position < end)
        {
            var name = reader.ReadString();
            var bytes = reader.ReadBytes(reader.ReadInt32());
            // A name inside a file never chooses another path.
            if (SaveNames.Contains(name))
                contents.Add((name, bytes));
        }

        return contents;
    }
}
