/*
 * Builds set-ups inside the test process with the real font, pictures and texts, moves their time
 * on by hand and then examines widgets instead of pixels. OpenScene has to come first, because the
 * checks reach the scene through static members such as Scene.Current and
 * ControllerSelector.Instance. SmallTexts and CutTexts go through the labels that Written finds in
 * view and return a message for each bad one, so an empty result is a pass. ExploreKeys and
 * CutTextsBesideFocus move the focus themselves, so their order within a test matters.
 */
using System.Numerics;
using FiveChairs.Game;
using FiveChairs.Screens;

namespace FiveChairs.Window.Tests;

/// <summary>Opens every set-up with the real letters and pictures, as a small window shows them, and looks for what can't be read or found.</summary>
public sealed class EveryScreenTests
{
    private const float Seconds = 4; // by then all have unfolded
    private const float FrameSeconds = 1 / 60f;
    private const float WindowHeight = 720;
    private const float LeastCapital = 11; // pixels
    private const float CapitalHeight = 0.7f; // of the font size

    /// <summary>
    /// Centred on the origin, so scene positions run to both sides of zero.
    /// </summary>
    private static readonly Rect Canvas = Rect.Around(default, new(Units.Width, Units.Height));
    /// <summary>
    /// Takes the game's content from the build that matches this one: tests running in
    /// Window.Tests/debug look in Window/debug/content beside it.
    /// </summary>
    private static readonly string Content = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../Window", new DirectoryInfo(AppContext.BaseDirectory).Name, "content"));
    private static readonly Atlas Pictures = Atlas.Read(Path.Combine(Content, "art"));
    private static readonly TextFolder Words = new(Path.Combine(Content, "texts"));

    // The language with the longest words, and the one with the widest letters.
    public static MatrixTheoryData<string, string> Scenes => new([.. Setups.Names.Where(static name => name is not ("empty" or "crowd"))], ["de", "ja"]);

    [Theory]
    [MemberData(nameof(Scenes))]
    public void What_is_written_can_be_read_and_all_that_keys_can_press_is_reached_and_marked(string name, string language)
    {
        using var scene = new OpenScene(name, language);
        Assert.Empty(SmallTexts());
        Assert.Empty(CutTexts());
        // Moves the focus about but puts it back on the button where it began, so the check for
        // the focus mark below still sees the first selection.
        var (outOfReach, withoutWayBack) = ExploreKeys();
        Assert.Empty(outOfReach.Select(static button => $"no arrow leads to {button} \"{button.Text}\""));
        if (!IsFocusLeftBehind(name))
            Assert.Empty(withoutWayBack.Select(static button => $"no arrow leads back from {button} \"{button.Text}\""));
        if (ControllerSelector.Instance.CurrentSelection is { } focused && !IsMarkedOtherwise(name))
            Assert.True(Seen<Sprite>().Any(static sprite => sprite.Picture == Skin.Focus), $"{focused} has the focus, and nothing shows it");
        // Has to stay last, as it leaves the focus on the last button it visited.
        Assert.Empty(CutTextsBesideFocus());
    }

    public static TheoryData<string> Languages => [.. Language.All.Select(static language => language.Column)];

