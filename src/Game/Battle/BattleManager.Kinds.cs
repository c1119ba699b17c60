namespace FiveChairs.Game;

// What kind of battle it is.
public sealed partial class BattleManager
{
    /// <summary>Without a quest no fight counts as one against a boss.</summary>
    public static bool IsInBossBattle(Quest? quest, IReadOnlyList<Character> monsters) => quest is not null
        && (monsters.Any(IsBoss)
            || (quest.BossMonster is { } boss && monsters is [var first, ..] && KindOf(WholeOf(first)) == KindOf(boss))
            || Journey.Current.CurrentPlace is { IsDungeonBossRoom: true });

    public static bool IsInDragonBattle(IReadOnlyList<Character> monsters) => monsters.Any(static monster => monster.IsDragon);

    public static bool IsInVRBattle(IReadOnlyList<Character> monsters) =>
        monsters.Any(static monster => monster.Name.Contains("VR", StringComparison.Ordinal));

    /// <summary>How colourful a crowd is; at least 1.</summary>
    public static int KindsAmong(IEnumerable<Character> monsters) => Math.Max(1, monsters.Select(KindOf).Distinct().Count());

    /// <summary>Of somebody who comes piece by piece: him, else the monster itself.</summary>
    private static Character WholeOf(Character monster) => monster is KingCookieSubCharacter { MainBoss: { } whole } ? whole : monster;

    /// <summary>Some kinds are several templates under one name. It counts as it is in English, in every language.</summary>
    private static string KindOf(Character monster) =>
        Texts.Current.Neutral($"Monster_Name_{monster.Name}", "Monsters") is { Length: > 0 } name ? name : monster.Name;

    public static bool IsBoss(Character monster) => monster is { CharacterClass.IsBoss: true } or MonsterCharacter { IsEndBoss: true };

    /// <summary>Comes and falls like a boss: one, or the leader whom the quest is about or a dungeon ends with.</summary>
    public static bool IsVillain(Character monster) => IsBoss(monster) || (monster.IsElite
        && (QuestBook.Current.CurrentQuest?.BossMonster?.Name == monster.Name || Journey.Current.CurrentPlace is { IsDungeonBossRoom: true }));

    /// <summary>Looks the battle over before its first step.</summary>
    private static Fight Size(bool isQuestBattle, int diamonds)
    {
        var monsters = Formation.GetAllMonsters(includingDead: false);
        var isBoss = IsInBossBattle(QuestBook.Current.CurrentQuest, monsters);
        var boss = isBoss ? monsters.Where(IsBoss).MaxBy(static monster => monster.Level) : null;
        var (isDragon, isVR) = (IsInDragonBattle(monsters), IsInVRBattle(monsters));
        return new()
        {
            IsQuestBattle = isQuestBattle,
            Diamonds = diamonds,
            Quest = QuestBook.Current.CurrentQuest,
            Difficulty = BattleDifficulty.GetBattleDifficulty(clamped: false),
            PartyLevel = Party.Current.FloatLevelAvg,
            Monsters = monsters,
            MonsterMaxHP = monsters.Sum(static monster => monster.MaxHP),
            IsDragon = isDragon,
            IsVR = isVR,
            IsBoss = isBoss || isDragon || isVR,
            DropsLegendary = boss is { ItemDrops.Count: 0 },
            Gold = GoldRules.Of(monsters, Party.Current.FloatLevelAvg, boss),
        };
    }
}
