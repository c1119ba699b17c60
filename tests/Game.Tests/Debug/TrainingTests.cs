/*
 * Checks that InfiniteStun, once attached to the scene, stuns its monster within a frame, and that
 * it heals the monster and stuns it again when the condition is gone.
 */
namespace FiveChairs.Game.Tests;

public class TrainingTests
{
    [Fact]
    public void Training_target_is_stunned_and_healed_again_and_again()
    {
        using var game = new TestGame().RollFreely();
        var rat = game.Monster(level: 5, body: 5);
        game.Scene.Root.Attach(new InfiniteStun(rat, new Condition { Name = "Stun", Type = Condition.ConditionType.Stun, Timer = 1 }));
        game.Frame();
        Assert.True(rat.HasCondition(Condition.ConditionType.Stun));

        // Hurt first, to show that low health alone brings no healing.
        rat.SetHealth(1, instant: true);
        game.Frame();
        Assert.Equal(1, rat.HpTarget); // still stunned: nothing to do
        rat.RemoveAllConditions();
        game.Frame();
        Assert.True(rat.HasCondition(Condition.ConditionType.Stun));
        Assert.Equal(rat.MaxHP, rat.HpTarget);
    }
}
