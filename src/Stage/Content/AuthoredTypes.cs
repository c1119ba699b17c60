using System.Reflection;
using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>Tells which side of a type people write.</summary>
internal static class AuthoredTypes
{
    public static bool Has(Type type) => type.IsClass && Properties(type).Any(IsAuthored);

    public static bool IsAuthored(PropertyInfo property) => property.CanWrite && property.IsDefined(typeof(AuthoredAttribute));

    /// <summary>What the property is called in files.</summary>
    public static string FieldName(PropertyInfo property) =>
        property.GetCustomAttribute<AuthoredAttribute>()?.Name ?? JsonNamingPolicy.CamelCase.ConvertName(property.Name.TrimStart('_'));

    public static PropertyInfo[] Properties(Type type) => type.GetProperties(BindingFlags.Public | BindingFlags.Instance);
}
