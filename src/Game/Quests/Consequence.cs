namespace FiveChairs.Game;

/// <summary>What a boss's fight owes to something that the party decided long before.</summary>
public sealed class Consequence
{
    /// <summary>A quest that the party has done, or an answer that it gave, such as "C4MQ05_Travel_Option_1".</summary>
    [Authored]
    public string Chosen { get; set; } = "";

    /// <summary>In the fight against this one.</summary>
    [Authored("against"), Refers("monsters")]
    public string Boss { get; set; } = "";

    /// <summary>Ends the key of what is said about it: the quest's name, this, and a number.</summary>
    [Authored("key")]
    public string Key { get; set; } = "";

    /// <summary>One of these doesn't come.</summary>
    [Authored, Refers("monsters")]
    public string Without { get; set; } = "";

    /// <summary>The share of its health that the boss has lost already.</summary>
    [Authored, MinMaxRange(0, 1)]
    public float Wound { get; set; }

    /// <summary>Whoever comes to help: their picture.</summary>
    [Authored, Refers("art")]
    public string Friend { get; set; } = "";

    /// <summary>The picture of what that friend throws at the monsters in each round.</summary>
    [Authored, Refers("art")]
    public string Throws { get; set; } = "";

    /// <summary>Or of what the most hungry member gets.</summary>
    [Authored, Refers("art")]
    public string Serves { get; set; } = "";
}
