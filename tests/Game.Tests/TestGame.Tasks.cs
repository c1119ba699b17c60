namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    private const int LongestTaskSeconds = 60;

    /// <summary>Waits for work on other threads, while the game's own time stands still.</summary>
    public void Await(Task task)
    {
        var start = TimeProvider.System.GetTimestamp();
        while (!task.IsCompleted)
        {
            Assert.True(TimeProvider.System.GetElapsedTime(start).TotalSeconds < LongestTaskSeconds, "The task doesn't end.");
            Thread.Yield();
            Scene.Frame(0);
        }

        task.GetAwaiter().GetResult();
    }

    /// <inheritdoc cref="Await"/>
    public T Await<T>(Task<T> task)
    {
        Await((Task)task);
        return task.GetAwaiter().GetResult();
    }
}
