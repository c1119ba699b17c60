/*
 * Builds the pieces of an effect that stand around a figure or on the table, and gives each its
 * motion. Start runs a routine for each part; ShowAround and ShowOnTable wait for its delay, make
 * the prop and hand it to Work, which queues its moves up to its leaving. Parts around a figure
 * share one spot, which the hold at contact uses too. SkipWindUp and BeginAfter shift the
 * timetable through _skipped and have to be called before Start, which reads the parts. Delays and
 * contact are in the effect's own time, so they are divided by the pace before a wait.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// Its parts that stand around a figure, before and behind it.
public partial class Effect
{
    private const float HoldSeconds = 0.08f;
    private const float StrikeSeconds = 0.07f; // after these a blade is across its target, and what pops up has its size
    private const float LeaveSeconds = 0.1f;
    private const float FallHeight = 90;
    private const float FallSeconds = 0.12f;
    private const float SweepReach = 16;

    private const int BehindAll = -20;

    // Around a giant a larger one would hide the table and the party.
    private const float LargestPiece = 2.2f;

    /// <summary>
    /// These hang on the table and not on the effect, so Destroyed has to remove them itself.
    /// </summary>
    private List<Prop>? _onTable;
    private Spot? _spot;

    /// <summary>On whom it is shown.</summary>
    public Character? Figure { get; set; }

    /// <summary>Who shows it: things thrown come from there.</summary>
    public Character? Sender { get; set; }

    /// <summary>
    /// Begins at the contact: parts that are over by then are dropped, the others wait that much
    /// less. With Contact 0.4, a part with Delay 0.1 and Seconds 0.2 goes, and one with Delay 0.5
    /// still waits 0.1. Contact is 0 afterwards, so a second call changes nothing.
    /// </summary>
    public override void SkipWindUp()
    {
        if (Contact <= 0)
            return;
        Parts = [.. Parts.Where(part => part.Delay + part.Seconds > Contact)];
        (_skipped, Contact) = (Contact, 0);
    }

    /// <summary>
    /// A negative _skipped lengthens the delays, and a Lifetime that is set grows by as much, or
    /// the end would be cut off. With 0.5 seconds and a Haste of 2, _skipped is -1, and a part
    /// without delay waits 1 / 2 = 0.5 seconds. It asks for Haste itself because _pace is still 1
    /// before Start.
    /// </summary>
    public override void BeginAfter(float seconds)
    {
        _skipped = -seconds * DelayManager.Instance.Haste;
        Lifetime -= _skipped;
    }

    // Below 0 where it begins later.
    private float _skipped;

    // One that begins with its contact is there at once, or the hold would show a struck figure and nothing that strikes it.
    private bool IsBlow => !IsLasting && HitFamilies.Of(this) is not (EffectFamily.Healing or EffectFamily.Help);

    /// <summary>
    /// With a contact ahead the figure is held whatever the effect is; with none, only a blow holds
    /// it, and at once.
    /// </summary>
    private IEnumerator<Wait> HoldAtContact()
    {
        if (Contact > 0)
            yield return Wait.Seconds(Contact / _pace);
        if (Contact > 0 || IsBlow)
            _spot?.Hold(HoldSeconds);
    }

    /// <summary>
    /// The spot is made before any wait, because Start looks for it right after running the parts.
    /// A lasting effect with rests sets the part up anew each round, delay included: Delay 0.2,
    /// Seconds 1 and RestSeconds 5 make a round of 6.2 seconds at pace 1.
    /// </summary>
    private IEnumerator<Wait> ShowAround(EffectPart part, Character figure)
    {
        _spot ??= Spot.On(figure);
        while (true)
        {
            if (part.Delay - _skipped is > 0 and var delay)
                yield return Wait.Seconds(delay / _pace);
            SetUp(part, _spot);
            if (!IsLasting || RestSeconds <= 0)
                yield break;
            yield return Wait.Seconds(part.Seconds + RestSeconds);
        }
    }

    private void SetUp(EffectPart part, Spot spot)
    {
        var anchor = part.Anchor switch
        {
            EffectAnchor.Foot => spot.Foot,
            EffectAnchor.Head => spot.Head,
            EffectAnchor.HeadInSight => spot.HeadInSight,
            _ => spot.Middle,
        };
        var side = Scale.X < 0 ? -1 : 1; // every other one is mirrored
        // Offsets grow with the figure and change sides with the mirror: At (10, 5) at size 2,
        // mirrored, is 20 to the left and 10 up.
        var place = anchor + (part.At * new Vector2(side, 1) * spot.Size);
        var picture = PictureOf(part);
        if (picture.Length == 0)
            return;
        // Counts on Spot.Layer having the same order as EffectPlace from Before on; a new place in
        // one needs its match in the other.
        var layer = (Spot.Layer)(part.Place - EffectPlace.Before);
        var prop = spot.Put(picture, place, layer, Math.Min(LargestPiece, part.Size * spot.Size), part.Turn * side);
        prop.FlipX = side < 0 && part.Frames.Length > 0;
        if (part.Frames.Length > 0)
            prop.Play(part.Frames, loop: IsLasting);
        if (part.Scraps.Length > 0)
            spot.Burst(place, part.Scraps);
        Work(prop, part, new(Start(spot), place, spot.Middle, spot.Size, side));
        // Has to follow Work, since it runs ahead in the motions queued there. After StrikeSeconds
        // a sweep has its full size, which it reaches in 0.06; after FallSeconds a falling piece
        // has landed.
        if (Contact <= 0 && part.Delay <= 0 && IsBlow)
            prop.SkipAhead(part.Motion == EffectMotion.Fall ? FallSeconds : StrikeSeconds);
    }

    /// <summary>
    /// Waits of one piece add up, even from one statement to the next, and the sums below rely on
    /// it: whoever changes a wait in a chain must change what is taken off the last one.
    /// </summary>
    private void Work(Prop prop, EffectPart part, Way way)
    {
        var (place, side, seconds) = (way.To, way.Side, part.Seconds);
        var rest = Math.Max(0, seconds - LeaveSeconds);
        var size = prop.Scale;
        // Only Unfold and the default case heed this; with the other motions a piece leaves after
        // its seconds even if the effect lasts.
        var stays = IsLasting && RestSeconds <= 0;
        switch (part.Motion)
        {
            case EffectMotion.Unfold:
                prop.OnFoot().Pop();
                if (!stays)
                    prop.After(rest).Fold();
                return;
            case EffectMotion.Leap:
                prop.Position = way.From;
                prop.Leap(place, 35, seconds).TurnTo(prop.Object.Rotation - (360 * side), seconds, Ease.Linear).After(seconds).Leave();
                return;
            case EffectMotion.Shoot:
                prop.Position = way.From;
                var course = place - way.From;
                // Pictures point upwards when not turned, hence the 90: a course straight up gives
                // 0 degrees, one to the right gives -90.
                prop.Object.Rotation = (MathF.Atan2(course.Y, course.X) * 180 / MathF.PI) - 90 + part.Turn;
                prop.Scale = size * new Vector2(0.85f, 1.3f);
                prop.MoveTo(place, seconds, Ease.CubicIn).After(seconds).Leave();
                return;
            case EffectMotion.Fall:
                prop.Position = place + new Vector2(0, FallHeight);
                prop.Scale = size * new Vector2(0.85f, 1.3f);
                var falling = Math.Min(seconds, FallSeconds);
                prop.MoveTo(place, falling, Ease.CubicIn)
                    .After(falling).GrowTo(size * new Vector2(1.15f, 0.85f), 0.04f)
                    .After(0.05f).GrowTo(size, 0.08f);
                // The 0.17 is the fall and the 0.05 after it, already waited, so that it shrinks
                // at rest: with 1 second, 0.12 + 0.05 + 0.73 = 0.9.
                prop.After(Math.Max(0, rest - 0.17f)).Shrink();
                return;
            case EffectMotion.Sweep:
                var reach = new Vector2(SweepReach * side, SweepReach * 0.6f) * way.Size;
                prop.Position = place - reach;
                prop.Scale = size * new Vector2(0.3f, 1);
                var thinning = Math.Max(0.1f, rest - 0.1f);
                // Stops just past the middle for as long as the figure is held, then is drawn out
                // thin along the same line. At size 1, unmirrored, it goes from 16 left of its
                // place to 3.2 right of it, and on to 16.
                prop.GrowTo(size, 0.06f).MoveTo(place + (reach * 0.2f), 0.08f)
                    .After(0.08f + HoldSeconds).MoveTo(place + reach, rest, Ease.Linear).GrowTo(size * new Vector2(0.7f, 0), thinning, Ease.CubicIn)
                    .After(thinning).Leave();
                return;
            case EffectMotion.Drift:
                // Goes as far again to the side as it already is from the middle, and 10 up: a
                // piece 12 to the right ends 24 to the right.
                var off = (place - way.Middle) with { Y = 10 };
                prop.Pop().MoveTo(place + off, seconds).After(rest).Shrink();
                return;
            case EffectMotion.Sway:
                prop.Pop().MoveTo(place + new Vector2(0, RiseHeight), seconds, Ease.SineOut);
                prop.TurnTo(part.Turn + 12, seconds / 3, Ease.SineInOut)
                    .After(seconds / 3).TurnTo(part.Turn - 12, seconds / 3, Ease.SineInOut)
                    .After(seconds / 3).TurnTo(part.Turn, seconds / 3);
                prop.After(Math.Max(0, rest - (seconds * 2 / 3))).Shrink();
                return;
            case EffectMotion.Stick:
                prop.Pop(0.08f).After(seconds * 0.4f)
                    .MoveTo(place - new Vector2(0, 16 * way.Size), seconds * 0.6f, Ease.CubicIn)
                    .GrowTo(size * new Vector2(0.75f, 1.1f), seconds * 0.6f);
                prop.After((seconds * 0.6f) - LeaveSeconds).Fold();
                return;
            case EffectMotion.Hug:
                // Comes from outside, closes, squeezes once and opens again. A piece 10 to the
                // right of the middle starts at 22, closes to 10 and squeezes to 8.2.
                var open = new Vector2((place - way.Middle).X * 1.2f, 0);
                prop.Position = place + open;
                prop.Pop(0.1f).MoveTo(place, 0.14f, Ease.BackOut).After(0.24f).MoveTo(place - (open * 0.15f), 0.08f).After(0.1f).MoveTo(place, 0.08f);
                // 0.34 seconds are already waited, so this begins at rest - 0.1 and the opening is
                // done at rest.
                prop.After(Math.Max(0, rest - 0.44f)).MoveTo(place + open, 0.1f, Ease.CubicIn).Shrink();
                return;
            case EffectMotion.Rise:
                prop.Pop().MoveTo(place + new Vector2(0, RiseHeight), seconds).After(rest).Shrink();
                return;
            case EffectMotion.Drop:
                prop.Position = place + new Vector2(0, DropHeight);
                prop.MoveTo(place, Math.Min(seconds, 0.4f), Ease.BounceOut).After(rest).Shrink();
                return;
            case EffectMotion.Spread:
                prop.Scale = size * 0.3f;
                prop.GrowTo(size * 1.5f, seconds).After(rest).Fade(LeaveSeconds);
                return;
            case EffectMotion.Spin:
                prop.Pop().TurnTo(part.Turn - (360 * side), seconds, Ease.Linear).After(rest).Shrink();
                return;
            case EffectMotion.Shiver:
                prop.Pop();
                // Six turns to and fro and one back to the start share the seconds in sevenths.
                for (var i = 0; i < 6; i++)
                    prop.TurnTo(part.Turn + (i % 2 == 0 ? 7 : -7), seconds / 7).After(seconds / 7);
                prop.TurnTo(part.Turn, seconds / 7).After(Math.Max(0, rest - (seconds * 6 / 7))).Shrink();
                return;
            // Motions without a case of their own just stand there until they shrink.
            default:
                if (part.Motion == EffectMotion.Pop)
                    prop.Pop();
                if (!stays)
                    prop.After(rest).Shrink();
                return;
        }
    }

    // Where no figure stands: over the whole table, or on it and behind all who stand there.
    private IEnumerator<Wait> ShowOnTable(EffectPart part)
    {
        if (part.Delay - _skipped is > 0 and var delay)
            yield return Wait.Seconds(delay / _pace);
        // Without a table the piece belongs to the effect and goes with it; on the table it lies
        // behind all and is remembered for removal.
        var table = part.Place == EffectPlace.Above ? null : MonsterManager.Current.Table;
        var prop = new Prop(PictureOf(part)) { Depth = table is null ? PartDepth : BehindAll, Position = part.At, Scale = new(part.Size) };
        prop.Object.Rotation = part.Turn;
        if (table is null)
            Add(prop);
        else
            (_onTable ??= []).Add(table.Object.Add(prop));
        if (part.Frames.Length > 0)
            prop.Play(part.Frames);
        if (part.Scraps.Length > 0)
            Add(new Scraps(part.Scraps, 10, 130, -60) { Position = part.At, Depth = PartDepth });
        // No figure means no mirror and size 1; a thrown piece comes from straight above, and the
        // middle is the origin of whatever holds the piece.
        Work(prop, part, new(part.At + new Vector2(0, FallHeight), part.At, default, 1, 1));
    }

    /// <summary>
    /// The thing comes before frames, and frames before the picture. Frames are numbered from 1, so
    /// the first stands for the series until it plays.
    /// </summary>
    private string PictureOf(EffectPart part) => part switch
    {
        { ShowsThing: true } => Thing,
        { Frames.Length: > 0 } => $"{part.Frames}-1",
        _ => part.Picture,
    };

    /// <summary>
    /// Things come out of the sender's body. If it is gone, or is the figure itself, there is no
    /// way to cross, so they come from above the head.
    /// </summary>
    private Vector2 Start(Spot spot) => Sender is { IsDestroyed: false } sender && sender != spot.Figure
        ? spot.Seen(sender.Object.ToScene(sender is PlayerCharacter ? new(0, 20) : new(0, 30)))
        : spot.Head + new Vector2(0, FallHeight);

    /// <summary>Where a part comes from and goes to, and how large all is there.</summary>
    private readonly record struct Way(Vector2 From, Vector2 To, Vector2 Middle, float Size, int Side);
}
