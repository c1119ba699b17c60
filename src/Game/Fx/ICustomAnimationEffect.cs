namespace FiveChairs.Game;

/// <summary>The scripted part of an effect.</summary>
public interface ICustomAnimationEffect
{
    IEnumerator<Wait> DoCustomStuff(Character target, Effect effect, Character? caster);
}
