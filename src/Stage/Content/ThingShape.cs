using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace FiveChairs.Stage;

/// <summary>What can be written of a type: its authored side, else all of a plain type or record.</summary>
internal sealed class ThingShape
{
    /// <summary>Stands for a value that is written as null, since null itself is one that isn't written.</summary>
    public static readonly object Nothing = new();

    private readonly ConstructorInfo? _constructor;

    public ThingShape(Type type)
    {
        Type = type;
        ReadsItself = type.GetMethod(nameof(IReadsItself<>.ReadFrom), BindingFlags.Public | BindingFlags.Static)?.CreateDelegate<OwnReader>();
        if (ReadsItself is not null)
            return;
        foreach (var kind in type.GetCustomAttributes<JsonDerivedTypeAttribute>(inherit: false))
            Kinds.Add((string)kind.TypeDiscriminator!, kind.DerivedType); // ours are all texts
        var isAuthored = AuthoredTypes.Has(type);
        if (!isAuthored && type.GetConstructors() is [var constructor] && constructor.GetParameters() is { Length: > 0 } parameters)
        {
            _constructor = constructor;
            foreach (var parameter in parameters)
            {
                var part = new Part(Parts.Count, parameter.ParameterType, !parameter.HasDefaultValue) { Parameter = parameter };
                Parts.Add(JsonNamingPolicy.CamelCase.ConvertName(parameter.Name!), part); // all have names
            }
        }

        foreach (var property in AuthoredTypes.Properties(type))
        {
            var isName = property.Name == nameof(INamed.Name) && type.IsAssignableTo(typeof(INamed));
            if (isAuthored ? !isName && !AuthoredTypes.IsAuthored(property) : property.SetMethod is not { IsPublic: true })
                continue;
            var isRequired = isAuthored ? isName : property.IsDefined(typeof(RequiredMemberAttribute));
            var part = new Part(Parts.Count, property.PropertyType, isRequired) { Property = property };
            Parts.TryAdd(AuthoredTypes.FieldName(property), part); // a record's constructor sets most
        }
    }

    public delegate object OwnReader(ref Utf8JsonReader reader);

    public Type Type { get; }

    public OwnReader? ReadsItself { get; }

    public Dictionary<string, Type> Kinds { get; } = [];

    /// <summary>By their names in files.</summary>
    public Dictionary<string, Part> Parts { get; } = [];

    /// <param name="values">For each part by its index; null for one that isn't written.</param>
    public object Make(object?[] values)
    {
        var missing = Parts.Keys.Where(name => Parts[name] is { IsRequired: true } part && values[part.Index] is null).ToList();
        if (missing.Count > 0)
            throw new JsonException($"lacks {string.Join(", ", missing.Select(static name => $"'{name}'"))}");
        var given = Parts.Values.Where(static part => part.Parameter is not null).Select(part => Value(part) ?? part.Parameter!.DefaultValue).ToArray();
        var thing = _constructor?.Invoke(given) ?? Activator.CreateInstance(Type)!; // null is for Nullable<T> only
        foreach (var part in Parts.Values)
        {
            if (values[part.Index] is not null)
                part.Property?.SetValue(thing, Value(part));
        }
        return thing;

        object? Value(Part part) => values[part.Index] == Nothing ? null : values[part.Index];
    }

    public sealed record Part(int Index, Type Type, bool IsRequired)
    {
        public PropertyInfo? Property { get; init; }

        public ParameterInfo? Parameter { get; init; }

        public bool MayBeNull
        {
            get
            {
                var nullability = new NullabilityInfoContext();
                var known = Property is null ? nullability.Create(Parameter!) : nullability.Create(Property); // it is one of them
                return known.WriteState != NullabilityState.NotNull;
            }
        }
    }
}
