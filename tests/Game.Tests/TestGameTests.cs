/*
 * Checks that disposing a TestGame closes its scene and reports an unrolled die, unless another
 * exception is already on its way out.
 */
namespace FiveChairs.Game.Tests;

public class TestGameTests
{
    [Fact]
    public void A_failing_test_tells_its_own_reason()
    {
        Assert.Throws<TimeoutException>((Action)Fail);
        Assert.False(Scene.Exists);
        Assert.ThrowsAny<Xunit.Sdk.XunitException>(static () => new TestGame(dice: 7).Dispose());

        static void Fail()
        {
            using var game = new TestGame(dice: 7);
            throw new TimeoutException();
        }
    }
}
