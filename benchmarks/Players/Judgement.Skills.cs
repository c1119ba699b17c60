/*
 * Estimates what a skill is worth, so that unlike effects can be added up and compared: damage and
 * healing count in health, ailments and protection through the price of a turn. Against enemies,
 * each victim's hit, drain, pull and ailment are summed; for a friend, either a lasting buff is
 * priced over the turns it can still serve, or the immediate effects are. The estimates read the
 * same picture of the fight, held in fields such as _enemies, _friends, _turns and _health, and
 * leave these as they are.
 */
namespace FiveChairs.Players;

public sealed partial class Judgement
{
    // Until it is thrown off.
    private const float TurnsOfAilment = 2;
    private const float MostTurnsOfPain = 3;

    /// <summary>What a hit is worth: the health that is there to lose, and the turns of whoever falls.</summary>
    private float Hurt(Character victim, Forecast hit)
    {
        // A critical hit adds just its surplus over the usual one, weighted by its chance: 8 to 12
        // with a critical of 20 at 25 % gives 10 + 0.25 * 10 = 12.5.
        var chance = Math.Clamp(hit.CriticalChance / 100f, 0, 1);
        var usual = (hit.Low + hit.High) / 2f;
        var damage = usual + (chance * Math.Max(0, hit.Critical - usual));
        // An end boss is exempt and gets the full price below, even when it is immortal.
        if (victim is not EndBossCharacter && victim is MonsterCharacter { Immortal: true })
            return damage * 0.1f; // new ones come for ever
        // The square favours finishing somebody over spreading damage: 10 damage against 20 health
        // earns a quarter of the victim's turn, 20 earns all of it. Damage beyond the remaining
        // health adds nothing.
        var falls = Math.Clamp(damage / Math.Max(1, victim.HpTarget), 0, 1);
        return Math.Min(damage, victim.HpTarget) + (falls * falls * TurnOf(victim));
    }

    private float AgainstEnemies(Skill skill, Character? aim)
    {
        // A skill that picks its victims at random ignores the aim and is priced as an average
        // below.
        if (!skill.TargetRandomEnemy && aim is not null)
            return skill.TargetsInReach(aim).OfType<MonsterCharacter>().Where(static victim => !victim.IsDead).Sum(victim => Against(skill, victim));
        if (_enemies.Count == 0)
            return 0;
        // The sum over all enemies is scaled by hits per enemy: 2 random hits among 4 count half
        // of it, while 6 hits that may repeat on 2 enemies count it three times. The clamp needs
        // at least one enemy, which the return above ensures.
        var hits = !skill.TargetRandomEnemy ? _enemies.Count : skill.CanAttackSameRandomTarget ? skill.Range : Math.Clamp(skill.Range, 1, _enemies.Count);
        return hits / (float)_enemies.Count * _enemies.Sum(victim => Against(skill, victim));
    }

    private float Against(Skill skill, MonsterCharacter victim)
    {
        var hit = skill.ForecastHit(victim);
        var worth = hit.High > 0 ? Hurt(victim, hit) : 0;
        // Stolen health goes to the skill's buff target if that is a party member, otherwise to
        // whoever acts, and is worth only what that one lacks.
        if (skill.HpSteal > 0)
            worth += Healing(skill.BuffTarget as PlayerCharacter ?? _member, skill.HpSteal * skill.Damage);
        if (skill.MpSteal > 0)
            worth += Mana(_member, (int)(skill.MpSteal * skill.DamageMP));
        // Even the weakest roll kills, so pulling the victim forward or making it ill would add
        // nothing.
        if (hit.Low >= victim.HpTarget)
            return worth;
        if (skill.CanPullFromBackRow && !MonsterManager.Current.IsOpenToAttack(victim.SeatIndex))
            worth += TurnOf(victim) * 0.5f * ChanceOf(skill, victim);
        if (skill.RandomDamagingConditionLevel > 0)
            worth += Pain(skill.RandomDamagingConditionLevel);
        return skill.Condition is { } ailment ? worth + (ChanceOf(skill, victim) * Suffer(ailment.Type, skill.ConditionDamage, victim)) : worth;
    }

    /// <summary>That the victim doesn't withstand it, 0 to 1.</summary>
    private static float ChanceOf(Skill skill, Character victim)
    {
        // An ailment that can't stack is wasted on somebody who already has it.
        if (skill.Condition is { Type: var type } && (victim.IsImmuneToCondition(type) || (Skill.IsNonStackableCondition(type) && victim.HasCondition(type))))
            return 0;
        return 1 - ChanceToResist(skill, victim);
    }

    private static float ChanceToResist(Skill skill, Character victim) => ChanceOfSave(skill.HighestSaveOf(victim));

    /// <param name="highest">The highest face of the die that saves; none when nothing is thrown.</param>
    private static float ChanceOfSave(int? highest) => Math.Clamp(highest ?? 0, 0, SavedThrow.DieFaces) / (float)SavedThrow.DieFaces;

    /// <summary>
    /// The half turn keeps an ailment worth something at the very end: _turns at 1 gives 1.5, and
    /// from 1.5 on the limit of 2 holds.
    /// </summary>
    private float TurnsAiling => Math.Min(TurnsOfAilment, _turns + 0.5f);

