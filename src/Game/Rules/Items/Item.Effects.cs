/*
 * Carries out the effects of a consumable on one target. ApplyItemEffects applies the immediate
 * amounts first, scaled by the multiplier, and stops if the target is dead after them; in battle
 * it goes on to ApplyBattleEffects for marks, cures, buffs, conditions and taunts. Amounts and
 * switches come from the item's attributes, conditions from PassiveConditions and
 * RemoveConditions. UseItem calls it separately for the characters in reach, so each step here
 * works per target. HighestSaveOf only asks and changes nothing.
 */
namespace FiveChairs.Game;

/// <summary>What a consumable does to one target.</summary>
public partial class Item
{
    /// <param name="copyFrom">Whose conditions spread.</param>
    /// <param name="effectMultiplier">How strongly it works for this user.</param>
    public void ApplyItemEffects(Character target, Character? copyFrom, float effectMultiplier)
    {
        // Comes first, so it eases only what the target already suffers, not what this use brings
        // later.
        if (IsInBattle)
            EaseConditions(target);
        if (Amount(ItemAttributeType.Resurrect) is > 0 and var percentage && target.IsDead)
            target.Resurrect(percentage);
        // A negative amount is a price in health, and the multiplier raises it too: -20 at 1.5
        // becomes 30 damage.
        var heal = Amount(ItemAttributeType.Heal);
        if (heal > 0)
            target.Heal(heal);
        else if (heal < 0)
            target.ApplyDamage(-heal, armorPiercing: true, cause: this);
        target.RecoverMana(Amount(ItemAttributeType.RecoverMana));
        if (Amount(ItemAttributeType.ExtraXpWhenUsed) is > 0 and var experience)
            target.GainExp(experience);
        if (Amount(ItemAttributeType.DealDamage) is > 0 and var damage)
        {
            target.ApplyDamage(damage, armorPiercing: true, cause: this);
            if (target.IsDead)
                StatsCenter.KillerConsumable(this);
        }

        // Stops for a target that died above as well as for one that was dead and not revived, so
        // random health and battle effects don't reach the dead.
        if (target.IsDead)
            return;
        if (GetBoolAttribute(ItemAttributeType.RandomHealth))
            target.SetHealth(Dice.Rules.Next(1, target.MaxHP), instant: false);
        if (GetBoolAttribute(ItemAttributeType.RandomMana))
            target.SetMana(Dice.Rules.Next(1, target.MaxMP), instant: false);
        if (IsInBattle)
            ApplyBattleEffects(target, copyFrom);

        // Rounds halves to the even number: 10 at 1.25 is 12.5 and gives 12, 30 at 1.25 is 37.5
        // and gives 38.
        int Amount(ItemAttributeType type) => (int)MathF.Round(GetIntAttribute(type) * effectMultiplier);
    }

    /// <summary>What works at once, and better in skilled hands.</summary>
    private static bool IsAmount(ItemAttributeType type) => type
        is ItemAttributeType.Resurrect or ItemAttributeType.Heal or ItemAttributeType.RecoverMana
        or ItemAttributeType.ExtraXpWhenUsed or ItemAttributeType.DealDamage;

    private void ApplyBattleEffects(Character target, Character? copyFrom)
    {
        // Here and in the next two checks the attribute only has to be present; its value isn't
        // read.
        if (FindAttribute(ItemAttributeType.PreventEnvironmentEffects) is not null)
        {
            BattleManager.Instance?.DisableEnvironmentEffect();
            target.CreateEffect(EffectName);
        }

        if (FindAttribute(ItemAttributeType.FearAll) is not null)
            Frighten(target);
        if (FindAttribute(ItemAttributeType.Mark) is not null)
            Mark(target);
        // Cures come before CauseConditions, so an item that cures and causes the same type leaves
        // the target with the new one.
        foreach (var type in RemoveConditions)
            target.RemoveCondition(type);
        if (Duration > 0)
            GiveBuff(target);
        CauseConditions(target);
        SpreadConditions(copyFrom, target);
        Taunt(target);
    }

    private void EaseConditions(Character target)
    {
        // The share is the part taken away, and the rest is cut to a whole number of at least 1:
        // 0.25 turns 10 into 7, and a share of 1 still leaves 1.
        var share = GetFloatAttribute(ItemAttributeType.ReduceConditionValues);
        if (share <= 0)
            return;
        foreach (var condition in target.Conditions)
        {
            if (Condition.IsDamagingType(condition.Type) && target.ConditionDamages.TryGetValue(condition, out var damage))
                target.ConditionDamages[condition] = Math.Max(1, (int)((1 - share) * damage));
        }
    }

