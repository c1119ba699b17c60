using System.Security.Cryptography;

namespace FiveChairs.Game;

/// <summary>Encrypts saves (AES-128, CBC), with one key and vector for all files.</summary>
public sealed class SaveCipher
{
    private const string KeySetting = "saveKey";
    private const string VectorSetting = "saveVector";
    private const string KeyFile = "save.key";
    private const string KeyFileCopy = "save-key.copy";
    private const int Size = 16;

    private readonly byte[] _key;
    private readonly byte[] _vector;
    private readonly HashSet<string> _warned = [];

    // The key files that hold this key, as far as is known.
    private List<string> _known = [];
    private Exception? _unknown;

    // A key from the settings is kept there.
    private bool _isOurs;

    public SaveCipher(byte[] key, byte[] vector)
    {
        if (key.Length != Size || vector.Length != Size)
            throw new ArgumentException($"The save key has {key.Length} bytes and the vector {vector.Length}; both need {Size}");
        (_key, _vector) = (key, vector);
    }

    /// <summary>With the key from the settings, else the one kept beside the saves, else a new one.</summary>
    public static SaveCipher Of(SaveDisk disk, Settings? settings = null)
    {
        if (settings is not null && FromSettings(settings) is { } chosen)
            return chosen;

        // Without its key a save is lost, so there are two copies.
        Exception? unreadable = null;
        var kept = ReadKept(disk.Read, KeyFile, ref unreadable);
        var copy = ReadKept(disk.Read, KeyFileCopy, ref unreadable);
        var both = kept ?? copy ?? RandomNumberGenerator.GetBytes(2 * Size);
        return new(both[..Size], both[Size..])
        {
            _isOurs = true,
            _known = [.. kept is null ? [] : (string[])[KeyFile], .. copy is null || !copy.AsSpan().SequenceEqual(both) ? [] : (string[])[KeyFileCopy]],
            _unknown = kept is null && copy is null ? unreadable : null,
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
        byte[] both = [.. _key, .. _vector];
        foreach (var name in (string[])[KeyFile, KeyFileCopy])
        {
            try
            {
                if (disk.Has(name))
                {
                    if (_known.Contains(name))
                        continue;
                    Exception? unreadable = null;
                    if (ReadKept(disk.Load, name, ref unreadable) is { } other && !other.AsSpan().SequenceEqual(both))
                        throw new InvalidDataException($"Nothing is saved, because {name} now holds another key than this game began with");
                    // Damaged keys stay, too: a patient person may still read the saves with them.
                    FileFunctions.SetAside(disk, name);
                }

                disk.Replace(name, [.. both, .. SHA256.HashData(both)]);
                _known.Add(name);
            }
            catch (Exception error) when (_known.Exists(disk.Has) && FileFunctions.IsExpected(error) && error is not InvalidDataException)
            {
                // One of the two is enough to go on.
                if (_warned.Add(name))
                    Log.Warning($"{name} can't be written, so there is only one copy of the save key: {error.Message}");
            }
        }
    }

    public byte[] Encrypt(byte[] plain)
    {
        using var aes = Start();
        return aes.EncryptCbc(plain, _vector);
    }

    public byte[] Decrypt(byte[] secret)
    {
        using var aes = Start();
        try
        {
            return aes.DecryptCbc(secret, _vector);
        }
        catch (CryptographicException error)
        {
            throw new InvalidDataException("It is damaged, cut short, or encrypted with another key", error);
        }
    }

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
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            unreadable = error;
            return null;
        }
    }

    private Aes Start()
    {
        var aes = Aes.Create();
        aes.Key = _key;
        return aes;
    }
}
