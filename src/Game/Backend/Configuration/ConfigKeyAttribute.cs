namespace FiveChairs.Game;

/// <summary>The name by which files and backends know a record.</summary>
[AttributeUsage(AttributeTargets.Property)]
internal sealed class ConfigKeyAttribute(string key) : Attribute
{
    public string Key => key;
}
