/*
 * Lays a prop's movements down in a list ahead of time and plays them back against its own Age.
 * Moves are stamped in Lay with a start time from a cursor that only After pushes forward, so
 * moves with no After between them run together. EachFrame advances Age, begins what is due,
 * applies it and drops it when complete. Pop().After(0.3f).Fold() on a new prop starts the pop at
 * 0, the fold at 0.3 and the leaving at 0.4 seconds.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// How it is worked.
public sealed partial class Prop
{
    private const float PopSeconds = 0.16f;
    private const float PopOver = 1.2f;
    private const float FoldSeconds = 0.1f;

    private readonly List<Move> _moves = new(6);
    private float _cursor;

    private enum Kind
    {
        Place,
        Leap,
        Size,
        Pop,
        Turn,
        Alpha,
        Picture,
        Leave,
    }

    /// <summary>What is laid down next begins this much later than what was laid down before.</summary>
    public Prop After(float seconds)
    {
        // Counts from now when the cursor has fallen behind: with the cursor at 0.3 and Age at 2,
        // After(0.5f) gives 2.5, not 0.8.
        _cursor = Math.Max(_cursor, Age) + seconds;
        return this;
    }

    /// <summary>What was laid down has been going on for this long.</summary>
    public void SkipAhead(float seconds) => Age += seconds;

    public Prop MoveTo(Vector2 place, float seconds, Ease ease = Ease.CubicOut) => Lay(new() { What = Kind.Place, To = place, Seconds = seconds, Ease = ease });

    /// <summary>Flies in an arc, this much higher than the way between.</summary>
    public Prop Leap(Vector2 place, float height, float seconds) => Lay(new() { What = Kind.Leap, To = place, Height = height, Seconds = seconds });

    public Prop GrowTo(Vector2 size, float seconds, Ease ease = Ease.CubicOut) => Lay(new() { What = Kind.Size, To = size, Seconds = seconds, Ease = ease });

    public Prop GrowTo(float size, float seconds, Ease ease = Ease.CubicOut) => GrowTo(new Vector2(size), seconds, ease);

    /// <summary>Springs up out of nothing to the size that it has now: 0, 120, 100 %.</summary>
    public Prop Pop(float seconds = PopSeconds)
    {
        // Read before it is zeroed, so the prop needs its final scale before this call. It stays
        // at zero until the move starts.
        var size = Scale;
        Scale = Vector2.Zero;
        return Lay(new() { What = Kind.Pop, To = size, Seconds = seconds });
    }

    /// <summary>Degrees, counterclockwise; more than a round is a spin.</summary>
    public Prop TurnTo(float degrees, float seconds, Ease ease = Ease.CubicOut) =>
        Lay(new() { What = Kind.Turn, To = new(degrees, 0), Seconds = seconds, Ease = ease });

    /// <summary>Comes to sight at once; until then its opacity is 0.</summary>
    public Prop Appear() => Lay(new() { What = Kind.Alpha, To = Vector2.One });

    /// <summary>For what must vanish politely.</summary>
    public Prop Fade(float seconds) => Lay(new() { What = Kind.Alpha, Seconds = seconds }).After(seconds).Leave();

    /// <summary>Folds down to its foot, and is gone.</summary>
    public Prop Fold(float seconds = FoldSeconds) =>
        Lay(new() { What = Kind.Size, To = new(float.NaN, 0), Seconds = seconds, Ease = Ease.CubicIn }).After(seconds).Leave();

    /// <summary>
    /// To is left at zero, so width and height both go, and After puts the leaving at the moment
    /// the shrinking ends.
    /// </summary>
    public Prop Shrink(float seconds = FoldSeconds) => Lay(new() { What = Kind.Size, Seconds = seconds, Ease = Ease.CubicIn }).After(seconds).Leave();

    public Prop Swap(string picture) => Lay(new() { What = Kind.Picture, Text = picture });

    public Prop Leave() => Lay(new() { What = Kind.Leave });

    /// <summary>Stretches an upright piece from its upper end to its lower end.</summary>
    public Prop Span(Vector2 from, Vector2 to, float width)
    {
        var way = to - from;
        Position = (from + to) / 2;
        // A way straight down gives -90, so adding 90 leaves an upright piece unturned.
        Object.Rotation = (MathF.Atan2(way.Y, way.X) * 180 / MathF.PI) + 90;
        // Both are factors: a way of 90 over a picture 60 high gives 1.5. The floor of 1 prevents
        // a division by zero for a prop without pictures.
        Scale = new(width, way.Length() / Math.Max(1, NaturalSize.Y));
        return this;
    }

    public override void EachFrame()
    {
        // Delta is 0 while the Spot holds, so Age stands still and the moves with it.
        Age += Spot?.Delta ?? Clock.Current.GameDelta;
        for (var i = 0; i < _moves.Count; i++)
        {
            var move = _moves[i];
            if (Age < move.Start)
                continue;
            if (!move.HasBegun)
            {
                // The starting value is taken when the move begins, not when it is laid down, so
                // it carries on from wherever earlier moves have left the prop.
                move.HasBegun = true;
                move.From = move.What switch
                {
                    Kind.Place or Kind.Leap => Position,
                    Kind.Size => Scale,
                    Kind.Turn => new(Object.Rotation, 0),
                    Kind.Alpha => new(Alpha, 0),
                    _ => default,
                };
                // NaN is Fold's mark for a width known only now: a scale of 1 widens to 1.15 while
                // the height goes to 0.
                if (float.IsNaN(move.To.X))
                    move.To.X = Scale.X * 1.15f;
                // The move is a copy of a struct; unless it is written back, HasBegun is lost and
                // From is read anew each frame.
                _moves[i] = move;
            }

            // A move without duration is complete at once, which also avoids 0 / 0. The cap makes
            // a long frame end on the target, not beyond it.
            var share = move.Seconds <= 0 ? 1 : Math.Min(1, (Age - move.Start) / move.Seconds);
            Apply(move, share);
            if (share < 1)
                continue;
            _moves.RemoveAt(i);
            // The next move has slid into this index and must not be skipped.
            i--;
        }
    }

    private void Apply(in Move move, float share)
    {
        var now = Vector2.Lerp(move.From, move.To, move.Ease.At(share));
        switch (move.What)
        {
            case Kind.Place:
                Position = now;
                break;
            case Kind.Leap:
                // Even pace along the straight way, plus a parabola: 0 at both ends, and at half
                // way 4 * 0.5 * 0.5 = 1, the full height.
                Position = Vector2.Lerp(move.From, move.To, share) + new Vector2(0, 4 * move.Height * share * (1 - share));
                break;
            case Kind.Size:
                Scale = now;
                break;
            case Kind.Pop:
                // Overshoots to 1.2 times the size in the first 60 % of the time, then settles to
                // 1; in a pop of 0.16 seconds the peak comes at 0.096.
                Scale = move.To * (share < 0.6f
                    ? PopOver * Ease.CubicOut.At(share / 0.6f)
                    : PopOver - ((PopOver - 1) * Ease.SineInOut.At((share - 0.6f) / 0.4f)));
                break;
            case Kind.Turn:
                Object.Rotation = now.X;
                break;
            case Kind.Alpha:
                Alpha = now.X;
                break;
            case Kind.Picture:
                Picture = move.Text;
                break;
            default:
                Active = false;
                Destroy();
                break;
        }
    }

    private Prop Lay(Move move)
    {
        // Of two running moves that write the same value, the one laid down later wins, because
        // the list is applied in this order.
        _moves.Add(move with { Start = Math.Max(_cursor, Age), Text = move.Text ?? "" });
        return this;
    }

    private record struct Move
    {
        public Kind What;
        public Vector2 From;
        /// <summary>
        /// Read according to What: a position, a scale, or a single number in X for degrees and
        /// opacity.
        /// </summary>
        public Vector2 To;
        public float Height;
        public float Start;
        public float Seconds;
        public Ease Ease;
        public string Text;
        public bool HasBegun;
    }
}
