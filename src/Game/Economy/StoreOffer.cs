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

    /// <summary>Of a bundle: each campaign can have it once.</summary>
    [Authored]
    public bool Once { get; set; }

    /// <summary>Of a bundle: the levels of parties that it is for.</summary>
    [Authored]
    public int FromLevel { get; set; }

    [Authored]
    public int UpToLevel { get; set; } = int.MaxValue;

    /// <summary>Of a bundle: it comes after so many minutes at the table, in all games together.</summary>
    [Authored]
    public int AfterMinutes { get; set; }

    public List<ExternalReward> Contents()
    {
        // Each campaign gets the items of an article: see MagazineInfo.GiveTreasures.
        if (Store == StoreIds.Unlocks)
            return [new("", RewardKind.MagazineUnlock, Name, 1)];
        var contents = new List<ExternalReward>();
        if (Gold > 0)
            contents.Add(new("", RewardKind.Gold, "", Gold));
        contents.AddRange(Items.CountBy(static item => item).Select(static item => new ExternalReward("", RewardKind.Item, item.Key, item.Value)));
        contents.AddRange(Furniture.Select(static piece => new ExternalReward("", RewardKind.Furniture, piece, 1)));
        contents.AddRange(MenuLibrary.Instance.PlayerRaces.Where(race => Races.Contains(race.Name)).Select(static race => new ExternalReward("", RewardKind.CharacterRace, race.RaceName, 1)));
        return contents;
    }

    public StoreItem ToStoreItem() => new(Name, Price, Contents());
}
