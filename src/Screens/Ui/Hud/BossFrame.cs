using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Around a boss's bar of health: its name above, its health in numbers, and a mark wherever it changes its ways.</summary>
public sealed class BossFrame : Component, IOnLanguageChange
{
    public const float Height = 10.5f;
    public const float Width = 244;

    private const int AboveBars = 4;
    private const float MarkLift = -6;
    private const float FallSeconds = 0.6f;
    private const float FallDepth = 70;
    private const float FallTurn = -140;

    private static readonly Vector2 FrameSize = new(260, 20);

    // What is left for the next phase has a colour of its own.
    private readonly ProgressBar _later = new(new(Width, Height), Sprite.Empty, "boss-bar-next") { Name = "Later", Depth = AboveBars - 1 };
    private readonly Label _name = new Line
    {
        Name = "Name", FontSize = Skin.HeadingText,
        Position = new(2, NameHeight), Size = new(160, 15), Depth = AboveBars + 1,
    }.OnPicture();
    private readonly Label _health = new Line { Name = "Health", Pivot = new(1, 0.5f), Position = new((Width / 2) - 6, 0), Depth = AboveBars + 1 }.OnPicture();
    private readonly List<(float Share, Sprite Sign)> _marks = [];
    private float _firstMark;
    private Character? _boss;

    /// <summary>From the bar's middle up to the name's.</summary>
    public const float NameHeight = 20;

    public override void Wake()
    {
        Add(new Sprite("boss-bar", FrameSize) { Name = "Frame", Fill = SpriteFill.Sliced, Position = new(0, 1.2f) });
        Add(_later);
        Add(_name);
        Add(_health);
    }

    /// <summary>Who it is, and at which shares of its health another phase begins. A mark that is no longer among them breaks.</summary>
    public void Describe(Character boss, IReadOnlyList<float> phases)
    {
        _boss = boss;
        OnLanguageChange();
        for (var i = _marks.Count - 1; i >= 0; i--)
        {
            if (phases.Contains(_marks[i].Share))
                continue;
            Break(_marks[i].Sign);
            _marks.RemoveAt(i);
        }

        foreach (var share in phases)
        {
            if (_marks.Exists(mark => mark.Share == share))
                continue;
            _marks.Add((share, Add(new Sprite("boss-phase") { Name = "Phase", Depth = AboveBars, Position = new((share - 0.5f) * Width, MarkLift) })));
            _firstMark = Math.Max(_firstMark, share);
        }
    }

    public void OnLanguageChange() => _name.Text = _boss?.CharacterName(1) ?? "";

    /// <summary>Whatever is left.</summary>
    public void Show(float share, int health) => Show(share, NumberText.Of(health));

    public void Show(float share, string told)
    {
        _later.Value = Math.Min(share, _firstMark);
        _health.Text = told;
    }

    private static void Break(Sprite sign)
    {
        var from = sign.Position;
        Scene.Current.Tweens.Start(sign, FallSeconds, time =>
        {
            sign.Position = from - new Vector2(0, FallDepth * time * time);
            sign.Object.Rotation = FallTurn * time;
            sign.Alpha = 1 - (time * time);
        }).Landed = sign.Destroy;
    }
}