    [Theory]
    [MemberData(nameof(Languages))]
    public void All_that_a_skill_does_can_be_read_beside_the_commands(string language)
    {
        using var scene = new OpenScene("battle-menu", language);
        var menu = Scene.Current.Find<PlayerBattleScreen>()!; // the scene shows it
        var member = menu.ActivePlayer!;
        foreach (var type in GameLibrary.Instance.PlayerClasses)
        {
            // The same member takes on the skills of one class after another. They are copies, so
            // setting caster and level leaves the library as it was.
            member.Skills.Clear();
            member.Skills.AddRange(type.Skills.Select(static skill => skill.Copy()));
            member.Skills.ForEach(skill => (skill.Caster, skill.LearntLevel) = (member, 9));
            menu.UpdateButtonLayout();
            var text = menu.Object.FindBelow<CommandText>()!;
            foreach (var skill in member.Skills.Where(static skill => skill.IsActivable))
            {
                text.Show(skill.SkillName, skill.DescriptionInFight, "[icon_energy]120");
                Assert.Empty(SmallTexts());
                // One label has to hold the whole description and have room for it. The markup is
                // stripped because PlainText has none.
                Assert.Contains(text.Object.AllBelow<Label>(), label => label.Fits && label.PlainText == Markup.Strip(skill.DescriptionInFight));
            }
        }
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void Every_page_of_the_bestiary_can_be_read(string language)
    {
        using var scene = new OpenScene("bestiary-full", language);
        var book = ScreenHelper.Instance.GetScreen<MonsterManualScreen>()!; // the scene shows it
        foreach (var entry in MonsterManual.Current!.Entries.Where(static entry => entry.Monster is MonsterCharacter { ShowInMonsterManual: true })) // the scene has one
        {
            // Set before Init, so that the page is laid out with the count at its limit.
            entry.KillCount = MonsterManual.TopLimit;
            book.Init(entry.SimpleName);
            Assert.Empty(SmallTexts().Concat(CutTexts()));
        }

        book.OpenIndex();
        for (var page = 0; page < 4; page++) // ten levels each
        {
            Assert.Empty(SmallTexts().Concat(CutTexts()));
            book.NextPage();
        }
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void All_that_a_piece_of_furniture_does_can_be_read_in_its_shop(string language)
    {
        using var scene = new OpenScene("furniture", language);
        var shop = ScreenHelper.Instance.GetScreen<GoodieShopScreen>()!; // the scene shows it
        foreach (var piece in GameLibrary.Instance.Goodies.Where(static piece => !piece.IsPlaceholder))
        {
            SaveManager.Instance.SharedSave.Goodies.GoodieLevels[piece.Name] = 1; // there is a next one to tell about
            shop.LookAt(piece);
            Assert.Empty(SmallTexts().Concat(CutTexts()));
        }
    }

    // On the map by a ring around the place.
    private static bool IsMarkedOtherwise(string name) => IsFocusLeftBehind(name) || ScreenHelper.Instance.CurrentPanelState == PanelStates.Map;

    // Whoever scrolls a list with the mouse.
    private static bool IsFocusLeftBehind(string name) => name == "stash-crowd";

    // Goes every way from every button that it comes to, and ends where it began.
    private static (List<SimpleButton> OutOfReach, List<SimpleButton> WithoutWayBack) ExploreKeys()
    {
        var focus = ControllerSelector.Instance;
        // A set-up without a focus has nothing to explore and passes with two empty lists.
        if (focus.CurrentSelection is not { } first)
            return ([], []);
        var buttons = focus.Buttons;
        focus.GoOn();
        HashSet<SimpleButton> reached = [first];
        List<(SimpleButton From, SimpleButton To)> steps = [];
        Queue<SimpleButton> next = new(reached);
        Explore();
        // Some things bring a button of their own, which is there for whoever comes from them.
        GoTo(first);
        // Queues known buttons for a second round, after the focus was back at the first one.
        // Steps may be noted twice, which does no harm as the list is only searched.
        reached.Where(static button => !button.HoverAsClick).ToList().ForEach(next.Enqueue);
        Explore();
        GoTo(first);

        HashSet<SimpleButton> leadBack = [first];
        // Works backwards from the first button. With steps A to B, B to C and C to A, it adds C
        // and then B; a D that is reached from B but has no step out stays missing and is
        // reported. When no step fits, Find returns a default pair whose From is null, which ends
        // the loop.
        while (steps.Find(step => leadBack.Contains(step.To) && !leadBack.Contains(step.From)).From is { } another)
            leadBack.Add(another);
        // Buttons that aren't active in the scene at the end don't count as out of reach.
        return ([.. buttons.Where(button => button.IsActiveInScene && !reached.Contains(button))], [.. reached.Except(leadBack)]);

        void Explore()
        {
            while (next.TryDequeue(out var from))
            {
                foreach (var way in new[] { Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY })
                {
                    // Needed before each way, since a move is sampled from where the focus is and
                    // the index it yields refers to the buttons present at that moment.
                    GoTo(from);
                    // No move, or a negative index, means that nothing lies that way.
                    if (!focus.SampleMove(way, out var to) || to < 0)
                        continue;
                    steps.Add((from, focus.Buttons[to]));
                    if (reached.Add(focus.Buttons[to]))
                        next.Enqueue(focus.Buttons[to]);
                }
            }
        }

        // Which buttons there are may depend on where the focus is.
        void GoTo(SimpleButton button) => focus.MoveSelector(focus.Buttons.ToList().IndexOf(button), true);
    }

    private static IEnumerable<string> SmallTexts()
    {
        foreach (var label in Written())
        {
            // The determinant tells how much areas grow, so its root is the mean scale of both
            // axes, and the absolute value lets mirrored labels count. The rest turns units into
            // pixels of a window 720 high.
            var scale = MathF.Sqrt(MathF.Abs(label.Object.World.GetDeterminant())) * WindowHeight / Units.Height;
            // Takes the smallest piece in plain style that has a letter or digit. A font size of
            // 15 pixels gives capitals of 10.5 and is reported, one of 16 gives 11.2 and passes. A
            // label without such a piece gets the limit itself, which passes too.
            var capital = label.Pieces.Where(static piece => piece.Run.Style == default && piece.Text.Any(char.IsLetterOrDigit)).Select(piece => piece.FontSize * scale * CapitalHeight).DefaultIfEmpty(LeastCapital).Min();
            if (capital < LeastCapital)
                yield return $"\"{label.PlainText}\" has capitals of {capital:0.0} pixels";
        }
    }

    private static IEnumerable<string> CutTexts() =>
        Written().Where(static label => !label.Fits).Select(static label => $"\"{label.PlainText}\" needs more room than {label.Size}");

    // Many buttons are told about while the focus is on them.
    private static List<string> CutTextsBesideFocus()
    {
        var focus = ControllerSelector.Instance;
        List<string> cut = [];
        // The count is read anew each time, as the buttons may change with the focus.
        for (var i = 0; focus.CurrentSelection is not null && i < focus.Buttons.Count; i++)
        {
            focus.MoveSelector(i, true);
            // A frame has to pass for the scene to follow the new focus before its texts are
            // measured.
            Scene.Current.Frame(FrameSeconds);
            cut.AddRange(CutTexts());
        }

        return cut;
    }

    private static IEnumerable<Label> Written() => Seen<Label>().Where(static label => label.PlainText.Length > 0);

    /// <summary>
    /// A widget counts as seen when it and its panel aren't fully transparent and its centre lies
    /// on the canvas and within the panel's clip, if there is one. One that is half scrolled out
    /// therefore counts until its centre leaves. The query runs anew for each caller, so it
    /// reflects the scene of that moment.
    /// </summary>
    private static IEnumerable<T> Seen<T>()
        where T : Widget =>
        from panel in Panels.Current.All
        where panel.AlphaInScene > 0
        let room = panel.ClipInScene is { } clip ? clip.Overlap(Canvas) : Canvas
        from widget in panel.Widgets.OfType<T>()
        where widget.Alpha > 0 && room.Contains(widget.Object.ToScene(widget.Bounds.Centre))
        select widget;

    /// <summary>A set-up a few seconds after it opened, with a data folder of its own.</summary>
    private sealed class OpenScene : IDisposable
    {
        private readonly DirectoryInfo _data = Directory.CreateTempSubdirectory("five-chairs-test-");
        private readonly Scene _scene = new(new Dice(1));

        /// <summary>
        /// The order matters: calendar and font are in place before the game is built, and the
        /// language with its preferred fonts before the set-up opens, so that its texts are laid
        /// out with them.
        /// </summary>
        public OpenScene(string name, string language)
        {
            _scene.Clock.Calendar = new FixedCalendar(_scene.Clock);
            var font = _scene.Provide<IFont>(new ScreenFont(Pictures, Path.Combine(Content, "fonts"))) as ScreenFont;
            GameStart.Build(_scene, new(Content, _data.FullName, Pictures, Words) { Saves = new MemoryDisk() });
            Texts.Current.Language = Launch.LanguageOf(language);
            font?.Prefer(LanguageSupport.Instance?.Fonts ?? []);
            Devices.Current.PushKey(Key.Pause, down: true); // only who uses keys sees the focus
            Devices.Current.PushKey(Key.Pause, down: false);
            // Lets the scene take in the key press before the set-up opens.
            _scene.Frame(FrameSeconds);
            Setups.Open(name);
            // About 240 frames of a sixtieth of a second. The time is handed to the scene, so
            // nobody waits for four real seconds.
            for (var left = Seconds; left > 0; left -= FrameSeconds)
                _scene.Frame(FrameSeconds);
        }

        public void Dispose()
        {
            _scene.Close();
            // Tries again until the folder is gone or five seconds are over. The result is
            // ignored, so a folder that can't be deleted in time doesn't fail the test.
            SpinWait.SpinUntil(TryDelete, TimeSpan.FromSeconds(5)); // another thread may still write there
        }

        private bool TryDelete()
        {
            try
            {
                _data.Delete(recursive: true);
                return true;
            }
            catch (IOException)
            {
                return false;
            }
        }
    }
}
