namespace FiveChairs.Game;

/// <summary>Something that a search at a place can turn up, once in a campaign.</summary>
public sealed class Secret
{
    [Authored]
    public SecretType Type { get; set; } = SecretType.treasure;

    /// <summary>Clues that it takes to find it.</summary>
    [Authored("clues")]
    public int SuccessRate { get; set; } = 1;

    [Authored("key")]
    public string SecretKey { get; set; } = "";

    /// <summary>The item or the recipe to be found.</summary>
    [Authored("finds")]
    public string Parameter { get; set; } = "";

    /// <summary>Of the item, or of gold.</summary>
    [Authored]
    public int Amount { get; set; } = 1;

    /// <summary>Where in the place's picture it hides, from the middle.</summary>
    [Authored]
    public float[] Spot { get; set; } = [];

    /// <summary>What it hides in, when the place's picture doesn't show that.</summary>
    [Authored, Refers("art")]
    public string Cover { get; set; } = "";

    public bool Found => Journey.Current.IsSecretFound(SecretKey);

    public string Icon => $"search_icon_{Type}";

    public string SecretDescriptionKey => $"Secret_Description_{SecretKey}";

    public string SecretName => Texts.Current.Get($"Secret_Name_{SecretKey}", "Places");

    public string SecretDescription => Texts.Current.Get(SecretDescriptionKey, "Places");

    /// <summary>None where it is gold, or the way to make furniture.</summary>
    public Item? GetItem() => GameLibrary.Instance.FindItem(Parameter);

    /// <summary>Of what is won.</summary>
    public string Picture => GetItem()?.SpriteName ?? GameLibrary.Instance.Goodies.Find(piece => piece.Name == Parameter)?.IconName ?? Icon;

    public enum SecretType
    {
        ambush,
        rumor,
        treasure,
        hiddenPlace,
        specialItem,
        recipe,
        gold,
    }
}
