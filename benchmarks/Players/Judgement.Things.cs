/*
 * Weighs the usable items in the bag against the aims that AimsOf allows, and BestThing keeps the
 * pair of highest worth. WorthOf adds up Good for the party members reached and Harm for the
 * others, then takes off a price in gold. The sums share one measure: BlowOf turns blows into it,
 * and _health the party's own health. _turns, _health, _enemies and _friends are set when the
 * Judgement is made, so its answers hold only for that moment of the fight.
 */
namespace FiveChairs.Players;

// What is in the bag: it takes the turn, too, and it costs gold.
public sealed partial class Judgement
{
    // Of what a blow is worth, for all the gold in the purse.
    private const float GoldInBlows = 3;

    /// <summary>The best use of anything in the bag, in the measure of <see cref="WorthOf(Skill?, Character?)"/>; what it costs is taken off.</summary>
    public (Item Item, Character Aim, float Worth)? BestThing()
    {
        (Item, Character, float Worth)? best = null;
        foreach (var item in Bag.Current.ItemInventory.Keys.Where(static item => item is { ItemType: ItemType.Usable, UsableInsideBattle: true }))
        {
            foreach (var aim in AimsOf(item))
            {
                // Starting from 0 means that an item has to be worth more than its price, or the
                // result stays null; of equals the first stays.
                if (WorthOf(item, aim) is var worth && worth > (best?.Worth ?? 0))
                    best = (item, aim, worth);
            }
        }

        return best;
    }

    /// <summary>
    /// The comparison with 0 binds before ==, so an item that resurrects is aimed only at the dead,
    /// and other party items only at the living.
    /// </summary>
    private IEnumerable<Character> AimsOf(Item item) => item.TargetType switch
    {
        ItemTargetType.TargetEnemies => MonsterManager.Current.GetAllTargetableMonsters(),
        ItemTargetType.TargetSelf => [_member],
        _ => Party.Current.Players.Values.Where(friend => !friend.IsFeared && friend.IsDead == item.GetIntAttribute(ItemAttributeType.Resurrect) > 0),
    };

    private float WorthOf(Item item, Character aim)
    {
        var potency = 1 + _member.PassiveExtraPotionEffect;
        // Whoever differs from the aim in being dead is dropped: healing counts no fallen, and
        // resurrection no living.
        var reached = item.GetTargets(aim.SeatIndex, item.GetIntAttribute(ItemAttributeType.Range)).FindAll(reached => reached.IsDead == aim.IsDead);
        var worth = reached.Sum(target => target is PlayerCharacter friend ? Good(item, friend, potency) : Harm(item, target, potency))
            + (item.GetIntAttribute(ItemAttributeType.SpreadCondition) > 0 ? Pain(aim.ConditionDamages.Values.Sum()) * (reached.Count - 1) : 0);
        // The price grows with the share of the purse that the item takes: a blow of 10, a price
        // of 50 and 200 gold make 3 * 10 * 50 / 200 = 7.5. With only 20 gold the share stops at
        // the whole, which makes 30.
        return worth - (GoldInBlows * BlowOf(_member) * item.BasePrice / Math.Max(item.BasePrice, SaveManager.Shared?.Gold ?? 0));
    }

    private float Harm(Item item, Character victim, float potency)
    {
        var damage = (int)(item.GetIntAttribute(ItemAttributeType.DealDamage) * potency);
        var worth = damage > 0 ? Hurt(victim, new(damage, damage)) : 0;
        // A victim that falls to the damage has no time to suffer from ailments or a mark.
        if (damage >= victim.HpTarget || victim is not MonsterCharacter monster)
            return worth;
        var sufferings = item.PassiveConditions
            .Select(one => one.Condition is { } ailment ? Suffering(monster, ailment, one.Level) : null)
            .OfType<float>().ToList();
        // Ailments that can't take hold are gone from the list by now and don't lower the average.
        // No more than CauseCondition of the rest count: worths of 3, 6 and 9 with a 2 give 2 * 6
        // = 12. Average would throw on an empty list.
        if (sufferings.Count > 0)
            worth += Math.Min(sufferings.Count, item.GetIntAttribute(ItemAttributeType.CauseCondition)) * sufferings.Average();
        if (item.GetBoolAttribute(ItemAttributeType.Mark) && !victim.Marked)
            worth += victim.ConditionDamages.Values.Sum() * Math.Max(0, _turns - 1); // it would have shaken them off
        return worth;
    }

    /// <summary>What a thrown ailment costs a victim, by the chance that it takes hold; none where it can't.</summary>
    private float? Suffering(MonsterCharacter victim, Condition ailment, int level) =>
        victim.IsImmuneToCondition(ailment.Type) || (!Condition.IsDamagingType(ailment.Type) && victim.HasCondition(ailment.Type)) ? null
            : Suffer(ailment.Type, level, victim) * (1 - ChanceOfSave(victim.HighestSaveAgainstThrown(ailment)));

