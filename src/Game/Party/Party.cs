namespace FiveChairs.Game;

/// <summary>Who plays: at the table and in the tavern.</summary>
/// <remarks>What nobody calls is there for whoever counts, reports or adds content.</remarks>
public sealed partial class Party : RoutineOwner
{
    public static Party Current => Scene.Current.Find<Party>() ?? Scene.Current.Provide(new Party());

    /// <summary>Somebody moved between the tavern and the table.</summary>
    public event Action? PartyChanged;

    /// <summary>The party at the table, by chair.</summary>
    public Seats Players { get; } = new();

    /// <summary>Members who wait in the tavern.</summary>
    public List<PlayerCharacter> TavernPlayers { get; } = [];

    /// <summary>The table, then the tavern.</summary>
    public List<PlayerCharacter> AllPlayers => [.. Players.Values, .. TavernPlayers];

    /// <summary>The highest level at the table, at least 1.</summary>
    public int TopLevel => Players.Values.Select(static member => member.Level).Append(1).Max();

    /// <summary>The mean level at the table, rounded down.</summary>
    public int LevelAvg => Players.Count == 0 ? 1 : Players.Values.Sum(static member => member.Level) / Players.Count;

    public float FloatLevelAvg => Players.Count == 0 ? 1 : Players.Values.Sum(static member => member.Level) / (float)Players.Count;

    public void TellOfChange() => PartyChanged.Tell(static listener => listener());

    /// <summary>How many at the table are neither dead nor feared.</summary>
    public int PlayersAlive()
    {
        var alive = 0;
        foreach (var member in Players.Seated)
        {
            if (IsAble(member))
                alive++;
        }

        return alive;
    }

    public int DeadPlayers() => Players.Values.Count(static member => member.IsDead);

    /// <summary>Those at the table who are neither dead nor feared.</summary>
    public List<PlayerCharacter> GetAlivePlayers() => [.. Players.Values.Where(IsAble)];

    public List<PlayerCharacter> GetPlayersByInitiative() => [.. GetAlivePlayers().OrderByDescending(static member => member.Initiative)];

    public List<PlayerCharacter> GetPlayersByThreat() => [.. GetAlivePlayers().OrderByDescending(static member => member.Aggro)];

    public PlayerCharacter? GetPlayerWithHighestHP() => GetAlivePlayers().MaxBy(static member => member.ShownHp);

    /// <summary>Everyone at the table, dead or not, and the living monsters.</summary>
    public List<Character> GetAllCharacters() => [.. Players.Values, .. MonsterManager.Current.GetAllMonsters(includingDead: false)];

    public bool EveryoneUnderCover() => Players.Values.All(static member => member.UnderCover || member.IsFeared);

    /// <summary>The chair of the first whose shown name contains the text; -2 when there is none.</summary>
    public int PlayersHasCharacter(string characterName) =>
        ChairOf(member => member.CharacterName(1).Contains(characterName, StringComparison.Ordinal));

    /// <summary>The same by class. Scripts call a thief a rogue.</summary>
    public int PlayersHasClass(string className)
    {
        var wanted = className.Replace("Rogue", "Thief", StringComparison.Ordinal);
        return ChairOf(member => member.CharacterClass.ClassName.Contains(wanted, StringComparison.Ordinal));
    }

    /// <summary>Anyone able in the party or any monster in reach, all equally likely.</summary>
    public Character? GetRandomTarget(bool allowBackRow)
    {
        var formation = MonsterManager.Current;
        List<Character> targets =
        [
            .. GetAlivePlayers(),
            .. formation.GetAllMonsters(includingDead: false).Where(monster => allowBackRow || formation.IsOpenToAttack(monster.SeatIndex)),
        ];
        return targets.GetRandomItem();
    }

    /// <summary>Shares experience among those who can use it. The feared get a share on top.</summary>
    public void DistributeExp(int amount)
    {
        foreach (var member in Players.Values)
        {
            if (!member.IsDead)
                member.GainExp(PlayersAlive() is > 0 and var alive ? amount / alive : 0);
        }
    }

    /// <summary>What the party gains on top, as a share of what is divided among the able: the feared get theirs, too.</summary>
    public float PlayerAverageXPBonus() =>
        PlayersAlive() is > 0 and var alive ? Players.Values.Where(static member => !member.IsDead).Sum(static member => member.PassiveExtraXP) / alive : 0;

    /// <summary>What the able learn together when so much is shared among them, and how much of it they owe to the room and to what lasts.</summary>
    /// <param name="experience">As it is shared among them.</param>
    /// <param name="isInFight">A quick victory teaches more. What comes later comes to all: by then they are on their feet again.</param>
    public (int All, int ForRoom) Learn(int experience, bool isInFight = true)
    {
        var room = GoodieManager.GroupExperience + (isInFight ? GoodieManager.Instance?.FirstRoundBonus ?? 0 : 0);
        var own = isInFight ? PlayerAverageXPBonus() : Players.Values.Average(static member => member.PassiveExtraXP);
        return (experience + (int)MathF.Round((own + room) * experience), (int)MathF.Round(room * experience));
    }

    private static bool IsAble(PlayerCharacter member) => member is { IsDead: false, IsFeared: false };

    private int ChairOf(Func<PlayerCharacter, bool> which)
    {
        for (var chair = 0; chair < Constants.MaxPlayerCharacters; chair++)
        {
            if (Players[chair] is { } member && which(member))
                return chair;
        }

        return -2;
    }
}
