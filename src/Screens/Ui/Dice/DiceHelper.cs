/*
 * Draws one die and plays its movements, while the caller decides the timing and the numbers.
 * Setup gives it a look and a target and clears what an earlier throw left; then come Spin, Rise,
 * Stop, perhaps AddBonus, and at last ShowResult and Say. Face, number and whirl hang on _body and
 * so rise and tilt together, while plate, chip, sparks and word hang on the object itself. Nothing
 * here rolls or judges: value and success come in as arguments.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A twenty-sided die on the table, with the numbers that succeed on a plate below it.</summary>
public sealed class DiceHelper : Component
{
    /// <summary>Seconds in which a bonus flies into the die.</summary>
    public const float BonusSeconds = 0.3f;

    private const float RiseHeight = 12;
    private const float RiseSeconds = 0.12f;
    private const float FallSeconds = 0.3f;
    private const float FramesPerSecond = 14;
    private const float TurnDegrees = 260; // a second
    private const float WhirlDegrees = -420;
    private const float FailedTilt = -8;
    private const float WordWidth = 92; // up to the next die
    private const float ListScale = 0.42f;
    private const float ListLetters = 1.2f; // or nobody could read them that small

    private const float FacesWidth = 48;
    private const float TextHeight = 3.5f;

    private static readonly Vector2 PlateSize = new(58, 22);
    private static readonly Vector2 ChipSize = new(27, 18);
    private static readonly Vector2 ChipPlace = new(36, 22);
    private static readonly Colour GlowColour = Colour.Hex("BFE3FF").WithAlpha(0.45f);

    private static readonly (Vector2 Place, float Size)[] Sparks =
    [
        (new(-33, -18), 14), (new(39, -2), 14), (new(-30, 20), 8), (new(14, 33), 8),
    ];

    private readonly SceneObject _body = new("Body");
    private readonly Sprite _face = new() { Name = "Die", Depth = 3 };
    private readonly SpriteAnimation _animation = new("", FramesPerSecond);
    private readonly Label _number = new Line { Name = "Number", OutlineWidth = 1.5f, Depth = 4 }.OnPicture();
    private readonly Sprite _shine = new("hint-glow", new Vector2(110)) { Name = "Shine", Colour = GlowColour, Brightness = 1 };
    private readonly Sprite _whirl = new("whirl", new Vector2(74)) { Name = "Whirl", Depth = 2, Alpha = 0.6f };
    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, PlateSize.X, PlateSize.Y);
    private readonly Sprite _sign = new("", new Vector2(11)) { Name = "Sign", Position = new(-17, TextHeight), Depth = 5 };
    private readonly Label _range = new Line { Name = "Range", Depth = 5 }.OnPicture();
    private readonly FaceRow _faces = new(FacesWidth, depth: 5) { Position = new(0, -5.8f) };
    private readonly Sprite _wordPlate = Skin.Frame(Skin.DarkPanel, 0, 0);
    private readonly Label _word = new Line { Name = "Word", FontSize = Skin.ButtonText, Size = new(WordWidth, 14), Depth = 8 }.OnPicture();
    private readonly Sprite _chip = Skin.Frame(ButtonLook.Yellow, ChipSize.X, ChipSize.Y);
    private readonly Label _bonus = new Line { Position = new(0, 1), Depth = 9 }.OnPicture();
    private readonly List<Sprite> _sparks = [];
    private readonly float _size;
    private DieLook _look;
    private bool _spins;

    /// <param name="size">Of the picture's own.</param>
    public DiceHelper(float size)
    {
        _size = size;
        Object.Add(_body);
        // The places in Sparks fit a size of 1.65 and are scaled from there, the side lengths are
        // not. At size 1.1 the first place moves from (-33, -18) to (-22, -12).
        foreach (var (place, side) in Sparks)
            _sparks.Add(Add(new Sprite("spark", new Vector2(side)) { Position = place * (size / 1.65f), Depth = 6 }));
        Add(_shine);
        _body.Add(_whirl);
        _face.Object.Attach(_animation);
        _body.Add(_face).Scale = new(size);
        (_whirl.Scale, _shine.Scale) = (new(size / 1.65f), new(size / 1.65f));
        _body.Add(_number).Position = new(0, -1.5f * size);

        (_plate.Name, _plate.Depth) = ("Plate", 4);
        Add(_plate).Add(_sign);
        _plate.Add(_range);
        _plate.Add(_faces);
        (_wordPlate.Name, _wordPlate.Depth, _wordPlate.Position) = ("Said", 7, new(0, 26 * size));
        Add(_wordPlate).Add(_word);
        (_chip.Name, _chip.Depth) = ("Bonus", 8);
        Add(_chip).Add(_bonus);
        IsInList = false;
    }

    /// <summary>Small, what succeeds beside it rather than below.</summary>
    public bool IsInList
    {
        set
        {
            var scale = value ? ListScale : 1;
            Object.Scale = new(scale);
            // Plate and chip undo the shrinking of the whole object and so keep their full size:
            // 0.42 * (1 / 0.42) = 1. The plate's offset in a list is divided too, so it ends up 46
            // to the right whatever ListScale is.
            _plate.Scale = _chip.Scale = new(1 / scale);
            _plate.Position = value ? new(46 / scale, 0) : new(0, (-26 * _size) - 2);
            _number.FontSize = 10 * _size * (value ? ListLetters : 1);
        }
    }

    /// <summary>The lowest number that succeeds.</summary>
    public int Target { get; private set; }

    /// <summary>Lies there with its target, not yet thrown.</summary>
    public void Setup(DieLook look, int target, bool showsRange = true)
    {
        (_look, Target) = (look, Math.Clamp(target, 1, 20));
        // Uses the clamped Target, so text and row agree with what a throw is measured against: a
        // target of 0 is shown as 1, and 25 as 20.
        _range.Text = NumberText.FacesFrom(Target);
        _faces.Show(Target, PartyDie.Sides);
        _plate.Active = showsRange;
        (_sign.Picture, _sign.Active) = (look.Sign, look.Sign.Length > 0);
        _range.Position = new(look.Sign.Length > 0 ? 7 : 0, TextHeight);
        _animation.NamePrefix = look.Face + "-";
        _animation.Pause();
        _face.Picture = look.Face;
        // Has to come before the reset, or a tween still running would move the body away again.
        _body.StopTweens();
        (_body.Position, _body.Rotation) = (default, 0);
        _spins = false;
        _number.Active = _shine.Active = _whirl.Active = _wordPlate.Active = _chip.Active = false;
        ShowSparks(false);
        Active = true;
    }

    /// <summary>
    /// Hides the former outcome and puts the look's own face back, so it also serves for a second
    /// throw after ShowResult. Target, plate and look stay as Setup left them.
    /// </summary>
    public void Spin()
    {
        _spins = true;
        _faces.Fall(0);
        _number.Active = _shine.Active = _wordPlate.Active = false;
        ShowSparks(false);
        _whirl.Active = true;
        _face.Picture = _look.Face;
        _animation.Restart();
    }

    /// <summary>It is this one's turn.</summary>
    public void Rise() => _body.MoveTo(new(0, RiseHeight), RiseSeconds);

    /// <summary>Comes to rest on this number.</summary>
    public void Stop(int value)
    {
        _spins = false;
        _whirl.Active = false;
        _animation.Pause();
        _face.Picture = _look.Face;
        _body.Rotation = 0;
        // Ends a rise that may still be running, which would otherwise pull against the fall.
        _body.StopTweens();
        _body.MoveTo(default, FallSeconds, Ease.BounceOut);
        ShowNumber(value);
    }

    /// <summary>A chip with the bonus flies into the die.</summary>
    public void AddBonus(int bonus)
    {
        _bonus.Text = $"+{bonus}";
        (_chip.Position, _chip.Active) = (ChipPlace, true);
        // The chip waits 0.12 s, flies for 0.18 s and hides on landing. Together that is
        // BonusSeconds, the time RollDie waits before it shows the raised value.
        _chip.Object.MoveTo(default, BonusSeconds * 0.6f, Ease.BackIn, delay: BonusSeconds * 0.4f).Landed = () => _chip.Active = false;
    }

    /// <summary>
    /// Takes the final value, bonus included. Shine, sparks and the punch of the number belong to a
    /// success, the tilt of -8 to a failure; both are set each time, so a second result replaces
    /// the first completely.
    /// </summary>
    public void ShowResult(int value, bool success)
    {
        ShowNumber(value);
        _face.Picture = _look.After(success).Face;
        _body.Rotation = success ? 0 : FailedTilt;
        _shine.Active = success;
        ShowSparks(success);
        if (success)
            _number.Object.PunchScale(new(0.3f), 0.3f);
    }

    /// <summary>Says how it went, above the die.</summary>
    public void Say(string key, bool success)
    {
        (_word.Key, _word.Colour, _wordPlate.Active) = (key, _look.After(success).Word, true);
        // Measured after the key is set, so the plate fits the words now shown, with 12 to spare
        // in width.
        _wordPlate.Size = new(_word.PrintedSize.X + 12, 17);
        _wordPlate.Scale = new(0.3f);
        _wordPlate.Object.ScaleTo(Vector2.One, 0.2f, Ease.BackOut);
    }

    public override void EachFrame()
    {
        if (!_spins)
            return;
        var seconds = Clock.Current.GameDelta;
        _face.Object.Rotation += TurnDegrees * seconds;
        _whirl.Object.Rotation += WhirlDegrees * seconds;
    }

    private void ShowNumber(int value)
    {
        // EachFrame turns the face and not the body, so the face is straightened here. The number
        // hangs on the body and didn't turn with it.
        _face.Object.Rotation = 0;
        _number.Text = $"{value}";
        _faces.Fall(value);
        _number.Active = true;
    }

    private void ShowSparks(bool shown)
    {
        foreach (var spark in _sparks)
        {
            spark.Active = shown;
            if (!shown)
                continue;
            // Each spark grows from nothing after its own random delay of up to 0.12 s, so they
            // don't all burst at the same moment.
            spark.Scale = Vector2.Zero;
            spark.Object.ScaleTo(Vector2.One, 0.25f, Ease.BackOut, delay: Dice.Looks.Range(0, 0.12f));
        }
    }
}
