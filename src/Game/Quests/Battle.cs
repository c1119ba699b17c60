namespace FiveChairs.Game;

/// <summary>One wave of a quest that sends several.</summary>
public sealed class Battle
{
    [Authored, Refers("monsters")]
    public List<string> Monsters { get; set; } = [];
}
