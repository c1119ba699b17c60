namespace FiveChairs.Game;

/// <summary>A party member: on one of the five chairs, or waiting in the tavern.</summary>
public sealed partial class PlayerCharacter : Character
{
    private bool _triedToRun;

    public PlayerCharacter() => IsPlayer = true;

    [Authored("female")]
    public bool IsFemaleCharacter { get; set; }

    /// <summary>The item screen sets it when an item was used.</summary>
    public bool UsedItem { get; set; }

    /// <summary>Its summoned ally.</summary>
    public PlayerSummon? Summon { get; private set; }

    public bool HasSummonedMinion => Summon.IsAlive();

    public override bool CanTriggerExtraAction => !UnderCover && !_triedToRun;

    public override string CharacterName(int howMany) => Texts.Current.Get(Name, "Characters");

    public override void Start()
    {
        Initialize();
        Experience = Math.Max(0, Experience); // some old saves hold less
    }

    public void RegisterSummon(PlayerSummon summon) => Summon = summon;

    /// <summary>Sends its ally away.</summary>
    public void ClearSummonedMinions()
    {
        if (Summon is { IsDestroyed: false } ally)
            ally.Run(ally.DieRoutine());
        Summon = null;
    }

    public override IEnumerator<Wait> DieRoutine()
    {
        yield return Wait.For(base.DieRoutine());
        foreach (var buff in Buffs.ToList())
            buff.Deactivate();
        EndBuffsUntilMyTurn();
        foreach (var condition in Conditions.ToList())
            condition.Deactivate();
    }

    /// <summary>Pulses while it only lives until the end of the battle.</summary>
    public override IEnumerator<Wait> ResurrectedAnim()
    {
        if (!HasFigure)
            yield break;
        do
        {
            TweenAlpha(1, 0.75f);
            yield return Wait.Seconds(1);
            TweenAlpha(1, 0.5f);
            yield return Wait.Seconds(1);
        }
        while (HasDeathMark && HpTarget >= 1 && MasterManager.Instance is { IsInBattleMode: true });

        ShowWhole();
    }

    // The pulse may have been cut off with the rest of its turn.
    protected override void ShowWhole()
    {
        if (!HasFigure)
            return;
        foreach (var part in FigureParts.Of(this))
        {
            Scene.Current.Tweens.StopAll(part); // else the pulse has the last word
            part.Colour = Colour.White.WithAlpha(part.Alpha);
        }

        TweenAlpha(0.2f, 1);
    }

    protected override IEnumerator<Wait> UseTriggered(Skill skill)
    {
        skill.Caster ??= this;
        if (skill.ActivatedViaCallback)
            return UseCallbackSkill(InvokerOf(skill), skill, this);
        return skill.IsPassive ? skill.PassiveAction(this) : UseSkillCoroutine(skill);
    }
}
