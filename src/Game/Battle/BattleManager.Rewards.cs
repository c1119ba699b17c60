namespace FiveChairs.Game;

// What each fallen monster is worth, counted until the battle is won.
public sealed partial class BattleManager
{
    /// <summary>How often a monster has on it what the quest collects; in dungeons always.</summary>
    public const float QuestItemChance = 0.7f;

    private const float DropChance = 0.2f;
    private const string FromQuest = "quest";
    private const string FromCombat = "post_combat";

    private readonly List<string> _dropSources = [];
    private float _goldGained;
    private float _expGained;
    private int _questKills;
    private int _questItemDrops;

    /// <summary>In the order in which they fell; the rewards count them.</summary>
    public List<MonsterCharacter> KilledMonsters { get; } = [];

    /// <summary>What the party will find once it has won.</summary>
    public List<Item> ItemsDropped { get; } = [];

    private static BattleGold GoldRules => GameConfiguration.Current.Loot.BattleGoldRewards;

    /// <summary>A monster reports its death, once.</summary>
    public void MonsterKilled(MonsterCharacter monster)
    {
        KilledMonsters.Add(monster);
        ShowFallOf(monster);
        if (QuestBook.Current.CurrentQuest is { IsUnderWay: true } quest)
            CountForQuest(quest, monster);
        else if (monster.ItemDrops is [var first, ..])
            DropFrom(monster, first);
        GetRewards(monster, out var exp, out var gold);
        _goldGained += gold;
        _expGained += exp;
    }

    /// <summary>The worth of one monster for the party as it is.</summary>
    public static void GetRewards(MonsterCharacter monster, out float monsterExp, out float monsterGold)
    {
        var level = monster.Level;
        // Those far below the party teach it little.
        var gap = Math.Max(0, MathF.Round((Party.Current.LevelAvg - level - 2) * 0.6f));
        var experience = GameConfiguration.Current.Experience;
        var full = experience.MonsterXpFlat + (experience.MonsterXpMultiplier * (level - 1));
        monsterExp = Math.Max(full - (0.1f * gap * full), 1);
        monsterGold = Math.Max(0, MathF.Ceiling((level * 0.5f) - gap));
        if (monster.IsElite || monster.IsEndBoss)
        {
            monsterExp *= 2;
            monsterGold *= 2;
            if (Dice.Rules.Share() < 0.2f)
                monsterGold += Dice.Rules.Next(level / 2, 2 * level);
        }

        if (QuestBook.Current.CurrentQuest is { IsUnderWay: true } quest && quest.Wants(monster))
        {
            monsterExp *= 1 + quest.Kind.IncreaseExperience;
            monsterGold *= 1 + quest.Kind.IncreaseGold;
        }

        monsterExp *= experience.MonsterXpModifier;
    }

    /// <summary>What a battle teaches on top of that: more for many monsters, and for different ones.</summary>
    public static (int ForGroup, int ForVariety) ExperienceBonuses(int experience, int monsters, int kinds) =>
        ((int)((monsters - 1) * 0.1f * experience), (int)((kinds - 1) * 0.1f * experience));

    private void CountForQuest(Quest quest, MonsterCharacter monster)
    {
        if (quest.Wants(monster))
            _questKills++;
        if (quest.Kind.Searches(quest, monster)
            && (Dice.Rules.Share() < QuestItemChance || Journey.Current.CurrentPlace is { IsDungeon: true }))
            _questItemDrops++;
        if (monster.ItemDrops is [{ IsUnique: true } treasure, ..])
            Drop(treasure, 1, FromQuest);
    }

    private void DropFrom(MonsterCharacter monster, Item first)
    {
        if (first.IsUnique && Journey.Current.CurrentPlace is DungeonDaily)
            return; // who comes back on another day keeps what there is only one of
        if (first.IsUnique)
            Drop(first, 1, FromCombat);
        else if (Dice.Rules.Share() < DropChance)
            Drop(Dice.Rules.Pick(monster.ItemDrops), 1, FromCombat);
    }

    /// <param name="source">For the statistics; empty keeps the find out of them.</param>
    private void Drop(Item item, int count, string source)
    {
        for (var i = 0; i < count; i++)
        {
            ItemsDropped.Add(item);
            _dropSources.Add(source);
        }
    }
}
