namespace FiveChairs.Game;

/// <summary>Using consumables. What is worn comes this way too, in each turn of its wearer.</summary>
public partial class Item
{
    /// <summary>Seconds that its effect plays before it works, if that is above 0.</summary>
    public float PlayVFXInAdvance => playVFXInAdvance;

    public float WaitVFXAfterUse =>
        GetStringAttribute(ItemAttributeType.TauntEnemyType) is null || TauntedMonsters().Count > 0 ? waitVFXAfterUse : -1;

    public bool UsableOutsideBattle =>
        itemType == ItemType.Usable && duration <= 0 && targetType != ItemTargetType.TargetEnemies && !forceCombatOnly;

    public bool UsableInsideBattle => !forceOutOfCombatOnly;

    /// <summary>Works on all whom it reaches from the target.</summary>
    /// <param name="showFX">Shows it too, and spends the item.</param>
    public void UseItem(Character user, Character target, bool showFX)
    {
        if (itemType != ItemType.Usable)
        {
            target.acuHeal += GetIntAttribute(ItemAttributeType.Heal);
            target.acuRecoverMana += GetIntAttribute(ItemAttributeType.RecoverMana);
            return;
        }

        var potency = 1 + user.PassiveExtraPotionEffect;
        foreach (var reached in GetTargets(target.position, GetIntAttribute(ItemAttributeType.Range)))
        {
            if (!reached.isDead || GetIntAttribute(ItemAttributeType.Resurrect) > 0)
                ApplyItemEffects(reached, target, potency);
        }

        foreach (var attribute in attributes)
        {
            if (attribute.type == ItemAttributeType.GrantTimedBuff && TimedGlobalBuffs.Find(attribute.stringValue) is { } buff)
                TimedGlobalBuffs.AddBuff(buff);
        }

        if (showFX)
            ShowFx(user, target);
    }

    /// <param name="targetIndex">A slot of the enemies, or a chair.</param>
    /// <param name="range">How many neighbours on each side it reaches too.</param>
    public List<Character> GetTargets(int targetIndex, int range)
    {
        var session = GameManager.Instance;
        if (targetType != ItemTargetType.TargetEnemies)
            return Within(range, chair => session.players[chair]);
        if (BattleManager.Instance is { LimitAttackRange: true })
            range = 0;
        return Within(2 * Widened(range), session.monsterManager.GetMonster); // neighbours in a row stand two slots apart

        List<Character> Within(int steps, Func<int, Character?> at) =>
            [.. Enumerable.Range(targetIndex - steps, (2 * steps) + 1).Select(at).OfType<Character>()];
    }

    /// <summary>Sound, sight and tally of a use; the item is gone, unless the user is lucky.</summary>
    public void ShowFx(Character user, Character target)
    {
        if (targetType == ItemTargetType.TargetEnemies)
            MediaLibrary.PlayAudio("throw");
        else
            MediaLibrary.PlayUseItemSound();
        if (duration == 0)
            target.CreateEffect(effectName, audioEffect: useItemSoundFX, caster: user);

        var replenish = user.ReplenishConsumable;
        Log.Info($"Replenish: {replenish}");
        if (replenish > 0 && Dice.Rules.Share() <= replenish)
            user.ShowFloater(Texts.Current.Get("System_Replenished"));
        else
            GameManager.Instance.RemoveItemFromInventory(this, 1);

        StatsCenter.UsedConsumable(this);
        StatsCenter.Item(this, IsInBattle ? "used_in_battle" : "used_out_of_battle", lost: true);
    }

    private static bool IsInBattle => MasterManager.Instance is { IsInBattleMode: true };

    /// <summary>Some parties throw further.</summary>
    private static int Widened(int range)
    {
        if (range != 1 || GameManager.Instance.GetAdjancentEnemiesToAllEnemies() < 1)
            return range;
        var isSure = GoodieManager.Instance is { } furniture && furniture.HasLevel2FurnitureOn(ItemAttributeType.AdjancentEnemiesToAllEnemies);
        return isSure || Dice.Rules.Share() <= 0.5f ? WholeTableRange : range;
    }
}
