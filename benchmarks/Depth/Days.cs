/*
 * Measures what share of their mana casters still have after each of several fights in a row.
 * Write does so with CastAlways and with AutoPlayer.Choose, and prints the averages over the
 * levels, then each level. ManaLeft draws fights from Tables.Encounters, cuts them into days and
 * averages over the days that had casters.
 */
namespace FiveChairs.Depth;

/// <summary>How long the mana of those who live by it lasts, from one night to the next.</summary>
internal static class Days
{
    private const int Fights = 4;
    private const int Each = 12;

    // As quests ask for them.
    private const float Power = 0.8f;

    private static readonly int[] Levels = [2, 4, 7, 10, 13, 16, 19];

    public static void Write()
    {
        var eager = Tables.For(Levels, static level => ManaLeft(level, CastAlways));
        var sensible = Tables.For(Levels, static level => ManaLeft(level, AutoPlayer.Choose));
        Tables.Tell("casters' mana after each fight without rest, casting always", Share(eager), "");
        Tables.Tell("the same with sensible commands", Share(sensible), "");
        for (var i = 0; i < Levels.Length; i++)
            Console.WriteLine($"  level {Levels[i],2}: {Share([eager[i]])}, sensible {Share([sensible[i]])}");

        static string Share(float[][] days) => string.Join(" ", Enumerable.Range(0, Fights).Select(fight => $"{100 * days.Average(day => day[fight]):0}"));
    }

    /// <summary>Shares after each fight.</summary>
    private static float[] ManaLeft(int level, AutoPlayer.Chooser choose)
    {
        var table = Tables.Lay(choose);
        var left = new float[Fights];
        var days = 0;
        // Chunk reads a day ahead from a lazy source that seats parties itself. A missing match
        // can shift the cut, so a day that is short or runs from one party into the next is
        // dropped. Classes is one array for each party, so comparing references is enough.
        foreach (var day in Tables.Encounters(table, level, Power, Each * Fights).Chunk(Fights).Where(static day => day.Length == Fights && day[0].Classes == day[^1].Classes))
        {
            table.Seat(level, day[0].Classes);
            var casters = Party.Current.Players.Values.Where(static member => member.CharacterClass.Mind > 2).ToList();
            // Such a day isn't counted in days, and Average would throw on it.
            if (casters.Count == 0)
                continue;
            table.IsAwake = true;
            days++;
            for (var i = 0; i < Fights; i++)
            {
                table.Fight(day[i].Monsters, day[i].Seed);
                left[i] += casters.Average(static member => member.MpTarget / (float)member.MaxMP);
            }

            // Switched off before the loop asks Encounters for the next day.
            table.IsAwake = false;
        }

        return [.. left.Select(sum => sum / days)];
    }

    private static (Skill? Skill, Character? Aim) CastAlways(PlayerCharacter member, IReadOnlySet<Skill> tried)
    {
        var judgement = new Judgement(member);
        var commands = AutoPlayer.CommandsOf(member).Where(command => command.Skill is { ManaCost: > 0 } skill && !tried.Contains(skill)).ToList();
        // Of the untried skills that cost mana, the one worth most wins. When none is left, the
        // sensible choice steps in, so the turn still gets a command.
        return commands.Count > 0 ? commands.MaxBy(command => judgement.WorthOf(command.Skill, command.Aim)) : AutoPlayer.Choose(member, tried);
    }
}
