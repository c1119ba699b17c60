using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A sign that bobs over somebody who has something to offer.</summary>
public sealed class TurnMarker : Component
{
    private const float BobSeconds = 0.9f;
    private const float BobHeight = 3;

    // Card moves in steps; that also leaves the machine in peace.
    private const float StepSeconds = 0.08f;

    private readonly Sprite _arrow;

    public TurnMarker(string picture = "battle_marker") => _arrow = Add(new Sprite(picture) { Depth = 30, Pivot = new(0.5f, 0) });

    public override void Activated() => Run(Bob());

    private IEnumerator<Wait> Bob()
    {
        while (true)
        {
            var share = (float)(Clock.Current.Game / BobSeconds % 1);
            _arrow.Position = new Vector2(0, BobHeight * MathF.Abs(MathF.Sin(share * MathF.PI)));
            yield return Wait.Seconds(StepSeconds);
        }
    }
}
