/*
 * Replays the quest fights of saved campaigns in which a monster has a skill marked AtHalf, and
 * prints how hard that monster's turns hit. While table.Fight runs, a Watch hears the start and
 * end of each turn: it notes the healthy members at the start of the boss's turn and hands their
 * losses to one of two Half objects at its end. The halves are read only after all battles of a
 * fight are over.
 */
using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>What bosses take from one healthy friend in a single turn, before and after half of their own health is gone.</summary>
internal static class BossTurnReport
{
    private const float Healthy = 0.9f;

    /// <param name="saves">A folder for each quest, as <c>benchmarks/Campaign</c> leaves them.</param>
    public static void Write(string saves, int battles)
    {
        Console.WriteLine("                                            before: most taken, felled a fight  after: the same");
        foreach (var folder in Directory.GetDirectories(saves).Order(StringComparer.Ordinal))
        {
            var table = new SimulatedTable(Path.GetFullPath("content"), new TextFolder(Path.GetFullPath("content/texts")));
            table.SeatSaved(folder);
            // The folder's name must be the quest's name; a folder that matches no quest is passed
            // over.
            if (SimulatedTable.Library.GetQuest(Path.GetFileName(folder)) is not { } quest)
                continue;
            foreach (var (_, monsters) in QuestReport.Fights(quest))
            {
                // The boss is known by its skill for half health, not by being elite; a fight
                // without such a monster has no two halves to compare.
                if (monsters.OfType<MonsterCharacter>().FirstOrDefault(static monster => monster.SkillList.Exists(static skill => skill.AtHalf)) is not { } boss)
                    continue;
                Journey.Current.ChangePlace(quest.WherePlaceName, changeMusic: false, forceChange: true);
                Journey.Current.FirstVisit = false;
                var halves = new Half[] { new(), new() };
                var watch = new Watch(boss.Name, halves);
                BattleEvents.Current.TurnStarted += watch.Begin;
                BattleEvents.Current.TurnEnded += watch.End;
                // The predicate plays the battles, so this count also fills both halves through
                // the watch.
                var won = Enumerable.Range(1, battles).Count(i => table.Fight(monsters, i).Outcome == BattleOutcome.Won);
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{quest.Name,-22}{boss.Name,-18}{(float)won / battles,4:0%}{halves[0].Tell(battles),32}{halves[1].Tell(battles),32}"));
                // Taken off again before the next fight, or this watch would go on counting turns
                // of any monster with the same name.
                BattleEvents.Current.TurnStarted -= watch.Begin;
                BattleEvents.Current.TurnEnded -= watch.End;
            }
        }
    }

    private sealed class Half
    {
        /// <summary>
        /// Shares of full health, one entry for each healthy member and boss turn, zeros included.
        /// Tell sorts them and takes index count * 19 / 20: of 40 entries index 38, the second
        /// largest.
        /// </summary>
        private readonly List<float> _taken = [];
        private int _felled;

        public void Count(float taken, bool fell)
        {
            _taken.Add(taken);
            _felled += fell ? 1 : 0;
        }

        /// <summary>The most of nineteen in twenty turns.</summary>
        public string Tell(int battles) => _taken.Count == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"{_taken.Order().ElementAt(_taken.Count * 19 / 20):0%} {(float)_felled / battles:0.00}");
    }

    private sealed class Watch(string boss, Half[] halves)
    {
        /// <summary>
        /// Health at the start of the boss's turn. It stays empty during other turns, so End then
        /// counts nothing.
        /// </summary>
        private readonly Dictionary<PlayerCharacter, int> _before = [];
        private bool _isLate;

        public void Begin(Character actor)
        {
            _before.Clear();
            if (actor.Name != boss)
                return;
            // Settled once at the start, so that a turn belongs to one half whatever happens in
            // it. At 100 full health, 50 is already late and 51 is not.
            _isLate = actor.HpTarget * 2 <= actor.MaxHP;
            foreach (var member in Party.Current.Players.Values.Where(static member => !member.IsDead && member.HpTarget >= Healthy * member.MaxHP))
                _before[member] = member.HpTarget;
        }

        public void End(Character actor)
        {
            // Health below zero counts as zero, so a blow can't take more than the member had:
            // from 95 of 100 to -20 is 95%. Healing during the turn lowers the figure.
            foreach (var (member, health) in _before)
                halves[_isLate ? 1 : 0].Count((health - Math.Max(0, member.HpTarget)) / (float)member.MaxHP, member.IsDead);
            _before.Clear();
        }
    }
}
