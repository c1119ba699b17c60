namespace FiveChairs.Game;

/// <summary>Gives a record's member its number in save files. A number is never changed or used anew.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SaveFieldAttribute(int number) : Attribute
{
    public int Number { get; } = number;
}
