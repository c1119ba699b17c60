namespace FiveChairs.Screens;

/// <summary>The scripted part of an effect; one of the terrain may have no target.</summary>
public interface ICustomAnimationEffect
{
    IEnumerator<Wait> DoCustomStuff(Character? target, Effect effect, Character? caster);
}
