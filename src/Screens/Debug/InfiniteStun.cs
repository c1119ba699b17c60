/*
 * Stuns a monster again in the first frame in which it has no stun, and sets its HpTarget back to
 * full at that moment.
 */
namespace FiveChairs.Screens;

/// <summary>Makes a monster a training target: it never acts and recovers from every blow.</summary>
public sealed class InfiniteStun(MonsterCharacter monster, Condition stunCondition) : Component
{
    public override void EachFrame()
    {
        // While the stun lasts nothing is done, so lost health returns only once it has run out.
        if (monster.HasCondition(Condition.ConditionType.Stun))
            return;
        Condition.Create(monster, stunCondition, stunCondition.Level);
        monster.HpTarget = monster.MaxHP;
    }

    [Setup("training")]
    private static void Show()
    {
        Setups.Open("battle-menu");
        if (GameLibrary.Instance.FindCondition(Condition.ConditionType.Stun) is not { } stun)
            return;
        foreach (var monster in MonsterManager.Current.GetAllMonsters(includingDead: false))
            Scene.Current.Root.Attach(new InfiniteStun(monster, stun));
    }
}
