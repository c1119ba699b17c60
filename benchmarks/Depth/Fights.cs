/*
 * Compares ways to learn and to command by the share of fights won. Write calls Won with one rule
 * replaced at a time, where null keeps the usual one, and prints the results side by side or as
 * differences. Won plays encounters with the same seeds for each rule, at several levels.
 * PressOneButton and FirstAttack are the simple rules that are put to the test.
 */
namespace FiveChairs.Depth;

/// <summary>What it is worth to learn and to command with thought.</summary>
internal static class Fights
{
    private const int Each = 60;

    private static readonly int[] Levels = [4, 8, 12, 16, 20];

    public static void Write()
    {
        const float TooStrong = 1.5f;
        var spread = Won(TooStrong, null, null);
        var single = Won(TooStrong, null, FirstAttack);
        Tables.Tell($"won against {TooStrong} times the strength: one attack, spread points", $"{single:0} : {spread:0} %", "at most 10 apart");
        var button = Won(TooStrong, PressOneButton, null);
        Tables.Tell("the same: one attack over and over instead of sensible commands", $"{button - spread:0}", "");
        var sensible = Won(1, null, null);
        // Picks blindly and doesn't look at what was already tried.
        var random = Won(1, static (member, _) => Dice.Rules.Pick([.. AutoPlayer.CommandsOf(member)]), null);
        Tables.Tell("even fight: random commands instead of sensible ones", $"{random - sensible:0} ({random:0} : {sensible:0} %)", "-20 or more");
        // Takes the first command without a skill; if there is none, the default tuple gives
        // neither skill nor aim.
        var plain = Won(1, static (member, _) => (null, AutoPlayer.CommandsOf(member).FirstOrDefault(static command => command.Skill is null).Aim), null);
        Tables.Tell("even fight: plain attacks alone instead of sensible commands", $"{plain - sensible:0}", "");
    }

    /// <summary>Percent.</summary>
    private static float Won(float power, AutoPlayer.Chooser? choose, Func<IReadOnlyList<Skill>, Skill?>? learning)
    {
        var tallies = Tables.For(Levels, level =>
        {
            var table = Tables.Lay(choose);
            // The list has to be complete before Learning changes below. Encounters is lazy and
            // seats each party as it goes, so later parties would otherwise be seated with the new
            // rule, and their monsters matched to that.
            var fights = Tables.Encounters(table, level, power, Each).ToList();
            var usual = table.Learning;
            var won = 0;
            foreach (var party in fights.GroupBy(static fight => fight.Classes))
            {
                table.Learning = learning ?? usual;
                table.Seat(level, party.Key);
                won += party.Count(fight => table.Fight(fight.Monsters, fight.Seed).Outcome == BattleOutcome.Won);
            }

            return (Won: won, Fights: fights.Count);
        });
        // Wins and fights are added up over the levels first, so a level with fewer matches weighs
        // less.
        return 100f * tallies.Sum(static tally => tally.Won) / tallies.Sum(static tally => tally.Fights);
    }

    private static (Skill? Skill, Character? Aim) PressOneButton(PlayerCharacter member, IReadOnlySet<Skill> tried)
    {
        var judgement = new Judgement(member);
        var commands = AutoPlayer.CommandsOf(member).ToList();
        var button = FirstAttack(member.Skills);
        var pressed = commands.FindAll(command => command.Skill == button && !tried.Contains(button!)); // every class has an attack
        // With the skill fixed, WorthOf is left to choose the aim. Once the button was tried, the
        // commands without a skill take over.
        return (pressed.Count > 0 ? pressed : commands.FindAll(static command => command.Skill is null)).MaxBy(command => judgement.WorthOf(command.Skill, command.Aim));
    }

    /// <summary>
    /// Serves as a learning rule over the skills on offer, and finds the button among those a
    /// member has. An active skill against enemies that attacks or does damage comes first, then
    /// the head of the list; an empty list gives null.
    /// </summary>
    private static Skill? FirstAttack(IReadOnlyList<Skill> open) =>
        open.FirstOrDefault(static skill => skill is { IsPassive: false, TargetsEnemies: true } && (skill.PerformAttack || skill.Damage > 0)) ?? (open.Count > 0 ? open[0] : null);
}
