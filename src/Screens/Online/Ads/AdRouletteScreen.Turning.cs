/*
 * Plays a spin whose result is already known: Show has TurnTo bring the field under the pointer,
 * presents the prize, lets it fly to the status bar and then calls Take. Hurry only sets
 * _isHurried, which both routines look at each frame to cut their waiting short. _turning is set
 * while the wheel runs, and the rest of the class reads it to tell whether the result has been
 * seen.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The wheel turns, and what it stopped at is shown.
public sealed partial class AdRouletteScreen
{
    private const float SwingBackDegrees = 12;
    private const float SwingBackSeconds = 0.25f;
    private const float SpinSeconds = 3.5f;
    private const float HurrySeconds = 0.4f;
    private const float UsedPart = 0.8f; // of a field, so that nobody argues
    private const int Turns = 4;
    private const float FlickDegrees = 18;
    private const float FlashSeconds = 0.15f;
    private const float ShowSeconds = 1.6f;

    private IEnumerator<Wait> Show(int field)
    {
        // A click made before this spin must not hurry it.
        _isHurried = _ribbon.Active = false;
        _merchant.BeQuiet();
        yield return Wait.For(Run(TurnTo(field)));
        for (var i = 0; i < 4; i++)
        {
            _prizes[field].Brightness = i % 2 == 0 ? 1 : 0;
            yield return Wait.RealSeconds(FlashSeconds);
        }

        // Still the field that was drawn, as Fill leaves _fields alone while _drawn is set.
        var prize = _fields[field];
        var isSock = prize.Id == "Lucky Sock";
        _merchant.Say(Texts.Current.Get(isSock ? "Wheel_Sock" : "Wheel_Won"), WordPlace, WordRoom, tail: 4);
        if (isSock)
            _merchant.Greet();
        MediaLibrary.PlayAudio("chest-open");
        var shown = _shown.Add(new Sprite(prize.Picture) { Name = "Won", Depth = 21, Position = WheelPlace + new Vector2(0, 20) });
        shown.FitInto(new(2 * PrizeSide));
        var rays = _shown.Add(new Sprite("rays-light") { Name = "Glow", Depth = 20, Position = shown.Position, Scale = new(0.7f), Colour = Skin.Gold });
        _won.Text = Texts.Current.Get("Wheel_Yours", Texts.DefaultSheet, prize.Caption);
        _ribbon.Active = true; // it stays: the prize itself is soon out of sight
        shown.Scale = new(0.4f);
        shown.Object.ScaleTo(Vector2.One, 0.3f, Ease.BackOut, realTime: true);
        // Ends after ShowSeconds or at a click on the shade, whichever comes first.
        for (var end = Clock.Current.Real + ShowSeconds; Clock.Current.Real < end && !_isHurried;)
            yield return Wait.NextFrame;
        rays.Destroy();
        shown.Object.ScaleTo(new(0.3f), 0.35f, Ease.SineIn, realTime: true);
        var goal = prize.Id == SpecialAdRewards.BasicChest ? StatusBar.ChestPlace : StatusBar.PursePlace;
        yield return shown.Object.MoveTo(Object.FromScene(goal), 0.35f, Ease.SineIn, realTime: true);
        shown.Destroy();
        // Last, because clearing _drawn lets Fill put new prizes on the wheel.
        Take();
    }

    // Back a little, then round and round; every peg flicks the pointer.
    private IEnumerator<Wait> TurnTo(int field)
    {
        yield return _wheel.RotateTo(Angle + SwingBackDegrees, SwingBackSeconds, Ease.SineInOut, realTime: true);
        // Read after the swing back, so that the way is measured from where the wheel really
        // stands.
        var start = Angle;
        // Up to 0.4 of a field to either side of its middle: field 2 stops between 72 and 108
        // degrees.
        var goal = (field * FieldDegrees) + Dice.Looks.Range(-0.5f, 0.5f) * UsedPart * FieldDegrees;
        // The angle falls, so from 12 to 90 it is 1440 + 282 = 1722 degrees, ending at -1710,
        // which is 90 again.
        var way = (Turns * 360) + InOneTurn(start - goal);
        var seconds = SpinSeconds;
        var (done, pegs) = (0f, Peg(start));
        _turning = Scene.Current.Tweens.Start(_wheel, seconds, Move, Ease.CubicOut, realTime: true);
        while (_turning is { IsDone: false } && !_isHurried)
            yield return Wait.NextFrame;
        if (_isHurried && done < 1)
        {
            // Otherwise Move would go on setting the angle against the short tween below, which
            // also drops the whole turns still left.
            _wheel.StopTweens();
            var (from, left) = (Angle, InOneTurn(Angle - goal));
            yield return Scene.Current.Tweens.Start(_wheel, HurrySeconds, share => Angle = from - (left * share), Ease.CubicOut, realTime: true);
        }

        _turning = null;
        // The click that hurried the wheel must not skip the showing of the prize too.
        _isHurried = false;
        Angle = goal;

        void Move(float share)
        {
            (done, Angle) = (share, start - (way * share));
            if (Peg(Angle) == pegs)
                return;
            pegs = Peg(Angle);
            MediaLibrary.PlayNavigateSound();
            _pointer.Object.StopTweens();
            _pointer.Object.Rotation = FlickDegrees;
            _pointer.Object.RotateTo(0, 0.12f, realTime: true);
        }
    }

    /// <summary>
    /// Changes on the border between two fields: 22 degrees gives 0, 23 gives 1.
    /// </summary>
    private static int Peg(float angle) => (int)MathF.Floor((angle / FieldDegrees) + 0.5f);

    /// <summary>
    /// The remainder keeps the sign of the angle, so -78 is lifted to 282.
    /// </summary>
    private static float InOneTurn(float angle) => ((angle % 360) + 360) % 360;

    private void Hurry() => _isHurried = true;
}
