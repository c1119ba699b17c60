using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace FiveChairs.Stage;

/// <summary>Shows the reader of content files only the authored side of a type.</summary>
internal sealed class AuthoredTypes : DefaultJsonTypeInfoResolver
{
    public static bool Has(Type type) => type.IsClass && Properties(type).Any(IsAuthored);

    public static bool IsAuthored(PropertyInfo property) => property.IsDefined(typeof(AuthoredAttribute));

    public override JsonTypeInfo GetTypeInfo(Type type, JsonSerializerOptions options)
    {
        if (!Has(type))
            return base.GetTypeInfo(type, options);

        var info = JsonTypeInfo.CreateJsonTypeInfo(type, options);
        info.CreateObject = () => Activator.CreateInstance(type)!; // null is for Nullable<T> only
        var nullability = new NullabilityInfoContext();
        foreach (var property in Properties(type))
        {
            var isName = property.Name == nameof(INamed.Name) && type.IsAssignableTo(typeof(INamed));
            if (!isName && !IsAuthored(property))
                continue;
            var isChoice = property.PropertyType.IsEnum;
            var field = info.CreateJsonPropertyInfo(isChoice ? typeof(object) : property.PropertyType, FieldName(property));
            field.CustomConverter = isChoice ? new ChoiceConverter.Boxed(property.PropertyType) : null;
            field.Get = property.GetValue;
            field.Set = property.SetValue;
            field.IsSetNullable = nullability.Create(property).WriteState != NullabilityState.NotNull;
            field.IsRequired = isName;
            info.Properties.Add(field);
        }

        info.PolymorphismOptions = Kinds(type);
        return info;
    }

    // Special kinds of a thing stand in the same folder: { "kind": "summon", ... }.
    private static JsonPolymorphismOptions? Kinds(Type type)
    {
        var kinds = type.GetCustomAttributes<JsonDerivedTypeAttribute>(inherit: false).ToList();
        if (kinds.Count == 0)
            return null;
        var options = new JsonPolymorphismOptions { TypeDiscriminatorPropertyName = "kind" };
        foreach (var kind in kinds)
            options.DerivedTypes.Add(new(kind.DerivedType, (string)kind.TypeDiscriminator!)); // ours are all texts
        return options;
    }

    /// <summary>What the property is called in files.</summary>
    public static string FieldName(PropertyInfo property) =>
        property.GetCustomAttribute<AuthoredAttribute>()?.Name ?? JsonNamingPolicy.CamelCase.ConvertName(property.Name.TrimStart('_'));

    private static PropertyInfo[] Properties(Type type) => type.GetProperties(BindingFlags.Public | BindingFlags.Instance);
}
