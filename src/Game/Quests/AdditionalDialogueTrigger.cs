namespace FiveChairs.Game;

/// <summary>What a party has to have done, or to own, to hear more.</summary>
public enum AdditionalDialogueTrigger
{
    Quest,
    SecretEncounter,
    ThingInBag,

    /// <summary>Somebody wears it, or it lies in the stash.</summary>
    ThingElsewhere,
}
