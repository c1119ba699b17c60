/*
 * Fights every end boss shown in the manual once for each way of throwing, and prints a row for
 * each boss. Write builds a table for each way, whose player tries Throw first and leaves the turn
 * to AutoPlayer.Choose when that answers false. While table.Fight runs, a handler of TurnStarted
 * counts the boss's turns in two locals that are zeroed before the next boss. As the ways are the
 * outer loop, the cells of a row are gathered in a dictionary and printed at the end.
 */
using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>
/// What bosses are left to do by a party that throws things at them: one to stun them in each round, or whatever ails them. Whoever
/// sees that the boss is more likely to withstand it fights instead.
/// </summary>
internal static class ThrowReport
{
    private const string Stunning = "Glue Egg";

    /// <summary>
    /// In order of choice: the first with a condition that the boss doesn't have yet is taken. If
    /// the boss is likely to withstand that one, the later ones aren't tried in its place.
    /// </summary>
    private static readonly string[] Ailing = ["Glue Egg", "Mystery Casserole", "Firecracker", "Bag of Bees", "Bottled North"];

    /// <summary>
    /// The first class gets seat 0, the only one that throws in "an egg a round". Within this class
    /// the name hides the game's own Party.
    /// </summary>
    private static readonly string[] Party = ["Knight", "Cleric", "Mage", "Thief", "Warrior"];

    /// <summary>
    /// Null stands for nothing to throw, and the member fights.
    /// </summary>
    private delegate Item? Thrower(PlayerCharacter member, Character boss);

    public static void Write(string content, int battles)
    {
        var texts = new TextFolder(Path.Combine(content, "texts"));
        (string Name, Thrower Throw)[] ways =
        [
            ("nothing", static (_, _) => null),
            ("an egg a round", static (member, _) => member.SeatIndex == 0 ? Thing(Stunning) : null),
            ("all that ails", static (_, boss) => Ailing.Select(Thing).FirstOrDefault(item => item.PassiveConditions.Exists(one => one.Condition is { } ailment && !boss.HasCondition(ailment.Type)))),
        ];
        // The widths belong to the rows below: 26 is the level, a space and the name (3 + 1 + 22),
        // and 20 is a tally with its percentage (14 + 6).
        Console.WriteLine($"won, rounds, turns that the boss lost to stuns, by what is thrown:\n{"",26}{string.Concat(ways.Select(static way => $"{way.Name,20}"))}");
        var rows = new SortedDictionary<(int Level, string Boss), string>();
        foreach (var (_, throwing) in ways)
        {
            var table = new SimulatedTable(content, texts, new((member, tried) => Throw(member, throwing) ? default : AutoPlayer.Choose(member, tried)));
            var (turns, lost) = (0, 0);
            BattleEvents.Current.TurnStarted += character =>
            {
                if (character is not MonsterCharacter { IsEndBoss: true })
                    return;
                turns++;
                lost += character.HasCondition(Condition.ConditionType.Stun) ? 1 : 0;
            };
            foreach (var boss in SimulatedTable.Library.MonsterTypes.OfType<MonsterCharacter>().Where(static monster => monster is { IsEndBoss: true, ShowInMonsterManual: true }))
            {
                (turns, lost) = (0, 0);
                var tally = new Tally();
                table.Seat(boss.BaseLevel, Party);
                // Each way gets the same seeds, from 0 on.
                for (var i = 0; i < battles; i++)
                    tally.Count(table.Fight([boss], i));
                var key = (boss.BaseLevel, boss.Name);
                // A boss that fell before its first turn shows 0% instead of a division by zero.
                rows[key] = rows.GetValueOrDefault(key, "") + string.Create(CultureInfo.InvariantCulture, $"{tally,14}{(float)lost / Math.Max(1, turns),6:0%}");
            }
        }

        foreach (var ((level, boss), row) in rows)
            Console.WriteLine($"{level,3} {boss,-22}{row}");
    }

    private static Item Thing(string name) => SimulatedTable.Library.FindItem(name) ?? throw new ArgumentException($"There is no {name}");

    /// <returns>Whether that was the member's turn.</returns>
    private static bool Throw(PlayerCharacter member, Thrower throwing)
    {
        // The throw needs a living boss, a thing to throw and a save of at most half the die: with
        // 20 faces, 10 would still be thrown at and 11 not.
        if (MonsterManager.Current.GetAllMonsters(includingDead: false).Find(static monster => monster.IsEndBoss) is not { } boss || throwing(member, boss) is not { } item || item.HighestSaveOf(boss) > SavedThrow.DieFaces / 2)
            return false;
        item.UseItem(member, boss, showFX: false);
        return true;
    }
}
