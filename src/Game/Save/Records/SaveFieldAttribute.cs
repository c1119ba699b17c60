namespace FiveChairs.Game;

/// <summary>Gives a record's member its number in save files. A number is never changed or used anew.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SaveFieldAttribute(int number) : Attribute
{
    public int Number { get; } = number;

    /// <summary>A change of it is no reason to write the file; it goes along with the next one.</summary>
    public bool CanWait { get; init; }
}
