namespace FiveChairs.Game;

/// <summary>A boss too big for one slot: it brings its body piece by piece, phase after phase.</summary>
public sealed class KingCookieBossCharacter : MonsterCharacter
{
    private const float RestSeconds = 0.5f;
    private const int SortedPhase = 2;

    [Authored]
    public List<KingCookieBossPhase> Phases { get; set; } = [];

    /// <summary>Seconds that a piece falls.</summary>
    [Authored]
    public float FallDownTime { get; set; } = 2;

    /// <summary>The next phase to come.</summary>
    public int CurrentPhase { get; private set; }

    public List<KingCookieSubCharacter> CurrentSubBosses { get; private set; } = [];

    public int ResolvingDeaths => CurrentSubBosses.Count(static piece => piece.ResolvingDeath);

    /// <summary>Of all of him, with the phases that are still to come.</summary>
    public float ShareLeft
    {
        get
        {
            var whole = CurrentSubBosses.Sum(static piece => piece.MaxHP);
            var here = whole > 0 ? (float)CurrentSubBosses.Sum(static piece => Math.Max(0, piece.HpTarget)) / whole : 0;
            return Phases.Count > 0 ? (Phases.Count - CurrentPhase + here) / Phases.Count : 0;
        }
    }

    public override bool DisableSorting => true;

    public override Character Copy()
    {
        var copy = (KingCookieBossCharacter)base.Copy();
        copy.CurrentSubBosses = [];
        return copy;
    }

    public override void RestoreReferences(GameLibrary library)
    {
        base.RestoreReferences(library);
        foreach (var phase in Phases)
            phase.SubMonsters = [.. phase.SubMonsterNames.Select(library.FindMonster).OfType<KingCookieSubCharacter>()];
    }

    /// <summary>Brings the next phase; after the last one it is beaten.</summary>
    public void SpawnNextPhase()
    {
        CurrentSubBosses.Clear();
        if (CurrentPhase >= Phases.Count)
        {
            Level = GetMonsterLevel(); // he was never seated, and is worth as much as his pieces were strong
            StatsCenter.KilledMonster(this);
            BattleManager.Instance?.MonsterKilled(this);
            return;
        }

        var formation = MonsterManager.Current;
        var phase = Phases[CurrentPhase];
        for (var i = 0; i < phase.SubMonsters.Count; i++)
        {
            if (BattleManager.Instance is { InBattle: true })
                formation.AddMonsterMidBattle(phase.SubMonsters[i], phase.Slots[i]);
            else
                formation.AddMonster(phase.SubMonsters[i], phase.Slots[i]);
            if (formation.LastAddedMonster is not KingCookieSubCharacter piece)
                continue;
            CurrentSubBosses.Add(piece);
            piece.MainBoss = this;
        }

        if (CurrentPhase == SortedPhase)
            formation.UpdateAllPositions(sort: true);
        CurrentPhase++;
    }

    public IEnumerator<Wait> NextPhaseTransition()
    {
        SpawnNextPhase();
        if (CurrentSubBosses.Count == 0)
            yield break;
        foreach (var piece in CurrentSubBosses)
            piece.Run(piece.DropDownCoroutine(FallDownTime));
        yield return Wait.Seconds(FallDownTime + RestSeconds);
    }

    public override void RestoreIdle() => CurrentSubBosses.ForEach(static piece => piece.RestoreSubIdle());

    /// <summary>All pieces breathe as one.</summary>
    public override IEnumerator<Wait> SpeedUpIdle()
    {
        Routine? last = null;
        foreach (var piece in CurrentSubBosses)
            last = piece.Run(piece.SpeedUpSubIdle());
        if (last is not null)
            yield return last;
    }
}
