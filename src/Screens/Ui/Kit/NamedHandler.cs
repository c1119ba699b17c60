using System.Collections.Concurrent;
using System.Reflection;

namespace FiveChairs.Screens;

/// <summary>A public method of a component, called by its name with the values its holder has at that moment.</summary>
public sealed class NamedHandler
{
    private static readonly ConcurrentDictionary<(Type Type, string Name), MethodInfo[]> Methods = [];

    private readonly Component _target;
    private readonly MethodInfo _method;

    public NamedHandler(Component target, string methodName, DelegateDataHolder? holder = null)
    {
        _target = target;
        Holder = holder;
        _method = Find(target.GetType(), methodName) ?? throw new ArgumentException(
            $"{target.GetType().Name} has no public method \"{methodName}\" whose parameters are int, float, string or bool; bind with nameof");
    }

    public string MethodName => _method.Name;

    public DelegateDataHolder? Holder { get; set; }

    /// <summary>Finds what can be called by this name; null when there is nothing.</summary>
    public static MethodInfo? Find(Type type, string name) =>
        Methods.GetOrAdd((type, name), static key =>
        [
            .. key.Type.GetMethods(BindingFlags.Public | BindingFlags.Instance)
                .Where(method => method.Name == key.Name && IsCallable(method))
                .OrderByDescending(method => method.GetParameters().Length),
        ]).FirstOrDefault();

    public void Run()
    {
        if (!_target.IsAlive())
            return;
        try
        {
            Follow(_method.Invoke(_target, [.. _method.GetParameters().Select(ValueOf)]));
        }
        catch (TargetInvocationException error)
        {
            Log.Error($"{_target.GetType().Name}.{MethodName} failed", error.InnerException ?? error);
        }
    }

    private static bool IsCallable(MethodInfo method) =>
        !method.IsGenericMethod
        // Only what the game itself wrote: no Destroy, no Equals.
        && typeof(Component).IsAssignableFrom(method.DeclaringType) && method.DeclaringType != typeof(Component)
        && method.GetParameters().All(parameter =>
            parameter.ParameterType == typeof(int) || parameter.ParameterType == typeof(float)
            || parameter.ParameterType == typeof(string) || parameter.ParameterType == typeof(bool));

    private object? ValueOf(ParameterInfo parameter) => Type.GetTypeCode(parameter.ParameterType) switch
    {
        _ when Holder is null => parameter.HasDefaultValue ? parameter.DefaultValue : null,
        TypeCode.Int32 => Holder.IntParamValue,
        TypeCode.Single => Holder.FloatParamValue,
        TypeCode.Boolean => Holder.BoolParamValue,
        _ => Holder.StringParamValue,
    };

    // A method may take its time: a routine runs on its component, a task's failure is told.
    private void Follow(object? result)
    {
        if (result is IEnumerator<Wait> routine)
            _target.Run(routine);
        else if (result is Task task)
            task.ContinueWith(failed => Log.Error($"{_target.GetType().Name}.{MethodName} failed", failed.Exception!.InnerException!),
                CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted, TaskScheduler.FromCurrentSynchronizationContext());
    }
}
