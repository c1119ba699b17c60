namespace FiveChairs.Game;

/// <summary>Stands for the game room's furniture when that takes part in a battle.</summary>
public sealed class FurnitureCharacter : Character
{
    public override string CharacterName(int howMany) => "";
}
