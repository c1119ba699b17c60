namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>The party at the table, by chair.</summary>
    public Seats players { get; } = new();

    /// <summary>Members who wait in the tavern.</summary>
    public List<PlayerCharacter> tavernPlayers { get; } = [];

    /// <summary>The enemy formation.</summary>
    public MonsterManager monsterManager { get; } = new();

    /// <summary>Added to the damage spread of every character and every skill.</summary>
    public float dmgRange { get; set; }

    /// <summary>Where the members sit, by chair; none in games without a room.</summary>
    public IReadOnlyList<SceneObject> Chairs => field is { Count: > 0 } ? field : field = FindChairs();

    /// <summary>The table, then the tavern.</summary>
    public List<PlayerCharacter> allPlayers => [.. players.Values, .. tavernPlayers];

    /// <summary>The highest level at the table, at least 1.</summary>
    public int topLevel => players.Values.Select(static member => member.Level).Append(1).Max();

    /// <summary>The mean level at the table, rounded down.</summary>
    public int levelAvg => players.Count == 0 ? 1 : players.Values.Sum(static member => member.Level) / players.Count;

    public float floatLevelAvg => players.Count == 0 ? 1 : players.Values.Sum(static member => member.Level) / (float)players.Count;

    /// <summary>How many at the table are neither dead nor feared.</summary>
    public int PlayersAlive()
    {
        var alive = 0;
        foreach (var member in players.Values)
        {
            if (IsAble(member))
                alive++;
        }

        return alive;
    }

    public int DeadPlayers() => players.Values.Count(static member => member.isDead);

    /// <summary>Those at the table who are neither dead nor feared.</summary>
    public List<PlayerCharacter> GetAlivePlayers() => [.. players.Values.Where(IsAble)];

    /// <summary>Everyone at the table, dead or not, and the living monsters.</summary>
    public List<Character> GetAllCharacters() => [.. players.Values, .. monsterManager.GetAllMonsters(false)];

    /// <summary>Anyone able in the party or any monster in reach, all equally likely.</summary>
    public Character? GetRandomTarget(bool allowBackRow)
    {
        List<Character> targets =
        [
            .. GetAlivePlayers(),
            .. monsterManager.GetAllMonsters(false).Where(monster => allowBackRow || monsterManager.IsOpenToAttack(monster.position)),
        ];
        return targets.GetRandomItem();
    }

    private static List<SceneObject> FindChairs() =>
        [.. (Scene.Current.Find<ScreenHelper>()?.GetScreen("Panel-Scene")?.Children ?? []).Where(static thing => thing.Name.Contains("chair", StringComparison.OrdinalIgnoreCase))];

    private static bool IsAble(PlayerCharacter member) => member is { isDead: false, isFeared: false };
}
