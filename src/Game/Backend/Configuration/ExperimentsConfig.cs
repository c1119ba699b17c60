namespace FiveChairs.Game;

/// <summary>
/// Some players get other numbers, to see what that does to the game:
/// "groups": [{ "name": "cheap roads", "share": 50, "records": { "Balancing": { "characterTravelCost": 15 } } }]
/// </summary>
public sealed record ExperimentsConfig
{
    /// <summary>Side by side: nobody is in two of them, and whom they leave out plays as usual.</summary>
    public IReadOnlyList<Group> Groups { get; init; } = [];

    /// <param name="number">The player's, from 0 to 99.</param>
    public Group? GroupOf(int number)
    {
        foreach (var group in Groups)
        {
            number -= group.Share;
            if (number < 0)
                return group;
        }

        return null;
    }

    public sealed record Group
    {
        /// <summary>As the journal and crash reports call it.</summary>
        public string Name { get; init; } = "";

        /// <summary>Players of a hundred.</summary>
        public int Share { get; init => field = Math.Max(0, value); }

        /// <summary>What differs, written as in the file itself.</summary>
        public IReadOnlyDictionary<string, string> Records { get; init; } = new Dictionary<string, string>();
    }
}
