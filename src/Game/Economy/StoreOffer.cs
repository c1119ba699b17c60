namespace FiveChairs.Game;

/// <summary>Something that a store sells for diamonds. What it lists twice comes twice.</summary>
public sealed class StoreOffer : INamed
{
    public string Name { get; set; } = "";

    /// <summary>One of <see cref="StoreIds"/>.</summary>
    [Authored]
    public string Store { get; set; } = "";

    [Authored]
    public int Price { get; set; }

    [Authored]
    public int Gold { get; set; }

    [Authored, Refers("items")]
    public List<string> Items { get; set; } = [];

    [Authored, Refers("furniture")]
    public List<string> Furniture { get; set; } = [];

    [Authored, Refers("races")]
    public List<string> Races { get; set; } = [];

    public List<ExternalReward> Contents()
    {
        var contents = new List<ExternalReward>();
        if (Store == StoreIds.Unlocks)
            contents.Add(new("", RewardKind.MagazineUnlock, Name, 1));
        if (Gold > 0)
            contents.Add(new("", RewardKind.Gold, "", Gold));
        contents.AddRange(Items.CountBy(static item => item).Select(static item => new ExternalReward("", RewardKind.Item, item.Key, item.Value)));
        contents.AddRange(Furniture.Select(static piece => new ExternalReward("", RewardKind.Furniture, piece, 1)));
        contents.AddRange(Races.Select(static race => new ExternalReward("", RewardKind.CharacterRace, race, 1)));
        return contents;
    }

    public StoreItem ToStoreItem() => new(Name, Price, Contents());
}
