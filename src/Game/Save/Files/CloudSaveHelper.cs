using System.Security.Cryptography;

namespace FiveChairs.Game;

/// <summary>All saves of this player as one run of bytes, to be kept elsewhere.</summary>
public static class CloudSaveHelper
{
    /// <summary>The shared save, then the campaigns. What has no file, such as a campaign known only from its copy, is left out.</summary>
    public static List<string> GetFilenames() =>
    [
        SaveManager.SharedFileName,
        .. SaveManager.Instance.SharedSave.SaveGameNames.Keys.Order().Select(SaveManager.FileOf).Where(FileFunctions.Current.Exists),
    ];

    public static byte[] CreateBinaryFileCollection()
    {
        using var stream = new MemoryStream();
        FileFunctions.Current.PackFileCollection(stream, GetFilenames());
        return stream.ToArray();
    }

    /// <summary>Whether every file in it can be read. One by a newer game is an error: nobody here can tell.</summary>
    public static bool ValidateFileCollection(byte[] bytes) => ValidateFileCollection(FileFunctions.Current, bytes);

    /// <summary>The same on another thread, which has no scene to ask for the files.</summary>
    public static bool ValidateFileCollection(FileFunctions files, byte[] bytes)
    {
        try
        {
            files.UnpackFileCollection(new MemoryStream(bytes, writable: false), skipBrokenFiles: false);
            return true;
        }
        catch (FileCollectionException error)
            when (error.Code is FileCollectionException.ErrorCode.StreamCorrupt or FileCollectionException.ErrorCode.FileLengthCorrupt)
        {
            return false;
        }
    }

    public static SaveManager.SaveFileCollection UnpackBinaryFileCollection(byte[] bytes, bool skipBrokenFiles) =>
        FileFunctions.Current.UnpackFileCollection(new MemoryStream(bytes, writable: false), skipBrokenFiles);

    /// <summary>SHA-256, in lower-case digits.</summary>
    public static string ComputeHash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    public static string ByteArrayToString(byte[] bytes) => Convert.ToHexString(bytes);
}
