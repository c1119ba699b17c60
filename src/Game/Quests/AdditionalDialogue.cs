namespace FiveChairs.Game;

/// <summary>Lines of a quest that are said only to a party that remembers something.</summary>
public sealed partial class AdditionalDialogue
{
    /// <summary>The key of the line that they follow.</summary>
    [Authored("after")]
    public string LocalizationKey { get; set; } = "";

    /// <summary>Ends the keys of these lines: the line's key, this, and a number.</summary>
    [Authored("key")]
    public string AdKey { get; set; } = "";

    [Authored("remembers")]
    public AdditionalDialogueTrigger TriggerType { get; set; }

    /// <summary>The quest or the encounter that has to be done.</summary>
    [Authored("done")]
    public string TriggerName { get; set; } = "";
}
