/*
 * Pins the bytes that RecordFormat writes and reads for the save records, which follow the
 * Protocol Buffers wire format. The tables hold hex text; Hex turns encoded bytes into that form
 * and Parse goes the other way. Further tests cover round trips, defaults, unknown fields and
 * damage, where decoding must end in InvalidDataException.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Saves outlive the game's versions: these bytes may never change.</summary>
public class RecordFormatTests
{
    /// <summary>
    /// A number is stored in groups of seven bits, lowest first, with the top bit set while more
    /// follow. -1 is 64 ones: nine full groups make 63, and the last byte holds the one left over.
    /// </summary>
    private const string Minus1 = "FF FF FF FF FF FF FF FF FF 01";
    /// <summary>
    /// The default DateTime, 0001-01-01: field 1 holds -1 in zigzag form as 1, field 2 the unit 15,
    /// kept for the two ends of the range.
    /// </summary>
    private const string Unset = "08 01 10 0F";

    /// <summary>
    /// A tag is the field number times 8 plus the wire type: 0A is field 1 with a length in front,
    /// 10 is field 2 as a number. For the fig that gives 3 bytes of text, then AC 02 = 44 + 2 * 128
    /// = 300. An empty string is written with length 0, while a null one is left out. List elements
    /// get a tag apiece: 28 00 28 02 is [0, 2].
    /// </summary>
    public static TheoryData<object, string> Bytes => new()
    {
        { new SaveData.Item { Name = "Fig", Quantity = 300 }, "0A 03 46 69 67 10 AC 02 20 00" },
        { new SaveData.Item { Charm = "", GivenToSave = [0, 2] }, "10 00 1A 00 20 00 28 00 28 02" },
        { new SaveData.Character { SkillLevels = [3] }, "20 00 28 00 30 00 38 00 58 03 60 00 68 00" },
        { new SaveData.Cell(-1, 0), $"08 {Minus1} 10 00" },
        { new SaveData.Quest { State = QuestState.Option }, $"10 06 18 00 20 00 28 00 30 00 3A 04 {Unset}" },
        { new SaveData.OrvantaAccount(), "28 01 30 00" },
        { new SaveData.DungeonFloor { Rooms = [], VisitedRooms = [5, 0] }, "08 00 20 05 20 00" },
        { new SaveData.Dungeon { Floors = [new() { FloorIndex = 1 }] }, "10 00 18 00 20 00 28 00 32 02 08 01 38 00" },
        { new SaveData.Achievements { Progress = { [AchievementID.Squire] = 0 } }, "0A 04 08 00 10 00" },
        { new SaveData.Goodies { GoodieLevels = { ["Ü"] = 2 } }, "1A 06 0A 02 C3 9C 10 02" },
        { new SaveData.Config { ConfigDictionary = { ["A"] = null } }, "08 00 12 03 0A 01 41" },
        { new SaveData.JsonItem(), "0A 00 12 00" },
        {
            new SaveData.General.InputKey { Type = 1, Hold = true, Category = 2 },
            "08 01 10 00 18 00 28 01 30 02"
        },
        {
            new SaveData.Campaign { FileName = "a", CompatibilityVersion = 34 },
            $"12 29 08 00 12 04 {Unset} 30 00 38 00 60 01 80 01 00 B8 01 00 C8 01 00 D0 01 01 D8 01 00 E2 01 00"
            + " E8 01 00 F2 01 00 9A 02 00 52 01 61 58 22"
        },
        {
            new SaveData.General { SaveGameNames = { [0] = "a" }, Gold = -1, FirstBoot = false },
            $"0A 62 0A 04 {Unset} 12 05 08 00 12 01 61 18 00 20 {Minus1} 4A 04 {Unset} 52 04 {Unset}"
            + " 5D 00 00 80 3F 65 00 00 80 3F 68 00 7A 00 82 01 00 8A 01 04 28 01 30 00 98 01 00 A0 01 00 A8 01 00"
            + " B0 01 00 B8 01 00 C8 01 01 D5 01 00 00 00 3F F0 01 00 98 02 00 A0 02 00 B0 02 00 58 00"
        },
    };

    [Theory]
    [MemberData(nameof(Bytes))]
    public void A_record_has_exactly_these_bytes(object record, string expected) =>
        Assert.Equal(expected, Hex(RecordFormat.Encode(record)));

    /// <summary>
    /// Field 1 is the distance from 1970 in zigzag form, where n becomes 2n and -n becomes 2n - 1.
    /// Field 2 is the unit: days when missing, then 1 to 5 for hours, minutes, seconds,
    /// milliseconds and ticks. 96 B4 02 is 39446, so 2024-01-01 lies 19723 days out. At 1970 itself
    /// both fields are zero and left out.
    /// </summary>
    [Theory]
    [InlineData("0001-01-01", Unset)]
    [InlineData("9999-12-31T23:59:59.9999999", "08 02 10 0F")]
    [InlineData("1970-01-01", "")]
    [InlineData("2024-01-01", "08 96 B4 02")]
    [InlineData("2024-03-01T12:00", "08 E8 FA 39 10 01")]
    [InlineData("1969-12-31T23:59", "08 01 10 02")]
    [InlineData("1970-01-01T00:00:07", "08 0E 10 03")]
    [InlineData("1970-01-01T00:00:00.5", "08 E8 07 10 04")]
    [InlineData("1970-01-01T00:00:00.0000003", "08 06 10 05")]
    public void A_time_takes_the_coarsest_unit_that_fits(string time, string expected)
    {
        var record = new SaveData.DailyDungeonReward { TimeDrawn = DateTime.Parse(time) };
        var bytes = RecordFormat.Encode(record);
        // 12 is field 2, then comes the length; for an empty expectation that is 00, and Trim
        // takes off the blank left behind.
        Assert.Equal($"12 {expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length:X2} {expected}".Trim(), Hex(bytes));
        Assert.Equal(record.TimeDrawn, RecordFormat.Decode<SaveData.DailyDungeonReward>(bytes).TimeDrawn);
    }

    [Fact]
    public void What_is_missing_keeps_its_default_and_zeros_replace_it()
    {
        var missing = RecordFormat.Decode<SaveData.General>([0x0A, 0x00]);
        Assert.Equal((1f, true, true), (missing.MusicVolume, missing.FirstBoot, missing.OrvantaAccount.OptOut));

        // These members default to 1 or true, so leaving zeros out would bring the defaults back
        // on reading.
        var zeros = new SaveData.General { MusicVolume = 0, FirstBoot = false, OrvantaAccount = { OptOut = false } };
        var read = RecordFormat.Decode<SaveData.General>(RecordFormat.Encode(zeros));
        Assert.Equal((0f, false, false), (read.MusicVolume, read.FirstBoot, read.OrvantaAccount.OptOut));
        Assert.Null(RecordFormat.Decode<SaveData.DungeonRoom>(RecordFormat.Encode(new SaveData.DungeonRoom())).NearbyRooms);
    }

    [Fact]
    public void What_came_later_is_written_only_when_it_holds_something()
    {
        var campaign = SampleSaves.Campaign(1);
        var bytes = RecordFormat.Encode(campaign);
        campaign.QuietNights = 1;
        var quiet = RecordFormat.Encode(campaign);
        // Two bytes of tag and one of value; the sample itself leaves the field out at zero.
        Assert.Equal(bytes.Length + 3, quiet.Length);
        Assert.Equal(1, RecordFormat.Decode<SaveData.Campaign>(quiet).QuietNights);
        Assert.All([bytes, quiet], static save => Assert.True(RecordFormat.IsIntact<SaveData.Campaign>(save)));

        // For a while the game wrote this one always: such a save is as good.
        var at = quiet.AsSpan().IndexOf((byte[])[0xB8, 0x03, 0x01]);
        // This makes the value an explicit zero. It passes as intact, although encoding again
        // leaves it out and yields the shorter `bytes`.
        quiet[at + 2] = 0;
        Assert.True(RecordFormat.IsIntact<SaveData.Campaign>(quiet));
        Assert.Equal(bytes, RecordFormat.Encode(RecordFormat.Decode<SaveData.Campaign>(quiet)));
    }

    [Fact]
    public void A_full_campaign_comes_back_the_same()
    {
        var bytes = RecordFormat.Encode(SampleSaves.Campaign(1));
        var read = RecordFormat.Decode<SaveData.Campaign>(bytes);
        Assert.Equal(bytes, RecordFormat.Encode(read));
        // Equal bytes alone would also result if encoding lost a member both times, so a few
        // values are looked at directly.
        Assert.Equal([new(1, 2), new(2, 1)], read.CurrentDungeon?.Floors?[0].Rooms?[0].OwnCells);
        Assert.Equal(("slot-1.sav", 3), (read.FileName, read.PlacesVisited["Place_ThroneRoom"]));
    }

    /// <summary>
    /// The 08 07 at the end is X = 7. The low three bits of an unknown tag tell how much to skip:
    /// AB 06 opens a group, whose 08 01 is not X, and AC 06 closes it.
    /// </summary>
    [Theory]
    [InlineData("50 01 A9 06 01 02 03 04 05 06 07 08 AB 06 08 01 AC 06 08 07")] // a number, 8 bytes, a group
    [InlineData("A2 06 03 01 02 03 AD 06 01 02 03 04 08 07")] // bytes, 4 bytes
    public void Unknown_fields_are_skipped(string bytes) => Assert.Equal(7, RecordFormat.Decode<SaveData.Cell>(Parse(bytes)).X);

    /// <summary>
    /// Among the rows without a note are a tag without its value, a length of 5 with one byte
    /// behind it, a length of -1, a number of eleven bytes where ten are the limit, and a time in
    /// unit 15 that is neither -1 nor 1. The empty input lacks the record itself.
    /// </summary>
    public static TheoryData<string, Func<byte[], object>> Broken => new()
    {
        { "08", RecordFormat.Decode<SaveData.Cell> },
        { "0A 05 41", RecordFormat.Decode<SaveData.Item> },
        { "0A FF FF FF FF FF FF FF FF FF 01", RecordFormat.Decode<SaveData.Item> },
        { "0A 01 FF", RecordFormat.Decode<SaveData.Item> }, // no UTF-8
        { "08 FF FF FF FF FF FF FF FF FF FF 01", RecordFormat.Decode<SaveData.Cell> },
        { "10 07", RecordFormat.Decode<SaveData.Quest> }, // no such state
        { "0A 04 08 22 10 00", RecordFormat.Decode<SaveData.Achievements> }, // no such achievement
        { "0A 02 08 01 0A 02 08 01", RecordFormat.Decode<SaveData.Achievements> }, // twice
        { "1A 02 10 02", RecordFormat.Decode<SaveData.Goodies> }, // without its key
        { "12 04 08 04 10 0F", RecordFormat.Decode<SaveData.DailyDungeonReward> },
        { "12 02 10 06", RecordFormat.Decode<SaveData.DailyDungeonReward> },
        { "12 00", RecordFormat.Decode<SaveData.General> }, // a campaign
        { "58 22 0A 00", RecordFormat.Decode<SaveData.General> }, // the version before the record
        { "0A 00 12 00", RecordFormat.Decode<SaveData.General> }, // both kinds
        { "", RecordFormat.Decode<SaveData.Campaign> },
    };

    [Theory]
    [MemberData(nameof(Broken))]
    public void Damaged_bytes_are_refused(string bytes, Func<byte[], object> decode) =>
        Assert.Throws<InvalidDataException>(() => decode(Parse(bytes)));

    [Fact]
    public void A_record_that_could_not_be_read_back_is_not_written()
    {
        Assert.Throws<InvalidDataException>(() => RecordFormat.Encode(new SaveData.Campaign { Inventory = [null!] }));
        Assert.Throws<InvalidDataException>(() => RecordFormat.Encode(new SaveData.Quest { State = (QuestState)9 }));
    }

    [Fact]
    public void Two_members_with_one_number_are_refused() =>
        Assert.Contains("Muddle.Hat and Muddle.Coat have the same number, 1", Assert.Throws<InvalidOperationException>(static () => RecordFormat.Encode(new Muddle())).Message, StringComparison.Ordinal);

    private static string Hex(byte[] bytes) => string.Join(' ', bytes.Select(b => $"{b:X2}"));

    private static byte[] Parse(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    /// <summary>
    /// The type and member names appear in the expected message, so renaming or reordering them
    /// breaks the test above.
    /// </summary>
    private sealed class Muddle
    {
        [SaveField(1)]
        public int Hat { get; set; }

        [SaveField(1)]
        public int Coat { get; set; }
    }
}
