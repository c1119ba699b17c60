using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A number or a word cut from card, which springs out of a fighter, rises a little and is gone.</summary>
public sealed class CombatLabel : Component
{
    /// <summary>The last part of its life.</summary>
    public const float FadeSeconds = 0.3f;

    private const float NumberSize = 19;
    private const float WordSize = 11;
    private const float Emphasis = 1.25f;
    private const float SizeOfOld = 0.65f;
    private const int LabelDepth = 105;
    private const float LifeSeconds = 1.25f;
    private const float ReadSeconds = 0.45f;
    private const float SpringSeconds = 0.16f;
    private const float FirstScale = 0.6f;
    private const float Rise = 6;
    private const float StepSpeed = 500; // units a second
    private const float Slant = 5;
    private const float ColourSeconds = 0.35f;

    private static readonly Colour[] Flashes = [Colour.Hex("C9443F"), Colour.Hex("C07C2E"), Colour.Hex("8759A4")];

    private readonly Label _label;
    private Vector2 _figurePlace;
    private float _shownHeight;
    private float _age; // below 0 while another has its place
    private float _life = LifeSeconds;
    private float _size = 1;

    public CombatLabel(Character figure, FloaterInfo floater, float widest)
    {
        Figure = figure;
        IsEnergy = floater is { UseHalfBold: true, Color: { B: > 0.8f, R: < 0.5f, G: < 0.5f } };
        IsNumber = floater.UseHalfBold && !IsEnergy;
        IsGain = floater.Text.StartsWith('+');
        // Not told by its colour alone; and a bare 0 doesn't tell that something protects.
        var zeroSign = floater.Text == "0" ? "[icon_damageresistance]" : "";
        _label = Add(Label.Of(floater.Text + (IsEnergy ? "[icon_energy]" : zeroSign)));
        (_label.Depth, _label.FontSize) = (LabelDepth, (IsNumber ? NumberSize : WordSize) * (1 + (floater.SizeModifier / 2)));
        if (_label.PrintedSize.X is var width && width > widest)
            _label.FontSize *= widest / width;
        (_label.Colour, _label.Outline, _label.OutlineWidth) = (InkFor(floater.Color), Skin.Paper, IsNumber ? 2.2f : 2);
        _label.Object.Rotation = IsNumber && !IsGain ? Slant : 0;
        if (floater.EnableColorTween)
            _label.Object.Attach(new SuperEffectiveColorTweener(ColourSeconds, Flashes));
        Name = floater.Text;
    }

    public Character Figure { get; }

    /// <summary>Health won or lost.</summary>
    public bool IsNumber { get; }

    /// <summary>Energy won or lost: small, and beside what happens to the health.</summary>
    public bool IsEnergy { get; }

    public bool IsGain { get; }

    /// <summary>How far it has risen by now; what comes later lags as much behind.</summary>
    public float Risen => Rise * Ease.CubicOut.At(Math.Clamp(_age / LifeSeconds, 0, 1));

    /// <summary>Over the middle of its figure, before it rises.</summary>
    public float Height { get; set; }

    /// <summary>The room it takes.</summary>
    public Vector2 Size => _label.PrintedSize * _size;

    public void Place(Vector2 middleOfFigure)
    {
        (_figurePlace, _shownHeight) = (middleOfFigure, Height);
        Position = middleOfFigure + new Vector2(0, Height);
        _label.Scale = new(_size * FirstScale);
    }

    /// <summary>It makes room for a newer one.</summary>
    public bool IsReplaced { get; private set; }

    /// <summary>Takes the place of another as soon as that could be read.</summary>
    public void Replace(CombatLabel older)
    {
        older.IsReplaced = true;
        _age = Math.Min(0, older._age - ReadSeconds);
        older._life = Math.Max(older._age, ReadSeconds);
        Height = older.Height;
        _label.Alpha = _age < 0 ? 0 : 1;
    }

    /// <summary>What it says is about to be out of date.</summary>
    public void EndWithin(float seconds)
    {
        if (_age >= 0)
            _life = Math.Min(_life, _age + seconds);
    }

    /// <summary>More than usual.</summary>
    public void Emphasise() => _size = Emphasis;

    /// <summary>Another number matters more.</summary>
    public void StepBack() => _size = IsNumber ? SizeOfOld : 1;

    public override void EachFrame()
    {
        var seconds = Clock.Current.GameDelta;
        _age += seconds;
        if (_age < 0)
            return;
        if (_age >= _life)
        {
            Destroy();
            return;
        }

        // Gains come softly; all else springs out and then hardly moves, so that it stays on its figure.
        _shownHeight = Math.Min(Height, _shownHeight + (StepSpeed * seconds));
        Position = _figurePlace + new Vector2(0, _shownHeight + Risen);
        if (IsEnergy)
            KeepOffWords();
        if (IsNumber)
            Scene.Current.Find<MouseCursor>()?.KeepOff(Rect.Around(Object.ScenePosition, Size));
        var grown = Math.Min(1, _age / SpringSeconds);
        _label.Scale = new(_size * (IsGain ? 0.8f + (0.2f * Ease.SineInOut.At(grown)) : FirstScale + ((1 - FirstScale) * Ease.BackOut.At(grown))));
        _label.Alpha = Math.Min(1, (_life - _age) / FadeSeconds);
    }

    // Whoever wins energy often says something about it.
    private void KeepOffWords()
    {
        var place = Rect.Around(Object.ScenePosition, Size);
        if (ChatBalloon.WordsInSight is { } words && words.Overlaps(place))
            Position -= new Vector2(0, place.Top - words.Bottom);
    }

    // The rules speak of pure red, green and blue.
    private static Colour InkFor(Colour colour) => colour switch
    {
        { R: > 0.9f, G: < 0.5f } => Colour.Hex("B8323A"),
        { G: > 0.7f, R: < 0.5f } => Colour.Hex("35612F"),
        { B: > 0.8f, R: < 0.5f } => Colour.Hex("4A5CA2"),
        { R: < 0.7f } => Colour.Hex("6F6A7D"),
        _ => Skin.Ink,
    };
}
