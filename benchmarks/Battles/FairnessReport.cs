/*
 * Measures how ordinary fights treat the party, at three strengths of monsters and each level up
 * to 20. Write makes one report for each combination; its constructor listens to health changes
 * and turn starts, and Fight plays the battles that raise those events. The counters add up over
 * all parties and fights, and ToString divides them by the number of fights.
 */
using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>How ordinary fights feel: what happens before the player can do anything, and who falls from full health by one blow.</summary>
internal sealed class FairnessReport
{
    private const int HighestLevel = 20;
    private const float Healthy = 0.8f;

    private static readonly string[][] Parties =
    [
        ["Knight", "Cleric", "Mage", "Hunter", "Warrior"],
        ["Warrior", "Druid", "Thief", "Paladin", "Psion"],
        ["Barbarian", "Cleric", "Ninja", "Warlock", "Monk"],
    ];

    /// <summary>
    /// The last health seen for each member in this fight. A member not yet in it is taken to have
    /// started at full health.
    /// </summary>
    private readonly Dictionary<Character, int> _health = [];
    private int _fights;
    private int _won;
    private int _turns;
    private int _fallen;
    private int _atOnce;
    private float _lostBefore;
    private float _lost;
    private bool _hasActed;

    private FairnessReport()
    {
        Character.Events.HPChanged += Changed;
        BattleEvents.Current.TurnStarted += who =>
        {
            _turns++;
            // Stays true from the first turn of any player until the next fight resets it.
            _hasActed |= who.IsPlayer;
        };
    }

    public static void Write(SimulatedTable table, int battles)
    {
        Console.WriteLine("level  power  won  turns  fallen a fight  by one blow  lost before the first turn  lost in all");
        foreach (var power in (float[])[0.35f, 0.7f, 1])
        {
            for (var level = 1; level <= HighestLevel; level++)
            {
                var report = new FairnessReport();
                report.Fight(table, level, power, battles);
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{level,5} {power,6} {report}"));
            }
        }
    }

    /// <summary>
    /// All quotients are floating point, so a report without a single fight prints NaN instead of
    /// throwing.
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{100f * _won / _fights,3:0}% {(float)_turns / _fights,6:0.0} {(float)_fallen / _fights,15:0.00} {100f * _atOnce / _fights,11:0}% {100 * _lostBefore / _fights,26:0}% {100 * _lost / _fights,11:0}%");

    private void Fight(SimulatedTable table, int level, float power, int battles)
    {
        var size = level switch { < 3 => 2, < 5 => 3, < 7 => 4, _ => 5 };
        foreach (var classes in Parties)
        {
            table.Seat(level, classes[..size]);
            var encounters = new Encounters(table, level);
            for (var i = 0; i < battles; i++)
            {
                if (encounters.Matching(level, power) is not { } monsters)
                    continue;
                // Cleared after seating and just before the fight, so that no health noted earlier
                // is taken for the start of this one.
                _health.Clear();
                _hasActed = false;
                _fights++;
                _won += table.Fight(monsters, i).Outcome == BattleOutcome.Won ? 1 : 0;
                _fallen += Party.Current.Players.Values.Count(static member => member.IsDead);
            }
        }
    }

    private void Changed(Character who)
    {
        if (!who.IsPlayer)
            return;
        var before = _health.GetValueOrDefault(who, who.MaxHP);
        _health[who] = who.HpTarget;
        // A member's loss as a share of the whole party: 50 of 100 in a party of five is 0.1.
        // Healing counts as zero and isn't taken off, so health healed and lost again counts twice
        // and the total can pass 100%.
        var share = (float)Math.Max(0, before - who.HpTarget) / who.MaxHP / Party.Current.Players.Count;
        _lost += share;
        if (!_hasActed)
            _lostBefore += share;
        // One change from at least 80% to nothing: 80 of 100 counts, 79 does not.
        if (who.HpTarget == 0 && before >= Healthy * who.MaxHP)
            _atOnce++;
    }
}
