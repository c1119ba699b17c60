/*
 * Moves the effect to the battle's ActiveCharacter, not to the caster it is given; with nobody
 * acting it just adds the offset.
 */
namespace FiveChairs.Screens;

/// <summary>Moves the effect from its target to whoever acts.</summary>
public sealed class PlayAtCasterCustomAnimationEffect : Component, ICustomAnimationEffect
{
    public IEnumerator<Wait> DoCustomStuff(Character? target, Effect effect, Character? caster)
    {
        if (BattleManager.Instance?.ActiveCharacter is { } acting)
            Object.ScenePosition = acting.Object.ScenePosition;
        // Has to follow the move, which would overwrite it.
        Position += effect.Offset;
        yield return Wait.NextFrame;
    }
}
