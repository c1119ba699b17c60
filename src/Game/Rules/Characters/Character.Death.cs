namespace FiveChairs.Game;

public abstract partial class Character
{
    internal const float VanishSeconds = 0.25f;

    private const int TurnsOfFear = 2;

    private bool _deathMark;

    public bool IsDead
    {
        get;
        set
        {
            field = value;
            FireEvent(CharacterEvents.Kind.DeathState);
        }
    }

    /// <summary>Its slot isn't free before the turn is over.</summary>
    public bool DiedThisTurn { get; set; }

    /// <summary>Turns that it is still afraid.</summary>
    public int Fear { get; set; }

    public bool IsFeared { get => Fear > 0; set => Fear = value ? TurnsOfFear : 0; }

    /// <summary>Raised by a skill in battle: it dies again when the battle ends.</summary>
    public bool HasDeathMark
    {
        get => _deathMark;
        set
        {
            var hadIt = _deathMark;
            _deathMark = value;
            if (value && IsActiveInScene)
                Run(ResurrectedAnim());
            else if (hadIt)
                LoseHalo();
        }
    }

    public virtual IEnumerator<Wait> DieRoutine()
    {
        Die();
        yield break;
    }

    public virtual IEnumerator<Wait> ResurrectedAnim()
    {
        yield break;
    }

    /// <summary>It lives on after the fight.</summary>
    protected virtual void LoseHalo()
    {
    }

    public void Die()
    {
        HpTarget = 0;
        FireEvent(CharacterEvents.Kind.HP);
        IsDead = true;
        MyTurn = false;
        if (this is MonsterCharacter)
            MonsterManager.Current.UpdateReach();
        foreach (var condition in Conditions.ToList())
            condition.Deactivate();
        BattleEvents.Current.FightersChanged.Tell(static listener => listener());
    }

    /// <summary>Brings it back with a percentage of its health, unless the terrain forbids it.</summary>
    public void Resurrect(float hpPercentage)
    {
        if (TerrainKeepsTheDead())
            return;
        MediaLibrary.PlayAudio("resurrect");
        if (this is PlayerCharacter)
            HasDeathMark = false;
        IsDead = false;
        HpTarget = Math.Max(1, Rounded(hpPercentage / 100 * MaxHP));
        if (this is not PlayerCharacter)
        {
            var formation = MonsterManager.Current;
            formation.UpdateAllPositions(sort: false);
            BattleEvents.Current.MonsterPlaced.Tell(listener => listener(this));
            EnableSprites(true);
            formation.ActivateMonsterSlot(SeatIndex);
            formation.UpdateReach();
        }

        FireEvent(CharacterEvents.Kind.HP);
    }

    /// <summary>It hides under the table.</summary>
    internal void Vanish()
    {
        Object.FadeTo(0, VanishSeconds, realTime: false);
        BattleEvents.Current.PresenceChanged.Tell(static listener => listener());
    }

    /// <summary>Where nobody can be raised, the terrain shows that it is to blame.</summary>
    internal static bool TerrainKeepsTheDead()
    {
        if (BattleManager.Instance is not { DisableResurrection: true } battle)
            return false;
        if (battle.RestOfTheDead is { } terrain)
            battle.Run(battle.ApplyTerrainEffect(terrain, isTutor: true));
        MediaLibrary.PlayAudio("saving-throw-fail");
        return true;
    }

    /// <summary>One death, however many blows come at once.</summary>
    private void StartDying()
    {
        if (IsDead)
            return;
        MediaLibrary.PlayAudio(IsPlayer ? "player-character-death"
            : DieAudioEffect.Length > 0 ? DieAudioEffect
            : "character-hit");
        CreateEffect(DieVisualEffect);
        if (IsActiveInScene)
            Run(DieRoutine());
        if (!IsDead)
            Die();
    }
}
