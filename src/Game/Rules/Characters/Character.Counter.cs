/*
 * Lets a character answer an attack, in coroutines whose waits pace the battle. CheckCounter takes
 * what is worn first, where React makes the attacker throw against each condition, and then the
 * skills in list order. A counter skill must pass WantsToCounter before CounterWith runs it, while
 * counter callbacks go to UseCallbackSkill without that roll. UseCounterBuffs is a separate path,
 * on which a buff is spent before its skill answers.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    private const string HardToResist = "Amulet of Horror";
    private const int HardToResistBonus = 5;

    /// <summary>Answers an attack: with what it wears, then with its skills.</summary>
    public IEnumerator<Wait> CheckCounter(Character counterCharacter)
    {
        // Comes before the check for hitting itself, so worn things react even then.
        foreach (var item in EquippedItemsFiltered)
        {
            foreach (var entry in item.PassiveConditions)
                yield return Wait.For(React(item, entry, counterCharacter));
        }

        if (counterCharacter == this)
            yield break; // the confused may hit themselves
        foreach (var skill in Skills)
        {
            if (counterCharacter.IsDead)
                yield break;
            if (skill.Level < 1 || (!skill.IgnoresStun && HasCondition(Condition.ConditionType.Stun)))
                continue;
            if (skill.Counter)
            {
                if (WantsToCounter(skill))
                    yield return Wait.For(CounterWith(skill, counterCharacter));
                // Callbacks of a counter skill aren't tried here, even when its roll failed.
                continue;
            }

            foreach (var callback in skill.CallbackSkills)
            {
                if (callback.Counter)
                    yield return Wait.For(UseCallbackSkill(skill, callback, counterCharacter));
            }
        }
    }

    /// <summary>Buffs that answer a blow are used up by it.</summary>
    private IEnumerator<Wait> UseCounterBuffs(Character attacker)
    {
        if (attacker == this || !Buffs.Exists(AnswersBlow))
            yield break;
        // FindAll gives a list of its own, since Deactivate takes the buff out of Buffs. A real
        // blow in ApplyDamage ends the same buffs, so they must be picked before that.
        foreach (var buff in Buffs.FindAll(AnswersBlow))
        {
            var skill = buff.Skill!; // a counter buff has one
            buff.Deactivate();
            yield return Wait.Seconds(DelayManager.Instance.SkillWaitBeforeCBDelay);
            yield return Wait.For(UseCallbackSkill(skill, skill.PassiveCallBackSkill!, attacker));
        }
    }

    /// <summary>
    /// A missing skill or callback fails the pattern, which is why UseCounterBuffs can use both
    /// without a null check.
    /// </summary>
    private static bool AnswersBlow(Buff buff) => buff is
    {
        EndsOn: Buff.DeactivateCondition.WaitForPhysicalDamage,
        Skill.PassiveCallBackSkill.Counter: true,
    };

    private static IEnumerator<Wait> React(Item item, ItemConditionHelper entry, Character attacker)
    {
        if (attacker.IsDead)
            yield break;
        var wariness = entry.Condition is { } ailment ? attacker.WarinessOf(ailment.Type) : 0;
        var resisted = attacker.SavingThrow(entry.RollType, wariness + (item.ItemId == HardToResist ? HardToResistBonus : 0));
        attacker.ShowThrow($"{entry.RollType}", resisted, entry.Condition);
        yield return Wait.Seconds(DelayManager.Instance.SavingThrowDelay);
        if (!resisted)
            Condition.Create(attacker, entry.Condition, entry.Level);
    }

    /// <summary>
    /// A skill that takes mana for health answers only at 1 health or less, and the cheat doesn't
    /// change that. For others the cheat comes first, so no die is rolled.
    /// </summary>
    private bool WantsToCounter(Skill skill) =>
        skill.CanUseMpAsHp ? _hpTarget <= 1 : Cheats.AlwaysCounter || SavingThrow(AttributeRollType.Senses, 0);

    private IEnumerator<Wait> CounterWith(Skill skill, Character attacker)
    {
        yield return Wait.Seconds(DelayManager.Instance.CharacterCounterAttackDelay);
        if (skill.OtherCaster)
        {
            // The friend attacks in its place and the skill only lends its effect; without a
            // living friend there is no answer.
            var friend = MonsterManager.Current.GetAllMonsters(includingDead: false).FindRandomItem(monster => monster != this);
            if (friend is null)
                yield break;
            CreateEffect(skill.EffectName, audioEffect: skill.AudioEffect); // else nobody would know whose fault it was
            yield return Wait.Seconds(DelayManager.Instance.EnemySkillDelay);
            yield return Wait.For(friend.Attack(attacker));
            yield break;
        }

        skill.Caster = this;
        Target = attacker;
        yield return Wait.For(skill.UseSkill());
    }
}
