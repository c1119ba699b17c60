namespace FiveChairs.Game;

/// <summary>Lines of a quest that are said only to a party that remembers something.</summary>
public sealed class AdditionalDialogue
{
    /// <summary>The key of the line that they follow.</summary>
    [Authored("after")]
    public string LocalizationKey { get; set; } = "";

    /// <summary>Ends the keys of these lines: the line's key, this, and a number.</summary>
    [Authored("key")]
    public string AdKey { get; set; } = "";

    [Authored("remembers")]
    public AdditionalDialogueTrigger TriggerType { get; set; }

    /// <summary>The quest or the encounter that has to be done, the answer that has to be given, or the thing that the party owns.</summary>
    [Authored("done")]
    public string TriggerName { get; set; } = "";

    /// <summary>They are said in its place.</summary>
    [Authored("instead")]
    public bool IsInstead { get; set; }

    public bool UseAdditionalDialogue => TriggerType switch
    {
        AdditionalDialogueTrigger.Quest => QuestBook.Current.Remembers(TriggerName),
        AdditionalDialogueTrigger.SecretEncounter => QuestBook.Current.IsSecretEncounterCompleted(TriggerName),
        _ => GameLibrary.Instance.FindItem(TriggerName) is { } thing && Bag.Current.PlayerHasItem(thing)
            && Bag.Current.ItemInventory.ContainsKey(thing) == (TriggerType == AdditionalDialogueTrigger.ThingInBag),
    };

    /// <summary>Puts the lines behind the one that they follow.</summary>
    public void AddAdditionalDialogue(List<Chat> lines, string sheet)
    {
        // The line may be said in somebody's own words.
        var place = lines.FindIndex(line => line.Key == LocalizationKey || line.Key.StartsWith(LocalizationKey + "_", StringComparison.Ordinal));
        if (place < 0)
        {
            Log.Error($"There is no line \"{LocalizationKey}\" that \"{AdKey}\" could follow");
            return;
        }

        lines.InsertRange(place + 1, Script.Read($"{LocalizationKey}_{AdKey}", sheet));
        if (IsInstead)
            lines.RemoveAt(place);
    }
}
