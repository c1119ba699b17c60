namespace FiveChairs.Game;

/// <summary>A creature that a party member called to the table.</summary>
public sealed partial class PlayerSummon : MonsterCharacter
{
    [Authored("bodyEveryLevels")]
    public int _gainBodyEveryNthLevel { get; set; } = 1;

    [Authored("sensesEveryLevels")]
    public int _gainSensesEveryNthLevel { get; set; } = 1;

    [Authored("mindEveryLevels")]
    public int _gainMindEveryNthLevel { get; set; } = 1;

    [Authored("attackSound")]
    public string _attackAudio { get; set; } = "character-attack";

    public int Damage { get; private set; }

    /// <summary>A hit this hard on its master sends it away.</summary>
    public int DamageTreshold { get; private set; }
}
