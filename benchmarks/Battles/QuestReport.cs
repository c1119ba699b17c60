using System.Text.RegularExpressions;

namespace FiveChairs.Battles;

/// <summary>How often parties win what quests put in their way, at the level of the place where it happens.</summary>
internal static partial class QuestReport
{
    private const int HighestLevel = 20;
    private const string PartyUnlockQuest = "C1MQ02_Slay";

    private static readonly string[][] Parties =
    [
        ["Knight", "Cleric", "Mage", "Thief", "Warrior"],
        ["Barbarian", "Monk", "Druid", "Hunter", "Paladin"],
        ["Psion", "Ninja", "Warlock", "Cleric", "Knight"],
    ];

    public static void Write(SimulatedTable table, int battles)
    {
        var isPair = true;
        foreach (var quest in SimulatedTable.Library.GetAllQuests())
        {
            var level = Math.Clamp(SimulatedTable.Library.GetPlace(quest.WherePlaceName, returnDefaultIfNull: false)?.BaseLevel ?? 1, 1, HighestLevel);
            foreach (var (name, monsters) in Fights(quest))
            {
                var tally = new Tally();
                foreach (var party in Parties)
                {
                    table.Seat(level, isPair ? party[..2] : party);
                    for (var i = 0; i < battles; i++)
                        tally.Count(table.Fight(monsters, i));
                }

                Console.WriteLine($"{level,3} {table.PowerOf(monsters),5:0.00} {tally,11}  {quest.Name} {name}: {string.Join(", ", monsters.Select(static monster => monster.Name))}");
            }

            isPair &= quest.Name != PartyUnlockQuest;
        }
    }

    /// <summary>Every fight against somebody with a name, for parties drawn by lot that are this much above the place's level.</summary>
    public static void WriteBosses(SimulatedTable table, int parties)
    {
        var names = SimulatedTable.Library.PlayerClasses.ConvertAll(static type => type.ClassName);
        int[] above = [0, 2, 4];
        Console.WriteLine($"levels above the place's, won (rounds) and health left: {string.Join("  ", above.Select(static levels => $"{levels,14}"))}");
        foreach (var quest in SimulatedTable.Library.GetAllQuests())
        {
            var level = SimulatedTable.Library.GetPlace(quest.WherePlaceName, returnDefaultIfNull: false)?.BaseLevel ?? 1;
            foreach (var (name, monsters) in Fights(quest).Where(static fight => fight.Monsters.Exists(static monster => monster.IsElite)))
            {
                Console.Write($"{level,3} {name,-9} {quest.Name,-20} {monsters[0].Name,-20}");
                foreach (var more in above)
                {
                    var dice = new Dice(1);
                    var (tally, left) = (new Tally(), 0f);
                    var size = (level + more) switch { < 7 => 3, < 12 => 4, _ => 5 };
                    for (var i = 0; i < parties; i++)
                    {
                        table.Seat(level + more, [.. names.OrderBy(_ => dice.Next(0, int.MaxValue)).Take(size)]);
                        tally.Count(table.Fight(monsters, i));
                        left += HealthLeft;
                    }

                    Console.Write($"{tally,11}{left / parties,5:0%}");
                }

                Console.WriteLine();
            }
        }
    }

    /// <summary>The last room of the daily dungeon, for healthy parties drawn by lot: how much of their health is left, and how many fell.</summary>
    public static void WriteDailyBosses(SimulatedTable table, int parties)
    {
        var names = SimulatedTable.Library.PlayerClasses.ConvertAll(static type => type.ClassName);
        Console.WriteLine("level friends  won (rounds)  fell  health left  boss");
        for (var level = 1; level <= 15; level++)
        {
            foreach (var size in level < 4 ? [2, 3, 5] : (int[])[5])
            {
                table.Seat(level, [.. names.Take(size)]);
                foreach (var boss in DungeonDaily.BossesFor(DailyDungeonSize.Current))
                {
                    var (dice, tally, fallen, left) = (new Dice(1), new Tally(), 0, 0f);
                    for (var i = 0; i < parties; i++)
                    {
                        table.Seat(level, [.. names.OrderBy(_ => dice.Next(0, int.MaxValue)).Take(size)]);
                        tally.Count(table.Fight([boss], i));
                        fallen += Party.Current.Players.Values.Count(static member => member.IsDead);
                        left += HealthLeft;
                    }

                    Console.WriteLine($"{level,5} {size,7} {tally,13} {(float)fallen / parties,5:0.0} {left / parties,12:0%}  {boss.Name}, level {boss.BaseLevel}");
                }
            }
        }
    }

