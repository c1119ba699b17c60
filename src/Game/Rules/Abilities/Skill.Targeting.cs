namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>From this reach on it reaches everyone.</summary>
    private const int ReachesAll = 6;

    /// <summary>From this reach on a skill that goes along a row takes the whole row.</summary>
    private const int ReachesRow = 5;

    /// <summary>Starts by itself, if at all.</summary>
    public bool IsPassive => TriggerType is not (SkillTriggerType.SelectTarget or SkillTriggerType.RandomTarget);

    /// <summary>Can be chosen in battle.</summary>
    public bool IsActivable => !IsPassive && Level > 0;

    public bool TargetsAll => Range >= ReachesAll || ShufflePositions;

    /// <summary>The user picks one target.</summary>
    public bool IsTargetable => !TargetsAll && !TargetsSelf && !TargetRandomEnemy;

    public bool TargetsSelf => TargetType == SkillTargetType.TargetSelf;

    public bool TargetsEnemies => TargetType == SkillTargetType.TargetEnemies || Steals;

    public bool ReflectTarget => TargetType == SkillTargetType.ReflectTarget;

    public bool TargetsParty => TargetType is SkillTargetType.TargetParty or SkillTargetType.TargetOthers;

    public bool TargetsAny => Cheats.SkillsFreeTargeting;

    public bool CanTargetDead => TargetsDeadToo || Resurrect;

    /// <summary>Whether its weapon attacks may happen at all.</summary>
    public bool AllowPassiveAttacks => TargetsEnemies
        || TriggerType is SkillTriggerType.TriggerOnAttack or SkillTriggerType.TriggerOnCritical or SkillTriggerType.TriggerOnDealingDamage;

    /// <summary>0 reaches the target only, 1 to 5 so many neighbours on each side, 6 everyone.</summary>
    public int Range => ReachAt(Caster?.Target);

    private bool Steals => HpSteal > 0 || MpSteal > 0;

    /// <summary>It fires by itself, so it never follows another one.</summary>
    public static bool ActivatedViaTrigger(Skill skill) => skill.TriggerType
        is SkillTriggerType.TriggerOnAttack or SkillTriggerType.TriggerOnCritical or >= SkillTriggerType.TriggerOnDealingDamage;

    public static bool TargetIsEnemy(Character caster, Character? target) =>
        caster is PlayerCharacter ? target is MonsterCharacter : target is PlayerCharacter;

    /// <summary>On the first occupied chair.</summary>
    public static Character? GetFirstPlayer() => Party.Current.Players.Values is [var first, ..] ? first : null;

    /// <summary>Everyone whom a use aimed at this one reaches, from left to right.</summary>
    public List<Character> TargetsInReach(Character? aim)
    {
        var range = ReachAt(aim);
        if (range == 0 && !ShufflePositions)
            return aim is null ? [] : [aim];

        // Neighbouring slots belong to different rows, so monsters stand twice as wide.
        var atMonsters = aim is MonsterCharacter;
        var (end, width) = atMonsters ? (Constants.MaxMonsters, 2) : (Constants.MaxPlayerCharacters, 1);
        var place = aim?.SeatIndex ?? 0;
        var everywhere = aim is null || range >= (RowTargeting ? ReachesRow : ReachesAll) || ShufflePositions;
        var targets = new List<Character>();
        for (var i = 0; i < end; i++)
        {
            if (!everywhere && (atMonsters ? Math.Abs(i - place) : Party.StepsBetween(i, place)) > range * width)
                continue;
            if (RowTargeting && (i - place) % width != 0)
                continue;
            Character? next = atMonsters ? MonsterManager.Current.GetMonster(i) : Party.Current.Players[i];
            if (next is not null && !IsForOthersThan(next))
                targets.Add(next);
        }

        return targets;
    }

    // The ground and the furniture count from the moment somebody aims, or the player would see marks on those who are spared.
    private int ReachAt(Character? aim)
    {
        var range = GetChildSkillValueInt(SkillsEnum.Range);
        if (TargetRandomEnemy || range is not (1 or ReachesRow) || Caster is null || aim is not MonsterCharacter)
            return range;
        if (Caster is PlayerCharacter && BattleManager.Instance is { LimitAttackRange: true })
            return 0;
        return range == 1 && Party.Current.GetAdjacentEnemiesToAllEnemies() > 0 ? ReachesAll : range;
    }

    private bool IsForOthersThan(Character member) => TargetType == SkillTargetType.TargetOthers && member == Caster;

    /// <summary>Draws each target only when its turn comes: by then others may have fallen.</summary>
    private IEnumerable<Character> RandomTargets(bool monsters)
    {
        var drawn = new List<Character>();
        var count = CanAttackSameRandomTarget ? Range : Math.Max(1, Range);
        for (var i = 0; i < count; i++)
        {
            List<Character> able = monsters
                ? [.. MonsterManager.Current.GetAllMonsters(includingDead: false)]
                : [.. Party.Current.GetAlivePlayers()];
            if (!CanAttackSameRandomTarget)
                able.RemoveAll(drawn.Contains);
            if (able.GetRandomItem() is not { } target)
                yield break;
            drawn.Add(target);
            yield return target;
        }
    }
}
