using System.Reflection;

namespace FiveChairs.Game.Tests;

/// <summary>A backend whose calls go wrong as told: before or after the work is done, late, or never.</summary>
public class FaultyBackend : DispatchProxy
{
    private IBackend _real = null!; // set by Before

    /// <summary>Asked for each call, by the operation's name; null lets it through.</summary>
    public Func<string, Fault?> Faults { get; set; } = static _ => null;

    public List<string> Calls { get; } = [];

    public static (IBackend Backend, FaultyBackend Faulty) Before(IBackend real)
    {
        var proxy = Create<IBackend, FaultyBackend>();
        var faulty = (FaultyBackend)(object)proxy;
        faulty._real = real;
        return (proxy, faulty);
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        ArgumentNullException.ThrowIfNull(targetMethod);
        Calls.Add(targetMethod.Name);
        var fault = Faults(targetMethod.Name);
        if (fault is null)
            return targetMethod.Invoke(_real, args);
        if (fault.IsDoubled)
            targetMethod.Invoke(_real, args);
        var done = fault.IsDone ? (Task?)targetMethod.Invoke(_real, args) : null;
        return GetType().GetMethod(nameof(Answer), BindingFlags.Static | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy)!
            .MakeGenericMethod(targetMethod.ReturnType.GenericTypeArguments[0]).Invoke(null, [fault, done]);
    }

    protected static async Task<T> Answer<T>(Fault fault, Task<T>? done)
        where T : FunctionResponse, new()
    {
        await fault.Until;
        if (fault.Error is { } error)
            throw error;
        return done is not null ? await done : FunctionResponse.Error<T>(fault.Code);
    }

    /// <param name="IsDone">The operation was carried out; only its answer suffers.</param>
    public sealed record Fault(bool IsDone = false)
    {
        public static readonly Task Never = new TaskCompletionSource().Task;

        /// <summary>The call reaches the backend a second time.</summary>
        public bool IsDoubled { get; init; }

        /// <summary>The call breaks down with this.</summary>
        public Exception? Error { get; init; }

        /// <summary>The operation refuses.</summary>
        public BackendError Code { get; init; } = BackendError.Rejected;

        public Task Until { get; init; } = Task.CompletedTask;
    }
}
