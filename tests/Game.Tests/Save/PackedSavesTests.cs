/*
 * Packs save files from a MemoryDisk into one stream, takes them out again and checks what damage
 * to the stream leads to. The constructor stores campaigns for slots 0 and 1 and a shared save
 * that names both, so tests start from the same three files. Pack and Unpack hide the streams, and
 * Fault gives the error code of a strict unpack, which must throw.
 */
using System.Buffers.Binary;
using static FiveChairs.Game.FileCollectionException;

namespace FiveChairs.Game.Tests;

public sealed class PackedSavesTests : IDisposable
{
    // Behind the mark and its length.
    private const int Version = 11;
    /// <summary>
    /// The version is an eight-byte number at 11, which puts the count at 11 + 8 = 19 and the first
    /// file's length at 27.
    /// </summary>
    private const int Count = 19;
    private const int FirstLength = 27;

    private readonly TestGame _game = new() { Expected = { "is corrupt", "End of stream expected" } };
    private readonly FileFunctions _files;
    private readonly MemoryDisk _disk = new();

    public PackedSavesTests()
    {
        var saves = _game.AddSaves(_disk);
        _files = FileFunctions.Current;
        for (var slot = 0; slot < 2; slot++)
        {
            _files.SaveToDisk(SampleSaves.Campaign(slot));
            saves.SharedSave.SaveGameNames[slot] = SaveManager.FileOf(slot);
        }

        saves.ReallySaveSharedToDisk();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_stream_has_exactly_these_bytes()
    {
        var file = _disk.Files["shared.sav"];
        var length = BitConverter.GetBytes((long)file.Length);
        // The text has ten bytes, hence the 10 before it; version 34, one file, its length and its
        // bytes follow, with numbers lowest byte first.
        Assert.Equal([10, .. "quon2 save"u8, 34, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, .. length, .. file], Pack("shared.sav"));
        Assert.Empty(Unpack(Pack("shared.sav"), skip: false).Campaigns);
        Assert.Equal(ErrorCode.NoFileFound, Assert.Throws<FileCollectionException>(() => Pack("slot-2.sav")).Code);
    }

    [Fact]
    public void A_broken_campaign_is_left_out_with_its_slot()
    {
        _disk.Files["slot-0.sav"] = new byte[32];
        var packed = Pack("shared.sav", "slot-0.sav", "slot-1.sav");
        // Broken files are skipped here, and the extra byte at the end is tolerated too.
        var read = Unpack([.. packed, 0], skip: true);
        Assert.Equal(["slot-1.sav"], read.Campaigns.Select(campaign => campaign.FileName));
        Assert.Equal([1], read.General.SaveGameNames.Keys);
        Assert.Equal(ErrorCode.StreamCorrupt, Fault(packed));
    }

    /// <summary>
    /// A row writes eight bytes over an intact stream of three files. Position 3 hits the text, up
    /// to byte 10; 35 is one above the version written; 5 and 4 exceed the three files there are.
    /// </summary>
    [Theory]
    [InlineData(3, 0, ErrorCode.StreamCorrupt)]
    [InlineData(Version, 35, ErrorCode.SaveNewerThanGame)]
    [InlineData(Count, 0, ErrorCode.StreamCorrupt)]
    [InlineData(Count, 5, ErrorCode.StreamCorrupt)]
    [InlineData(Count, 4, ErrorCode.StreamCorrupt)] // more than there are
    [InlineData(FirstLength, -1, ErrorCode.FileLengthCorrupt)]
    [InlineData(FirstLength, long.MaxValue, ErrorCode.FileLengthCorrupt)]
    [InlineData(FirstLength, 0, ErrorCode.StreamCorrupt)]
    public void Damage_has_a_name(int position, long value, ErrorCode expected)
    {
        var packed = Pack("shared.sav", "slot-0.sav", "slot-1.sav");
        BinaryPrimitives.WriteInt64LittleEndian(packed.AsSpan(position), value);
        Assert.Equal(expected, Fault(packed));
    }

    [Fact]
    public void All_saves_travel_together()
    {
        var names = CloudSaveHelper.GetFilenames(new(new(), [SampleSaves.Campaign(0)]));
        var bytes = CloudSaveHelper.CreateBinaryFileCollection(_files, names);
        // The shared save on the disk names slots 0 and 1, but only slot 0 was packed, so the
        // other name is dropped.
        Assert.Equal([0], CloudSaveHelper.UnpackBinaryFileCollection(_files, bytes, skipBrokenFiles: false).General.SaveGameNames.Keys);
        Assert.True(CloudSaveHelper.ValidateFileCollection(_files, bytes));
        Assert.False(CloudSaveHelper.ValidateFileCollection(_files, bytes[..^20]));
        Assert.Equal("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad", CloudSaveHelper.ComputeHash("abc"u8.ToArray()));
    }

    private ErrorCode Fault(byte[] packed) => Assert.Throws<FileCollectionException>(() => Unpack(packed, skip: false)).Code;

    private byte[] Pack(params string[] names)
    {
        var stream = new MemoryStream();
        _files.PackFileCollection(stream, names);
        return stream.ToArray();
    }

    private SaveManager.SaveFileCollection Unpack(byte[] packed, bool skip) => _files.UnpackFileCollection(new MemoryStream(packed), skip);
}
