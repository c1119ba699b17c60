/*
 * Gives input events the strings by which listeners tell them apart, as DropDownScroll does when
 * it compares evt with Close, Confirm and LeftStick. Renaming a constant leaves saved bindings
 * intact, but changing its value cuts them off from the event. Two events with the same value
 * could not be told apart.
 */
namespace FiveChairs.Screens;

/// <summary>The names of what a player can press. Saved bindings hold them.</summary>
public static class InputEvents
{
    public const string Close = "Cancel / Close";
    public const string Confirm = "Accept / Confirm";
    /// <summary>
    /// DropDownScroll ignores these four in OnKeyPress; its focus moves on LeftStick, which comes
    /// with a vector.
    /// </summary>
    public const string MoveUp = "Up";
    public const string MoveDown = "Down";
    public const string MoveLeft = "Left";
    public const string MoveRight = "Right";
    /// <summary>
    /// A saved binding holds "Previous" here, not TabLeft, so search for the value when tracing
    /// one.
    /// </summary>
    public const string TabLeft = "Previous";
    public const string TabRight = "Next";
    public const string ScrollUp = "Scroll Up";
    public const string ScrollDown = "Scroll Down";
    public const string ScrollLeft = "Scroll Left";
    public const string ScrollRight = "Scroll Right";
    public const string CharacterSheet = "Character Sheet";
    public const string PlayerSheet1Skill = "a1";
    public const string PlayerSheet2Skill = "a2";
    public const string PlayerSheet3Skill = "a3";
    public const string PlayerSheet4Skill = "a4";
    public const string PlayerSheet5Skill = "a5";
    public const string PlayerSheet6Skill = "a6";
    public const string BattleAttack = "Attack";
    public const string BattleSkill1 = "Skill #1";
    public const string BattleSkill2 = "Skill #2";
    public const string BattleSkill3 = "Skill #3";
    public const string BattleSkill4 = "Skill #4";
    public const string BattleConsumables = "Consumables";
    public const string BattleShield = "Shield / Cover";
    public const string BattleChicken = "Chicken";
    public const string Menu = "Menu";
    public const string Setting = "Settings";
    public const string Action2 = "Action2";
    public const string Action3 = "Action3";
    public const string ListStart = "List start";
    public const string ListEnd = "List end";

    /// <summary>Moves the focus.</summary>
    public const string LeftStick = "leftstick";

    /// <summary>Scrolls lists and maps.</summary>
    public const string RightStick = "rightstick";
}
