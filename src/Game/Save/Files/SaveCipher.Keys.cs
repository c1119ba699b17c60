using System.Security.Cryptography;

namespace FiveChairs.Game;

// Where the keys lie.
public sealed partial class SaveCipher
{
    private const string KeySetting = "saveKey";
    private const string VectorSetting = "saveVector";
    private const string KeyFile = "save.key";
    private const string KeyFileCopy = "save-key.copy";
    private const string OwnFiles = "save-key.";

    private readonly HashSet<string> _warned = [];

    // The key files that hold the first key, as far as is known.
    private List<string> _known = [];
    private Exception? _unknown;

    // A key from the settings is kept there.
    private bool _isOurs;

    /// <summary>With the key from the settings, else the one kept beside the saves, else a new one.</summary>
    public static SaveCipher Of(SaveDisk disk, Settings? settings = null)
    {
        if (settings is not null && FromSettings(settings) is { } chosen)
            return chosen;

        Exception? unreadable = null;
        var found = new List<(string Name, byte[] Key)>();
        foreach (var name in (string[])[KeyFile, KeyFileCopy, .. disk.Names(OwnFiles)])
        {
            if (ReadKept(disk.Read, name, ref unreadable) is { } key)
                found.Add((name, key));
        }

        var keys = found.ConvertAll(static one => one.Key).DistinctBy(Convert.ToHexString).ToList();
        if (keys.Count == 0)
            keys.Add(RandomNumberGenerator.GetBytes(2 * Size));
        return new(keys)
        {
            _isOurs = true,
            _known = found.FindAll(one => one.Key.AsSpan().SequenceEqual(keys[0])).ConvertAll(static one => one.Name),
            _unknown = found.Count == 0 ? unreadable : null,
        };
    }

    /// <summary>Null when they name no key. One that can't be is an <see cref="ArgumentException"/> that tells what can.</summary>
    public static SaveCipher? FromSettings(Settings settings) =>
        settings.Has(KeySetting) || settings.Has(VectorSetting) ? new(Parse(settings, KeySetting), Parse(settings, VectorSetting)) : null;

    /// <summary>To be called before a save is written or moved: without its key nobody could read it.</summary>
    /// <remarks>Looks at the disk each time, since whoever tidies up may delete the key while the game runs.</remarks>
    internal void Keep(SaveDisk disk)
    {
        if (!_isOurs)
            return;
        if (_unknown is not null)
            throw new IOException($"Nothing is saved, because {KeyFile} is there but can't be read", _unknown);
        // Without its key a save is lost, so there are copies. One has a name that no other key has: whoever puts all files
        // of another computer here doesn't overwrite it.
        foreach (var name in (string[])[KeyFile, KeyFileCopy, OwnFileOf(_keys[0])])
        {
            try
            {
                if (disk.Has(name))
                {
                    if (_known.Contains(name))
                        continue;
                    Exception? unreadable = null;
                    if (ReadKept(disk.Load, name, ref unreadable) is not { } other)
                        FileFunctions.SetAside(disk, name); // a patient person may still read the saves with it
                    else if (_keys.Find(known => known.AsSpan().SequenceEqual(other)) is { } another)
                        Write(disk, OwnFileOf(another), another);
                    else
                        throw new InvalidDataException($"Nothing is saved, because {name} now holds another key than this game began with");
                }

                Write(disk, name, _keys[0]);
                _known.Add(name);
            }
            catch (Exception error) when (_known.Exists(disk.Has) && FileFunctions.IsExpected(error) && error is not InvalidDataException)
            {
                // One of them is enough to go on.
                if (_warned.Add(name))
                    Log.Warning($"{name} can't be written, so there is one copy less of the save key: {error.Message}");
            }
        }
    }

    private static string OwnFileOf(byte[] key) => OwnFiles + Convert.ToHexStringLower(SHA256.HashData(key).AsSpan(0, 4));

    private static void Write(SaveDisk disk, string name, byte[] key) => disk.Replace(name, [.. key, .. SHA256.HashData(key)]);

    private static byte[] Parse(Settings settings, string name)
    {
        // The value itself stays out of the message, which may end in a log.
        return settings.GetText(name) is { Length: 2 * Size } digits && digits.All(char.IsAsciiHexDigit)
            ? Convert.FromHexString(digits)
            : throw new ArgumentException($"The setting {name} must have {2 * Size} hexadecimal digits");
    }

    private static byte[]? ReadKept(Func<string, byte[]?> read, string name, ref Exception? unreadable)
    {
        try
        {
            // The key and the vector, and a check sum of both.
            return read(name) is { Length: (2 * Size) + SHA256.HashSizeInBytes } file
                && SHA256.HashData(file.AsSpan(0, 2 * Size)).AsSpan().SequenceEqual(file.AsSpan(2 * Size))
                ? file[..(2 * Size)]
                : null;
        }
        catch (InvalidDataException)
        {
            return null; // far too large for a key
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            unreadable = error;
            return null;
        }
    }
}