    private float Good(Item item, PlayerCharacter friend, float potency)
    {
        // Somebody raised strikes for the rounds left and one more: a blow of 10, _turns of 2, a
        // share of 50, 40 MaxHP and _health of 1 give 30 + 20.
        if (item.GetIntAttribute(ItemAttributeType.Resurrect) is > 0 and var share)
            return BattleManager.Instance is { DisableResurrection: true } ? 0 : (BlowOf(friend) * (_turns + 1)) + (share * 0.01f * friend.MaxHP * _health);
        // A buff that bears the item's name makes a second one worthless. A lasting item never
        // gets to the sums for instant effects below.
        if (item.Duration > 0)
            return friend.Buffs.Exists(buff => buff.Name.Contains(item.Name, StringComparison.Ordinal)) ? 0 : WhileItLasts(item, friend);
        var worth = Healing(friend, item.GetIntAttribute(ItemAttributeType.Heal) * potency);
        worth += Drink(friend, item.GetIntAttribute(ItemAttributeType.RecoverMana) * potency);
        worth += friend.Ailments.FindAll(ailment => item.RemoveConditions.Contains(ailment.Type)).Sum(ailment => Suffering(friend, ailment));
        worth += item.GetFloatAttribute(ItemAttributeType.ReduceConditionValues) * Pain(friend.ConditionDamages.Values.Sum()) * _health;
        // Reckons with half of MaxHP as the outcome, so it is a loss for whoever has more: 30 of
        // 40 gives -10 * _health.
        if (item.GetBoolAttribute(ItemAttributeType.RandomHealth))
            worth += ((friend.MaxHP / 2f) - friend.HpTarget) * _health;
        if (item.GetBoolAttribute(ItemAttributeType.FearAll) && _friends.Count > 1) // nobody finds whoever sits in a box while others are left
            worth += (DangerOf(friend) * Math.Max(0, 0.5f - HealthShare(friend)) * 2) - BlowOf(friend);
        var isTerrainActive = BattleManager.Instance is { IsTerrainEffectInUse: true, TerrainEffects.Count: > 0 };
        if (isTerrainActive && item.GetBoolAttribute(ItemAttributeType.PreventEnvironmentEffects))
            worth += BlowOf(friend) * _turns * 0.4f;
        if (Enum.TryParse<MonsterType>(item.GetStringAttribute(ItemAttributeType.TauntEnemyType), out var baited))
            worth += Bait(friend, _enemies.FindAll(enemy => enemy.MonsterType == baited && enemy.ForcedTarget is null));
        return worth;
    }

    private float WhileItLasts(Item item, PlayerCharacter friend)
    {
        // Only the member spends a turn on the item, so another friend gets half a round more: a
        // Duration of 3 and _turns of 1.5 give 2 for the friend and 1.5 for the member.
        var turns = Math.Min(item.Duration, friend == _member ? _turns : _turns + 0.5f);
        var blows = _enemies.Count * Helper.Exposure(friend, sample: false);
        var points = ((ItemAttributeType[])[ItemAttributeType.Body, ItemAttributeType.Mind, ItemAttributeType.Senses]).Sum(item.GetIntAttribute);
        // The bracket is worth per round. Healing stays outside because its amount already holds
        // the rounds: a Heal of 5 over 2.5 rounds is cut to 12.
        return (turns * ((item.GetIntAttribute(ItemAttributeType.Damage) * SkillInBlows)
                + (item.GetIntAttribute(ItemAttributeType.ResistDamage) * _health * blows)
                + (points * 0.08f * BlowOf(friend))
                + (((item.GetIntAttribute(ItemAttributeType.Critical) * 0.01f) + item.GetFloatAttribute(ItemAttributeType.HpSteal)) * BlowOf(friend))))
            + Healing(friend, (int)(item.GetIntAttribute(ItemAttributeType.Heal) * turns))
            + (item.GetIntAttribute(ItemAttributeType.Threat) < 0 ? DangerOf(friend) * Math.Max(0, 0.5f - HealthShare(friend)) * turns : 0);
    }

    /// <summary>What an ailment will still cost somebody.</summary>
    private float Suffering(PlayerCharacter friend, Condition ailment)
    {
        // Nobody can lose more than the health left, so the cap comes before the weighing by
        // _health.
        if (Condition.IsDamagingType(ailment.Type))
            return Math.Min(friend.HpTarget, Pain(friend.ConditionDamages.GetValueOrDefault(ailment))) * _health;
        var share = ailment.Type is Condition.ConditionType.Confusion or Condition.ConditionType.Weakness ? 0.5f : 0.25f;
        return BlowOf(friend) * Math.Min(TurnsOfAilment, _turns) * share;
    }

    /// <summary>Mana is worth most to whoever has none left for the rest of a long fight.</summary>
    private float Drink(PlayerCharacter friend, float mana)
    {
        var dearest = friend.Skills.Where(static skill => skill is { IsActivable: true, Level: > 0 }).MaxBy(static skill => skill.ManaCost)?.ManaCost ?? 0;
        if (mana <= 0 || dearest == 0 || friend.MpTarget >= dearest)
            return 0;
        // Counts casts of the dearest skill, parts of one too, up to the rounds left: 30 mana with
        // room for 20 and a cost of 8 give 2.5 casts, cut to 2 when _turns is 2.
        return Math.Min(Math.Min(mana, friend.MaxMP - friend.MpTarget) / dearest, _turns) * BlowOf(friend) * 0.6f;
    }

    /// <summary>Who is baited leaves the weak alone.</summary>
    private float Bait(PlayerCharacter friend, List<MonsterCharacter> baited) =>
        baited.Sum(TurnOf) * Math.Min(_turns, 2) * (HealthShare(friend) - _friends.Min(HealthShare));
}
