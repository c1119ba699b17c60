namespace FiveChairs.Game;

/// <summary>What the party rides on the road.</summary>
public static class Mounts
{
    /// <summary>Everybody has one.</summary>
    public const string Horse = "horse";

    public const string Reindeer = "reindeer";

    /// <summary>What the party has chosen.</summary>
    public static string Current
    {
        get => SaveManager.Campaign?.CurrentMount is { } chosen && IsValidUnlockableMount(chosen) ? chosen : Horse;
        set => SaveManager.Campaign?.CurrentMount = value;
    }

    public static bool IsValidUnlockableMount(string mount) => mount == Reindeer;
}
