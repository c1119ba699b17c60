namespace FiveChairs.Game;

/// <summary>Who lives on one floor.</summary>
public sealed class DungeonEnemies
{
    [Authored, Refers("monsters")]
    public List<string> Monsters { get; set; } = [];
}
