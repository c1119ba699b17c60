/*
 * Collects items that StatsCenter reports as gained, from Wake to Destroyed, until See drops them;
 * the set counts only for the campaign in which it was filled.
 */
namespace FiveChairs.Game;

/// <summary>Remembers what the party got and hasn't looked at yet.</summary>
public sealed class NewItems : Component
{
    private readonly HashSet<Item> _unseen = [];
    /// <summary>
    /// Whose finds _unseen holds; only Add sets it.
    /// </summary>
    private SaveData.Campaign? _campaign;

    public static NewItems? Current => Scene.Current.Find<NewItems>();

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

    /// <summary>
    /// After a change of campaign the old finds stay in the set until the next Add, so the campaign
    /// has to match as well.
    /// </summary>
    public bool Contains(Item item) => _campaign == SaveManager.Current?.CampaignSave && _unseen.Contains(item);

    public void See(Item item) => _unseen.Remove(item);

    private void Add(Item item)
    {
        // Another party has seen other things.
        if (_campaign != SaveManager.Current?.CampaignSave)
            _unseen.Clear();
        _campaign = SaveManager.Current?.CampaignSave;
        _unseen.Add(item);
    }
}
