namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    private const int LongestTaskSeconds = 60;

    /// <summary>Waits for work on other threads, while the game's own time stands still.</summary>
    public void Await(Func<bool> condition)
    {
        var start = TimeProvider.System.GetTimestamp();
        while (!condition())
        {
            Assert.True(TimeProvider.System.GetElapsedTime(start).TotalSeconds < LongestTaskSeconds, "What the game waits for doesn't come.");
            Thread.Yield();
            Scene.Frame(0);
        }
    }

    /// <inheritdoc cref="Await(Func{bool})"/>
    public void Await(Task task)
    {
        Await(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    /// <inheritdoc cref="Await(Func{bool})"/>
    public T Await<T>(Task<T> task)
    {
        Await((Task)task);
        return task.GetAwaiter().GetResult();
    }
}
