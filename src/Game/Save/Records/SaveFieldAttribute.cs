namespace FiveChairs.Game;

/// <summary>
/// Gives a record's member its number in save files. A number is never changed or used anew. Members with a number up to 49 are always
/// written; what comes to a record later has one from <see cref="FirstAddition"/> on, and is written only when it differs from a new record's.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SaveFieldAttribute(int number) : Attribute
{
    internal const int FirstAddition = 50;

    public int Number { get; } = number;

    /// <summary>A change of it is no reason to write the file; it goes along with the next one.</summary>
    public bool CanWait { get; init; }
}
