namespace FiveChairs.Game;

/// <summary>Pieces that come together, and the place of each in the formation's fill order.</summary>
public sealed class KingCookieBossPhase
{
    [Authored("pieces"), Refers("monsters")]
    public List<string> SubMonsterNames { get; set; } = [];

    public List<KingCookieSubCharacter> subMonsters { get; set; } = [];

    [Authored]
    public List<int> slots { get; set; } = [];
}
