/*
 * Blows steam from both sides of the head and flushes the figure red at each beat. SetUp makes the
 * steam and the tint and plays the first beat itself; Beat queues the puffs and sets _burst to 0,
 * from which EachFrame works out the strength of the red.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Steam shoots out of both ears, again and again, while the figure turns red and pale again; then it takes a breath.</summary>
public sealed class WrathCustomAnimationEffect : StayingEffect
{
    private const float FlashSeconds = 0.2f;

    private static readonly Colour Red = new(1, 0.42f, 0.38f);

    private readonly Prop[] _steam = new Prop[2];
    private Tint? _tint;
    /// <summary>
    /// Seconds since the last beat; the huge start value counts as a burst long over.
    /// </summary>
    private float _burst = float.MaxValue;

    protected override void SetUp()
    {
        for (var i = 0; i < 2; i++)
        {
            var side = (i * 2) - 1;
            _steam[i] = Spot.Put("fx-steam", Spot.Head + (new Vector2(side * 16, -17) * Spot.Size), turn: side < 0 ? 165 : 15);
            _steam[i].Scale = Vector2.Zero;
            _steam[i].Faces[0].Pivot = new(0, 0.5f);
        }

        _tint = new(Figure, Red);
        Finally(() => _tint.Set(0));
        Beat();
    }

    protected override void Beat()
    {
        _burst = 0;
        foreach (var steam in _steam)
        {
            // A puff takes 0.1 + 0.1 s, which is FlashSeconds, so steam and red last equally long.
            for (var i = 0; i < Settings.HowMany; i++)
                steam.GrowTo(new Vector2(0.75f, 0.7f) * Spot.Size, 0.07f).After(0.1f).GrowTo(new Vector2(0.85f, 0) * Spot.Size, 0.09f).After(0.1f);
        }
    }

    public override void EachFrame()
    {
        base.EachFrame();
        if (_tint is null || !IsActiveInScene || _burst > Settings.HowMany * FlashSeconds)
            return;
        _burst += Clock.Current.GameDelta;
        // Half a sine wave: with HowMany at 3 the flush lasts 0.6 s and is strongest at 0.3 s. The
        // frame that passes the end still gets here and writes 0, so no red is left.
        _tint.Set(_burst < Settings.HowMany * FlashSeconds ? MathF.Sin(_burst / (Settings.HowMany * FlashSeconds) * MathF.PI) : 0);
    }
}
