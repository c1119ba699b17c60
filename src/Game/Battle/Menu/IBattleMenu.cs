namespace FiveChairs.Game;

/// <summary>Where a party member's command comes from: the action menu, or whoever plays for the player.</summary>
public interface IBattleMenu
{
    static IBattleMenu? Current => Scene.Current.Find<IBattleMenu>();

    /// <summary>Shows the menu for this member, who waits for a command.</summary>
    void Open(PlayerCharacter member);

    void Close();

    /// <summary>Greys the menu out while a chosen skill is carried out.</summary>
    void Disable();

    /// <summary>A press on this one was meant for the last blow, or would be in vain: the player hears why, and only a second press does it.</summary>
    bool HoldsBack(MonsterCharacter monster) => false;

    /// <summary>Back from the items: opens the page of skills.</summary>
    void SkillMenu();

    /// <summary>The item screen is done with.</summary>
    void ItemUseEnded();
}
