using System.Security.Cryptography;

namespace FiveChairs.Game;

/// <summary>All saves of this player as one run of bytes, to be kept elsewhere. Needs no scene, so any thread may use it.</summary>
public static class CloudSaveHelper
{
    /// <summary>The shared save, then the campaigns.</summary>
    public static List<string> GetFilenames(SaveManager.SaveFileCollection saves) =>
        [SaveManager.SharedFileName, .. saves.Campaigns.Select(static campaign => SaveManager.FileOf(campaign.SlotNumber))];

    public static byte[] CreateBinaryFileCollection(FileFunctions files, IReadOnlyList<string> names)
    {
        using var stream = new MemoryStream();
        files.PackFileCollection(stream, names);
        return stream.ToArray();
    }

    /// <summary>Whether every file in it can be read. One by a newer game is an error: nobody here can tell.</summary>
    public static bool ValidateFileCollection(FileFunctions files, byte[] bytes)
    {
        try
        {
            UnpackBinaryFileCollection(files, bytes, skipBrokenFiles: false);
            return true;
        }
        catch (FileCollectionException error)
            when (error.Code is FileCollectionException.ErrorCode.StreamCorrupt or FileCollectionException.ErrorCode.FileLengthCorrupt)
        {
            return false;
        }
    }

    public static SaveManager.SaveFileCollection UnpackBinaryFileCollection(FileFunctions files, byte[] bytes, bool skipBrokenFiles) =>
        files.UnpackFileCollection(new MemoryStream(bytes, writable: false), skipBrokenFiles);

    /// <summary>SHA-256, in lower-case digits.</summary>
    public static string ComputeHash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    public static string ByteArrayToString(byte[] bytes) => Convert.ToHexString(bytes);
}
