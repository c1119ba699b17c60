namespace FiveChairs.Stage;

/// <summary>
/// The text, or each text of the list, names something else, by the place below <c>content</c> where it is made: a thing
/// ("skills"), a picture ("art"), a sound ("audio") or the key of a text ("texts/Items"). An empty text names nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Parameter, AllowMultiple = true)]
public sealed class RefersAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;

    /// <summary>How the other's name is made of the text: "Item_Name_{0}".</summary>
    public string Pattern { get; init; } = "{0}";
}
