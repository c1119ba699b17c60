namespace FiveChairs.Game;

/// <summary>A lasting effect that takes part: an animal that jumps for joy when it gives someone an extra action.</summary>
public interface ISkillCompanion
{
    void Jump();
}
