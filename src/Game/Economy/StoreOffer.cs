namespace FiveChairs.Game;

/// <summary>Something that a store sells for diamonds. What it lists twice comes twice.</summary>
public sealed partial class StoreOffer : INamed
{
    public string Name { get; set; } = "";

    /// <summary>One of <see cref="StoreIds"/>.</summary>
    [Authored]
    public string Store { get; set; } = "";

    [Authored]
    public int Price { get; set; }

    [Authored]
    public int Gold { get; set; }

    [Authored]
    public int Diamonds { get; set; }

    [Authored, Refers("items")]
    public List<string> Items { get; set; } = [];

    [Authored, Refers("furniture")]
    public List<string> Furniture { get; set; } = [];

    [Authored, Refers("races")]
    public List<string> Races { get; set; } = [];

    /// <summary>How this player gets them; a bundle's things come together.</summary>
    public List<ExternalReward> Contents()
    {
        // Each campaign gets the items of an article: see MagazineInfo.GiveTreasures.
        if (Store == StoreIds.Unlocks)
            return [new("", RewardKind.MagazineUnlock, Name, 1)];
        var contents = new List<ExternalReward>();
        if (Gold > 0)
            contents.Add(new("", RewardKind.Gold, "", Gold));
        if (Diamonds > 0)
            contents.Add(new("", RewardKind.Diamonds, "", Diamonds));
        if (Store == StoreIds.Bundles && Items.Count > 0)
            contents.Add(new("", RewardKind.Bundle, Name, 1));
        else
            contents.AddRange(Counted(RewardKind.Item, Items));
        contents.AddRange(Counted(RewardKind.Furniture, Furniture));
        contents.AddRange(BundledCharacterRaces.Select(static race => new ExternalReward("", RewardKind.CharacterRace, race.RaceName, 1)));
        return contents;

        static IEnumerable<ExternalReward> Counted(RewardKind kind, List<string> names) =>
            names.CountBy(static name => name).Select(same => new ExternalReward("", kind, same.Key, same.Value));
    }

    public StoreItem ToStoreItem() => new(Name, Price, Contents());
}
