namespace FiveChairs.Screens;

/// <summary>Remembers, in the campaign, what the party got since it last looked into its bag.</summary>
public sealed class NewItems : Component
{
    private const int Few = 3;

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

    /// <summary>Where most of the bag is new, nothing stands out.</summary>
    public bool Contains(Item item) =>
        Unseen is { Count: > 0 } unseen && unseen.Count <= Math.Max(Few, Bag.Current.ItemInventory.Count / 2) && unseen.Contains(NameOf(item));

    public void See(Item item) => Unseen?.Remove(NameOf(item));

    public void SeeAll() => Unseen?.Clear();

    private static void Add(Item item) => Unseen?.AddOnce(NameOf(item));

    // An enchanted one is another thing.
    private static string NameOf(Item item) => item.EnchantmentLevel > 0 ? $"{item.Name} +{item.EnchantmentLevel}" : item.Name;
}
