/*
 * Packs saves into a stream and reads them back without decrypting them on the way out. The layout
 * is a mark, the compatibility version, the number of files, then each file's length and bytes,
 * with numbers as 64-bit integers. Position decides the type: entry 0 is read as the shared save,
 * later ones as campaigns, so the caller's order of names matters. Reading decrypts and decodes
 * each entry, then drops slots from the shared save whose campaign didn't come through.
 */
using System.Text;
using static FiveChairs.Game.FileCollectionException;

namespace FiveChairs.Game;

/// <summary>All saves in one stream, each as it lies on the disk: the shared save, then the campaigns.</summary>
public sealed partial class FileFunctions
{
    private const string PackMark = "quon2 save";
    private const int MostFiles = 1 + SaveManager.CampaignSlotCount;

    /// <summary>Packs the files in this order and closes the stream. After a failure its content is of no use.</summary>
    public void PackFileCollection(Stream oStream, IReadOnlyList<string> filenames)
    {
        if (!oStream.CanWrite)
            throw new FileCollectionException(ErrorCode.CantWriteStream);
        // Disposing the writer closes the stream, even when a file is missing halfway. The check
        // above throws before that and leaves it open.
        using var writer = new BinaryWriter(oStream, Encoding.UTF8);
        writer.Write(PackMark);
        writer.Write((long)SaveData.SaveFile.CompatibilityVersionConst);
        writer.Write((long)filenames.Count);
        foreach (var name in filenames)
        {
            // Load prefers bytes the disk still owes, so a save that waits in memory is packed in
            // its newest state.
            var file = Load(name)
                ?? throw new FileCollectionException(disk.IsThere ? ErrorCode.NoFileFound : ErrorCode.NoDirectoryFound);
            writer.Write((long)file.Length);
            writer.Write(file);
        }
    }

    /// <summary>Reads a packed set into memory; nothing on the disk changes. Needs no scene, so any thread may do it.</summary>
    /// <param name="skipBrokenFiles">Leaves out campaigns that can't be read, instead of failing.</param>
    public SaveManager.SaveFileCollection UnpackFileCollection(Stream iStream, bool skipBrokenFiles)
    {
        if (!iStream.CanRead)
            throw new FileCollectionException(ErrorCode.CantReadStream);
        using var all = new MemoryStream();
        using (iStream)
            iStream.CopyTo(all);
        // CopyTo leaves the position at the end; reading must start at the front.
        all.Position = 0;
        using var reader = new BinaryReader(all, Encoding.UTF8);
        try
        {
            return Unpack(reader, skipBrokenFiles);
        }
        catch (Exception error) when (error is IOException or FormatException)
        {
            // A stream that ends too early lands here as an EndOfStreamException, which is an
            // IOException. Codes thrown inside Unpack pass through unchanged.
            throw new FileCollectionException(ErrorCode.StreamCorrupt, error);
        }
    }

    private SaveManager.SaveFileCollection Unpack(BinaryReader reader, bool skipBrokenFiles)
    {
        if (reader.ReadString() != PackMark)
            throw new FileCollectionException(ErrorCode.StreamCorrupt);
        if (reader.ReadInt64() > SaveData.SaveFile.CompatibilityVersionConst)
            throw new FileCollectionException(ErrorCode.SaveNewerThanGame);
        var count = reader.ReadInt64();
        if (count is < 1 or > MostFiles)
            throw new FileCollectionException(ErrorCode.StreamCorrupt);

        SaveData.General? general = null;
        var campaigns = new List<SaveData.Campaign>();
        for (var i = 0; i < count; i++)
        {
            var length = reader.ReadInt64();
            // Checked before the cast to int and before reading: with 10 bytes left, a length of
            // 11 is refused.
            if (length < 0 || length > reader.BaseStream.Length - reader.BaseStream.Position)
                throw new FileCollectionException(ErrorCode.FileLengthCorrupt);
            var file = reader.ReadBytes((int)length);
            // An empty campaign entry is skipped without an error, even when broken files aren't.
            if (length == 0 && i > 0)
                continue;
            try
            {
                if (i == 0)
                    general = RecordFormat.Decode<SaveData.General>(cipher.Decrypt(file));
                else
                    campaigns.Add(RecordFormat.Decode<SaveData.Campaign>(cipher.Decrypt(file)));
            }
            catch (InvalidDataException error)
            {
                Log.Error($"Save File {i} is corrupt: {error}");
                // Skipping doesn't help a broken shared save: general stays null, and the check
                // after the loop throws.
                if (!skipBrokenFiles)
                    throw new FileCollectionException(ErrorCode.StreamCorrupt, error);
            }
        }

        if (general is null)
            throw new FileCollectionException(ErrorCode.StreamCorrupt);
        // ToList makes a copy, as entries are removed during the loop.
        foreach (var (slot, name) in general.SaveGameNames.ToList())
        {
            if (!campaigns.Exists(campaign => campaign.FileName == name))
                general.SaveGameNames.Remove(slot);
        }

        if (reader.BaseStream.Position < reader.BaseStream.Length)
            Log.Error("End of stream expected");
        return new(general, campaigns);
    }
}