    /// <summary>
    /// Ailments that cost the victim its actions are shares of its turn; those not named here count
    /// as damage over time, at most the health that is left.
    /// </summary>
    private float Suffer(Condition.ConditionType ailment, int pain, MonsterCharacter victim) => ailment switch
    {
        Condition.ConditionType.Stun => TurnOf(victim),
        Condition.ConditionType.Confusion => 0.6f * TurnOf(victim) * TurnsAiling,
        Condition.ConditionType.Weakness => 0.5f * TurnOf(victim) * TurnsAiling,
        Condition.ConditionType.Nerf or Condition.ConditionType.Rage => victim.Skills.Count > 0 ? 0.3f * TurnOf(victim) * TurnsAiling : 0,
        Condition.ConditionType.Freeze => 0.2f * TurnOf(victim),
        _ => Math.Min(victim.HpTarget, Pain(pain)),
    };

    /// <summary>
    /// With _turns at 1, 6 damage a turn makes 9; from 2.5 on it stays at 18.
    /// </summary>
    private float Pain(int damage) => damage * Math.Min(MostTurnsOfPain, _turns + 0.5f);

    private float ForFriend(Skill skill, PlayerCharacter friend)
    {
        // A buff of the same name that is already there makes a second one worthless. Its healing
        // is priced over its duration, so it must not reach the immediate effects below.
        if (skill.IsLastingBuff)
            return friend.Buffs.Exists(buff => buff.Skill?.Name == skill.Name) ? 0 : WhileItLasts(skill, friend);
        var worth = Healing(friend, skill.Heal + skill.GetHealPercentage(friend)) + Mana(friend, skill.RecoverMana);
        if (skill.ExtraAction)
            worth += (BlowOf(friend) * SkillInBlows) + skill.AttackStats;
        if (skill.GetChildSkillValueInt(SkillsEnum.ConditionRemove) > 0)
            worth += friend.Ailments.Count * 0.3f * BlowOf(friend);
        // Swapping pays only when the share of mana exceeds that of health: 0.8 against 0.3 with
        // 100 health at most gives 50, times _health.
        if (skill.GetChildSkillValueInt(SkillsEnum.SwapHpMp) > 0)
            worth += Math.Max(0, (friend.MpTarget / (float)Math.Max(1, friend.MaxMP)) - HealthShare(friend)) * friend.MaxHP * _health;
        return worth;
    }

    private float WhileItLasts(Skill skill, PlayerCharacter friend)
    {
        var ends = skill.BuffDeactivateCondition;
        if (ends == Buff.DeactivateCondition.NoConditions && !friend.HasAilment)
            return 0;
        // Whoever acts now gains nothing from it this time.
        var lasts = ends == Buff.DeactivateCondition.CasterNextTurn ? 1 : skill.Duration > 0 ? skill.Duration : TurnsOfAilment;
        // A buff can't serve longer than the fight: a duration of 3 with _turns at 2 counts 2
        // turns for the member who acts and 2.5 for a friend.
        var turns = Math.Min(lasts, friend == _member ? _turns : _turns + 0.5f);
        // Exposure serves as the share of enemy blows that fall on this friend: 4 enemies at 0.25
        // make one blow a turn.
        var blows = _enemies.Count * Helper.Exposure(friend, sample: false);
        var worth = turns * ((skill.AttackStats * SkillInBlows) + (skill.ResistDamage * _health * blows))
            + Healing(friend, (int)(skill.Heal * turns)) + (skill.Body * 0.1f * BlowOf(friend) * turns);
        if (skill.BlockAllDamage || skill.BlockPhysicalDamage)
            worth += _enemies.Max(TurnOf) * Math.Min(1, blows);
        // Needs a second friend, since the minimum below is taken over the others.
        if (skill.Aggro > 0 && _friends.Count > 1)
        {
            // The blows don't end, but fall on somebody who can bear them.
            var weakest = _friends.Where(other => other != friend).Min(HealthShare);
            var more = Helper.Exposure(friend, sample: false, skill.Aggro) - Helper.Exposure(friend, sample: false);
            // Drawing blows can count against the skill: health shares of 0.9 against 0.4 give a
            // factor of 0.6, but 0.3 against 0.5 gives -0.1.
            worth += _enemies.Sum(TurnOf) * more * Math.Min(turns, 2) * (HealthShare(friend) - weakest + 0.1f);
        }

        return worth;
    }

    /// <summary>Health counts more for whoever has little left.</summary>
    private float Healing(PlayerCharacter friend, float health) =>
        Math.Min(health, friend.MaxHP - friend.HpTarget) * _health * (1.4f - HealthShare(friend));

    /// <summary>
    /// Only missing mana counts: 30 offered to somebody who lacks 10 is priced as 10.
    /// </summary>
    private static float Mana(PlayerCharacter friend, int mana) => Math.Min(mana, friend.MaxMP - friend.MpTarget) * PriceOfMana(friend);

    // What goes before is aimed at the first enemy, for the friend's good.
    private float Before(Skill first, Character? aim)
    {
        if (!first.TargetsEnemies || MonsterManager.Current.GetFirstTargetableMonster() is not { } victim)
            return Effect(first, aim);
        // The enemy takes the place of the aim in the estimate, so the friend is kept as the
        // skill's secondary target. It remains set there afterwards.
        first.SecondaryTarget = aim;
        return AgainstEnemies(first, victim);
    }
}
