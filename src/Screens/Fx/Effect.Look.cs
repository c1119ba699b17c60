/*
 * Runs an effect from its start to its removal and poses the sprites of the parts that hang on the
 * effect itself. Start sends each part to one of three routines: around a figure, on the table, or
 * Show, which makes a sprite and calls Pose each frame until the part is over. EachFrame ends the
 * effect by age or when it is marked, and Destroyed clears away what hangs elsewhere. Ages and the
 * sprites' progress are game time multiplied by the pace.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// How it is seen, from its first frame to its end. All of it runs on game time.
public partial class Effect
{
    private const int PartDepth = 100;
    private const float LeapSeconds = 0.12f;
    private const float FadeShare = 0.3f;
    private const float RiseHeight = 26;
    private const float DropHeight = 60;
    private const float ShiverReach = 2;
    private const float ChargeSeconds = 0.4f;
    private const float ChargeReach = 5;

    /// <summary>
    /// In the effect's own time: at a pace of 2 it reaches 1 after half a second.
    /// </summary>
    private float _age;

    // When many enemies act in a row, all goes quicker.
    private float _pace = 1;

    /// <summary>Its owner removes it: it goes on until then.</summary>
    private bool IsLasting => Lifetime is null;

    /// <summary>
    /// The comparison with Unfold counts on the order of EffectMotion: motions from there on are
    /// left to Work, as Pose has no case for them. A new motion that only Work knows must come
    /// after Unfold, or above the battle it would stand still.
    /// </summary>
    public override void Start()
    {
        _pace = DelayManager.Instance.Haste;
        foreach (var part in Parts)
        {
            if (part.Place != EffectPlace.Above && Figure is not null)
                Run(ShowAround(part, Figure));
            else if (part.Place != EffectPlace.Above || part.Motion >= EffectMotion.Unfold)
                Run(ShowOnTable(part));
            else
                Run(Show(part));
        }

        // Counts on Run taking a routine to its first wait at once, as that is where ShowAround
        // makes the spot. With no figure there is nobody to hold.
        if (_spot is not null)
            Run(HoldAtContact());
        if (DimsRoom)
            RoomLight.Lower(this);
        if (ShakeScreen)
            Run(Shake());
    }

    public override void EachFrame()
    {
        _age += Clock.Current.GameDelta * _pace;
        // A Lifetime has to be above 0 to run out. A marked effect goes at once, unless its script
        // takes its leave: that one makes its last gesture and ends the effect itself.
        if ((Lifetime is > 0 and var seconds && _age >= seconds) || (MarkedAsCanDestroy && Find<ScriptedEffect>() is not { TakesLeave: true }))
            Destroy();
    }

    // Its layer was hidden, so nobody would end it any more.
    public override void Deactivated()
    {
        if (!IsLasting)
            Destroy();
    }

    /// <summary>
    /// The spot and the pieces on the table aren't children of the effect and would stay behind
    /// without this.
    /// </summary>
    public override void Destroyed()
    {
        StopShaking();
        _spot?.Object.Destroy();
        _onTable?.ForEach(static prop => prop.Object.Destroy());
    }

    private IEnumerator<Wait> Show(EffectPart part)
    {
        if (part.Delay - _skipped is > 0 and var delay)
            yield return Wait.Seconds(delay / _pace);
        var sprite = Add(new Sprite(PictureOf(part)) { Depth = PartDepth, Position = part.At, Scale = new(part.Size) });
        // Signs must stay readable when the effect is mirrored.
        if (part.Frames.Length == 0 && Scale.X < 0)
            sprite.FlipX = true;
        // Both flips together are half a turn; FlipX is inverted, not set, to keep what was
        // decided above.
        if (IsMirrored)
            (sprite.FlipX, sprite.FlipY) = (!sprite.FlipX, true);
        // This moves the whole effect, so it is only for parts seen from the start; later it would
        // make the others jump, and a path sets the position itself.
        if (part.Delay <= 0 && !HasPath)
            KeepInSight(part, sprite.NaturalSize);
        if (part.Frames.Length > 0)
            Animate(sprite, part);
        var passed = 0f;
        // In a lasting effect without rests, passed just grows and Pose repeats itself; with
        // rests, the sprite hides and begins again from 0.
        while (IsLasting || passed < part.Seconds)
        {
            // One that stays all battle long shows itself now and then.
            if (passed >= part.Seconds && RestSeconds > 0)
            {
                sprite.Active = false;
                yield return Wait.Seconds(RestSeconds);
                sprite.Active = true;
                sprite.Find<SpriteAnimation>()?.Restart();
                passed = 0;
            }

            Pose(sprite, part, passed);
            yield return Wait.NextFrame;
            passed += Clock.Current.GameDelta * _pace;
        }

        sprite.Active = false;
    }

    // The heads of the largest monsters touch the upper edge.
    private void KeepInSight(EffectPart part, Vector2 picture)
    {
        // How far the picture's middle may be from the screen's. Were the screen 200 high and the
        // picture 60, that is 70: an effect at 60 with a part 20 higher would move down to 50. A
        // picture larger than the screen has no room and stays.
        var room = (new Vector2(Units.Width, Units.Height) - (picture * part.Size)) / 2;
        if (room is { X: > 0, Y: > 0 })
            Position = Vector2.Clamp(Position + part.At, -room, room) - part.At;
    }

    private void Animate(Sprite sprite, EffectPart part)
    {
        var animation = sprite.Object.Attach(new SpriteAnimation($"{part.Frames}-", loop: IsLasting && RestSeconds <= 0));
        // One pass takes just the part's seconds: 12 frames in 0.6 seconds are 20 a second.
        animation.FramesPerSecond = Math.Max(1, animation.Frames) / part.Seconds;
    }

    private void Pose(Sprite sprite, EffectPart part, float passed)
    {
        // Starts over after each full length: 2.5 seconds into a part of 1 second is 0.5.
        var share = passed / part.Seconds % 1;
        var size = 1f;
        var lift = 0f;
        switch (part.Motion)
        {
            case EffectMotion.Pop:
                size = Ease.BackOut.At(passed / LeapSeconds);
                break;
            case EffectMotion.Rise:
                lift = RiseHeight * Ease.CubicOut.At(share);
                break;
            case EffectMotion.Drop:
                // Has landed after 1 / 1.6, or 62.5%, of its seconds, and lies still for the rest.
                lift = DropHeight * (1 - Ease.BounceOut.At(passed / part.Seconds * 1.6f));
                break;
            case EffectMotion.Spread:
                size = 0.3f + (1.2f * Ease.CubicOut.At(share));
                break;
            case EffectMotion.Spin:
                sprite.Object.Rotation = -360 * share;
                break;
            case EffectMotion.Shiver:
                sprite.Position = part.At + new Vector2(Dice.Looks.Range(-ShiverReach, ShiverReach), 0);
                return;
            case EffectMotion.Charge:
                Charge(sprite, part, passed, share);
                return;
            default:
                return;
        }

        sprite.Scale = new(part.Size * size);
        sprite.Position = part.At + new Vector2(0, lift);
        // Fades over the last 30%: at a share of 0.85 it is half gone. What lasts without rests
        // would blink each round, so it stays whole.
        sprite.Alpha = (IsLasting && RestSeconds <= 0) || part.Motion == EffectMotion.Spin ? 1 : Math.Min(1, (1 - share) / FadeShare);
    }

    /// <summary>
    /// Runs in from five times its distance within ChargeSeconds, then bounces back over what is
    /// left, so Seconds must be longer than that. A part at X 20 starts at 100, hits at 20 and ends
    /// at 34, tilting from 12 to -28 degrees; on the left all is reversed.
    /// </summary>
    private static void Charge(Sprite sprite, EffectPart part, float passed, float share)
    {
        var run = MathF.Min(1, passed / ChargeSeconds);
        var back = MathF.Max(0, (passed - ChargeSeconds) / (part.Seconds - ChargeSeconds));
        var away = 1 + ((ChargeReach - 1) * (1 - Ease.CubicIn.At(run))) + (0.7f * Ease.CubicOut.At(back));
        sprite.Position = part.At with { X = part.At.X * away };
        sprite.Object.Rotation = MathF.Sign(part.At.X) * (12 - (40 * Ease.CubicOut.At(back)));
        sprite.Alpha = Math.Min(1, (1 - share) / FadeShare);
    }
}
