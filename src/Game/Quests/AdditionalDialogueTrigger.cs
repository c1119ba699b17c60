namespace FiveChairs.Game;

/// <summary>What a party has to have done to hear more.</summary>
public enum AdditionalDialogueTrigger
{
    Quest,
    SecretEncounter,
}
