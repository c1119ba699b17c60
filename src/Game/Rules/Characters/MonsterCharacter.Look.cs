using System.Numerics;

namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    [Authored("bestiaryOffset")]
    public Vector2 MonsterManualOffset { get; set; }

    [Authored("bestiaryIndexOffset")]
    public Vector2 MonsterManualIndexOffset { get; set; }

    [Authored("battleScreenOffset")]
    public Vector2 BattleScreenOffset { get; set; }

    /// <summary>Frames per second.</summary>
    [Authored]
    public int idleFramerate { get; set; } = 2;

    [Authored]
    public int attackFramerate { get; set; } = 2;

    /// <summary>The frame of the attack, counted from 1, on which the hit lands.</summary>
    [Authored]
    public int damageFrame { get; set; } = 2;

    [Authored]
    public bool onlyOneAttackFrame { get; set; }
}