    private static float HealthLeft => Party.Current.Players.Values.Sum(static member => member.IsDead ? 0 : member.HpTarget) / (float)Party.Current.Players.Values.Sum(static member => member.MaxHP);

    /// <summary>A critical with all its luck should leave a healthy member of the place's level alive. What it adds by buffs counts, too.</summary>
    public static void WriteBlows(SimulatedTable table)
    {
        Console.WriteLine("level blow  fell  least health");
        foreach (var quest in SimulatedTable.Library.GetAllQuests())
        {
            var level = Math.Clamp(SimulatedTable.Library.GetPlace(quest.WherePlaceName, returnDefaultIfNull: false)?.BaseLevel ?? 1, 1, HighestLevel);
            foreach (var (name, monsters) in Fights(quest))
            {
                var (hardest, by) = monsters.DistinctBy(static monster => monster.Name).SelectMany(static monster => BlowsOf((MonsterCharacter)monster.Copy())).MaxBy(static blow => blow.Damage);
                var members = SimulatedTable.Library.PlayerClasses.ConvertAll(type => table.HealthAndArmour(level, type.ClassName));
                var fallen = members.Count(member => Helper.GetResistedDamage(hardest, member.Armour, 0.5f) >= member.Health);
                Console.WriteLine($"{level,3} {hardest,6} {fallen,3}/{members.Count} {members.Min(static member => member.Health),6}  {quest.Name} {name}: {by}");
            }
        }
    }

    private static IEnumerable<(int Damage, string By)> BlowsOf(MonsterCharacter monster)
    {
        const float luckiest = 1.25f;
        monster.InitializeMonster();
        var attack = monster.AttackMax + monster.Skills.Sum(static skill => skill.AttackStats);
        var critical = monster.CriticalChance > 0 ? 2 : 1;
        if (!monster.AlwaysUsesSkill)
            yield return ((int)(attack * luckiest * critical), monster.Name);
        foreach (var skill in monster.Skills)
            yield return ((int)(skill.PerformAttack ? attack * skill.AttackBonus * critical : skill.Damage * critical), $"{monster.Name}, {skill.Name}");
    }

    private static IEnumerable<(string Name, List<Character> Monsters)> Fights(Quest quest)
    {
        if (quest.BattleNames.Count > 0)
            yield return ("battle", Named(quest.BattleNames));
        if (quest.QuestType == QuestType.Rescue && SimulatedTable.Library.GetPlace(quest.WherePlaceName, returnDefaultIfNull: false) is { } place)
        {
            foreach (var kind in place.GetMonsters())
                yield return ("rescue", [kind, kind, kind]);
        }

        foreach (var (wave, battle) in quest.Waves.Index())
            yield return ($"wave {wave + 1}", Named(battle.Monsters));
        var sheet = quest.Campaign == CampaignPart.Main ? SimulatedTable.Library.Campaigns[0].Name : quest.Campaign.ToString();
        for (var floor = 1; Texts.Current.Has($"{quest.Name}_Level{floor}_Endroom", sheet); floor++)
        {
            for (var line = 1; Texts.Current.Has($"{quest.Name}_Level{floor}_Endroom_{line}", sheet); line++)
            {
                if (Tag().Matches(Texts.Current.Get($"{quest.Name}_Level{floor}_Endroom_{line}", sheet)) is [{ Value: "[Battle]" }, ..] tags)
                    yield return ($"floor {floor}", Named(tags.Skip(1).Select(static tag => tag.Value[1..^1])));
            }
        }
    }

    private static List<Character> Named(IEnumerable<string> names) => [.. names.Select(SimulatedTable.Library.GetMonster).OfType<Character>()];

    [GeneratedRegex(@"\[[^\]]+\]")]
    private static partial Regex Tag();
}
