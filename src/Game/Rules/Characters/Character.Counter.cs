namespace FiveChairs.Game;

public abstract partial class Character
{
    private const string HardToResist = "Amulet of Horror";
    private const int HardToResistBonus = 5;

    /// <summary>Answers an attack: with what it wears, then with its skills.</summary>
    public IEnumerator<Wait> CheckCounter(Character counterCharacter)
    {
        foreach (var item in EquippedItemsFilttered)
        {
            foreach (var entry in item.PassiveConditions)
                yield return Wait.For(React(item, entry, counterCharacter));
        }

        foreach (var skill in skills)
        {
            if (counterCharacter.isDead)
                yield break;
            if (skill.Level < 1 || (!skill._ignoresStun && HasCondition(Condition.ConditionType.Stun)))
                continue;
            if (skill.counter)
            {
                if (Counters(skill))
                    yield return Wait.For(CounterWith(skill, counterCharacter));
                continue;
            }

            foreach (var callback in skill.callbackSkills)
            {
                if (callback.counter)
                    yield return Wait.For(UseCallbackSkill(skill, callback, counterCharacter));
            }
        }
    }

    /// <summary>Buffs that answer a blow are used up by it.</summary>
    private IEnumerator<Wait> UseCounterBuffs(Character attacker)
    {
        if (!buffs.Exists(IsCounter))
            yield break;
        foreach (var buff in buffs.FindAll(IsCounter))
        {
            var skill = buff.Skill!; // a counter buff has one
            buff.Deactivate();
            yield return Wait.Seconds(DelayManager.Instance.SkillWaitBeforeCBDelay);
            yield return Wait.For(UseCallbackSkill(skill, skill.passiveCallBackSkill!, attacker));
        }

        static bool IsCounter(Buff buff) => buff is
        {
            deactivateCondition: Buff.DeactivateCondition.waitForPhysicalDamage,
            Skill.passiveCallBackSkill.counter: true,
        };
    }

    private static IEnumerator<Wait> React(Item item, ItemConditionHelper entry, Character attacker)
    {
        if (attacker.isDead)
            yield break;
        var resisted = attacker.SavingThrow(entry.rolltype, item.itemId == HardToResist ? HardToResistBonus : 0);
        attacker.ShowThrow($"{entry.rolltype}", resisted);
        yield return Wait.Seconds(DelayManager.Instance.SavingThrowDelay);
        if (!resisted)
            Condition.Create(attacker, entry.condition, entry.level);
    }

    private bool Counters(Skill skill) =>
        skill.CanUseMpAsHp ? _hpTarget <= 1 : Cheats.AlwaysCounter || SavingThrow(AttributeRollType.Senses, 0);

    private IEnumerator<Wait> CounterWith(Skill skill, Character attacker)
    {
        yield return Wait.Seconds(DelayManager.Instance.CharacterCounterAttackDelay);
        if (skill.OtherCaster)
        {
            var friend = GameManager.Instance.monsterManager.GetAllMonsters(false).FindRandomItem(monster => monster != this);
            if (friend is not null)
                yield return Wait.For(friend.Attack(attacker));
            yield break;
        }

        skill.caster = this;
        target = attacker;
        yield return Wait.For(skill.UseSkill());
    }
}
