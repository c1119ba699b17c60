namespace FiveChairs.Screens;

/// <summary>Remembers, in the campaign, what the party got since it last looked into its bag.</summary>
public sealed class NewItems : Component
{
    private const int Few = 3;

    private List<string>? _marked; // while a bag is open

    public static NewItems? Current => Scene.Current.Find<NewItems>();

    private static List<string>? Unseen => SaveManager.Current?.CampaignSave?.UnseenItems;

    // Where most of the bag is new, nothing does.
    private static List<string> StandingOut =>
        Unseen is { } unseen && unseen.Count <= Math.Max(Few, Bag.Current.ItemInventory.Count / 2) ? unseen : [];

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

    public bool Contains(Item item) => (_marked ?? StandingOut).Contains(NameOf(item));

    /// <summary>A bag is opened. What has no mark now gets none until it is closed.</summary>
    public void Open() => _marked = [.. StandingOut];

    public void See(Item item)
    {
        Unseen?.Remove(NameOf(item));
        _marked?.Remove(NameOf(item));
    }

    /// <summary>It is closed.</summary>
    /// <param name="isSeen">What was in it is news no more.</param>
    public void Close(bool isSeen)
    {
        _marked = null;
        if (isSeen)
            Unseen?.Clear();
    }

    private static void Add(Item item) => Unseen?.AddOnce(NameOf(item));

    // An enchanted one is another thing.
    private static string NameOf(Item item) => item.EnchantmentLevel > 0 ? $"{item.Name} +{item.EnchantmentLevel}" : item.Name;
}
