/*
 * Prints a block for each player class: what its skills cost in mana and which of their values
 * change, at a few sample levels. Write seats a lone level 5 member of the class, then moves that
 * member's own skills up and down through At and reads what they answer. No battle is fought.
 */
using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>What each further level of each skill gives, beside the mana that it costs: nobody should regret a point.</summary>
internal static class SkillReport
{
    private static readonly int[] Levels = [1, 2, 3, 5, 8];

    public static void Write(SimulatedTable table)
    {
        foreach (var type in SimulatedTable.Library.PlayerClasses)
        {
            table.Seat(5, type.ClassName);
            Console.WriteLine($"\n{type.ClassName,-19}{"mana",-18}values at the levels {string.Join(", ", Levels)}");
            foreach (var skill in Party.Current.Players[0]!.Skills.Where(static skill => skill.MaxLevel > 1))
            {
                var costs = string.Join(' ', Levels.Select(level => At(skill, level).ManaCostWithCb));
                Skill[] sources = [skill, .. skill.CallbackSkills];
                // Values that stay the same at all levels are left out. Past the end of the array
                // the last value repeats: with three values, the levels 1, 2, 3, 5 and 8 read the
                // places 0, 1, 2, 2 and 2.
                var values = sources.SelectMany(static source => source.ChildSkills)
                    .Where(static child => child.SkillLevelValues.Distinct().Count() > 1)
                    .Select(child => $"{child.Skill} {string.Join(' ', Levels.Select(level => child.SkillLevelValues[Math.Min(level, child.SkillLevelValues.Length) - 1].ToString("0.##", CultureInfo.InvariantCulture)))}");
                Console.WriteLine($"  {skill.Name,-17}{(costs.StartsWith('0') ? "" : costs),-18}{string.Join(" | ", values)}");
                Console.WriteLine($"{"",-37}{At(skill, 1).UpgradeDescription}");
            }
        }
    }

    /// <summary>
    /// Changes the skill itself and hands back the same object, so whatever depends on the level
    /// must be read before the next call.
    /// </summary>
    private static Skill At(Skill skill, int level)
    {
        skill.LearntLevel = level;
        return skill;
    }
}
