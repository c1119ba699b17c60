/*
 * Stretches the sprite a little with a sine in each frame, while a coroutine started on activation
 * shuts the eyes of the attached face from time to time.
 */
namespace FiveChairs.Screens;

/// <summary>The game master behind the table: breathes, and blinks now and then.</summary>
public sealed class GameMasterFigure : Component
{
    private const float BreathSeconds = 3.6f;
    private const float BreathDepth = 0.012f;
    private const float BlinkSeconds = 0.14f;

    private readonly DungeonMasterAnimationController _face = new();
    private readonly Sprite _sprite = new() { Name = "game-master", Pivot = new(0.5f, 0), Depth = Room.MasterDepth };

    public override void Wake()
    {
        _sprite.Object.Attach(_face);
        Add(_sprite);
    }

    public override void Activated() => Run(Blink());

    /// <summary>
    /// Height swings between 0.988 and 1.012. Whole breaths are dropped before the cast, so the
    /// float stays precise in a long session.
    /// </summary>
    public override void EachFrame() => _sprite.Scale = new(1, 1 + (BreathDepth * MathF.Sin((float)(Clock.Current.Game / BreathSeconds % 1) * MathF.Tau)));

    private IEnumerator<Wait> Blink()
    {
        while (true)
        {
            yield return Wait.Seconds(Dice.Looks.Range(2, 6));
            if (!_face.IsAtRest)
                continue;
            _face.CloseEyes();
            yield return Wait.Seconds(BlinkSeconds);
            // A mood that began during the blink is left as it is.
            if (_face.IsAtRest)
                _face.ChangeMoodToDefault();
        }
    }
}
