namespace FiveChairs.Stage;

/// <summary>
/// Marks what people write in a content file, on a type that also has a life in the game. Files may set the marked
/// properties of such a type and its name; all else is computed or belongs to the running game.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AuthoredAttribute(string? name = null) : Attribute
{
    /// <summary>The field's name in files, when it isn't the property's own.</summary>
    public string? Name { get; } = name;
}
