using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Says something that fits the occasion: a small balloon over the member who struck or acts, else over whom it befalls.</summary>
public sealed class SpeechBubbleCustomAnimationEffect : Component, ICustomAnimationEffect
{
    private const float Widest = 118;
    private const float Padding = 4;
    private const float TailLength = 14;
    private const float ShortTail = 4;
    private const float TailOverlap = 2;
    private const float TailMargin = 15;
    private const float BelowFrontRow = -20; // there end the plates of the monsters
    private const float RaiseSeconds = 0.18f;
    private const float LowerSeconds = 0.1f;
    private const float StepAsideSpeed = 500; // units a second
    private const float Gap = 2;
    private const float UsualSeconds = 2;

    private static readonly Vector2 Margin = new(16, 11);

    // Over the blows and the fighters, below bars and dice.
    private readonly SceneObject _card = new("Card", new Panel { Depth = ScreenList.HudDepth - 1 });
    private Spot? _spot;
    private Sprite? _balloon;
    private Sprite? _tail;
    private float _dropped;
    private float _age;

    /// <summary>Which lines it chooses from.</summary>
    public ChatCategory Category { get; set; } = ChatCategory.Critical;

    /// <summary>For occasions without lines.</summary>
    public IReadOnlyList<string> FallbackLines { get; init; } = [];

    public Label Text { get; } = new Line { MaxLines = 0 };

    private float Seconds => Get<Effect>().Lifetime ?? UsualSeconds;

    public IEnumerator<Wait> DoCustomStuff(Character? target, Effect effect, Character? caster)
    {
        // Nobody cheers when an enemy strikes.
        if (caster is not (null or PlayerCharacter))
            yield break;
        // One at a time: the second would hide the first.
        if (ChatBalloon.Shown is not null || Effect.Layer.AllBelow<SpeechBubbleCustomAnimationEffect>().Any(static other => other._spot is not null))
            yield break;
        Text.Text = ChatManager.Instance?.GetRandomChatString(Category) ?? "";
        if (Text.Text.Length == 0 && FallbackLines.Count > 0)
            Text.Text = Dice.Looks.Pick(FallbackLines);
        if (Text.Text.Length == 0)
            yield break;
        if ((caster ?? (BattleManager.Instance?.ActiveCharacter as PlayerCharacter) ?? target) is { } speaker)
            SetUp(speaker);
    }

    public override void EachFrame()
    {
        _age += Clock.Current.GameDelta;
        if (ChatBalloon.Shown is not null)
            _age = Math.Max(_age, Seconds - LowerSeconds); // out of the way of real talk
        MakeRoom();
        var height = Math.Min(Ease.BackOut.At(_age / RaiseSeconds), Math.Clamp((Seconds - _age) / LowerSeconds, 0, 1));
        (_card.Active, _card.Scale) = (height > 0, new(height));
    }

    // The next commands, a die or a terrain may want its place before it was read: then it hangs below them, before its speaker.
    private void MakeRoom()
    {
        if (_balloon is not { IsActiveInScene: true } balloon)
            return;
        var place = Rect.Around(balloon.Object.ScenePosition + new Vector2(0, _dropped), balloon.Size);
        var drop = Math.Max(_dropped, Math.Max(DropBelow(FightStrip.WordsInSight), DropBelow(FightStrip.TerrainInSight)));
        if (drop <= _dropped)
            return;
        var step = Math.Min(drop - _dropped, StepAsideSpeed * Clock.Current.GameDelta);
        _dropped += step;
        _card.Position -= new Vector2(0, step);
        _tail?.Active = false;

        float DropBelow(Rect? words) => words is { } taken && place.Overlaps(taken) ? place.Top - taken.Bottom + Gap : 0;
    }

    public override void Destroyed() => _spot?.Object.Destroy();

    private void SetUp(Character speaker)
    {
        (Text.Fit, Text.Align, Text.Size) = (TextFit.GrowHeight, TextAlign.Centre, new(Math.Min(Widest, MathF.Ceiling(Text.PrintedSize.X) + 1), 0));
        var size = Text.PrintedSize + Margin;
        var head = speaker.Object.ToScene(speaker.LocalFXPos);
        var room = Math.Max(0, ((Devices.Current.Window.CanvasSize.X - size.X) / 2) - Padding);
        var middle = new Vector2(Math.Clamp(head.X, -room, room) - head.X, Math.Clamp(BelowFrontRow - size.Y - head.Y, ShortTail, TailLength) + (size.Y / 2));
        var depth = (speaker.Sprite?.Depth ?? 0) + 1;
        _spot = Spot.On(speaker);
        _spot.Object.Add(_card);
        _card.Position = _spot.Seen(head);
        var balloon = _balloon = _card.Add(Skin.Frame(Skin.Balloon, size.X, size.Y));
        (balloon.Depth, balloon.Position) = (depth + 1, middle);
        var reach = Math.Max(0, (size.X / 2) - TailMargin);
        _tail = _card.Add(new Sprite("ui-balloon-tail")
        {
            Name = "Tail", Pivot = new(0.5f, 1), Depth = depth + 2,
            Position = new(Math.Clamp(0, middle.X - reach, middle.X + reach), middle.Y - (size.Y / 2) + TailOverlap),
        });
        _card.Add(Text);
        (Text.Depth, Text.Position) = (depth + 3, middle);
        EachFrame();
    }
}
