namespace FiveChairs.Game;

/// <summary>Pieces that come together, and the place of each in the formation's fill order.</summary>
public sealed class KingCookieBossPhase
{
    [Authored("pieces"), Refers("monsters")]
    public List<string> SubMonsterNames { get; set; } = [];

    public List<KingCookieSubCharacter> SubMonsters { get; set; } = [];

    [Authored]
    public List<int> Slots { get; set; } = [];
}
