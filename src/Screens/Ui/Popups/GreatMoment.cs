using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// What doesn't happen every day comes forward alone, in a light of its own, before anything else is told. It passes by itself, and
/// any press ends it.
/// </summary>
public sealed class GreatMoment : GameScreen
{
    private const string PanelName = "Panel-GreatMoment";
    private const float LongestSeconds = 1.9f;
    private const float ChapterSeconds = 4;
    private const float ShortestSeconds = 1; // whoever still presses on through the talk before it should see it
    private const float PopSeconds = 0.35f;
    private const float NextSeconds = 0.1f;
    private const float RayDegreesPerSecond = -10;
    private const int Sparks = 14;
    private const float SparkSeconds = 0.8f;
    private const float FigureStep = 92;
    private const float HeadHeight = 78;

    private static readonly Vector2 ThingSize = new(124);
    private static readonly Vector2 ChairSize = new(84); // side by side
    private static readonly Vector2 BookSize = new(230, 122);
    private static readonly Vector2 FigureSize = new(72, 72);
    private static readonly string[] ChapterFigures = ["boar", "npc_ferryman", "npc_guard", "npc_captain", "deno-fevil", "eye-lord"];
    private static readonly Vector2 Middle = new(0, 14);
    private static readonly Vector2 TitlePlace = new(0, -84);

    private readonly string _title;
    private readonly Colour _light;
    private readonly List<(Component Picture, string Caption)> _figures;
    private readonly double _start = Clock.Current.Real;
    private float _seconds;

    private GreatMoment(string title, Colour light, List<(Component Picture, string Caption)> figures) => (_title, _light, _figures) = (title, light, figures);

    /// <summary>All who reached a new level, with the level they have now.</summary>
    public static IEnumerator<Wait> NewLevels(IEnumerable<PlayerCharacter> risen)
    {
        return Show(Texts.Current.Get("Victory_NewLevels"), Skin.Gold, [.. risen.Select(HeadOf)]);

        static (Component, string) HeadOf(PlayerCharacter member)
        {
            var head = new HeadIcon(HeadHeight) { IsDressed = true };
            head.Setup(member);
            return (head, Texts.Current.Get("Character_Level_Short", Texts.DefaultSheet, member.LevelToCome));
        }
    }

    /// <summary>A book can bring one, too, and sometimes everybody reads along. In a fight that waits for the victory.</summary>
    public static void NewLevelBy(Action reading)
    {
        var before = Victory.LevelsNow;
        reading();
        var members = Party.Current.Players.Values;
        var risen = members.Where(member => member.LevelToCome > before.GetValueOrDefault(member, member.LevelToCome)).ToList();
        if (risen.Count > 0 && BattleManager.Instance is not { InBattle: true })
            GameManager.Instance.Run(NewLevels(risen));
    }

    /// <summary>A legendary thing, a trophy, or an instrument.</summary>
    public static IEnumerator<Wait> Find(Item item) => Show(item.ItemName(1), ColorStorage.Of(item).Highlight2, [(Thing(item.SpriteName), "")]);

    /// <summary>The campaign begins once more.</summary>
    public static IEnumerator<Wait> NewRound(int round) => Show(
        Texts.Current.Get("GamePlus_Upgrade_Title_New", parameters: new string('+', round)),
        Skin.Gold,
        [(Thing($"ngtrophy_{Math.Min(round, SceneSubPanels.DrawnTrophies)}"), "")]);

    /// <summary>What the whole story is about: so many pages more are home.</summary>
    public static IEnumerator<Wait> PagesFound(int pages, bool isAhead = false)
    {
        var (found, all) = StoryProgress.PagesFound;
        var shown = isAhead ? Math.Min(all, found + pages) : found;
        return Show(
            Texts.Current.Get("Story_PagesFound", Texts.DefaultSheet, shown, all),
            Skin.Gold,
            [.. Enumerable.Range(0, pages).Select(static _ => ((Component)Thing("rulebook-page"), ""))]);
    }

    /// <summary>The table grows, for friends who have no place yet.</summary>
    public static IEnumerator<Wait> NewChairs() =>
        Show(Texts.Current.Get("Story_NewChairs"), Skin.Gold, [.. Enumerable.Range(0, 3).Select(static _ => ((Component)Thing("chair", ChairSize), ""))]);

    /// <summary>The story goes on in another chapter.</summary>
    public static IEnumerator<Wait> NewChapter(int chapter) => Show(
        Texts.Current.Get("Story_NewChapter", Texts.DefaultSheet, chapter, Texts.Current.Get($"Story_Chapter_{chapter}")),
        Skin.Gold,
        [(OpenBook(chapter), "")],
        ChapterSeconds);

    /// <summary>Nothing else begins meanwhile.</summary>
    public static bool IsShown => ScreenHelper.Instance.Object.Child(PanelName) is not null;

    public static bool IsWorth(Item item) => item is { IsLegendary: true } or { IsInstrument: true } or { IsUnique: true };

