namespace FiveChairs.Screens;

/// <summary>Marks a static method that lays out one screen or fight, for <c>play --scene name</c> and for its test.</summary>
/// <param name="name">One that ends with a colon takes what follows it.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SetupAttribute(string name) : Attribute
{
    public string Name => name;
}
