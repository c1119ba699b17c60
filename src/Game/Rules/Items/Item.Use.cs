namespace FiveChairs.Game;

/// <summary>Using consumables. What is worn comes this way too, in each turn of its wearer.</summary>
public partial class Item
{
    public float WaitVFXAfterUse =>
        GetStringAttribute(ItemAttributeType.TauntEnemyType) is null || TauntedMonsters().Count > 0 ? BaseWaitVFXAfterUse : -1;

    /// <summary>What a season brought can't be used until that is back.</summary>
    public bool IsResting => SeasonalEvent.Length > 0 && ISeasonalEvents.Current is { } seasons && seasons.ActiveSeasonalEventId != SeasonalEvent;

    public bool UsableOutsideBattle =>
        ItemType == ItemType.Usable && Duration <= 0 && TargetType != ItemTargetType.TargetEnemies && !ForceCombatOnly && !IsResting;

    public bool UsableInsideBattle => !ForceOutOfCombatOnly && !IsResting;

    /// <summary>It only heals and cures, and whoever it reaches needs none of that.</summary>
    public bool IsWastedOn(Character target) => Duration <= 0 && OwnAttributes.Count > 0
        && OwnAttributes.TrueForAll(static attribute => attribute.Type is ItemAttributeType.Heal or ItemAttributeType.RecoverMana or ItemAttributeType.Range)
        && ReachedFrom(target).TrueForAll(reached => reached.IsDead
            || (!RemoveConditions.Exists(reached.HasCondition)
                && (GetIntAttribute(ItemAttributeType.Heal) <= 0 || !reached.GainsFromHealing)
                && (GetIntAttribute(ItemAttributeType.RecoverMana) <= 0 || !reached.GainsFromMana)));

    /// <summary>It only passes on ailments, and this one has none; or it only marks, and this one is marked.</summary>
    public bool ChangesNothingFor(Character target) => OwnAttributes.Count > 0 && OwnAttributes.TrueForAll(attribute => attribute.Type switch
    {
        ItemAttributeType.SpreadCondition => !target.HasAilment,
        ItemAttributeType.Mark => target.Marked,
        _ => attribute.Type == ItemAttributeType.Range,
    });

    /// <summary>Works on all whom it reaches from the target.</summary>
    /// <param name="showFX">Shows it too, and spends the item.</param>
    public void UseItem(Character user, Character target, bool showFX)
    {
        if (ItemType != ItemType.Usable)
        {
            target.AccumulatedHeal += GetIntAttribute(ItemAttributeType.Heal);
            target.AccumulatedRecoverMana += GetIntAttribute(ItemAttributeType.RecoverMana);
            return;
        }

        var potency = 1 + user.PassiveExtraPotionEffect;
        var all = ReachedFrom(target);
        var before = all.ConvertAll(StateOf);
        foreach (var reached in all)
        {
            if (!reached.IsDead || GetIntAttribute(ItemAttributeType.Resurrect) > 0)
                ApplyItemEffects(reached, target, potency);
        }

        foreach (var attribute in OwnAttributes)
        {
            if (attribute.Type == ItemAttributeType.GrantTimedBuff && TimedGlobalBuffs.Find(attribute.StringValue) is { } buff)
                TimedGlobalBuffs.AddBuff(buff);
        }

        var changesMore = Duration > 0 || TauntedMonsters().Count > 0 || FindAttribute(ItemAttributeType.GrantTimedBuff) is not null;
        if (IsInBattle && !changesMore && before.SequenceEqual(all.ConvertAll(StateOf)))
            target.ShowFloater(Texts.Current.Get("Battle_Floater_NoEffect"));
        if (showFX)
            ShowFx(user, target);
    }

    // All that a use can change at once.
    private static object StateOf(Character reached) => (reached.HpTarget, reached.MpTarget, reached.IsDead, reached.Fear, reached.Marked,
        reached.Experience, reached.LastThrow, reached.Conditions.Count, reached.ConditionDamages.Values.Sum(), BattleManager.Instance?.TerrainEffects.Count);

    /// <param name="targetIndex">A slot of the enemies, or a chair.</param>
    /// <param name="range">How many neighbours on each side it reaches too.</param>
    public List<Character> GetTargets(int targetIndex, int range) => GetTargets(targetIndex, range, mayBeLucky: true);

    /// <summary>Whom it reaches for certain when it is aimed at this one.</summary>
    public List<Character> SureTargets(Character aim) => GetTargets(aim.SeatIndex, GetIntAttribute(ItemAttributeType.Range), mayBeLucky: false);

    private List<Character> GetTargets(int targetIndex, int range, bool mayBeLucky)
    {
        if (TargetType != ItemTargetType.TargetEnemies)
            return [.. Party.Current.Players.Values.Where(member => Party.StepsBetween(targetIndex, member.SeatIndex) <= range)];
        if (BattleManager.Instance is { LimitAttackRange: true })
            range = 0;
        var slots = 2 * RangeWithBonus(range, mayBeLucky); // neighbours in a row stand two slots apart
        return [.. Enumerable.Range(targetIndex - slots, (2 * slots) + 1).Select(MonsterManager.Current.GetMonster).OfType<Character>()];
    }

    /// <summary>Sound, sight and tally of a use; the item is gone, unless the user is lucky.</summary>
    public void ShowFx(Character user, Character target)
    {
        if (TargetType == ItemTargetType.TargetEnemies)
            MediaLibrary.PlayAudio("throw");
        else
            MediaLibrary.PlayUseItemSound();
        // What lasts is shown by its buff. What is thrown is heard when it arrives.
        var shown = Duration == 0 ? target.CreateEffect(EffectName, caster: user) : null;
        shown?.Thing = Image;
        MediaLibrary.PlayAudioWithDelay(UseItemSoundFX, shown is null ? 0 : Math.Max(shown.AudioDelay, shown.Contact));

        var replenish = user.ReplenishConsumable;
        Log.Info($"Replenish: {replenish}");
        if (replenish > 0 && Dice.Rules.Share() <= replenish)
            user.ShowFloater(Texts.Current.Get("System_Replenished"));
        else
            Bag.Current.RemoveItemFromInventory(this, 1);

        StatsCenter.UsedConsumable(this);
        StatsCenter.Item(this, IsInBattle ? "used_in_battle" : "used_out_of_battle", lost: true);
    }

    private static bool IsInBattle => TableState.Current is { IsInBattleMode: true };

    // Who waits in the tavern has no neighbours.
    private List<Character> ReachedFrom(Character target) => target is PlayerCharacter member && Party.Current.TavernPlayers.Contains(member)
        ? [target]
        : GetTargets(target.SeatIndex, GetIntAttribute(ItemAttributeType.Range));

    /// <summary>Some parties throw further.</summary>
    private static int RangeWithBonus(int range, bool mayBeLucky)
    {
        if (range != 1 || Party.Current.GetAdjacentEnemiesToAllEnemies() < 1)
            return range;
        var isSure = GoodieManager.Instance is { } furniture && furniture.HasLevel2FurnitureOn(ItemAttributeType.AdjancentEnemiesToAllEnemies);
        return isSure || (mayBeLucky && Dice.Rules.Share() <= 0.5f) ? WholeTableRange : range;
    }
}
