/*
 * Bakes small drawings into an atlas in a temporary folder and reads the result back from disk to
 * check it. The constructor lays down the three lists in art and one square picture. A test then
 * adds or overwrites source files, calls Bake, and looks at sprites, pages or names. Bakes within
 * one test share the output and cache folders, so a second Bake shows what is kept and what is
 * made anew.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace FiveChairs.Baker.Tests;

public sealed class AtlasBakerTests : IDisposable
{
    /// <summary>
    /// The test framework builds a new instance for each test case, so no case sees the pictures,
    /// output or cache of another.
    /// </summary>
    private readonly string content = Directory.CreateTempSubdirectory("baker").FullName;

    public AtlasBakerTests()
    {
        // A line names a folder and its pixels a unit, here 2, so a shape 20 units wide becomes 40
        // pixels. The words after it decide how sprites are spread over pages and which extra ones
        // a picture yields.
        Write("art/folders.txt", "things 2 together\nfigures 2 apart\nlayers 2 apart layers small");
        Write("art/variants.txt", "");
        Write("art/menu.txt", "");
        // The square is there in every test, so it counts in the list of names and in the number
        // of pages.
        Picture("things/square");
    }

    private string Output => Path.Combine(content, "out");

    public void Dispose() => Directory.Delete(content, true);

    /// <summary>
    /// The picture is 40 by 30 units, but its ink is only the rectangle from 10,5 to 30,15. Size
    /// must keep the whole picture, while Offset and Extent tell where the ink was: 10,5 and 20 by
    /// 10.
    /// </summary>
    [Fact]
    public void Sprite_keeps_its_place_when_empty_sides_are_cut_off()
    {
        Bake();

        var square = Find("square");
        Assert.Equal((40, 30, 2f), (square.Size.X, square.Size.Y, square.Density));
        Assert.Equal((new Vector2(10, 5), new Vector2(20, 10)), (square.Offset, square.Extent));

        var pixels = new byte[square.Page.Bytes];
        square.Page.ReadPixels(pixels);
        // At 2 pixels a unit the ink is 40 by 20 pixels, so its middle lies 20 right and 10 down
        // from the sprite's corner on the page. Each pixel takes four bytes, hence the factor.
        var middle = ((((square.Y + 10) * square.Page.Width) + square.X + 20) * 4)..;
        Assert.Equal([0xc9, 0x44, 0x3f, 0xff], pixels[middle][..4]);
    }

    /// <summary>
    /// The coat gives four sprites because its folder line asks for layers and small. In items.json
    /// only square-violet joins a picture that exists with a known colour; the other two yield
    /// neither a sprite nor a problem.
    /// </summary>
    [Fact]
    public void Names_come_from_files_variants_states_and_the_colours_in_use()
    {
        Picture("layers/coat");
        Picture("figures/button", "<g id=\"dot\" for=\"pressed\"/>");
        Write("art/variants.txt", "# a remark\nbrick = square main:ember\nboth = square+button\nbutton_down = button frame=pressed");
        Write("items/items.json", """[ { "image": "square-violet" }, { "image": "square-nocolour" }, { "image": "circle-red" } ]""");

        Bake();

        Assert.Equal(
            ["both", "both-pressed", "brick", "button", "button-pressed", "button_down", "coat-edge", "coat-fill", "coat-small-edge", "coat-small-fill", "square", "square-violet"],
            Atlas.Read(Output).Names);
        // button_down is the button held in its pressed state. It gets a name of its own but no
        // states, so the list has no button_down-pressed.
        Assert.Equal(Find("button").Page, Find("button_down").Page);
    }

    /// <summary>
    /// The menu names brick, which is drawn just like square, so square has to come along to the
    /// same page. The blue circle and the button at rest aren't shown in the menu and stay
    /// elsewhere.
    /// </summary>
    [Fact]
    public void What_the_menu_shows_lies_apart_with_all_that_looks_the_same()
    {
        Picture("things/circle", colour: "blue");
        Picture("figures/button", "<g id=\"dot\" for=\"pressed\"><polygon r=\"0\" fill=\"$ink\" points=\"1,1 9,1 9,9\"/></g>", "gold");
        Write("art/variants.txt", "brick = square");
        Write("art/menu.txt", "brick # a remark\nbutton-pressed");

        Bake();

        Assert.Equal(Find("brick").Page, Find("button-pressed").Page);
        Assert.Equal(Find("brick").Page, Find("square").Page);
        Assert.NotEqual(Find("brick").Page, Find("circle").Page);
        Assert.NotEqual(Find("brick").Page, Find("button").Page);
    }

    [Fact]
    public void Moves_of_a_fighter_lie_apart_from_its_rest()
    {
        // Each frame's polygon ends one unit further right than the one before, at 9, 10, 11 and
        // 12, so that no two frames look the same and share a place for that reason.
        Picture("figures/troll", string.Concat(((string[])["idle-1", "idle-2", "attack-1", "hurt-1"]).Select((frame, i) =>
            $"<g id=\"{frame}\" for=\"{frame}\"><polygon r=\"0\" fill=\"$ink\" points=\"1,1 {9 + i},1 9,9\"/></g>")));

        Bake();

        Assert.Equal(Find("troll").Page, Find("troll-idle-2").Page);
        Assert.NotEqual(Find("troll").Page, Find("troll-attack-1").Page);
        // The picture has no blank-1 frame; the baker adds it, and it must lie with the hurt
        // frame.
        Assert.Equal(Find("troll-hurt-1").Page, Find("troll-blank-1").Page);
    }

    /// <summary>
    /// The wing reaches further left than the body, so bat-flying is cut off at another column than
    /// bat. Grain counted from the sprite's corner instead of the picture's would differ between
    /// the two.
    /// </summary>
    [Fact]
    public void Paper_has_its_grain_wherever_the_picture_lies()
    {
        Write("art/figures/bat.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 60" finish="standee">
              <g id="body"><polygon r="0" fill="$red" points="25,5 50,5 50,55 25,55"/></g>
              <g id="wing" for="flying"><polygon r="0" fill="$red" points="10,20 30,20 30,30 10,30"/></g>
            </svg>
            """);
        Bake();
        var (packed, flying) = (Colours("bat"), Colours("bat-flying"));

        // Naming the bat in the menu moves it to a quick page, so the second bake shows whether
        // its new place changes the grain.
        Write("art/menu.txt", "bat");
        Bake();

        Assert.True(Find("bat").Page.IsQuick);
        Assert.Equal(packed, Colours("bat"));
        // Without this, a plain red strip with no grain would pass the comparisons too.
        Assert.True(packed.Distinct().Count() > 5);
        Assert.Equal(packed, flying); // else it would flicker when it moves

        // A strip of the body, far from its edges.
        List<uint> Colours(string name)
        {
            var sprite = Find(name);
            var pixels = MemoryMarshal.Cast<byte, uint>(sprite.ReadPixels()).ToArray();
            // Starts at 35,8 in the picture's units and turns it into the sprite's own pixels by
            // taking off what was cut away. Ten rows of 20 pixels cover 10 by 5 units, inside the
            // body and clear of the wing.
            var (left, top) = ((int)((35 - sprite.Offset.X) * sprite.Density), (int)((8 - sprite.Offset.Y) * sprite.Density));
            return [.. Enumerable.Range(0, 200).Select(i => pixels[((top + (i / 20)) * sprite.Width) + left + (i % 20)])];
        }
    }

    /// <summary>
    /// The ghost's only shape belongs to the seen state, so at rest there is no ink to cut around.
    /// The sprite must still exist, as a single pixel.
    /// </summary>
    [Theory]
    [InlineData("flat")]
    [InlineData("standee")]
    public void Figure_may_show_nothing_in_some_state(string finish)
    {
        Write("art/things/ghost.svg", $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 30" finish="{finish}">
              <g id="all" for="seen"><polygon fill="$red" points="10,5 30,5 30,15 10,15"/></g>
            </svg>
            """);

        Bake();

        Assert.Equal((1, 1), (Find("ghost").Width, Find("ghost").Height));
        Assert.True(Find("ghost-seen").Width > 1);
    }

    [Fact]
    public void Only_what_changed_is_made_anew()
    {
        Picture("figures/button");
        Bake();
        var before = Pages();

        Picture("figures/button", colour: "blue");
        Bake();

        var after = Pages();
        // Square and button lie on two pages. Two files afterwards mean the button's old page is
        // gone, and one in common means the square's wasn't written again.
        Assert.Equal(2, after.Count);
        Assert.Single(after.Intersect(before));
    }

    [Theory]
    [InlineData("art/variants.txt", "\nbrick square", 2, "must be: name = ")]
    [InlineData("art/variants.txt", "brick = circle", 1, "there is no picture \"circle.svg\"")]
    [InlineData("art/variants.txt", "square = square", 1, "the name \"square\" is taken")]
    [InlineData("art/variants.txt", "brick = square main:pink", 1, "colour \"$main\"")]
    [InlineData("art/variants.txt", "brick = square sail:red", 1, "nothing in the picture has the colour \"sail\"")]
    [InlineData("art/folders.txt", "things two together", 1, "must be: folder, pixels a unit")]
    [InlineData("art/menu.txt", "square\nbrick", 2, "there is no sprite \"brick\"")]
    [InlineData("art/things/broken.svg", "<svg", 0, "")]
    public void Problem_is_told_by_file_and_line_and_leaves_the_atlas_alone(string file, string text, int line, string message)
    {
        Bake();
        var before = Pages();
        Write(file, text);

        // Calls the baker directly, since the Bake helper fails on any problem.
        var problem = new AtlasBaker(Path.Combine(content, "art"), Output, Path.Combine(content, "cache")).Bake()[0];

        Assert.Equal((Path.Combine(content, file), line), (problem.File, problem.Line));
        Assert.Contains(message, problem.Message);
        Assert.Equal(before, Pages());
    }

    /// <summary>
    /// The baker returns its problems instead of throwing them, so an empty answer means success.
    /// </summary>
    private void Bake() => Assert.Empty(new AtlasBaker(Path.Combine(content, "art"), Output, Path.Combine(content, "cache")).Bake());

    /// <summary>
    /// Reads the atlas from disk on each call, so it shows the latest bake. Sprites found before an
    /// earlier bake don't change.
    /// </summary>
    private SpriteData Find(string name) => Atlas.Read(Output).Find(name) ?? throw new InvalidDataException($"no sprite {name}");

    /// <summary>
    /// Path and time together tell a page that was left alone from one written again under the same
    /// name.
    /// </summary>
    private HashSet<(string, DateTime)> Pages() =>
        [.. Directory.EnumerateFiles(Output, "*.page").Select(f => (f, File.GetLastWriteTimeUtc(f)))];

    /// <summary>
    /// Draws the same rectangle in the given colour. Whatever is in more goes behind it, as further
    /// groups for states.
    /// </summary>
    private void Picture(string name, string more = "", string colour = "red") => Write($"art/{name}.svg", $"""
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 30" finish="flat" vars="main:{colour}">
          <g id="all"><polygon r="0" fill="$main" points="10,5 30,5 30,15 10,15"/></g>{more}
        </svg>
        """);

    private void Write(string file, string text)
    {
        var path = Path.Combine(content, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path) ?? content);
        File.WriteAllText(path, text);
    }
}
