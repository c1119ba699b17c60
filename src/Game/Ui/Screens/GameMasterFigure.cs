using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The game master behind the table: breathes, and blinks now and then.</summary>
public sealed class GameMasterFigure : Component
{
    // Paper moves in steps; a few a second also leave the machine in peace.
    private const float StepSeconds = 0.12f;
    private const float BreathSeconds = 3.6f;
    private const float BreathDepth = 0.012f;
    private const float BlinkSeconds = 0.14f;

    private readonly Sprite _sprite = new("game-master") { Pivot = new(0.5f, 0), Depth = Room.MasterDepth };

    public override void Wake() => Add(_sprite);

    public override void Activated()
    {
        Run(Breathe());
        Run(Blink());
    }

    private IEnumerator<Wait> Breathe()
    {
        while (true)
        {
            var share = (float)(Clock.Current.Game / BreathSeconds % 1);
            _sprite.Scale = new Vector2(1, 1 + (BreathDepth * MathF.Sin(share * MathF.Tau)));
            yield return Wait.Seconds(StepSeconds);
        }
    }

    private IEnumerator<Wait> Blink()
    {
        while (true)
        {
            _sprite.Picture = "game-master";
            yield return Wait.Seconds(Dice.Looks.Range(2, 6));
            _sprite.Picture = "game-master-closedeyes";
            yield return Wait.Seconds(BlinkSeconds);
        }
    }
}
