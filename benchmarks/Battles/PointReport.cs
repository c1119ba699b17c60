using System.Collections.Concurrent;
using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>What each skill's first, second and third point does in fights, in points of health that the party has left: nobody should pay for nothing.</summary>
internal static class PointReport
{
    private const int Fights = 1500;
    private const int Kinds = 40;
    private const float Power = 1.15f;

    // The level at which such a point is usually spent, how many the other skills have by then, and the monsters' share of the party's strength.
    private static readonly (int Level, int Others, int Points)[] Steps = [(2, 0, 1), (6, 1, 2), (9, 1, 3)];

    public static void Write(Func<SimulatedTable> lay, string[] names)
    {
        var classes = new ConcurrentQueue<string>(SimulatedTable.Library.PlayerClasses.Select(static type => type.ClassName).Where(name => names.Length == 0 || names.Contains(name)));
        Thread[] players = [.. Enumerable.Range(0, Math.Max(1, Environment.ProcessorCount - 2)).Select(_ => new Thread(() =>
        {
            CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
            Log.Written += static (_, _) => { }; // whoever listens to nothing hears everything
            SimulatedTable? table = null;
            while (classes.TryDequeue(out var name))
            {
                var rows = Measure(table ??= lay(), name);
                lock (classes)
                    Console.Write(rows);
            }
        }))];
        Array.ForEach(players, static player => player.Start());
        Array.ForEach(players, static player => player.Join());
    }

    private static string Measure(SimulatedTable table, string name)
    {
        var rows = $"{name,-20}{string.Concat(Steps.Select(static step => $"{$"to {step.Points}, level {step.Level}",20}"))}\n";
        var type = SimulatedTable.Library.PlayerClasses.Find(type => type.ClassName == name)!; // one of them
        foreach (var skill in type.Skills)
        {
            rows += $"  {skill.Name,-18}";
            foreach (var (level, others, points) in Steps)
                rows += points > skill.MaxLevel ? $"{"",20}" : string.Create(CultureInfo.InvariantCulture, $"{Gain(table, name, skill.Name, level, others, points),20}");
            rows += "\n";
        }

        return rows;
    }

    private static string Gain(SimulatedTable table, string name, string skill, int level, int others, int points)
    {
        Seat(table, name, level, known => known.Name == skill ? points - 1 : others);
        var encounters = new Encounters(table, level);
        // The same ones again, however much stronger the party has become.
        List<List<Character>> monsters = [.. Enumerable.Range(0, Kinds).Select(_ => encounters.Matching(level, Power)).OfType<List<Character>>()];
        var before = Fight(table, monsters);
        Seat(table, name, level, known => known.Name == skill ? points : others);
        var after = Fight(table, monsters);
        return string.Create(CultureInfo.InvariantCulture, $"{100 * (after.Health - before.Health):+0.0;-0.0} {100 * (after.Won - before.Won):+0.0;-0.0}%");
    }

    private static void Seat(SimulatedTable table, string name, int level, Func<Skill, int> levelOf)
    {
        table.Learning = open => open.FirstOrDefault(skill => skill.LearntLevel < levelOf(skill));
        table.Seat(level, name, "Warrior", name);
    }

    private static (float Health, float Won) Fight(SimulatedTable table, List<List<Character>> monsters)
    {
        var (health, won) = (0f, 0);
        for (var i = 0; i < Fights; i++)
        {
            won += table.Fight(monsters[i % monsters.Count], i + 1).Outcome == BattleOutcome.Won ? 1 : 0;
            health += Party.Current.Players.Values.Average(static member => member.IsDead ? 0 : (float)member.HpTarget / member.MaxHP);
        }

        return (health / Fights, (float)won / Fights);
    }
}
