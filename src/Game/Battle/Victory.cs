namespace FiveChairs.Game;

/// <summary>What a victory screen tells.</summary>
public sealed record Victory(VictoryType Type, VictoryJingle Jingle)
{
    public int Experience { get; init; }

    public IReadOnlyList<Bonus> ExperienceBonuses { get; init; } = [];

    public int Gold { get; init; }

    public IReadOnlyList<Bonus> GoldBonuses { get; init; } = [];

    public IReadOnlyList<Item> Items { get; init; } = [];

    /// <summary>A line of its own, such as the name of a piece for the game room or of a story that is over.</summary>
    public string Note { get; init; } = "";

    public int Diamonds { get; init; }

    /// <summary>What the merchant pays on top, if somebody listens to him. Only fights make him so generous.</summary>
    public int BonusAdGold => Type == VictoryType.Battle ? (int)MathF.Round(GameConfiguration.Current.Ads.BattleInterstitialRewardPercent * Gold / 100) : 0;

    /// <summary>Of the rule book, that came home with it and that nobody has told of yet.</summary>
    public int Pages { get; init; }

    /// <summary>Only the numbers, and pages, without music or anything else that comes forward: the story is about to say good night.</summary>
    public bool IsQuiet { get; init; }

    /// <summary>The quest's last monster or thing was among them.</summary>
    public bool IsQuestGoalReached { get; init; }

    /// <summary>What the quest still pays and teaches for it.</summary>
    public (int Gold, int Experience) ToCome { get; init; }

    /// <summary>Of each member before it learnt anything: the first bars are full before the screen comes.</summary>
    public IReadOnlyDictionary<PlayerCharacter, int> LevelsBefore { get; init; } = new Dictionary<PlayerCharacter, int>();

    /// <summary>With what was won right after it, for one window.</summary>
    public Victory And(Victory next) => this with
    {
        Type = next.Type,
        Experience = Experience + next.Experience,
        ExperienceBonuses = Sums([.. ExperienceBonuses, .. next.ExperienceBonuses]),
        Gold = Gold + next.Gold,
        GoldBonuses = Sums([.. GoldBonuses, .. next.GoldBonuses]),
        Items = [.. Items, .. next.Items],
        Diamonds = Diamonds + next.Diamonds,
    };

    private static List<Bonus> Sums(IEnumerable<Bonus> bonuses) =>
        [.. bonuses.GroupBy(static bonus => bonus.TranslationKey).Select(static same => new Bonus(same.Key, same.Sum(static bonus => bonus.Value)))];

    /// <summary>To be asked before the party learns anything.</summary>
    public static IReadOnlyDictionary<PlayerCharacter, int> LevelsNow =>
        Party.Current.Players.Values.ToDictionary(static member => member, static member => member.LevelToCome);

    /// <summary>A line below experience or gold; one of 0 isn't shown.</summary>
    public sealed record Bonus(string TranslationKey, int Value);
}
