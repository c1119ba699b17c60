/*
 * Measures how much each class leans on a single command. Count plays fights at one level with a
 * chooser that asks AutoPlayer and notes each answer, and Write runs it for the levels side by
 * side and turns the notes into shares. Classes and their commands are both sorted by share, so
 * the first entry is the most one-sided class with its favourite command.
 */
using FiveChairs.Battles;

namespace FiveChairs.Depth;

/// <summary>Whether a class has more than one thing to do.</summary>
internal static class Commands
{
    private const int Parties = 60;
    private const int FightsEach = 3;

    private static readonly int[] Levels = [2, 4, 6, 8, 10, 12, 14, 16, 18, 20];

    public static void Write(bool tellsAll)
    {
        var given = Tables.For(Levels, static level => Count(level)).SelectMany(static commands => commands)
            .GroupBy(static command => command.Class, static command => command.Name)
            .Select(static type => (Class: type.Key, Shares: type.CountBy(static name => name).OrderByDescending(static name => name.Value)
                .Select(name => (Name: name.Key, Share: 100f * name.Value / type.Count())).ToList()))
            .OrderByDescending(static type => type.Shares[0].Share).ToList();
        var (most, shares) = given[0];
        // The average takes one top share from each class, however many commands that class gave.
        Tables.Tell("most used command of any class, and of all on average", $"{shares[0].Share:0} %, {given.Average(static type => type.Shares[0].Share):0} %", "70 %");
        if (tellsAll)
            given.ForEach(static type => Console.WriteLine($"  {type.Class,-10} {string.Join(", ", type.Shares.Select(static command => $"{command.Name} {command.Share:0}"))}"));
        else
            Console.WriteLine($"  {most}: {shares[0].Name}");
    }

    private static List<(string Class, string Name)> Count(int level)
    {
        // Each call has its own list and table, so levels on different threads share no notes.
        List<(string Class, string Name)> given = [];
        var table = Tables.Lay((member, tried) =>
        {
            var command = AutoPlayer.Choose(member, tried);
            // Without a skill, a missing aim is noted as cover and any other as attack.
            given.Add((member.CharacterClass.ClassName, command.Skill?.Name ?? (command.Aim is null ? "cover" : "attack")));
            return command;
        });
        var names = SimulatedTable.Library.PlayerClasses.ConvertAll(static type => type.ClassName);
        var dice = new Dice(level);
        for (var party = 0; party < Parties; party++)
        {
            table.Seat(level, [.. names.OrderBy(_ => dice.Next(0, int.MaxValue)).Take(Tables.SizeAt(level))]);
            // Levels are 2 apart and party stays below 60, so no seed comes twice: level 2 has 120
            // to 179, level 4 has 240 to 299.
            var encounters = new Encounters(table, (level * Parties) + party);
            for (var i = 0; i < FightsEach; i++)
            {
                // Without a match the fight is left out, not drawn again.
                if (encounters.Matching(level, 1) is { } monsters)
                    table.Fight(monsters, (party * FightsEach) + i);
            }
        }

        return given;
    }
}
