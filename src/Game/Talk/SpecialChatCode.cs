namespace FiveChairs.Game;

/// <summary>What a text sheet can note beside a line: its picture or speaker, where the party moves, the game master's mood.</summary>
public enum SpecialChatCode
{
    Sprite = 0,
    Speaker = 1,
    Teleport = 2,
    Mood = 3,
}
