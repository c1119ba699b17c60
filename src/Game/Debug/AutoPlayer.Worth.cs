/*
 * Turns each usable skill into one number, so that skills can be compared with a plain attack.
 * Choose calls BestSkill, which passes over skills already tried and sends the rest to
 * AgainstEnemies or ForFriends. The first adds up damage over the monsters hit, the second Healing
 * and Support over the friends reached. Both return an aim with the worth, and BlowOf, the mean
 * plain attack, prices effects that deal no damage themselves.
 */
namespace FiveChairs.Game;

// How much good each command would do, counted in damage.
public sealed partial class AutoPlayer
{
    // What a turn lost, or a friend back on its feet, is worth in blows.
    private const float LostTurn = 0.5f;
    private const float TurnsThatBuffsMatter = 2.5f;
    private const float HurtShare = 0.6f;

    private static float BlowOf(Character character) => (character.AttackMin + character.AttackMax) / 2f;

    /// <summary>
    /// A skill must be worth more than 0 to win, and on a tie the earlier one stays. With no winner
    /// the skill is null, and Choose keeps to its own victim.
    /// </summary>
    private static (Skill? Skill, Character? Aim, float Worth) BestSkill(PlayerCharacter member, IReadOnlySet<Skill> tried)
    {
        (Skill? Skill, Character? Aim, float Worth) best = default;
        foreach (var skill in member.Skills)
        {
            if (!skill.IsActivable || tried.Contains(skill) || !member.CanUseSkill(skill))
                continue;
            var (aim, worth) = skill.TargetsEnemies ? AgainstEnemies(member, skill) : ForFriends(member, skill);
            if (worth > best.Worth)
                best = (skill, aim, worth);
        }

        return best;
    }

    private static (Character? Aim, float Worth) AgainstEnemies(PlayerCharacter member, Skill skill)
    {
        var reachable = Formation.GetAllTargetableMonsters()
            .FindAll(monster => skill.CanTargetBackRow || (!skill.IsSpell && member.CanAttackBackRow) || Formation.IsOpenToAttack(monster.SeatIndex));
        if (reachable.Count == 0)
            return default;
        var blow = BlowOf(member);
        var damage = skill is { IsSpell: true, Damage: > 0 }
            ? (skill.Damage + member.SpellDamageBonus) * (1 + member.SpellDamageBonusPercentage)
            : skill.Damage;
        // With a blow of 10, AttackBonus 1.5 and ExtraAttack 1, the attack part is 10 * 1.5 * 2 =
        // 30.
        var each = damage + skill.ConditionDamage + (skill.PerformAttack ? blow * skill.AttackBonus * (1 + skill.ExtraAttack) : 0);
        if (skill.Condition is { Type: Condition.ConditionType.Stun or Condition.ConditionType.Confusion or Condition.ConditionType.Weakness })
            each += LostTurn * blow;
        if (skill.Fear)
            each += blow;
        // Range counts extra monsters here: Range 1 with three in reach gives min(1 + 1, 3) = 2.
        var hit = skill.TargetsAll ? Formation.MonstersAlive
            : skill.TargetRandomEnemy ? Math.Min(skill.Range, Formation.MonstersAlive)
            : Math.Min(1 + skill.Range, reachable.Count);
        return (reachable.MinBy(Toughness), each * hit);
    }

    private static (Character? Aim, float Worth) ForFriends(PlayerCharacter member, Skill skill)
    {
        var others = skill.TargetType == SkillTargetType.TargetOthers;
        // A skill for oneself skips the filter; otherwise Resurrect looks only among the dead, and
        // other skills only among the living.
        List<PlayerCharacter> friends = skill.TargetsSelf ? [member]
            : [.. Party.Current.Players.Values.Where(friend => friend is { IsFeared: false } && friend.IsDead == skill.Resurrect && (!others || friend != member))];
        if (friends.Count == 0)
            return default;
        if (skill.Resurrect)
            return (friends[0], friends[0].MaxHP);

        var worths = friends.ConvertAll(friend => (Friend: friend, Worth: Healing(friend, skill) + Support(member, friend, skill)));
        var best = worths.MaxBy(static friend => friend.Worth);
        return (best.Friend, skill.TargetsAll ? worths.Sum(static friend => friend.Worth) : best.Worth);
    }

    private static float Healing(PlayerCharacter friend, Skill skill)
    {
        var missing = friend.MaxHP - friend.HpTarget;
        var isHurt = friend.HpTarget < HurtShare * friend.MaxHP;
        // At 50 of 100 a heal of 70 counts as the missing 50; at 70 of 100 it counts as nothing,
        // being above the share. Lasting heals are left to Support.
        return isHurt && skill.Duration == 0 ? Math.Min(missing, skill.Heal + skill.GetHealPercentage(friend)) : 0;
    }

    private static float Support(PlayerCharacter member, PlayerCharacter friend, Skill skill)
    {
        if (friend.Buffs.Exists(buff => buff.Name.Contains(skill.Name, StringComparison.Ordinal)))
            return 0;
        // Duration 0 makes this 0, so an instant heal isn't counted a second time; Duration 5
        // counts as 2.5.
        var turns = Math.Min(skill.Duration, TurnsThatBuffsMatter);
        var worth = ((skill.AttackStats + skill.ResistDamage) * turns) + Math.Min(skill.Heal * turns, friend.MaxHP - friend.HpTarget);
        if (skill.HasSummon && !member.HasSummonedMinion)
            worth += skill.SummonDamage * TurnsThatBuffsMatter;
        if (skill.ExtraAction)
            worth += 1.1f * BlowOf(friend);
        if (skill.BlockAllDamage || skill.BlockPhysicalDamage)
            worth += friend.HpTarget < HurtShare * friend.MaxHP ? 1.2f * BlowOf(member) : 0;
        return worth;
    }
}
