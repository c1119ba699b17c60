namespace FiveChairs.Game;

/// <summary>A party member: on one of the five chairs, or waiting in the tavern.</summary>
public sealed partial class PlayerCharacter : Character
{
    [Authored("female")]
    public bool isFemaleCharacter { get; set; }

    /// <summary>The item screen sets it when an item was used.</summary>
    public bool usedItem { get; set; }

    /// <summary>Its summoned ally.</summary>
    public PlayerSummon? Summon { get; private set; }

    public bool EndTurn { get; set; }

    public bool HasSummonedMinion => Summon.IsAlive();

    public override string CharacterName(int howMany) => Texts.Current.Get(Name, "Characters");
}
