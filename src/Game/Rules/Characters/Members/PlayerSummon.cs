using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A creature that a party member called to the table. It has no turn of its own: it strikes at the start of its master's.</summary>
public sealed class PlayerSummon : MonsterCharacter
{
    private const float StrikeSeconds = 0.25f;

    /// <summary>It goes for the head of a dragon.</summary>
    private static readonly Vector2 HeadOfDragon = new(0, 100);

    private PlayerCharacter? _master;

    /// <summary>It gains a point every so many levels; 0 never, -1 loses one each level.</summary>
    [Authored("bodyEveryLevels")]
    public int GainBodyEveryNthLevel { get; set; } = 1;

    [Authored("sensesEveryLevels")]
    public int GainSensesEveryNthLevel { get; set; } = 1;

    [Authored("mindEveryLevels")]
    public int GainMindEveryNthLevel { get; set; } = 1;

    [Authored("attackSound"), Refers("audio")]
    public string AttackAudio { get; set; } = "character-attack";

    public int Damage { get; private set; }

    /// <summary>A hit this hard on its master sends it away.</summary>
    public int DamageThreshold { get; private set; }

    public override int BodyTotal => base.BodyTotal + LevelBonus(GainBodyEveryNthLevel);

    public override int SensesTotal => base.SensesTotal + LevelBonus(GainSensesEveryNthLevel);

    public override int MindTotal => base.MindTotal + LevelBonus(GainMindEveryNthLevel);

    /// <summary>Binds a fresh copy to the member that summoned it.</summary>
    public void Setup(Skill summonSkill)
    {
        _master = summonSkill.Caster as PlayerCharacter;
        _master?.RegisterSummon(this);
        if (_master is { Object.Parent: { } chair })
            Object.SetParent(chair);
        InitializeMonster();
        Level = summonSkill.Level;
        FullHeal();
        Damage = summonSkill.SummonDamage;
        DamageThreshold = summonSkill.SummonDamageThreshold;
        if (_master is not null)
            Position = _master.Position + _master.LocalFXPos; // on the table, over its master's head
        Sprite?.Depth = PlayerCharacter.SeatDepth - 1;
        Run(Reveal());
    }

    public IEnumerator<Wait> AttackRandomTarget()
    {
        if (MonsterManager.Current.GetRandomAliveMonster() is not { } victim)
            yield break;
        var place = Position;
        var pause = DelayManager.Instance.MonsterAttackDelay;
        Animation?.FramesPerSecond = 4 * IdleFramerate;
        Object.MoveBy(new(0, 10), pause);
        yield return Wait.Seconds(pause);
        Show("-attack", "-attack-1");
        var aim = victim.Object.ToScene(victim.IsDragon ? HeadOfDragon : default);
        Object.MoveTo(Object.Parent?.FromScene(aim) ?? place, StrikeSeconds);
        yield return Wait.Seconds(StrikeSeconds + pause);

        // It may have fallen meanwhile; then the strike goes into thin air.
        if (victim is { IsDead: false, IsDestroyed: false })
        {
            MediaLibrary.PlayAudio(AttackAudio);
            victim.ApplyDamage(Damage, "punch", realDamage: true);
        }

        yield return Wait.Seconds(StrikeSeconds);
        RestoreIdle();
        Object.MoveTo(place, 0.3f);
        yield return Wait.Seconds(0.3f);
    }

    public override Character? GetRandomTarget(Skill? skill)
    {
        if (HasCondition(Condition.ConditionType.Confusion))
            return base.GetRandomTarget(null);
        var others = MonsterManager.Current.GetAllMonsters(includingDead: false).FindAll(monster => monster != this);
        return others.Count < 2 ? Party.Current.GetAlivePlayers().GetRandomItem() : others.GetRandomItem();
    }

    public override IEnumerator<Wait> DieRoutine()
    {
        yield return Wait.For(base.DieRoutine());
        Destroy();
    }

    protected override bool IsFoe => false;

    /// <summary>The story speaks of enemies only.</summary>
    public override bool HasLastWords(BattleManager battle) => false;

    private int LevelBonus(int step) => step switch
    {
        0 => 0,
        -1 => -Level,
        _ => Level / step,
    };

    /// <summary>It flickers into being.</summary>
    private IEnumerator<Wait> Reveal()
    {
        if (!HasFigure)
            yield break;
        for (var n = 0; n < 6; n++)
        {
            EnableSprites(false);
            yield return Wait.Seconds(0.05f);
            EnableSprites(true);
            yield return Wait.Seconds(n * 0.05f);
        }
    }
}
