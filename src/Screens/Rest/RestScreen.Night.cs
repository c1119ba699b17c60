/*
 * Draws the night of the rest screen: sky, stars, moon, fireflies, the sign of bed or tent, and a
 * tip to read. Wake builds the lasting pieces, ShowNight sets them for an inn or a camp at each
 * activation and starts the tweens, and EndNight fades the sky out when the screen closes.
 * StopNight ends the running tweens, both before that fade and on deactivation. The opacity of
 * _table is shared state: TweenSky writes it and TweenStars reads it, so the sky has to be set
 * first. _isReadAt tells StartRest how long the player still needs for reading.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The night: it falls over the place behind the table, and dims the table itself.
public sealed partial class RestScreen
{
    /// <summary>Of the screen's own layer: before the place, behind the room.</summary>
    public const int SkyDepth = 4;

    private const float TipMargin = 20;
    private const float FallSeconds = 1;
    /// <summary>
    /// Shorter than CloseSeconds, so that the sky has faded before CloseScreen goes back.
    /// </summary>
    private const float BreakSeconds = 0.5f;
    private const float DarkenSeconds = 2.5f;
    private const float SignsPerSecond = 3;

    // The roofs can still be made out.
    private const float SkyDensity = 0.86f;

    /// <summary>
    /// The keys run from Tip_1 to Tip_8; a higher number needs more texts.
    /// </summary>
    private const int Tips = 8;
    private const int Stars = 56;
    private const int Fireflies = 12;
    private const float NearestFirefly = 150;
    private const float FarthestFirefly = 290;
    private const int MoonFrames = 4;
    /// <summary>
    /// The timer turns here and not at 4, so the last picture stays for 0.75 seconds on the way up
    /// and as long on the way down.
    /// </summary>
    private const float MoonTurns = 4.75f;
    private const string MoonPrefix = "rest_moon-";

    private static readonly Colour SkyStart = Colour.Hex("8759A4");
    private static readonly Colour SkyEnd = Colour.Hex("1F2650");
    private static readonly Colour Dimness = Colour.Hex("1D1528").WithAlpha(0.5f);
    private static readonly Colour Glow = Colour.Hex("E6F29A");
    private static readonly Vector2 Everything = new(4000);
    private static readonly Vector2 StarField = new(800, 150);
    private static readonly Vector2 MoonPlace = new(-118, 112);
    private static readonly Vector2 LabelSize = new(236, 24);
    private static readonly Vector2 TipSize = new(400, 16);

    /// <summary>
    /// The curve ends at the height where it starts, so the loop has no jump.
    /// </summary>
    private static readonly AnimateTransformCurves Drift = new(4, Loop: true)
    {
        Position = new(Y: new((0, 0), (0.5f, 5), (1, 0))),
    };

    private readonly Sprite _background = new(Sprite.Plain, Everything) { Name = "Sky" };
    private readonly List<Sprite> _stars1 = [];
    private readonly List<Sprite> _stars2 = [];
    private readonly Sprite _moon = new(MoonPrefix + "1", new Vector2(56)) { Name = "Moon", Depth = 2 };
    /// <summary>
    /// Keeps the last moon picture all the time, since EachFrame changes only _moon.
    /// </summary>
    private readonly Sprite _santa = new(MoonPrefix + MoonFrames, new Vector2(56)) { Name = "Santa", Depth = 2 };
    private readonly Panel _table = new() { Depth = ScreenList.ScreenDepth };
    private readonly SceneObject _fireflies = new("Fireflies");
    private readonly Sprite _restIndicator = new() { Name = "Sign", Position = new(0, 8), Depth = 1 };
    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, LabelSize.X, LabelSize.Y);
    private readonly SpriteAnimation _restIndicatorAnimation = new("", SignsPerSecond);
    private readonly Label _tip = new Line { Name = "Tip", FontSize = Skin.ButtonText, Size = TipSize, Depth = 2 }.OnPicture();
    private readonly Sprite _tipPlate = Skin.Frame(Skin.DarkPanel, 0, TipSize.Y + 4); // the party's hats move behind it
    private readonly Label _restIndicatorLabel = new Line { FontSize = Skin.HeadingText, Size = LabelSize - new Vector2(18, 8), Depth = 2 }.OnPicture();
    private readonly TypewriterEffect _writer = new() { LettersASecond = 28 };
    /// <summary>
    /// A moment in real time, which StartRest waits for after a quiet night. ReadFor only ever
    /// moves it later.
    /// </summary>
    private double _isReadAt;
    private float _moonSpriteTimer;
    private int _moonDirection;

    private Sprite UseMoon => ISeasonalEvents.ChristmasActive ? _santa : _moon;

    public override void Wake()
    {
        Add(_background);
        for (var i = 0; i < Stars; i++)
            AddStar(i);
        Add(_table);
        _table.Add(new Sprite(Sprite.Plain, Everything) { Colour = Dimness });
        _santa.Add(new Sprite("mount_icon_reindeer", new Vector2(34)) { Depth = 3 }); // in winter it passes before the moon
        // Both are built, because the season is asked anew each night and either may be needed.
        foreach (var figure in (Sprite[])[_moon, _santa])
        {
            figure.Object.Attach(new AnimateTransform(Drift, runOnStart: false));
            _table.Add(figure);
        }

        _restIndicator.Object.Attach(_restIndicatorAnimation);
        _table.Object.Add(_fireflies);
        _table.Add(_restIndicator);
        _plate.Depth = 1;
        _table.Add(_plate);
        _plate.Add(_restIndicatorLabel).Object.Attach(_writer);
        (_tipPlate.Name, _tipPlate.Position, _tipPlate.Depth) = ("Tip's plate", new(0, -62), 1);
        _table.Add(_tipPlate).Add(_tip);
        Add(new ScreenTips(_tip, [.. Enumerable.Range(1, Tips).Select(static i => $"Tip_{i}")]));
    }

    public override void EachFrame()
    {
        // Pushed on in each frame of writing, so a full ReadSeconds is left after the last letter.
        if (_writer.IsWriting)
            ReadFor(ReadSeconds);
        _tipPlate.Size = _tipPlate.Size with { X = _tip.PrintedSize.X + TipMargin };
        // Counts up from 1 to MoonTurns, then down without end; the clamp below holds the first
        // picture from there until ShowNight resets the timer. At 3.6 the picture is number 3.
        _moonSpriteTimer += Clock.Current.GameDelta * _moonDirection;
        if (_moonSpriteTimer > MoonTurns)
            _moonDirection = -1;
        _moon.Picture = $"{MoonPrefix}{Math.Clamp((int)_moonSpriteTimer, 1, MoonFrames)}";
    }

    /// <summary>
    /// The later moment wins: with 103 already set, a call for 1 second at 101 changes nothing, but
    /// one at 102.5 gives 103.5.
    /// </summary>
    private void ReadFor(float seconds) => _isReadAt = Math.Max(_isReadAt, Clock.Current.Real + seconds);

    private void ShowNight()
    {
        var isInn = Night.IsInn;
        _restIndicatorLabel.Active = false; // it is written anew
        _restIndicatorLabel.Key = isInn ? "Rest_Inn" : "Rest_Camping";
        // StartRest hides the plate in an ambush, so it has to come back for the next night.
        _restIndicatorLabel.Active = _plate.Active = true;
        // Even numbers go right and odd ones left, six on each side; an inn has none.
        for (var i = 0; i < (isInn ? 0 : Fireflies); i++)
            AddFirefly(i % 2 == 0 ? 1 : -1);
        _restIndicator.Picture = isInn ? "rest_bed01" : "rest_tent01";
        _restIndicatorAnimation.NamePrefix = isInn ? "rest_bed" : "rest_tent";

        MakeRoom(forDice: !isInn);

        (_moonSpriteTimer, _moonDirection) = (1, 1);
        _moon.Active = UseMoon == _moon;
        _santa.Active = UseMoon == _santa;
        UseMoon.Position = MoonPlace;
        UseMoon.Object.Get<AnimateTransform>().Play();

        var tweens = Scene.Current.Tweens;
        // Starts from nothing at once, before the first step of the tween.
        TweenSky(0);
        tweens.Start(this, FallSeconds, TweenSky);
        tweens.Start(this, FallSeconds, TweenStars).PingPong = true;
        // The colour takes longer than the fall, so it keeps the opacity that TweenSky has set
        // meanwhile. Its owner is _background, which is why StopNight stops two owners.
        tweens.Start(_background, DarkenSeconds, share => _background.Colour = Colour.Lerp(SkyStart, SkyEnd, share).WithAlpha(_background.Alpha));
    }

    // The party's dice need the middle of the table.
    private void MakeRoom(bool forDice)
    {
        // Sign and tip give way while the dice roll, and the label moves up. StartRest calls this
        // again after the roll, and only then hides the tip of an attacked night, as this would
        // show it again.
        _restIndicator.Active = _tipPlate.Active = !forDice;
        _plate.Position = new(0, forDice ? 60 : -36);
    }

    private void EndNight()
    {
        // Has to come first: the star tween would go on against the fade, and a later stop would
        // end the fade too, which has the same owner.
        StopNight();
        Scene.Current.Tweens.Start(this, BreakSeconds, share =>
        {
            // Halfway through, the table is at 0.4 and both layers of stars are at 0.2.
            TweenSky(0.8f * (1 - share));
            TweenStars(0.5f);
        });
    }

    private void StopNight()
    {
        Scene.Current.Tweens.StopAll(this);
        Scene.Current.Tweens.StopAll(_background);
        UseMoon.Object.Get<AnimateTransform>().Stop();
    }

    private void TweenSky(float alpha)
    {
        _background.Alpha = alpha * SkyDensity;
        _table.Alpha = alpha; // the moon's too, which shines over the dimmed room
    }

    // One layer of stars fades in while the other fades out.
    private void TweenStars(float share)
    {
        // Stars hang on the screen and not on _table, so its opacity is multiplied in by hand.
        // With a share of 0.25 under a full night, this layer is at 0.25 and the other at 0.75.
        foreach (var star in _stars1)
            star.Alpha = share * _table.Alpha;
        foreach (var star in _stars2)
            star.Alpha = (1 - share) * _table.Alpha;
    }

    // Beside the table, where the tent would be.
    private void AddFirefly(int side)
    {
        // The distance is drawn as a positive number and side gives it its sign, which keeps the
        // middle free for 150 units each way.
        var (x, y) = (Dice.Looks.Range(NearestFirefly, FarthestFirefly), Dice.Looks.Range(-40f, 70f));
        var fly = _fireflies.Add(new Sprite("hint-glow", new Vector2(Dice.Looks.Range(9f, 15f)))
        {
            Name = "Firefly", Position = new(side * x, y), Depth = 3, Colour = Glow, Brightness = 0.4f,
        });
        fly.Object.Attach(new IntervalFade { Delay = Dice.Looks.Range(0.2f, 1.6f), Interval = 0.7f, Lifetime = Dice.Looks.Range(4f, 7f) });
    }

    // Multiples of the golden ratio lie evenly, and never in rows.
    private void AddStar(int number)
    {
        const float golden = 0.618034f;
        // Across, the share runs from -0.5 to 0.5 of the field; upwards, each star has its own
        // step. Number 2 gives 0.236 - 0.5 = -0.264, so x is -211, and 2.5 / 56 of 150, so y is
        // 6.7 before the 20 added below.
        var place = new Vector2((number * golden % 1) - 0.5f, (number + 0.5f) / Stars) * StarField;
        // Four sizes take turns, from 1.4 to 2.9, and the layers alternate, so each gets 28 stars.
        var star = Add(new Sprite(Sprite.Plain, new Vector2(1.4f + (number % 4 * 0.5f))) { Name = "Star", Colour = Skin.Paper, Depth = 1 });
        (star.Position, star.Object.Rotation) = (place + new Vector2(0, 20), 45);
        (number % 2 == 0 ? _stars1 : _stars2).Add(star);
    }
}
