using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Lowers the effect from its target's head to the ground.</summary>
public sealed class NapalmCustomAnimationEffect : Component, ICustomAnimationEffect
{
    // A little less than the whole figure.
    private const float ShareOfHeight = 1 / 2.1f;

    public IEnumerator<Wait> DoCustomStuff(Character? target, Effect effect, Character? caster)
    {
        if (target is not null)
            Position -= new Vector2(0, ((target.Sprite?.NaturalSize.Y ?? 0) * ShareOfHeight) + target.SpriteOffset.Y);
        yield break;
    }
}
