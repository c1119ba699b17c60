namespace FiveChairs.Game;

/// <summary>Asks the player for a target; hiding it cancels the choice.</summary>
public interface ITargetPrompt
{
    static ITargetPrompt? Current => Scene.Current.Find<ITargetPrompt>();

    bool IsShown { get; }

    /// <summary>What is aimed would do something to this one.</summary>
    bool CanPick(Character target);

    void SetupForAttack(int min, int max);

    void SetupForSkill(Skill skill);

    void Hide();
}
