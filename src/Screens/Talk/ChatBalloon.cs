using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A speech balloon: as large as its text, beside its speaker, with a tail that points at the mouth.</summary>
public sealed partial class ChatBalloon(ChatBalloon.Options options) : Component, IOnLanguageChange
{
    /// <summary>Whoever breaks talk off finds it by this name.</summary>
    public const string ObjectName = "Panel-ChatBalloon(Clone)";

    /// <summary>Of all that is said.</summary>
    public const int Depth = ScreenList.StatusBarDepth + 1;

    private const string SpeakerTag = "Speaker";
    private const float WidestText = 184;
    private const float WidestLine = 292;
    private const float SideMargin = 11;
    private const float HeightMargin = 10;
    private const float LettersASecond = 75;
    private const float PopSeconds = 0.16f;
    private const float TagHeight = 14;

    private static readonly Vector2 SmallestBody = new(64, 25);
    private static readonly Vector2 WholeLine = new(314, 43); // what it covers lies higher

    private readonly Sprite _balloonSprite = Skin.Frame(Skin.Balloon, 0, 0);
    private readonly Sprite _balloonTail = new("ui-balloon-tail") { Name = "Tail", Pivot = new(0.5f, 1), Depth = 1 };
    private readonly Line _textLabel = new() { FontSize = Skin.ButtonText, MaxLines = 0, Align = TextAlign.Left, Fit = TextFit.GrowHeight, Depth = 2 };
    private readonly Sprite _more = new("mark-next", new(9)) { Name = "More", Depth = 3, Active = false };
    private float _written;
    private (Vector2 Card, Vector2 SizeOfCard, int Offers, bool Title, bool Terrain, bool Master, int Guests, int Monsters) _seen;

    /// <summary>The one on screen.</summary>
    public static ChatBalloon? Shown => Scene.Current.Root.Child(ObjectName)?.Find<ChatBalloon>();

    public Options ShownOptions { get; } = options;

    /// <summary>The portrait, for a story that is told before its speaker stands there.</summary>
    public Sprite? NPCSprite { get; private set; }

    /// <summary>The words are still coming.</summary>
    public bool IsWriting => _written < ShownOptions.Text.Length;

    // Remarks are gone too soon for it.
    private bool HasName => ShownOptions is { SpeakerName.Length: > 0 } and ({ ShowNextButton: true } or { IsQuestion: true } or { IsUnseen: true });

    public static ChatBalloon Create(Options options)
    {
        var balloon = new ChatBalloon(options);
        Scene.Current.Root.Add(new SceneObject(ObjectName, new Panel { Depth = Depth }, balloon, new TalkLayer(Depth)));
        return balloon;
    }

    /// <summary>Where its words are.</summary>
    public static Rect? WordsInSight => Shown is { ShownOptions.Text.Length: > 0 } balloon
        ? Rect.Around(balloon._balloonSprite.Object.ScenePosition, balloon._balloonSprite.Size)
        : null;

    public Sprite GetBalloon() => _balloonSprite;

    public Sprite GetTail() => _balloonTail;

    public override void Wake()
    {
        if (ShownOptions.Text.Length == 0)
            return; // silence takes its time too
        Add(_balloonSprite);
        Add(_balloonTail).Object.Active = !ShownOptions.IsUnseen;
        _balloonSprite.Add(_textLabel);
        _balloonSprite.Add(_more);
        SetText();
        if (ShownOptions.Initial && ShownOptions.NpcSprite.Length > 0)
            ShowPortrait();
        ResolutionChange.ResolutionChanged += UpdatePosition;
        UpdatePosition();
        Scale = new(0.8f);
        Object.ScaleTo(Vector2.One, PopSeconds, Ease.BackOut, realTime: true);
    }

    public override void Start() => GoToNextChat.Show(ShownOptions.ShowNextButton
        || (MasterManager.Instance is { InSecretEncounter: true } && ScreenHelper.Instance.CurrentPanelState == PanelStates.Background));

    public override void EachFrame()
    {
        // Commands, a die or a guest may come while somebody is still talking, and the game master back to his seat. What goes moves nothing: somebody reads.
        var card = (BattleMenu ?? Scene.Current.Find<FightStrip>()?.ShownCard)?.FindBelow<StripCard>();
        var now = (
            card?.Position ?? _seen.Card,
            card?.Size ?? _seen.SizeOfCard,
            MasterMenu?.Children.Count(static offer => offer.Active) ?? 0,
            _seen.Title || DiceTitle is not null,
            _seen.Terrain || FightStrip.TerrainInSight is not null,
            SceneSubPanels.Instance?.MasterPanel is { IsActiveInScene: true },
            NPCScreen.Instance?.ShownCount ?? 0,
            Math.Max(_seen.Monsters, MonsterManager.Current.MonstersAlive));
        if (_seen != now)
        {
            _seen = now;
            UpdatePosition();
        }

        if (!IsWriting)
            return;
        _written += LettersASecond * Clock.Current.RealDelta;
        Write();
    }

    public override void Deactivated() => ResolutionChange.ResolutionChanged -= UpdatePosition;

    /// <summary>Writes the rest of the text at once.</summary>
    public void Finish()
    {
        _written = ShownOptions.Text.Length;
        Write();
    }