    private static void Mark(Character target)
    {
        // The floater needs a fresh mark and labels to show it on, but the flag is set regardless.
        if (!target.Marked && ICombatLabels.Current is not null)
            target.ShowFloater(Texts.Current.Get("Battle_Mark"));
        target.Marked = true;
    }

    /// <summary>
    /// Touches just this target; others are frightened because UseItem comes here for them too.
    /// </summary>
    private static void Frighten(Character target)
    {
        target.Fear = 1;
        target.Vanish();
        MediaLibrary.PlayAudio("dragon-appears");
    }

    private void GiveBuff(Character target)
    {
        var buff = Buff.Create(this, target);
        // The effect is hung on the buff before AddBuff receives it. There may be no effect, hence
        // the null checks.
        buff.Effect = target.CreateEffect(EffectName, loop: true);
        buff.Effect?.Thing = Image;
        buff.Effect?.Name += "-buff";
        target.AddBuff(buff, CanStack);
        buff.Announce();
    }

    /// <summary>The highest face of the die with which this one withstands the ailment that it brings; none when nothing is thrown.</summary>
    public int? HighestSaveOf(Character target)
    {
        // Judges by the first ailment that can still take hold, using the same filter as
        // CauseConditions.
        if (GetIntAttribute(ItemAttributeType.CauseCondition) < 1 || Ailing(target).FirstOrDefault() is not { Condition: { } ailment })
            return null;
        return target.HighestSaveAgainstThrown(ailment);
    }

    private void CauseConditions(Character target)
    {
        List<ItemConditionHelper> caused = []; // each once in a use
        // Candidates are looked up anew in each round, because a condition just caught can rule
        // out others of its type. A helper counts as used even if the target withstood it. With a
        // count of 3 and two candidates, both are tried once and the third round ends the method.
        for (var left = GetIntAttribute(ItemAttributeType.CauseCondition); left > 0; left--)
        {
            if (Ailing(target).Except(caused).ToList().GetRandomItem() is not { Condition: { } condition } helper)
                return;
            target.Catch(condition, helper.Level);
            caused.Add(helper);
        }
    }

    // What hurts can be made worse.
    private IEnumerable<ItemConditionHelper> Ailing(Character target) => PassiveConditions.Where(helper =>
        helper.Condition is { } condition && (Condition.IsDamagingType(condition.Type) || !target.HasCondition(condition.Type)));

    private void SpreadConditions(Character? from, Character to)
    {
        var count = GetIntAttribute(ItemAttributeType.SpreadCondition);
        if (count < 1 || from is null)
            return;
        // UseItem passes the character aimed at as the source. The draw is made separately for
        // each receiver, so two neighbours can catch different ailments.
        foreach (var condition in from.Ailments.GetRandomItems(count))
            to.Catch(condition, condition.Level);
    }

    private void Taunt(Character target)
    {
        // Without a living monster of the right type nothing changes, and an earlier bait keeps
        // its Taunt.
        var monsters = TauntedMonsters();
        if (monsters.Count == 0)
            return;
        var taunt = GameLibrary.Instance.FindCondition(Condition.ConditionType.Taunt);
        foreach (var monster in monsters)
        {
            monster.ForcedTarget = target;
            StatsCenter.TauntedMonster(target, monster);
            monster.CreateEffect("taunt-receiving");
            Condition.Create(monster, taunt, 0);
        }

        // One bait at a time.
        foreach (var member in Party.Current.Players.Values)
            member.RemoveCondition(Condition.ConditionType.Taunt);
        target.CreateEffect("taunt-giving");
        // Has to follow the loop above: the target may be a party member, and would lose the new
        // Taunt again.
        Condition.Create(target, taunt, 0);
    }

    /// <summary>
    /// A missing or unknown type name fails to parse and gives an empty list, which is how items
    /// that don't taunt pass through.
    /// </summary>
    private List<MonsterCharacter> TauntedMonsters() =>
        Enum.TryParse<MonsterType>(GetStringAttribute(ItemAttributeType.TauntEnemyType), out var type)
            ? MonsterManager.Current.GetAllMonsters(includingDead: false).FindAll(monster => monster.MonsterType == type)
            : [];
}
