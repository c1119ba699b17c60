namespace FiveChairs.Players;

/// <summary>How much good each command of a member would do, counted in health that the enemies lose.</summary>
public sealed partial class Judgement
{
    private const float MostTurns = 4;

    // A party strikes harder than with plain blows alone.
    private const float SkillInBlows = 1.3f;

    // What all the mana of somebody is worth. Fights are many, and beds cheap.
    private const float ManaInBlows = 1;

    private readonly PlayerCharacter _member;
    private readonly List<MonsterCharacter> _enemies = [.. MonsterManager.Current.GetAllMonsters(includingDead: false)];
    private readonly List<PlayerCharacter> _friends = [.. Party.Current.GetAlivePlayers()];

    // Rounds that the fight will still last, after this turn.
    private readonly float _turns;

    // What a point of the party's health is worth: the side that has less of it has to care more.
    private readonly float _health;

    public Judgement(PlayerCharacter member)
    {
        _member = member;
        var toFell = (float)_enemies.Sum(static enemy => enemy.HpTarget);
        _turns = Math.Clamp((toFell / Math.Max(1, _friends.Sum(BlowOf) * SkillInBlows)) - 0.5f, 0, MostTurns);
        _health = Math.Clamp(toFell / Math.Max(1, _friends.Sum(static friend => friend.HpTarget)), 0.3f, 3);
    }

    /// <param name="skill">None for a plain attack, or without an aim for taking cover.</param>
    public float WorthOf(Skill? skill, Character? aim)
    {
        if (skill is null)
            return aim is null ? WorthOfCover() : Hurt(aim, _member.ForecastAttack(aim));
        var worth = Effect(skill, aim) - (skill.ManaCost * PriceOfMana(_member));
        if (skill.PrefiredSkill is { } first)
            worth += Before(skill.CopyForUse(first, skill.Level), aim);
        foreach (var next in skill.CallbackSkills)
        {
            if (next.TriggerType == SkillTriggerType.TriggerByCallback)
                worth += Effect(skill.CopyForUse(next, skill.LearntLevel), next.TargetsSelf ? _member : aim);
            else if (next.TriggerType == SkillTriggerType.TriggerAfterResistedRoll && aim is not null)
                worth += Effect(skill.CopyForUse(next, skill.LearntLevel), aim) * ChanceToResist(skill, aim);
        }

        if (skill.PassiveCallBackSkill is { Counter: false } known && _member.Skills.Find(own => own.Name == known.Name && own.LearntLevel > 0) is { } follows)
            worth += Effect(follows, null);
        return worth;
    }

    private static float BlowOf(Character character) => (character.AttackMin + character.AttackMax) / 2f;

    private static float PriceOfMana(PlayerCharacter member) => ManaInBlows * BlowOf(member) / Math.Max(1, member.MaxMP);

    private static float HealthShare(Character member) => member.HpTarget / (float)Math.Max(1, member.MaxHP);

    /// <summary>What an enemy's turn costs the party.</summary>
    private float TurnOf(Character enemy) => BlowOf(enemy) * ((enemy as MonsterCharacter)?.NumberOfAttacks ?? 1) * _health;

    /// <summary>What a friend will lose in a round.</summary>
    private float DangerOf(PlayerCharacter friend) => _enemies.Sum(TurnOf) * Helper.Exposure(friend, sample: false);

    private float Effect(Skill skill, Character? aim)
    {
        if (skill.TargetType == SkillTargetType.TargetEnemies)
            return AgainstEnemies(skill, aim);
        if (skill.Resurrect)
            return aim is PlayerCharacter fallen ? (BlowOf(fallen) * (_turns + 1)) + (skill.GetHealPercentage(fallen) * _health) : 0;
        List<PlayerCharacter> helped = skill.TargetsSelf ? [_member]
            : !skill.TargetsAll ? aim is PlayerCharacter friend ? [friend] : []
            : _friends.FindAll(friend => skill.TargetType != SkillTargetType.TargetOthers || friend != _member);
        return helped.Sum(friend => ForFriend(skill, friend)) + (skill.HasSummon ? skill.SummonDamage * (_turns + 1) : 0);
    }

    /// <summary>Sitting down spares blows, unless the others get them instead.</summary>
    private float WorthOfCover()
    {
        var worth = Healing(_member, _member.RecoverHpMpOnCover) + Mana(_member, _member.RecoverHpMpOnCover);
        foreach (var skill in _member.FindSkillsWithTrigger(SkillTriggerType.TriggerOnCover, surely: true))
            worth += ForFriend(skill, _member);
        var others = _friends.Where(friend => friend != _member).Select(HealthShare).DefaultIfEmpty(0).Min();
        return worth + (DangerOf(_member) * Math.Max(0, others - HealthShare(_member)));
    }
}
