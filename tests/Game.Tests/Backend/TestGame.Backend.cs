namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Puts something between the whole game and its backend that can make calls fail.</summary>
    public FaultyBackend BreakBackend()
    {
        var manager = BackendManager.Current!; // the whole game has one
        (manager.Backend, var faulty) = FaultyBackend.Before(manager.Backend!);
        return faulty;
    }

    /// <summary>For tests of what else there is: he offers nothing.</summary>
    public TestGame SilenceMerchant()
    {
        Scene.Provide(GameConfiguration.Current with { Ads = new() });
        return this;
    }

    /// <summary>Moves time until the task is done, and answers with its result.</summary>
    public T Finish<T>(Task<T> task, float atMostSeconds = 60)
    {
        Until(() => task.IsCompleted, "the task", atMostSeconds);
        return task.GetAwaiter().GetResult();
    }
}
