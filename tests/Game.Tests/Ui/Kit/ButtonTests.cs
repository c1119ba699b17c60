/*
 * Drives buttons through simulated devices and checks what they call and how they look. Most tests
 * use the shared fixture: an open Notes screen whose button is bound to it by method name. The
 * handlers write to Heard, so the order and the arguments of the calls can be compared as a list.
 * Where a test needs a started game, it makes its own and leaves the fixture alone. The test of
 * bound names works on source text instead: it collects names with regular expressions and looks
 * them up by reflection among the component types.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public sealed partial class ButtonTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Notes _notes;
    private readonly SimpleButton _button;

    /// <summary>
    /// xUnit builds the class anew for each test, so Heard starts empty and no change to the button
    /// reaches another test.
    /// </summary>
    public ButtonTests()
    {
        _notes = _game.Open<Notes>();
        // The trailing arguments fill the parameters of Select in order, so an unchanged click is
        // heard as "2 camp".
        _button = _notes.Add(new SimpleButton("Rest_Camp", _notes, nameof(Notes.Select), 2, "camp"));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_buttons_corner_names_the_pads_button_only_while_a_pad_is_held()
    {
        using var game = new TestGame().StartGame();
        var button = new SimpleButton("Alert_Ok");
        KeyTag.AddForPad(button, InputEvents.Action2);
        game.Scene.Root.Add(button.Object);
        game.Frame();
        Assert.Equal("", Sign());
        // The trigger isn't what the tag stands for: using the pad at all is enough to bring the
        // sign, and moving the pointer takes it away again.
        Devices.Current.PushPad(0, PadControl.LeftTrigger, true);
        game.Frame();
        Assert.Equal("[icon_gamepad_x]", Sign());
        Devices.Current.MovePointer(new(9, 3));
        game.Frame();
        Assert.Equal("", Sign());

        string Sign() => string.Concat(button.Object.AllBelow<Label>(hiddenToo: false).Where(static label => label.IsStandIn).Select(static label => label.Text));
    }

    /// <summary>White on yellow can't be read, and the focus must not bring it back.</summary>
    [Fact]
    public void A_yellow_button_has_dark_words()
    {
        using var game = new TestGame().StartGame();
        var button = new SimpleButton("Alert_Ok");
        game.Scene.Root.Add(button.Object);
        Assert.Equal(Skin.Paper, button.Label?.Colour);
        button.ControllerHighlight(true);
        // The look changes while the focus is on. The focus came when the words were Paper, so
        // putting back the colour remembered from then would be wrong here.
        button.Look = ButtonLook.Yellow;
        button.ControllerHighlight(false);
        Assert.Equal(Skin.Ink, button.Label?.Colour);
        button.Look = ButtonLook.Brown;
        Assert.Equal((Skin.Paper, Skin.Outline), (button.Label?.Colour, button.Label?.Outline));
    }

    [Fact]
    public void Clicks_call_the_bound_method_with_its_arguments()
    {
        _game.Press("Rest_Camp");
        var holder = _button.GetDataHolder();
        Assert.Equal(2, holder?.IntParamValue);
        holder?.IntParamValue = 5; // read at the moment of the call
        _game.Press("Rest_Camp");
        Assert.Equal(["2 camp", "5 camp"], _notes.Heard);

        // Setting the click delegate replaces the earlier binding, hence a single holder. No text
        // is given this time, so Select hears 3 and nothing after the space.
        _button.SetClickDelegate(nameof(Notes.Select), _notes, 3);
        Assert.Equal(3, Assert.Single(_button.GetDataHolders()).IntParamValue);
        _button.ControllerClick();
        Assert.Equal("3 ", _notes.Heard[^1]);
        // A name that can't be bound is refused when it is set, not at the first click.
        Assert.Throws<ArgumentException>(() => _button.SetClickDelegate("Destroy", _notes));
    }

    /// <summary>
    /// The limit lies between 0.2 and 0.3 seconds. Without a handler for double clicks, a quick
    /// second click counts as an ordinary one.
    /// </summary>
    [Theory]
    [InlineData(0.2f, true, "click, double")]
    [InlineData(0.3f, true, "click, click")]
    [InlineData(0.2f, false, "click, click")]
    public void The_second_of_two_quick_clicks_is_a_double_click(float pause, bool hasDouble, string heard)
    {
        Clock.Current.Scale = 0; // dialogs pause the game, not the player
        _button.SetClickDelegate(nameof(Notes.Note), _notes, "click");
        if (hasDouble)
            _button.SetDoubleClickDelegate(nameof(Notes.Note), _notes, "double");
        _game.Press("Rest_Camp");
        // Press ends with a frame of its own, which is taken off here so that the clicks lie
        // exactly the pause apart.
        _game.Advance(pause - TestGame.FrameSeconds);
        _game.Press("Rest_Camp");
        Assert.Equal(heard, string.Join(", ", _notes.Heard));
    }

    [Fact]
    public void A_double_click_on_what_then_says_something_else_is_one_click()
    {
        _button.SetClickDelegate(nameof(Notes.Note), _notes, "put on");
        _game.Press("Rest_Camp");
        _button.Text = "Take off";
        // This quick click was meant for the old caption, so it is swallowed. The one after it
        // counts again, although no time was let pass.
        _game.Press("Rest_Camp");
        Assert.Equal(["put on"], _notes.Heard);
        _game.Press("Rest_Camp");
        Assert.Equal(2, _notes.Heard.Count);
    }

    [Fact]
    public void Being_pressed_darkens_it_and_all_colours_come_back()
    {
        var label = _button.Label!;
        var before = label.Colour;
        var devices = Devices.Current;
        devices.MovePointer(devices.Reach("Rest_Camp"));
        devices.PushPointer(PointerButton.Left, true);
        _game.Frame();
        // The sprite goes to a fixed 0.9, the caption to 0.8 of the colour it had.
        Assert.Equal(0.9f, _button.ButtonSprite!.Colour.R, 0.001f);
        Assert.Equal(before.R * 0.8f, label.Colour.R, 0.001f);

        devices.MovePointer(new(200, 100)); // pulled away: fades back
        _game.Advance(0.25f);
        Assert.InRange(_button.ButtonSprite.Colour.R, 0.92f, 0.98f);
        // Hiding ends the fade at once: the full colours are back without another frame.
        _button.Active = false;
        Assert.Equal(1, _button.ButtonSprite.Colour.R, 0.001f);
        Assert.Equal(before.R, label.Colour.R, 0.001f);
        Assert.Empty(_notes.Heard);
    }

    [Fact]
    public void The_focus_colours_the_caption_and_runs_the_enter_and_leave_handlers()
    {
        _button.SetMouseOverEnterDelegate(nameof(Notes.Note), _notes, "enter");
        _button.SetMouseOverLeftDelegate(nameof(Notes.Note), _notes, "leave");
        _button.Label!.Colour = Colour.Black;
        _button.ControllerHighlight(true);
        Assert.Equal(LabelHighlighter.Highlight, _button.Label.Colour);
        Assert.Equal([ButtonLook.Green, Skin.Focus], _button.Object.AllBelow<Sprite>().Select(static sprite => sprite.Picture)); // nothing covers its face
        _button.ControllerHighlight(false);
        Assert.Equal(Colour.Black, _button.Label.Colour);

        _button.Label.Colour = Colour.White;
        // From here on gaining the focus runs the click handler instead of the enter handler, so
        // Heard goes on with "2 camp" and not "enter". Leaving still runs its own handler.
        _button.HoverAsClick = true;
        _button.ControllerHighlight(true);
        _button.ControllerHighlight(false);
        Assert.Equal(Colour.White, _button.Label.Colour); // the colour it had this time
        Assert.Equal(["enter", "leave", "2 camp", "leave"], _notes.Heard);
    }

    [Fact]
    public void Disabled_it_takes_no_click_and_looks_it()
    {
        _button.Look = "Window_Button_RED";
        _button.IsEnabled = false;
        Assert.Equal(_button.DefaultLabelColor, _button.Label!.Colour);
        _button.IsEnabled = true;

        // Greyed out, the caption kept its default colour. Without the grey it must show by a
        // colour of its own that the button is disabled, and lose that colour when enabled.
        _button.GrayscaleWhenDisabled = false;
        _button.IsEnabled = false;
        Assert.Equal(SimpleButton.RgbToColor(145, 81, 78), _button.Label.Colour);
        Assert.Throws<InvalidOperationException>(() => _game.Press("Rest_Camp"));
        _button.IsEnabled = true;
        Assert.Equal(_button.DefaultLabelColor, _button.Label.Colour);
    }

    [Fact]
    public void Tabs_select_themselves_unless_disabled()
    {
        var tab = _notes.Add(new SimpleTab("Tab", _notes, nameof(Notes.Note), "tab") { Position = new(0, 80) });
        _game.Press("Tab");
        Assert.Equal("shop_title_center_selected", tab.Look);
        tab.IsEnabled = false;
        // A disabled tab ignores this and stays selected.
        tab.IsSelected = false;
        Assert.True(tab.IsSelected);
        Assert.Equal(["tab"], _notes.Heard);
    }

    [Fact]
    public void A_failing_handler_is_told_and_the_others_still_run()
    {
        _game.Expected.Add("Notes.Fail failed");
        _button.SetClickDelegate(nameof(Notes.Fail), _notes);
        // SetDelegate adds to the handlers of OnClick, where SetClickDelegate would replace them.
        // So Fail runs first and Slowly has to survive its exception.
        _button.SetDelegate(_button.OnClick, nameof(Notes.Slowly), _notes);
        _game.Press("Rest_Camp");
        _game.Advance(0.2f);
        Assert.Equal(["slowly"], _notes.Heard);
    }

    /// <summary>Buttons are bound by names: each that the game's code binds must lead to a public method of a component.</summary>
    [Fact]
    public void Every_bound_name_is_a_method_that_a_button_can_call()
    {
        var source = Path.Combine(Root(), "src");
        var components = new[] { typeof(GameManager), typeof(SimpleButton) }.SelectMany(static half => half.Assembly.GetTypes()).Where(static type => type.IsSubclassOf(typeof(Component))).ToList();
        var wrong = new List<string>();
        foreach (var file in Directory.EnumerateFiles(source, "*.cs", SearchOption.AllDirectories))
        {
            // Comments are cut out first, so that a binding merely mentioned in one isn't checked.
            foreach (Match match in Binding().Matches(Comment().Replace(File.ReadAllText(file), "")))
            {
                var name = match.Groups["name"].Value;
                // The text doesn't tell which object is the target, so it is enough that some
                // component has a method of this name.
                if (!components.Exists(type => NamedHandler.Find(type, name) is not null))
                    wrong.Add($"{Path.GetRelativePath(source, file)}: \"{name}\" is bound to a button, but no component has such a public method");
            }
        }
        Assert.Empty(wrong);
    }

    // SetClickDelegate(nameof(Camp), ...) and its like; new SimpleButton("Rest_Camp", this, nameof(Camp)) and its like.
    [GeneratedRegex("""(?:Delegate\(\s*(?:\w+,\s*)?|new (?:Simple|Close|Window)\w+\([^;{]*?this,\s*)(?:nameof\((?:\w+\.)*(?<name>\w+)\)|"(?<name>\w+)")""")]
    private static partial Regex Binding();

    [GeneratedRegex("//.*")]
    private static partial Regex Comment();

    /// <summary>
    /// The compiler fills in the path of this source file. Four steps up from its folder (Ui,
    /// Game.Tests, tests, root) lead to the folder that holds src, so moving the file to another
    /// depth means changing the steps.
    /// </summary>
    private static string Root([CallerFilePath] string thisFile = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(thisFile) ?? "", "..", "..", "..", ".."));

    /// <summary>
    /// Handlers are found by name, so they must stay public although the class is private.
    /// </summary>
    private sealed class Notes : Component
    {
        public List<string> Heard { get; } = [];

        public void Select(int index, string what) => Heard.Add($"{index} {what}");

        public void Note(string what) => Heard.Add(what);

        public void Fail() => throw new InvalidOperationException("on purpose");

        /// <summary>
        /// An iterator: nothing in it runs until the game steps it, so "slowly" is heard only if
        /// the button's call is carried on over later frames.
        /// </summary>
        public IEnumerator<Wait> Slowly()
        {
            yield return Wait.Seconds(0.1f);
            Heard.Add("slowly");
        }
    }
}
