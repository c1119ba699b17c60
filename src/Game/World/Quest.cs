namespace FiveChairs.Game;

/// <summary>One quest of a campaign.</summary>
public sealed partial class Quest
{
    public string Name { get; set; } = "";
}
