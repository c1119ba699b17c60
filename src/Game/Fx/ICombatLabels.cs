namespace FiveChairs.Game;

/// <summary>Shows what rises from the characters in battle.</summary>
public interface ICombatLabels
{
    static ICombatLabels? Current => Scene.Current.Find<ICombatLabels>();

    void Show(Character character, FloaterInfo floater);
}
