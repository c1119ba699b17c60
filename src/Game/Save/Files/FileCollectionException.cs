namespace FiveChairs.Game;

/// <summary>A packed set of saves can't be made or read.</summary>
public sealed class FileCollectionException(FileCollectionException.ErrorCode errorCode, Exception? cause = null)
    : Exception(errorCode.ToString(), cause)
{
    public enum ErrorCode
    {
        CantReadStream = 0,
        CantWriteStream = 1,
        SaveNewerThanGame = 2,
        StreamCorrupt = 3,
        FileLengthCorrupt = 4,
        NoDirectoryFound = 5,
        NoFileFound = 6,
    }

    public ErrorCode Code { get; } = errorCode;
}
