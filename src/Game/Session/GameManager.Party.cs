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

    /// <summary>Quests give this share more experience.</summary>
    public float experienceOnQuests { get; set; }

    /// <summary>The table, then the tavern.</summary>
    public List<PlayerCharacter> allPlayers => [.. players.Values, .. tavernPlayers];

    /// <summary>The highest level at the table, at least 1.</summary>
    public int topLevel => players.Values.Select(static member => member.Level).Append(1).Max();

    /// <summary>The mean level at the table, rounded down.</summary>
    public int levelAvg => players.Count == 0 ? 1 : players.Values.Sum(static member => member.Level) / players.Count;

    public float floatLevelAvg => players.Count == 0 ? 1 : players.Values.Sum(static member => member.Level) / (float)players.Count;

    /// <summary>A bar over the level bar is to be admired.</summary>
    public bool LevelUpNotice() => players.Values.Any(static member => member.levelUpNotice);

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

    public List<PlayerCharacter> GetPlayersByInitiative() => [.. GetAlivePlayers().OrderByDescending(static member => member.initiative)];

    public List<PlayerCharacter> GetPlayersByThreat() => [.. GetAlivePlayers().OrderByDescending(static member => member.aggro)];

    public PlayerCharacter? GetPlayerWithHighestHP() => GetAlivePlayers().MaxBy(static member => member.hp);

    /// <summary>Everyone at the table, dead or not, and the living monsters.</summary>
    public List<Character> GetAllCharacters() => [.. players.Values, .. monsterManager.GetAllMonsters(false)];

    public bool EveryoneUnderCover() => players.Values.All(static member => member.underCover || member.isFeared);

    /// <summary>The chair of the first whose shown name contains the text; -2 when there is none.</summary>
    public int PlayersHasCharacter(string charactername) =>
        ChairOf(member => member.CharacterName(1).Contains(charactername, StringComparison.Ordinal));

    /// <summary>The same by class. Scripts call a thief a rogue.</summary>
    public int PlayersHasClass(string characterclassname)
    {
        var wanted = characterclassname.Replace("Rogue", "Thief", StringComparison.Ordinal);
        return ChairOf(member => member.characterClass.className.Contains(wanted, StringComparison.Ordinal));
    }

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

    /// <summary>Shares experience among those who can use it. The feared get a share on top.</summary>
    public void DistributeExp(int amount)
    {
        foreach (var member in players.Values)
        {
            if (!member.isDead)
                member.GainExp(PlayersAlive() is > 0 and var alive ? amount / alive : 0);
        }

        SaveManager.Current?.SaveCharacters();
    }

    /// <summary>What each of the able gains on top, on average.</summary>
    public float PlayerAverageXPBonus() => PlayersAlive() is > 0 and var alive
        ? players.Values.Where(static member => !member.isDead).Sum(static member => member.PassiveExtraXP) / alive
        : 0;

    /// <summary>Battles, travels and rests take time.</summary>
    public void IncreaseCampaignDuration(int amount) => CampaignSave?.CampaingDuration += amount;

    private static bool IsAble(PlayerCharacter member) => member is { isDead: false, isFeared: false };

    private int ChairOf(Func<PlayerCharacter, bool> which)
    {
        for (var chair = 0; chair < Constants.MaxPlayerCharacters; chair++)
        {
            if (players[chair] is { } member && which(member))
                return chair;
        }

        return -2;
    }
}
