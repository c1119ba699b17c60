using System.Collections.Concurrent;
using System.Reflection;

namespace FiveChairs.Stage;

/// <summary>Which frame hooks a kind of component has, so that a frame asks only those that care.</summary>
internal sealed record Hooks(bool EachFrame, bool LateFrame)
{
    private static readonly ConcurrentDictionary<Type, Hooks> Known = [];

    public static Hooks Of(Type type) => Known.GetOrAdd(type, static type =>
        new(Overrides(type, nameof(Component.EachFrame)), Overrides(type, nameof(Component.LateFrame))));

    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public, [])!.DeclaringType != typeof(Component);
}
