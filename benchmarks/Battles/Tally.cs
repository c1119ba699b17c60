/*
 * Sums up battles, wins and rounds, and prints the share won with the mean length: 3 won of 4, in
 * 18 rounds together, gives "75% (4.5)".
 */
using System.Globalization;

namespace FiveChairs.Battles;

/// <summary>Counts battles.</summary>
internal sealed class Tally
{
    private int _battles;
    private int _won;
    private int _rounds;

    public void Count((BattleOutcome Outcome, int Rounds) battle)
    {
        _battles++;
        // Any other outcome counts as not won, though its rounds still go into the mean.
        _won += battle.Outcome == BattleOutcome.Won ? 1 : 0;
        _rounds += battle.Rounds;
    }

    public void Add(Tally other)
    {
        _battles += other._battles;
        _won += other._won;
        _rounds += other._rounds;
    }

    public override string ToString() => _battles == 0
        ? "-"
        : string.Create(CultureInfo.InvariantCulture, $"{100f * _won / _battles:0}% ({(float)_rounds / _battles:0.0})");
}
