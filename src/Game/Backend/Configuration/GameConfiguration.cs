using System.Reflection;
using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>
/// The numbers that the game is balanced with. What stands here holds where nothing is said; content/configuration.json says what
/// the campaign is played with, and the player's own configuration.json may say otherwise.
/// </summary>
public sealed record GameConfiguration
{
    public const string FileName = "configuration.json";

    public static readonly GameConfiguration Usual = new();

    private static readonly Dictionary<string, PropertyInfo> Records = FindRecords();

    public static GameConfiguration Current => Scene.Current.Find<GameConfiguration>() ?? Usual;

    /// <summary>The travelling merchant.</summary>
    [ConfigKey("ViruShop")]
    public ItemShopConfig ItemShop { get; init; } = new();

    [ConfigKey("NewGamePlus")]
    public NewGamePlusConfig NGPlus { get; init; } = new();

    [ConfigKey("Loot")]
    public LootConfig Loot { get; init; } = new();

    [ConfigKey("Experience")]
    public ExperienceConfig Experience { get; init; } = new();

    [ConfigKey("LiveVersions")]
    public BuildVersions LiveVersions { get; init; } = new();

    [ConfigKey("DailyDungeonV2")]
    public DailyDungeonConfig DailyDungeon { get; init; } = new();

    [ConfigKey("GachaChests")]
    public GachaConfig GachaChests { get; init; } = new();

    [ConfigKey("Balancing")]
    public BalancingConfig Balancing { get; init; } = new();

    [ConfigKey("Bundles")]
    public BundleConfig Bundle { get; init; } = new();

    [ConfigKey("VIPConfig")]
    public VIPConfig Vip { get; init; } = new();

    [ConfigKey("DailyChallengeV2")]
    public DailyChallengeConfig DailyChallenge { get; init; } = new();

    [ConfigKey("BattleDiamonds")]
    public BattleDiamondsConfig BattleDiamonds { get; init; } = new();

    [ConfigKey("AdRouletteRewards")]
    public AdRouletteConfig AdRoulette { get; init; } = new();

    [ConfigKey("SeasonalEvents")]
    public SeasonalEventsConfig SeasonalEvents { get; init; } = new();

    [ConfigKey("AdsV5")]
    public AdsConfig Ads { get; init; } = new();

    [ConfigKey("FriendBuffs")]
    public FriendBuffConfig FriendBuffs { get; init; } = new();

    [ConfigKey("DeepLinking")]
    public DeepLinkSettings DeepLinking { get; init; } = new();

    [ConfigKey("CloudSave")]
    public CloudSaveConfig CloudSave { get; init; } = new();

    [ConfigKey("Notifications")]
    public NotificationConfig Notifications { get; init; } = new();

    [ConfigKey("Experiments")]
    public ExperimentsConfig Experiments { get; init; } = new();

    [ConfigKey("Debug")]
    public DebugConfig Debug { get; init; } = new();

    /// <summary>What the game comes with.</summary>
    /// <param name="content">The folder of the game's own files.</param>
    public static GameConfiguration Load(string content)
    {
        var file = Path.Combine(content, FileName);
        return Usual.With(Read(File.ReadAllBytes(file)), wrong => throw new InvalidDataException($"{file}: {wrong}"));
    }

    /// <summary>The records of a file by their keys, each as JSON.</summary>
    /// <exception cref="JsonException">The file isn't a list of records.</exception>
    public static Dictionary<string, string> Read(ReadOnlySpan<byte> file) => ConfigurationReader.Split(file.StartsWith("\uFEFF"u8) ? file[3..] : file);

    /// <summary>These numbers with what the records say. A record with a mistake changes nothing.</summary>
    /// <param name="values">JSON by the records' keys.</param>
    /// <param name="wrong">Told of each mistake.</param>
    /// <param name="unknown">Told of each record that there isn't, and of each field that no record has.</param>
    /// <param name="others">Records of the same file that somebody else reads.</param>
    public GameConfiguration With(
        IReadOnlyDictionary<string, string> values, Action<string> wrong, Action<string>? unknown = null, params IEnumerable<string> others)
    {
        var changed = this with { };
        foreach (var key in values.Keys.Except(Records.Keys))
            unknown?.Invoke($"\"{key}\"; must be one of {string.Join(", ", Records.Keys.Concat(others))}");
        foreach (var (key, record) in Records)
        {
            if (!values.TryGetValue(key, out var text))
                continue;
            try
            {
                record.SetValue(changed, ConfigurationReader.Change(record.GetValue(this)!, text, key, unknown)); // none of them is null
            }
            catch (Exception error) when (error is FormatException or JsonException)
            {
                wrong(error.Message);
            }
        }

        return changed;
    }

    private static Dictionary<string, PropertyInfo> FindRecords()
    {
        var records = new Dictionary<string, PropertyInfo>();
        foreach (var property in typeof(GameConfiguration).GetProperties())
        {
            if (property.GetCustomAttribute<ConfigKeyAttribute>() is { } mark)
                records.Add(mark.Key, property);
        }

        return records;
    }
}