    public override void Wake()
    {
        Add(new Shade());
        var rays = Add(new Sprite("rays-light") { Name = "Rays", Position = Middle, Depth = 1, Colour = _light, Scale = new(1.7f) });
        rays.Object.Attach(new Rotate(RayDegreesPerSecond));
        for (var i = 0; i < _figures.Count; i++)
        {
            var (picture, caption) = _figures[i];
            var place = Middle + new Vector2((i - ((_figures.Count - 1) / 2f)) * FigureStep, 0);
            picture.Position = place;
            WidgetTools.RaiseDepths(picture.Object, 4);
            Add(picture);
            Pop(picture.Object, i * NextSeconds);
            if (caption.Length == 0)
                continue;
            var plate = Skin.Frame(Skin.DarkPanel, 54, 20);
            (plate.Position, plate.Depth) = (place - new Vector2(0, (HeadHeight / 2) + 4), 11);
            Add(plate).Add(new Label { Text = caption, Name = "Caption", FontSize = Skin.HeadingText, Depth = 12 }.OnPicture());
            Pop(plate.Object, (i * NextSeconds) + NextSeconds);
        }

        var ribbon = Skin.Frame(Skin.Ribbon, 270, 36);
        (ribbon.Position, ribbon.Depth) = (TitlePlace, 12);
        var title = new Line
        {
            Name = "Title", Text = _title, FontSize = Skin.TitleText + 2, Colour = Skin.Gold, Outline = Skin.Outline,
            Position = new(0, 3), Size = new(206, 22), Depth = 13,
        };
        Add(ribbon).Add(title).Object.Attach(new AnimateLabelHighlight { SpeedFactor = 0.7f });
        Pop(ribbon.Object, NextSeconds);
        for (var i = 0; i < Sparks; i++)
            Fly(Add(new Sprite("spark", new(Dice.Looks.Range(9, 20))) { Depth = 3 }), i * MathF.Tau / Sparks);
    }

    // By itself: whoever began it may be stopped, as when the player leaves the table, and it takes all keys and clicks.
    public override void EachFrame()
    {
        var seen = Clock.Current.Real - _start;
        if (seen < _seconds && (seen < ShortestSeconds || !Devices.Current.AnythingPressed))
            return;
        ControllerSelector.Instance.WaitingReset = true; // what was built below it meanwhile has shown no focus yet
        Object.Active = false; // keys are the others' at once
        Object.Destroy();
    }

    /// <summary>Every key ends it, and none does anything else.</summary>
    public override void OnKeyPress(string evt, bool pressed)
    {
    }

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
    }

    // Its number on the left page, and whom it is about on the right.
    private static Sprite OpenBook(int chapter)
    {
        var book = Skin.Frame("book-open", BookSize.X, BookSize.Y);
        (book.Name, book.Fill) = ("Thing", SpriteFill.Simple);
        book.Add(new Label { Text = $"{chapter}", Name = "Number", FontSize = 64, Colour = Skin.SoftInk, Depth = 1, Position = new(-BookSize.X / 4, 2) });
        var whom = ChapterFigures[Math.Clamp(chapter, 1, ChapterFigures.Length) - 1];
        var figure = book.Add(new Sprite(whom) { Name = "Figure", Depth = 1, Position = new(BookSize.X / 4, 2) });
        figure.FitInto(FigureSize);
        return book;
    }

    private static Sprite Thing(string picture) => Thing(picture, ThingSize);

    private static Sprite Thing(string picture, Vector2 size)
    {
        var thing = new Sprite(picture) { Name = "Thing" };
        thing.FitInto(size);
        return thing;
    }

    private static IEnumerator<Wait> Show(string title, Colour light, List<(Component Picture, string Caption)> figures, float seconds = LongestSeconds)
    {
        var moment = new GreatMoment(title, light, figures) { _seconds = seconds };
        ScreenHelper.Instance.Object.Add(new SceneObject(PanelName, new Panel { Depth = ScreenList.PopupDepth - 1 }, moment));
        yield return Wait.Until(() => !moment.IsActiveInScene);
    }

    private static void Pop(SceneObject thing, float delay)
    {
        thing.Scale = default;
        thing.ScaleTo(Vector2.One, PopSeconds, Ease.BackOut, realTime: true, delay: delay);
    }

    private static void Fly(Sprite spark, float way)
    {
        var (sin, cos) = MathF.SinCos(way);
        var length = Dice.Looks.Range(110, 190);
        Scene.Current.Tweens.Start(spark, SparkSeconds, share =>
        {
            spark.Position = Middle + (new Vector2(cos, sin) * (30 + (length * share)));
            spark.Alpha = 1 - (share * share);
        }, Ease.CubicOut, realTime: true);
    }

    [Setup("new-levels")]
    private static void ShowLevels()
    {
        Setups.Open("battle");
        GameManager.Instance.Run(NewLevels(Party.Current.Players.Values.Take(3)));
    }

    [Setup("new-chapter")]
    private static void ShowChapter() => GameManager.Instance.Run(NewChapter(2));

    [Setup("new-pages")]
    private static void ShowPages() => GameManager.Instance.Run(PagesFound(4));

    [Setup("legendary-find")]
    private static void ShowFind() => GameManager.Instance.Run(Find(GameLibrary.Instance.Items.Find(static item => item.IsLegendary)!)); // content has some

    [Setup("new-round")]
    private static void ShowRound() => GameManager.Instance.Run(NewRound(1));
}
