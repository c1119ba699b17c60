namespace FiveChairs.Game;

// A boss has a moment of its own when it comes, when half of it is gone, and when it falls.
public sealed partial class BattleManager
{
    private const float EntranceSeconds = 1.6f;
    private const float WarningSeconds = 1; // more to read
    private const float HalfSeconds = 1.1f;
    private const float NewsSeconds = 1.2f; // for whoever presses keys, too: what comes next would take its place

    private readonly HashSet<Character> _atHalf = [];

    public static bool HasBoss => Bosses.Any();

    /// <summary>The strongest of those on the table: the fight is about it.</summary>
    public static MonsterCharacter? Boss => Bosses.MaxBy(static monster => monster.Level);

    /// <summary>How long the entrance takes for whoever presses nothing.</summary>
    public static float SecondsToEnter => EntranceSeconds
        + (BattleDifficulty.EndangeredMembers().Count > 0 ? WarningSeconds : 0)
        + (Boss is { SecondHalf.Count: > 0 } ? WarningSeconds : 0);

    /// <summary>How long a boss is seen to change.</summary>
    public static float SecondsForHalf(MonsterCharacter boss) => HalfSeconds + (boss.SecondHalf.Count > 0 ? WarningSeconds : 0);

    /// <summary>More than half of it was left until now: another phase is still to come.</summary>
    public bool HasPhaseToCome(MonsterCharacter boss) => !_atHalf.Contains(boss);

    /// <summary>The story has words for this moment: what the boss says in every fight would lie beside them.</summary>
    public bool IsToldByStory(Character boss, BossMoment moment) => moment switch
    {
        BossMoment.Half => _hasHalfHealthTalk,
        BossMoment.Fall => boss is MonsterCharacter monster && monster.HasLastWords(this),
        _ => false, // it has spoken before the fight
    };

    /// <summary>Where somebody watches, the strongest of them shows itself. A click or a key goes on at once.</summary>
    private IEnumerator<Wait> GreetBoss()
    {
        _atHalf.Clear();
        if (IBattleView.Current is not null && Boss is { } boss)
            yield return Wait.For(Show(boss, BossMoment.Enter, SecondsToEnter));
    }

    /// <summary>Once for each boss, and for any other leader who fights in another way from now on.</summary>
    private IEnumerator<Wait> ShowWoundedBoss()
    {
        if (IBattleView.Current is null)
            yield break;
        var leaders = Formation.GetAllMonsters(includingDead: false).Where(static monster => monster is { IsElite: true, SecondHalf.Count: > 0 });
        foreach (var boss in Bosses.Union(leaders).ToList())
        {
            if (boss.IsKingCookie)
                continue; // he has enough moments, piece by piece
            if (boss.HpTarget * 2 <= boss.MaxHP && _atHalf.Add(boss) && !IsOver)
                yield return Wait.For(Show(boss, BossMoment.Half, SecondsForHalf(boss), boss.SecondHalf.Count > 0 ? NewsSeconds : 0));
        }
    }

    private static IEnumerable<MonsterCharacter> Bosses =>
        Formation.GetAllMonsters(includingDead: false).Where(static monster => IsVillain(monster) || monster.IsDragon || monster.IsKingCookie);

    private static IEnumerator<Wait> Show(MonsterCharacter boss, BossMoment moment, float seconds, float leastSeconds = 0)
    {
        BattleEvents.Current.BossMoved.Tell(listener => listener(boss, moment));
        var (start, isPressed) = (Clock.Current.Game, false);
        yield return Wait.Until(() =>
        {
            isPressed |= Devices.Current.AnythingPressed;
            return Clock.Current.Game >= start + (isPressed ? leastSeconds : seconds);
        });
    }

    // Its end needs no time of its own: it is seen while the boss falls.
    private static void ShowFallOf(MonsterCharacter monster)
    {
        if (IBattleView.Current is not null && (IsVillain(monster) || monster.IsDragon))
            BattleEvents.Current.BossMoved.Tell(listener => listener(monster, BossMoment.Fall));
    }
}
