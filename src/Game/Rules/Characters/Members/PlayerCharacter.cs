using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A party member: on one of the five chairs, or waiting in the tavern.</summary>
public sealed partial class PlayerCharacter : Character
{
    private static readonly Vector2 HaloPlace = new(0, 41);

    private SceneObject? _halo;
    private bool _triedToRun;

    public PlayerCharacter() => IsPlayer = true;

    [Authored("female")]
    public bool IsFemaleCharacter { get; set; }

    /// <summary>The item screen sets it when an item was used.</summary>
    public bool UsedItem { get; set; }

    /// <summary>Its summoned ally.</summary>
    public PlayerSummon? Summon { get; private set; }

    /// <summary>
    /// The saved names that the game doesn't know at the moment: somebody mistyped them, or a later version has them. This one
    /// only plays their part, and they come back with their templates.
    /// </summary>
    internal SaveData.Character? StandsInFor { get; set; }

    public bool HasSummonedMinion => Summon.IsAlive();

    public override bool CanTriggerExtraAction => !UnderCover && !_triedToRun;

    public override string CharacterName(int howMany) => Texts.Current.Get(Name, "Characters");

    /// <summary>The name of a people or a class as it fits this person: some languages have a word of its own for a woman.</summary>
    public static string Title(string key, Character? person)
    {
        var own = key + "_Female";
        return Texts.Current.Get(person is PlayerCharacter { IsFemaleCharacter: true } && Texts.Current.Has(own, "Characters") ? own : key, "Characters");
    }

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

    /// <summary>A halo pulses over its head while it only lives until the end of the battle.</summary>
    public override IEnumerator<Wait> ResurrectedAnim()
    {
        if (!HasFigure)
            yield break;
        LoseHalo();
        _halo = Object.Add(new SceneObject("Halo") { Position = HaloPlace }); // of its own, so that it isn't tinted with the parts of the figure
        var halo = _halo.Add(new Sprite("halo") { Depth = PlayerCharacter.SeatDepth + 1 });
        do
        {
            halo.AlphaTo(IsFeared ? 0 : 0.75f, 1); // it hides with its bearer
            yield return Wait.Seconds(1);
            halo.AlphaTo(IsFeared ? 0 : 0.5f, 1);
            yield return Wait.Seconds(1);
        }
        while (halo.IsAlive() && HasDeathMark && HpTarget >= 1 && TableState.Current is { IsInBattleMode: true });

        if (halo.IsAlive()) // else it was raised once more meanwhile
            LoseHalo();
    }

    protected override void LoseHalo()
    {
        _halo?.Destroy();
        _halo = null;
    }

    protected override IEnumerator<Wait> UseTriggered(Skill skill)
    {
        skill.Caster ??= this;
        if (skill.ActivatedViaCallback)
            return UseCallbackSkill(InvokerOf(skill), skill, this);
        return skill.IsPassive ? skill.PassiveAction(this) : UseSkillCoroutine(skill);
    }
}
