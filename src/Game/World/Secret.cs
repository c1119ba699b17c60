namespace FiveChairs.Game;

/// <summary>Something that a search at a place can turn up, once in a campaign.</summary>
public sealed class Secret
{
    [Authored("type")]
    public SecretType _secretType { get; set; } = SecretType.treasure;

    [Authored("clues")]
    public int _successRate { get; set; } = 1;

    [Authored("key")]
    public string _secretName { get; set; } = "";

    /// <summary>The item or the recipe to be found.</summary>
    [Authored("finds")]
    public string _parameter { get; set; } = "";

    /// <summary>Of the item, or of gold.</summary>
    [Authored("amount")]
    public int _amount { get; set; } = 1;

    public SecretType Type => _secretType;

    /// <summary>Clues that it takes to find it.</summary>
    public int SuccessRate => _successRate;

    public string Parameter => _parameter;

    public int Amount => _amount;

    public string SecretKey => _secretName;

    public bool Found => GameManager.Instance.IsSecretFound(_secretName);

    public string Icon => $"search_icon_{_secretType}";

    public string SecretDescriptionKey => $"Secret_Description_{_secretName}";

    public string SecretName => Texts.Current.Get($"Secret_Name_{_secretName}", "Places");

    public string SecretDescription => Texts.Current.Get(SecretDescriptionKey, "Places");

    public Item? GetItem() => _parameter.Length == 0 ? null : GameLibrary.Instance.GetItem(_parameter, false);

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
