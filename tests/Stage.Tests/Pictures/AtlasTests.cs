/*
 * Checks that sprite indexes and pixel pages written to disk are read back unchanged, and that
 * damaged ones are reported as InvalidDataException. AtlasIndex.Write and Atlas.Read handle the
 * index, while AtlasPage writes and reads the pixels of a page. The tests that need files work in
 * a temporary folder, which Dispose deletes with all it holds; xUnit makes a new instance for each
 * case, so no case sees the files of another.
 */
using System.Numerics;

namespace FiveChairs.Stage.Tests;

public sealed class AtlasTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("atlas").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void What_the_builder_writes_the_game_reads()
    {
        var page = new AtlasPage(Path.Combine(folder, "ui.page"), 64, 32);
        SpriteData[] sprites =
        [
            new("bat", page, 1, 2, 30, 20, new(9.5f, 6), new(-0.25f, 1), 3),
            new("button", page, 32, 0, 32, 32, new(10, 10), new(0, 0), 2.1f, new(4, 3, 2, 1.5f)),
        ];
        AtlasIndex.Write(folder, sprites);

        var atlas = Atlas.Read(folder);

        // Compares by value and in order. One sprite leaves out the last argument and the other
        // gives it, so both forms must survive the trip.
        Assert.Equal(sprites, atlas.Names.Select(atlas.Find));
        Assert.Null(atlas.Find("bird"));
    }

    [Fact]
    public void Frames_come_in_the_order_of_their_numbers()
    {
        var page = new AtlasPage("", 1, 1);
        // Only a whole number after the prefix makes a frame. "bat-idle-old-1" is no frame of
        // "bat-idle", and 10 comes after 2, which sorting as text would turn round.
        string[] names = ["bat", "bat-idle-10", "bat-idle-2", "bat-idle-1", "bat-idle-old", "bat-idle-old-1", "bat-attack-1", "bat01", "bat02", "bats-idle-3"];
        var atlas = new Atlas(names.Select(n => new SpriteData(n, page, 0, 0, 1, 1, Vector2.One, default, 1)));

        Assert.Equal(["bat-idle-1", "bat-idle-2", "bat-idle-10"], atlas.Frames("bat-idle").Select(s => s.Name));
        Assert.Equal(["bat-idle-1", "bat-idle-2", "bat-idle-10"], atlas.Frames("bat-idle-").Select(s => s.Name));
        Assert.Equal(["bat01", "bat02"], atlas.Frames("bat").Select(s => s.Name));
        Assert.Empty(atlas.Frames("bird"));
    }

    /// <summary>
    /// In turn: a sprite before any page, a page without its height, a path that leads out of the
    /// folder, eight numbers instead of nine, a word among the numbers, and a sprite that sticks
    /// out of its page, as 60 + 5 is more than 64.
    /// </summary>
    [Theory]
    [InlineData("bat 0 0 1 1 1 1 0 0 3", 1, "page file width height")]
    [InlineData("page ui.page 64", 1, "page file width height")]
    [InlineData("page ../../ui.page 64 32", 1, "page file width height")]
    [InlineData("page ui.page 64 32\nbat 0 0 1 1 1 1 0 0", 2, "9 numbers")]
    [InlineData("page ui.page 64 32\nbat 0 0 1 one 1 1 0 0 3", 2, "9 numbers")]
    [InlineData("page ui.page 64 32\nbat 60 0 5 1 1 1 0 0 3", 2, "9 numbers")]
    public void Broken_index_is_told_by_line(string text, int line, string right)
    {
        File.WriteAllText(Path.Combine(folder, AtlasIndex.FileName), text);

        var error = Assert.Throws<InvalidDataException>(() => Atlas.Read(folder));

        Assert.Contains($"{AtlasIndex.FileName}({line}): \"{text.Split('\n')[line - 1]}\"", error.Message);
        Assert.Contains(right, error.Message);
    }

    [Fact]
    public void Missing_index_says_how_to_get_one() =>
        Assert.Contains("building the program", Assert.Throws<InvalidDataException>(() => Atlas.Read(folder)).Message);

    [Theory]
    [InlineData("ui.page")]
    [InlineData("ui.quick.page")]
    public void Page_holds_its_pixels_or_says_that_it_is_damaged(string file)
    {
        var page = new AtlasPage(Path.Combine(folder, file), 3, 1);
        byte[] pixels = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];
        page.WritePixels(pixels, []);

        var read = new byte[page.Bytes];
        page.ReadPixels(read);
        Assert.Equal(pixels, read);

        // The file holds one row of 12 bytes, but this page claims two rows and wants 24, so
        // reading has to run out of data.
        var taller = page with { Height = 2 };
        Assert.Contains($"{file}: broken off", Assert.Throws<InvalidDataException>(() => taller.ReadPixels(new byte[taller.Bytes])).Message);
    }

    [Fact]
    public void Damaged_page_says_so_wherever_it_was_hit()
    {
        var page = new AtlasPage(Path.Combine(folder, "ui.page"), 60, 40);
        byte[] pixels = [.. Enumerable.Range(0, page.Bytes).Select(i => (byte)(i * i / 7))];
        page.WritePixels(pixels, [new(1, 2, 3, 4, 0, 0, 3)]);
        var whole = File.ReadAllBytes(page.File);
        // Turns over one byte at a time, each time in a fresh copy. Damage may go unnoticed, but
        // if it is noticed, no other type of exception may get out.
        for (var i = 0; i < whole.Length; i += 3)
        {
            byte[] hit = [.. whole];
            hit[i] ^= 0xFF;
            File.WriteAllBytes(page.File, hit);
            if (Record.Exception(() => page.ReadPixels(new byte[page.Bytes])) is { } error)
                Assert.IsType<InvalidDataException>(error);
        }
    }

    [Fact]
    public void Grain_lies_only_on_what_lets_nothing_through_and_is_the_same_however_a_page_is_read()
    {
        var page = new AtlasPage(Path.Combine(folder, "ui.page"), 70, 50);
        var quick = page with { File = Path.Combine(folder, "ui.quick.page") };
        // Every fourth byte is alpha. It is 255 except in column 20, where 254 is just enough to
        // let something through; the colours are 200 throughout.
        byte[] pixels = [.. Enumerable.Range(0, page.Bytes).Select(i => (byte)(i % 4 == 3 && i / 4 % page.Width == 20 ? 254 : i % 4 == 3 ? 255 : 200))];
        Grain grain = new(5, 7, 61, 30, 250, 3, 3); // over the seam of its tile
        // Both pages get copies, so pixels stays a clean reference whatever writing does to its
        // argument.
        page.WritePixels([.. pixels], [grain]);
        quick.WritePixels([.. pixels], [grain]);

        var read = new byte[page.Bytes];
        page.ReadPixels(read);

        var same = new byte[page.Bytes];
        quick.ReadPixels(same);
        Assert.Equal(same, read);
        var buffer = new byte[page.Width * 4 * 9];
        // The buffer has room for 9 of the 50 rows and is used again for each portion. The range
        // on the array copies, so a portion is kept before the next one overwrites it.
        Assert.Equal(read, page.ReadRows(buffer).SelectMany(rows => buffer[..(rows.Count * page.Width * 4)]));
        var changed = Enumerable.Range(0, page.Width * page.Height).Where(i => !read.AsSpan(i * 4, 4).SequenceEqual(pixels.AsSpan(i * 4, 4))).ToList();
        Assert.True(changed.Count > grain.Width * grain.Height / 2);
        // The grain starts at (5, 7) and is 61 by 30, which gives columns 5 to 65 and rows 7 to
        // 36, without column 20.
        Assert.All(changed, i => Assert.True(i % page.Width is >= 5 and < 66 and not 20 && i / page.Width is >= 7 and < 37));
        Assert.All(read, (colour, i) => Assert.InRange(colour, i % 4 == 3 ? 254 : 190, i % 4 == 3 ? 255 : 210));
    }
}
