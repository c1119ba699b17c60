using System.Security.Cryptography;

namespace FiveChairs.Game;

/// <summary>
/// Encrypts saves (AES-128, CBC), with one key and vector for all files. Those whose key came along from another computer are
/// opened with it.
/// </summary>
public sealed partial class SaveCipher
{
    private const int Size = 16;

    // Each is a key and its vector. The first encrypts.
    private readonly List<byte[]> _keys;

    public SaveCipher(byte[] key, byte[] vector)
        : this([[.. key, .. vector]])
    {
        if (key.Length != Size || vector.Length != Size)
            throw new ArgumentException($"The save key has {key.Length} bytes and the vector {vector.Length}; both need {Size}");
    }

    private SaveCipher(List<byte[]> keys) => _keys = keys;

    public byte[] Encrypt(byte[] plain)
    {
        using var aes = Start(_keys[0]);
        return aes.EncryptCbc(plain, VectorOf(_keys[0]));
    }

    public byte[] Decrypt(byte[] secret)
    {
        var key = KeyOf(secret) ?? _keys[0];
        using var aes = Start(key);
        try
        {
            return aes.DecryptCbc(secret, VectorOf(key));
        }
        catch (CryptographicException error)
        {
            throw new InvalidDataException("It is damaged, cut short, or encrypted with another key", error);
        }
    }

    /// <summary>
    /// Whether this can be a whole save whose key isn't here. One that is damaged at its beginning looks the same, unless there
    /// are only zeros, as a power cut leaves them.
    /// </summary>
    public bool LacksKeyOf(byte[] secret) =>
        secret.Length > 0 && secret.Length % Size == 0 && secret.AsSpan(0, Size).ContainsAnyExcept((byte)0) && KeyOf(secret) is null;

    private static Aes Start(byte[] key)
    {
        var aes = Aes.Create();
        aes.Key = key[..Size];
        return aes;
    }

    private static ReadOnlySpan<byte> VectorOf(byte[] key) => key.AsSpan(Size);

    // The right one shows a save's beginning in the first block.
    private byte[]? KeyOf(byte[] secret) => secret.Length < Size ? null : _keys.Find(key =>
    {
        using var aes = Start(key);
        return RecordFormat.IsBeginning(aes.DecryptCbc(secret.AsSpan(0, Size), VectorOf(key), PaddingMode.None));
    });
}
