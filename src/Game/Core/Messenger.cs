namespace FiveChairs.Game;

/// <summary>Hears messages of one kind while it is registered for them.</summary>
public interface IListener<in T>
{
    void Hear(T message);
}

/// <summary>A monster's slot was chosen as the target; <see cref="All"/> when a skill aims at every monster.</summary>
public readonly record struct MessageChooseMonster(int Index)
{
    public const int All = int.MaxValue;
}

/// <summary>A party member's chair was chosen as the target; negative when the choice was cancelled.</summary>
public readonly record struct MessageChoosePlayer(int Index);

/// <summary>Carries chosen targets to whoever waits for one at that moment.</summary>
public sealed class Messenger
{
    private readonly Dictionary<Type, object[]> _listeners = [];

    private static Messenger Current => Scene.Current.Find<Messenger>() ?? Scene.Current.Provide(new Messenger());

    /// <summary>Registers a listener once; further calls change nothing.</summary>
    public static void Listen<T>(IListener<T> listener)
    {
        var listeners = Current.Of<T>();
        if (!listeners.Contains(listener))
            Current._listeners[typeof(T)] = [.. listeners, listener];
    }

    public static void StopListen<T>(IListener<T> listener) =>
        Current._listeners[typeof(T)] = [.. Current.Of<T>().Where(l => l != listener)];

    /// <summary>Hands the message to all listeners in the order in which they registered.</summary>
    public static void Send<T>(T message)
    {
        // A listener that comes or goes meanwhile makes a new array and so doesn't disturb this one.
        foreach (IListener<T> listener in Current.Of<T>())
        {
            if (listener is IMortal { IsDestroyed: true })
                continue;
            try
            {
                listener.Hear(message);
            }
            catch (Exception error)
            {
                Log.Error($"{listener} failed at {message}", error);
            }
        }
    }

    private object[] Of<T>() => _listeners.GetValueOrDefault(typeof(T)) ?? [];
}
