namespace FiveChairs.Game;

/// <summary>Whom a skill is aimed at, seen from its user.</summary>
public enum SkillTargetType
{
    TargetEnemies = 0,
    TargetParty = 1,
    TargetSelf = 2,
    TargetOthers = 3,
    ReflectTarget = 4,
}
