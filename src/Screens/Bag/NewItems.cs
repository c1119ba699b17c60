namespace FiveChairs.Screens;

/// <summary>Remembers, in the campaign, what the party got and hasn't looked at yet.</summary>
public sealed class NewItems : Component
{
    public static NewItems? Current => Scene.Current.Find<NewItems>();

    private static List<string>? Unseen => SaveManager.Current?.CampaignSave?.UnseenItems;

    public override void Wake()
    {
        Scene.Current.Provide(this);
        StatsCenter.Events.PartyGainedNewItemEvent += Add;
    }

    public override void Destroyed()
    {
        StatsCenter.Events.PartyGainedNewItemEvent -= Add;
        Scene.Current.Withdraw(this);
    }

    public bool Contains(Item item) => Unseen is { Count: > 0 } unseen && unseen.Contains(NameOf(item));

    public void See(Item item) => Unseen?.Remove(NameOf(item));

    private static void Add(Item item) => Unseen?.AddOnce(NameOf(item));

    // An enchanted one is another thing.
    private static string NameOf(Item item) => item.EnchantmentLevel > 0 ? $"{item.Name} +{item.EnchantmentLevel}" : item.Name;
}
