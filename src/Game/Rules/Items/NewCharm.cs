namespace FiveChairs.Game;

/// <summary>A charm that gives one fixed attribute.</summary>
public sealed class NewCharm : Item
{
    public ItemAttribute EnchantAttribute { get; set; } = new();

    [Authored]
    public ItemStats Gift { get => new([EnchantAttribute]); set => EnchantAttribute = value.Attributes.FirstOrDefault() ?? new(); }

    [Authored("prefix"), Refers("texts/Items")]
    public string NameKey { get; set; } = "";

    /// <summary>Stands before the name of whatever carries it.</summary>
    public string Prefix => Texts.Current.Get(NameKey, "Items");
}
