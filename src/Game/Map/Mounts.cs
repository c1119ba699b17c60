namespace FiveChairs.Game;

/// <summary>What the party rides on the road.</summary>
public static class Mounts
{
    /// <summary>Everybody has one.</summary>
    public const string Horse = "horse";

    public const string Reindeer = "reindeer";

    public static bool IsValidUnlockableMount(string mount) => mount == Reindeer;
}
