using System.Collections.Concurrent;

namespace FiveChairs.Game.Tests;

/// <summary>A whole game on a thread of its own, as on another computer: its saves, clock and dice are its own, and it shares a folder.</summary>
internal sealed class Neighbour : IDisposable
{
    private readonly BlockingCollection<Action> _work = [];
    private readonly Task _thread;
    private TestGame? _game;

    public Neighbour(string shared, params string[] expected)
    {
        _thread = Task.Factory.StartNew(WorkOff, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        Do(_ =>
        {
            _game = new TestGame().RollFreely().StartGame();
            _game.Expected.AddRange(expected);
            _game.Share(shared);
            GameManager.Instance.CreateNewGame(0);
            _game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu");
        });
    }

    /// <summary>Does something in that game, and waits for it.</summary>
    public void Do(Action<TestGame> work) => Begin(work).GetAwaiter().GetResult();

    public T Do<T>(Func<TestGame, T> work)
    {
        var answer = default(T);
        Do(game => { answer = work(game); });
        return answer!; // Do has thrown if it isn't there
    }

    /// <summary>Does something there while other games go on.</summary>
    public Task Begin(Action<TestGame> work)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        _work.Add(() =>
        {
            try
            {
                work(_game!); // the first job makes it
                done.SetResult();
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        return done.Task;
    }

    public void Dispose()
    {
        try
        {
            Do(static game => game?.Dispose());
        }
        finally
        {
            _work.CompleteAdding();
            _thread.Wait();
            _work.Dispose();
        }
    }

    private void WorkOff()
    {
        foreach (var job in _work.GetConsumingEnumerable())
            job();
    }
}
