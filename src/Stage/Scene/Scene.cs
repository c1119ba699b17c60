namespace FiveChairs.Stage;

/// <summary>
/// A running game: its tree, time, dice and services. It needs no window: a test or a simulation calls
/// <see cref="Frame"/> just as the program does. Each thread has its own, so games can run side by side.
/// </summary>
public sealed class Scene
{
    [ThreadStatic]
    private static Scene? current;

    private readonly Dictionary<Type, object> _services = [];
    private readonly List<Component> _starting = [];
    private readonly List<Component> _eachFrame = [];
    private readonly List<Component> _lateFrame = [];
    private readonly List<SceneObject> _dying = [];
    private readonly List<Component> _hidden = [];
    private readonly Queue<Action> _endOfFrame = [];
    private readonly MainLoop _mainLoop = new();

    public Scene(Dice? dice = null)
    {
        current = this;
        SynchronizationContext.SetSynchronizationContext(_mainLoop);
        Dice = dice ?? new Dice();
        Routines = new RoutineList(this);
        Tweens = new TweenList(this);
        Root = new SceneObject("UI Root (2D)") { IsRoot = true };
        Root.Active = false;
        Root.Active = true;
    }

    /// <summary>The game that this thread runs.</summary>
    public static Scene Current => current ?? throw new InvalidOperationException("No game runs on this thread; make a Scene first.");

    public static bool Exists => current is not null;

    public Clock Clock { get; } = new();

    public Dice Dice { get; set; }

    /// <summary>The same series each time, for tests and pictures, unless others are given.</summary>
    public Dice Looks { get; init; } = new(1);

    public RoutineList Routines { get; }

    public TweenList Tweens { get; }

    public SceneObject Root { get; }

    /// <summary>Grows with every change that can be seen; an unchanged picture needs no drawing.</summary>
    public int Version { get; private set; }

    /// <summary>Called first in each frame, to read keys, mouse and pads.</summary>
    public event Action? ReadDevices;

    /// <summary>Called last in each frame, after destruction: the save writer.</summary>
    public event Action? FrameEnded;

    public void RequestRedraw() => Version++;

    /// <summary>Makes a service findable by its type.</summary>
    public T Provide<T>(T service)
        where T : class
    {
        _services[typeof(T)] = service;
        return service;
    }

    /// <summary>Makes a service findable that is made when somebody first asks for it.</summary>
    public void ProvideLater<T>(Lazy<T> service)
        where T : class => _services[typeof(T)] = service;

    public bool Has<T>()
        where T : class => _services.ContainsKey(typeof(T));

    /// <summary>Whether it is there already: one that is made when somebody asks for it may take a while.</summary>
    public bool IsMade<T>()
        where T : class => _services.GetValueOrDefault(typeof(T)) is { } service && service is not Lazy<T> { IsValueCreated: false };

    public T? Find<T>()
        where T : class => _services.GetValueOrDefault(typeof(T)) is var service && service is Lazy<T> later ? later.Value : (T?)service;

    public T Service<T>()
        where T : class => Find<T>() ?? throw new InvalidOperationException($"The scene has no {typeof(T).Name}; provide one at the start.");

    public void Withdraw<T>(T service)
        where T : class
    {
        if (_services.GetValueOrDefault(typeof(T)) == service)
            _services.Remove(typeof(T));
    }

    /// <summary>Runs once at the end of this frame; asked for there, at the end of the next.</summary>
    public void AtEndOfFrame(Action action) => _endOfFrame.Enqueue(action);

    /// <summary>One frame: devices, component frames, tweens, routines, late frames, drawing, end of frame.</summary>
    public void Frame(float seconds, Action? draw = null)
    {
        current = this;
        Clock.Advance(seconds);
        _mainLoop.RunPosted();
        ReadDevices?.Invoke();
        RunStarts();
        RunHooks(_eachFrame, static c => c.EachFrame(), nameof(Component.EachFrame));
        Tweens.Frame();
        Routines.Frame();
        RunHooks(_lateFrame, static c => c.LateFrame(), nameof(Component.LateFrame));
        draw?.Invoke();
        EndFrame();
    }

    /// <summary>Does something with the game on this thread. Its own one must leave the game alone meanwhile.</summary>
    public void RunHere(Action action)
    {
        current = this;
        SynchronizationContext.SetSynchronizationContext(_mainLoop);
        try
        {
            action();
        }
        finally
        {
            Close();
        }
    }

    /// <summary>Ends the game; its thread runs none until another is made.</summary>
    public void Close()
    {
        if (current != this)
            return;
        current = null;
        SynchronizationContext.SetSynchronizationContext(null);
    }

    internal void Enter(Component component)
    {
        if (component.Step == Component.Stage.Woken)
            _starting.Add(component);
        if (component.IsListed)
            return; // hidden and shown again within a frame
        var hooks = Hooks.Of(component.GetType());
        if (hooks.EachFrame)
            _eachFrame.Add(component);
        if (hooks.LateFrame)
            _lateFrame.Add(component);
        component.IsListed = hooks.EachFrame || hooks.LateFrame;
    }

    internal void Leave(Component component)
    {
        if (component.IsListed)
            _hidden.Add(component);
    }

    internal void DestroyAtEndOfFrame(SceneObject thing)
    {
        if (!_dying.Contains(thing))
            _dying.Add(thing);
    }

    private void EndFrame()
    {
        Routines.EndOfFrame();
        for (var left = _endOfFrame.Count; left > 0; left--)
        {
            try
            {
                _endOfFrame.Dequeue()();
            }
            catch (Exception error)
            {
                Log.Error("An action at the end of the frame failed", error);
            }
        }

        for (var i = 0; i < _dying.Count; i++)
            _dying[i].DestroyNow();
        _dying.Clear();
        if (_hidden.Count > 0)
            DropHidden();
        FrameEnded?.Invoke();
    }

    private void RunStarts()
    {
        // One that starts may wake others: they start in this frame too.
        for (var i = 0; i < _starting.Count; i++)
        {
            var component = _starting[i];
            if (!component.IsShown || component.Step != Component.Stage.Woken)
                continue;
            component.Step = Component.Stage.Started;
            SceneObject.Guard(component, static c => c.Start(), nameof(Component.Start));
        }

        _starting.Clear();
    }

    private static void RunHooks(List<Component> components, Action<Component> hook, string name)
    {
        var count = components.Count;
        for (var i = 0; i < count; i++)
        {
            if (components[i].IsShown)
                SceneObject.Guard(components[i], hook, name);
        }
    }

    private void DropHidden()
    {
        foreach (var component in _hidden)
            component.IsListed &= component.IsShown;
        _hidden.Clear();
        _eachFrame.RemoveAll(static c => !c.IsShown);
        _lateFrame.RemoveAll(static c => !c.IsShown);
    }
}
