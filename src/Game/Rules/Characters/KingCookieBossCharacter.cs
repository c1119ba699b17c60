/*
 * Runs a boss that is fought as a series of phases, each of which puts several pieces into the
 * monster formation. SpawnNextPhase adds the pieces of phases[currentPhase], links each back to
 * this boss and moves the counter on; when no phase is left it reports the boss as killed.
 * NextPhaseTransition wraps that with the fall of the pieces, and the idle methods pass their work
 * on to the pieces now in play.
 */
namespace FiveChairs.Game;

/// <summary>A boss too big for one slot: it brings its body piece by piece, phase after phase.</summary>
public sealed class KingCookieBossCharacter : MonsterCharacter
{
    private const float RestSeconds = 0.5f;
    /// <summary>
    /// Compared before currentPhase goes up, so 2 means the third phase.
    /// </summary>
    private const int SortedPhase = 2;

    [Authored]
    public List<KingCookieBossPhase> phases { get; set; } = [];

    /// <summary>Seconds that a piece falls.</summary>
    [Authored]
    public float fallDownTime { get; set; } = 2;

    /// <summary>The next phase to come.</summary>
    public int currentPhase { get; private set; }

    public List<KingCookieSubCharacter> currentSubBosses { get; private set; } = [];

    public int ResolvingDeaths => currentSubBosses.Count(static piece => piece.ResolvingDeath);

    public override bool DisableSorting => true;

    public override Character Copy()
    {
        var copy = (KingCookieBossCharacter)base.Copy();
        // A list of its own, because SpawnNextPhase clears and fills it in place.
        copy.currentSubBosses = [];
        return copy;
    }

    public override void RestoreReferences(GameLibrary library)
    {
        base.RestoreReferences(library);
        // Names that aren't found, or aren't pieces of this boss, are left out. Slots are matched
        // to the resulting list by index, so each piece needs a slot at its own position.
        foreach (var phase in phases)
            phase.subMonsters = [.. phase.SubMonsterNames.Select(library.FindMonster).OfType<KingCookieSubCharacter>()];
    }

    /// <summary>Brings the next phase; after the last one it is beaten.</summary>
    public void SpawnNextPhase()
    {
        // Emptied before the check for the end: NextPhaseTransition takes an empty list as the
        // sign that nothing is left to drop.
        currentSubBosses.Clear();
        if (currentPhase >= phases.Count)
        {
            StatsCenter.KilledMonster(this);
            BattleManager.Instance?.MonsterKilled(this);
            return;
        }

        var formation = GameManager.Instance.monsterManager;
        var phase = phases[currentPhase];
        for (var i = 0; i < phase.subMonsters.Count; i++)
        {
            if (BattleManager.Instance is { inBattle: true })
                formation.AddMonsterMidBattle(phase.subMonsters[i], phase.slots[i]);
            else
                formation.AddMonster(phase.subMonsters[i], phase.slots[i]);
            // Read straight after each addition, as the next one would replace it.
            if (formation.LastAddedMonster is not KingCookieSubCharacter piece)
                continue;
            currentSubBosses.Add(piece);
            piece.MainBoss = this;
        }

        if (currentPhase == SortedPhase)
            formation.UpdateAllPositions(sort: true);
        currentPhase++;
    }

    public IEnumerator<Wait> NextPhaseTransition()
    {
        SpawnNextPhase();
        if (currentSubBosses.Count == 0)
            yield break;
        // The pieces fall at the same time, each in its own routine; the wait then covers one fall
        // and a rest, 2.5 seconds with the default.
        foreach (var piece in currentSubBosses)
            piece.Run(piece.DropDownCoroutine(fallDownTime));
        yield return Wait.Seconds(fallDownTime + RestSeconds);
    }

    public override void RestoreIdle() => currentSubBosses.ForEach(static piece => piece.RestoreSubIdle());

    /// <summary>All pieces breathe as one.</summary>
    public override IEnumerator<Wait> SpeedUpIdle()
    {
        // All start together, so waiting for the last one started is enough; without pieces there
        // is nothing to wait for.
        Routine? last = null;
        foreach (var piece in currentSubBosses)
            last = piece.Run(piece.SpeedUpSubIdle());
        if (last is not null)
            yield return last;
    }
}