    /// <summary>The words stand there whole: who changes the language has read them.</summary>
    public void OnLanguageChange()
    {
        if (ShownOptions.Text.Length == 0)
            return;
        _balloonSprite.Object.Child(SpeakerTag)?.DestroyNow();
        SetText();
        Finish();
        UpdatePosition();
    }

    private void SetText()
    {
        _textLabel.Text = ShownOptions.Text;
        var printed = ShownOptions.IsLine ? Printed(WidestLine) : EvenLines();
        _textLabel.Size = new(MathF.Ceiling(printed.X) + 1, 0);
        var smallest = ShownOptions is { IsLine: true, Target.Y: < 0 } ? WholeLine : SmallestBody;
        var height = MathF.Truncate(printed.Y) + HeightMargin + (HasName ? TagHeight / 2 : 0);
        _balloonSprite.Size = Vector2.Max(smallest, new(_textLabel.Size.X + (2 * SideMargin), height));
        _textLabel.Position = new(0, HasName ? -TagHeight / 4 : 0.5f);
        _more.Position = new((_balloonSprite.Size.X / 2) - 8, (-_balloonSprite.Size.Y / 2) + 1); // clear of the last word
        if (HasName)
            AddName();
        // Only what the player reads on by himself comes word by word; a remark is gone too soon.
        _written = ShownOptions.ShowNextButton ? 0 : ShownOptions.Text.Length;
        Write();
    }

    // As narrow as the number of lines allows, so that no word is left alone on the last one.
    private Vector2 EvenLines()
    {
        var printed = Printed(WidestText);
        var (tooNarrow, width) = (WidestText * 0.5f, printed.X);
        while (width - tooNarrow > 2)
        {
            var tried = (tooNarrow + width) / 2;
            if (Printed(tried) is var narrower && narrower.Y <= printed.Y && narrower.X <= tried && _textLabel.Fits)
                width = tried;
            else
                tooNarrow = tried;
        }
        return Printed(MathF.Ceiling(width) + 1);
    }

    private Vector2 Printed(float wide)
    {
        _textLabel.Size = new(wide, 0);
        return _textLabel.PrintedSize;
    }

    // All of it has its place from the start; what isn't said yet can't be seen.
    private void Write()
    {
        if (!IsWriting)
        {
            _textLabel.Text = ShownOptions.Text;
            ShowMore();
            return;
        }

        var (text, cut) = (ShownOptions.Text, 0);
        while (cut < _written)
            cut += Markup.UnitAt(text, cut);
        _textLabel.Text = $"{text[..cut]}[00]{text[cut..]}";
    }

    private void AddName()
    {
        var name = new Line { Text = ShownOptions.SpeakerName, FontSize = Skin.SmallText, Position = new(0, 0.5f), Depth = 5 }.OnPicture();
        var tag = Skin.Frame(ShownOptions.IsEnemy ? "ui-nametag" : "ui-nametag-friend", MathF.Ceiling(name.PrintedSize.X) + 16, TagHeight);
        (tag.Name, tag.Depth) = (SpeakerTag, 4);
        tag.Position = new((-_balloonSprite.Size.X / 2) + (tag.Size.X / 2) + 6, _balloonSprite.Size.Y / 2);
        _balloonSprite.Add(tag).Add(name);
    }

    private void ShowMore()
    {
        if (!ShownOptions.ShowNextButton || !GoToNextChat.IsPossible || _more.Active)
            return;
        _more.Active = true;
        var home = _more.Position;
        Scene.Current.Tweens.Start(_more.Object, 0.45f, share => _more.Position = home + new Vector2(share, 0), Ease.SineInOut, realTime: true).PingPong = true;
    }

    private void ShowPortrait()
    {
        NPCSprite = Add(new Sprite(NPCScreen.PictureOf(ShownOptions.NpcSprite, ShownOptions.IsEnemy)) { Name = "Portrait", Pivot = new(0.5f, 0) });
        NPCSprite.Object.ScenePosition = NPCScreen.LeftPlace;
    }

    public sealed record Options
    {
        /// <summary>Empty for a balloon that can't be seen.</summary>
        public string Text { get => GetText?.Invoke() ?? field; init; } = "";

        /// <summary>The text, for a balloon that may stand there while the player chooses another language.</summary>
        public Func<string>? GetText { get; init; }

        /// <summary>Where the tail points, in the scene.</summary>
        public Vector2 Target { get; init; }

        /// <summary>Stands on a tag above words that wait to be read; empty for the game master, whom everybody knows.</summary>
        public string SpeakerName => GetSpeakerName?.Invoke() ?? "";

        public Func<string>? GetSpeakerName { get; init; }

        /// <summary>The speaker isn't in the picture: a name tells who it is, and no tail points at somebody else.</summary>
        public bool IsUnseen { get; init; }

        /// <summary>Long and low, above its target: there is place for it only there.</summary>
        public bool IsLine { get; init; }

        /// <summary>Whom the balloon must not cover.</summary>
        public SceneObject? Speaker { get; init; }

        /// <summary>Waits until the player reads on.</summary>
        public bool ShowNextButton { get; init; }

        /// <summary>Stays while the party looks for an answer.</summary>
        public bool IsQuestion { get; init; }

        public string NpcSprite { get; init; } = "";

        /// <summary>Whoever speaks isn't on the party's side.</summary>
        public bool IsEnemy { get; init; }

        /// <summary>Shows the portrait.</summary>
        public bool Initial { get; init; }
    }
}
