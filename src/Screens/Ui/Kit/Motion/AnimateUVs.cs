using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Lets the pattern of the tiled sprite on its object flow; the object itself stays.</summary>
/// <param name="scrollSpeed">Pictures a second to the left and down.</param>
/// <param name="loop">Without it the pattern comes to rest after one whole picture.</param>
public sealed class AnimateUVs(Vector2 scrollSpeed, bool loop = true, bool randomizeStartPosition = false) : Component
{
    private Vector2 _currentOffset;

    public override void Wake()
    {
        if (randomizeStartPosition)
            _currentOffset = new(scrollSpeed.X == 0 ? 0 : Dice.Looks.Share(), scrollSpeed.Y == 0 ? 0 : Dice.Looks.Share());
    }

    public override void EachFrame()
    {
        _currentOffset += scrollSpeed * Clock.Current.GameDelta;
        _currentOffset = new(CapOrLoop(_currentOffset.X), CapOrLoop(_currentOffset.Y));
        Get<Sprite>().Scroll = _currentOffset;
    }

    private float CapOrLoop(float offset) => offset < 1 ? offset : loop ? offset % 1 : 1;
}
