namespace FiveChairs.Game;

/// <summary>A charm that gives one fixed attribute.</summary>
public sealed partial class NewCharm : Item
{
    [Authored]
    public ItemAttribute enchantAttribute { get; set; } = new();

    [Authored, Refers("texts/Items")]
    public string NameKey { get; set; } = "";
}
