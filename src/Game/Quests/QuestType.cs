namespace FiveChairs.Game;

/// <summary>What a quest asks for.</summary>
public enum QuestType
{
    Slay,
    Collect,
    Rescue,
    Escort,
    Deliver,
    Travel,
    Battle,
    Bribe,
    Option,
    CutScene,
    Waves,
    Dungeon,
    Credits,
    Craft,
}
