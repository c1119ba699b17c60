namespace FiveChairs.Game;

/// <summary>Lets a party member use an item: the player picks it and its target.</summary>
public interface IItemMenu
{
    static IItemMenu? Current => Scene.Current.Find<IItemMenu>();

    IEnumerator<Wait> UseItem(PlayerCharacter user);
}
