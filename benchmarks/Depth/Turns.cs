using FiveChairs.Battles;

namespace FiveChairs.Depth;

/// <summary>What the choice in one turn is worth. Each command is tried in many endings of the same fight.</summary>
internal static class Turns
{
    private const int Each = 8;
    private const int Endings = 24;
    private const int LatestTurn = 14;

    // Points of a hundred, half for winning and half for the health that is left.
    private const float Clear = 5;

    private static readonly int[] Levels = [4, 8, 12, 16];

    public static void Write()
    {
        var table = Tables.Lay();
        var dice = new Dice(9);
        List<(Fight Fight, int Turn)> moments = [.. Levels.SelectMany(level => Tables.Encounters(table, level, 1.1f, Each)).Select(fight => (fight, dice.Next(0, LatestTurn)))];
        var turns = Tables.For(moments, static moment => new Moment(moment.Fight, moment.Turn).Judge()).OfType<Verdict>().ToList();
        Tables.Tell("turns in which the best command clearly beats the next", $"{100f * turns.Count(static turn => turn.Lead > Clear) / turns.Count:0} % of {turns.Count}", "40 %");
        Tables.Tell("points lost in one turn by: any command, the sensible one", $"{turns.Average(static turn => turn.LostByAny):0.0}, {turns.Average(static turn => turn.LostBySense):0.0}", "");
        foreach (var type in turns.GroupBy(static turn => turn.Class).OrderBy(static type => type.Key, StringComparer.Ordinal))
            Console.WriteLine($"  {type.Key,-10} best: {string.Join(", ", type.CountBy(static turn => turn.Best).OrderByDescending(static best => best.Value).Select(static best => $"{best.Key} {best.Value}"))}");
    }

    /// <param name="Lead">Of the best kind of command before the next best.</param>
    private sealed record Verdict(string Class, string Best, float Lead, float LostByAny, float LostBySense);

    private readonly record struct Move(string Skill, int Seat);

    /// <summary>One fight, repeated up to a turn of it, and from there on with other dice.</summary>
    private sealed class Moment
    {
        private readonly Fight _fight;
        private readonly int _turn;
        private readonly SimulatedTable _rules = Tables.Lay();
        private int _turns;
        private int _ending;
        private Move? _tried;
        private (string Class, List<Move> Moves, Move Sensible)? _seen;

        public Moment(Fight fight, int turn) => (_fight, _turn) = (fight, turn);

        /// <returns>None when the fight is over before that turn.</returns>
        public Verdict? Judge()
        {
            Fight(null, 0);
            if (_seen is not var (type, moves, sensible))
                return null;
            // Chosen by some endings and judged by others, so that luck isn't taken for merit.
            var first = moves.ToDictionary(static move => move, move => Worth(move, 0));
            var second = moves.ToDictionary(static move => move, move => Worth(move, Endings));
            var kinds = moves.GroupBy(static move => move.Skill).Select(kind => kind.MaxBy(move => first[move])).OrderByDescending(move => first[move]).ToList();
            var best = second[kinds[0]];
            return new(type, kinds[0].Skill, kinds.Count < 2 ? 0 : best - second[kinds[1]], best - second.Values.Average(), best - second[sensible]);
        }

        private float Worth(Move move, int from) => Enumerable.Range(from, Endings).Average(ending => Fight(move, ending));

        private float Fight(Move? move, int ending)
        {
            (_turns, _tried, _ending) = (0, move, ending);
            var table = new SimulatedTable(_rules, new(Choose)); // a seat still warm would change the fight
            table.Seat(_fight.Level, _fight.Classes);
            if (table.Fight(_fight.Monsters, _fight.Seed).Outcome != BattleOutcome.Won)
                return 0;
            return 50 + (50 * Party.Current.Players.Values.Average(static member => member.IsDead ? 0 : member.HpTarget / (float)member.MaxHP));
        }

        private (Skill? Skill, Character? Aim) Choose(PlayerCharacter member, IReadOnlySet<Skill> tried)
        {
            var sensible = AutoPlayer.Choose(member, tried);
            if (tried.Count > 0 || _turns++ != _turn)
                return sensible;
            var commands = AutoPlayer.CommandsOf(member).ToList();
            if (_tried is not { } move)
            {
                _seen = (member.CharacterClass.ClassName, commands.ConvertAll(MoveOf), MoveOf(sensible));
                return sensible;
            }

            BattleManager.Instance?.Seed = (_ending + 1) * 7919;
            BattleManager.Instance?.ReseedDice();
            return commands.Find(command => MoveOf(command) == move);
        }

        private static Move MoveOf((Skill? Skill, Character? Aim) command) =>
            new(command.Skill?.Name ?? (command.Aim is null ? "cover" : "attack"), command.Skill is { IsTargetable: false } ? -1 : command.Aim?.SeatIndex ?? -1);
    }
}
