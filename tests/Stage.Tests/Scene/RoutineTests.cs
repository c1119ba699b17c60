/*
 * Checks when routines, bodies that yield a Wait, are started, resumed, stopped and released. A
 * Host component owns them and _scene.Frame moves them on, while the bodies write their progress
 * into _steps. Waiter yields another routine and writes "released" once that one has ended, which
 * is how the tests see the moment of an ending.
 */
namespace FiveChairs.Stage.Tests;

public sealed class RoutineTests
{
    private readonly Scene _scene = new(new Dice(1));
    private readonly Host _host;
    private readonly List<string> _steps = [];

    public RoutineTests() => _host = _scene.Root.Add(new Host());

    [Fact]
    public void First_stretch_runs_inside_the_start_and_the_rest_wait_by_wait()
    {
        _host.Run(Body());
        Assert.Equal(["start"], _steps);
        _scene.Frame(0.1f);
        Assert.Equal(["start", "frame"], _steps);
        // With game time at a standstill even a frame of 5 seconds takes nothing off the wait for
        // one second; afterwards two halves complete it.
        _scene.Clock.Scale = 0;
        _scene.Frame(5);
        Assert.Equal(2, _steps.Count);
        _scene.Clock.Scale = 1;
        _scene.Frame(0.5f);
        _scene.Frame(0.5f);
        Assert.Equal(["start", "frame", "second", "end of frame"], _steps);

        IEnumerator<Wait> Body()
        {
            _steps.Add("start");
            yield return Wait.NextFrame;
            _steps.Add("frame");
            yield return Wait.Seconds(1);
            _steps.Add("second");
            // Waiting for the end of the frame goes on within the same frame, so both last steps
            // appear after one call.
            yield return Wait.EndOfFrame;
            _steps.Add("end of frame");
        }
    }

    [Fact]
    public void A_finished_inner_routine_goes_on_at_once_a_stopped_one_in_the_next_frame()
    {
        var inner = _host.Run(Forever());
        _host.Run(Waiter(inner));
        // Nothing has already ended when its waiter begins to wait, so "released" is there before
        // any frame has run.
        _host.Run(Waiter(_host.Run(Nothing())));
        Assert.Equal(["released"], _steps);

        inner.Stop();
        Assert.Single(_steps);
        _scene.Frame(0.1f);
        Assert.Equal(2, _steps.Count);
    }

    [Fact]
    public void Hiding_or_destroying_the_owner_ends_its_routines_and_releases_outside_waiters()
    {
        var other = _scene.Root.Add(new Host());
        // Destroying has to come last, as the host can be shown again after hiding only. The
        // waiter belongs to the other host, so it outlives both ends.
        foreach (var end in new Action[] { () => _host.Active = false, () => _host.Object.DestroyNow() })
        {
            _steps.Clear();
            _host.Active = true;
            other.Run(Waiter(_host.Run(Forever())));
            end();
            _scene.Frame(0.1f);
            Assert.Equal(["released"], _steps);
        }
    }

    [Fact]
    public void A_stopped_body_started_again_resumes_where_it_stopped()
    {
        var body = Body();
        _host.Run(body).Stop();
        // The same enumerator goes on from its yield, so the rest of the 100 seconds is dropped.
        // "never" stays out of the list because stopping doesn't dispose the body, which would run
        // its finally block.
        _host.Run(body);
        Assert.Equal(["one", "two"], _steps);

        IEnumerator<Wait> Body()
        {
            try
            {
                _steps.Add("one");
                yield return Wait.Seconds(100);
                _steps.Add("two");
                yield return Wait.Seconds(100);
            }
            finally
            {
                _steps.Add("never");
            }
        }
    }

    [Fact]
    public void An_error_ends_only_its_own_routine()
    {
        List<string> lines = [];
        Action<LogLevel, string> listener = (_, line) => lines.Add(line);
        Log.Written += listener;
        _host.Run(Waiter(_host.Run(Broken())));
        _scene.Frame(0.1f);
        _scene.Frame(0.1f);
        Log.Written -= listener;

        Assert.Equal(["released"], _steps);
        // One line in all: the error is reported once, names the routine, and leaves the waiter to
        // go on.
        Assert.Contains("Broken", Assert.Single(lines), StringComparison.Ordinal);

        static IEnumerator<Wait> Broken()
        {
            yield return Wait.NextFrame;
            throw new InvalidOperationException("a fault");
        }
    }

    [Fact]
    public void Tasks_come_back_to_the_main_loop()
    {
        var source = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var thread = 0;
        var task = Work();
        var other = new Thread(source.SetResult);
        other.Start();
        other.Join();
        // The result is set by now, on the other thread, yet Work hasn't gone on: the rest of it
        // waits until a frame runs it on this thread.
        Assert.Equal(0, thread);
        while (!task.IsCompleted)
            _scene.Frame(0.1f);
        Assert.Equal(Environment.CurrentManagedThreadId, thread);

        async Task Work()
        {
            await source.Task;
            thread = Environment.CurrentManagedThreadId;
        }
    }

    private static IEnumerator<Wait> Forever()
    {
        while (true)
            yield return Wait.NextFrame;
    }

    private static IEnumerator<Wait> Nothing()
    {
        yield break;
    }

    private IEnumerator<Wait> Waiter(Routine routine)
    {
        yield return routine;
        _steps.Add("released");
    }

    private sealed class Host : Component;
}
