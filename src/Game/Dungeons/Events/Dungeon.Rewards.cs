/*
 * Carries out what an outcome brings: gold, experience, things, healing, harm, a fight or the way
 * out. GiveReward, GiveTreasure and Pay are plain methods that return an iterator, so their own
 * work is done at the call and only the showing is waited for. Pay therefore books the winnings
 * and has CountEvent save them before a window opens. TellOf gathers victories in _untold while a
 * prize comes next, and TellAll shows them together and empties the field.
 */
namespace FiveChairs.Game;

// What rooms give and take. The party has it before a window tells of it.
public partial class Dungeon
{
    private const string SourceType = "dungeon_event";

    /// <summary>
    /// What the party has already received but not yet been shown; null when there is nothing to
    /// tell.
    /// </summary>
    private Victory? _untold;

    /// <summary>What the outcome's text names.</summary>
    protected virtual IEnumerator<Wait> GiveReward(DungeonSubEvent outcome)
    {
        // Text that isn't a number counts as 0.
        var amount = Number(outcome.Attribute1, 0);
        switch (outcome.Reward)
        {
            case DungeonRewardType.Gold:
                // With 5 and 10 the call is Next(5, 11), so that 10 can come up as well. Without a
                // second number the amount is fixed and no roll is spent.
                var most = Number(outcome.Attribute2, amount);
                return Pay(outcome, 0, most == amount ? amount : Dice.Rules.Next(amount, most + 1), []);
            case DungeonRewardType.XP:
                return Pay(outcome, amount, 0, []);
            case DungeonRewardType.Item:
                return Pay(outcome, 0, 0, ItemsOf(outcome));
            case DungeonRewardType.Heal:
                // Has to be asked before the healing: afterwards, a party healed to the full would
                // look as if it had needed nothing.
                if (Party.Current.GetAlivePlayers().Exists(static member => member.HpTarget < member.MaxHP)) // nobody is glad of what did nothing
                    _occasion = ChatCategory.DungeonHeal;
                ForEachAble(member => member.Heal(amount));
                return Recover();
            case DungeonRewardType.HealEnergy:
                ForEachAble(member => member.RecoverMana(amount));
                return Recover();
            case DungeonRewardType.Damage:
                ForEachAble(member => member.ApplyDamage(amount));
                return Recover();
            case DungeonRewardType.DamageEnergy:
                ForEachAble(member => member.DamageMP(amount));
                return Recover();
            case DungeonRewardType.ShowMap:
                ShowMap = true;
                break;
            // The second attribute means two things: the difficulty in percent for a random
            // battle, but the number of foes in the case below. The narrower case must therefore
            // stay first.
            case DungeonRewardType.Battle when outcome.IsRandomBattle:
                return HaveBattle(outcome.Attribute1, Number(outcome.Attribute2, BattleDifficulty), 1);
            case DungeonRewardType.Battle:
                return HaveBattle(outcome.Attribute1, 0, Number(outcome.Attribute2, 1));
            case DungeonRewardType.Trap:
                return HasTrap(outcome.Attribute1.Replace("[Trap]", "", StringComparison.Ordinal));
            case DungeonRewardType.RemoveTraps:
                TrapsRemoved = true;
                _occasion = ChatCategory.DungeonTrapDisarm;
                break;
            case DungeonRewardType.ExitDungeon:
                CountIfAllVisited();
                Exit();
                break;
        }

        // For rewards that are done at once, and for those without a case above. The caller waits
        // for the result either way, so it gets an iterator that ends immediately.
        return Nothing();
    }

    /// <summary>Opens a treasure, whose text names things or gold.</summary>
    /// <param name="bonus">More things, and better ones.</param>
    private IEnumerator<Wait> GiveTreasure(string text, int bonus)
    {
        // In "[Treasure][Gold][50]" the third piece is the amount. For things it is a name or a
        // number, and a fourth piece may say how many.
        var pieces = DungeonEventsContainer.Pieces(text);
        var what = pieces.ElementAtOrDefault(2) ?? "";
        var items = new List<Item>();
        // Text that names neither things nor gold still goes through Pay with 0, because Pay is
        // what counts the event.
        if (!text.Contains("[Item]", StringComparison.Ordinal))
            return Pay(new(DungeonSubEventType.Treasure), 0, text.Contains("[Gold]", StringComparison.Ordinal) ? Number(what, 0) : 0, []);
        // A number instead of a name asks for random things, and its value isn't used. A bonus of
        // 2 makes three draws, each at Level + 2; a draw that yields nothing is left out.
        if (int.TryParse(what, out _))
            items.AddRange(Enumerable.Range(0, bonus + 1).Select(_ => Drops.Current.GetRandomRewardItem(DropType.All, Level + bonus, false)).OfType<Item>());
        else if (GameLibrary.Instance.GetItem(what, doNotReturnPlaceHolder: false) is { } item)
            items.AddRange(Enumerable.Repeat(item, Number(pieces.ElementAtOrDefault(3), 1)));
        return Pay(new(DungeonSubEventType.Treasure), 0, 0, items);
    }

    private static List<Item> ItemsOf(DungeonSubEvent outcome)
    {
        // Either a name and a count, or only a name in the second place.
        var isCounted = int.TryParse(outcome.Attribute2, out var count);
        var name = isCounted || outcome.Attribute2.Length == 0 ? outcome.Attribute1 : outcome.Attribute2;
        var item = GameLibrary.Instance.GetItem(name, doNotReturnPlaceHolder: false);
        // An unknown name gives an empty list, so Pay still runs and the event still ends. Repeat
        // throws on a negative count, hence the Max.
        return item is null ? [] : [.. Enumerable.Repeat(item, isCounted ? Math.Max(0, count) : 1)];
    }

    /// <summary>
    /// Books everything first, then counts the event, then tells of it. The steps depend on this
    /// order.
    /// </summary>
    private IEnumerator<Wait> Pay(DungeonSubEvent outcome, int experience, int found, List<Item> items)
    {
        // Round takes halves to the even number: 3 at a rate of 1.5 is 4.5 and becomes 4, while 5
        // is 7.5 and becomes 8. The group bonus below is cut off instead.
        var gold = (int)MathF.Round(found * Helper.GoldPct);
        Helper.CalculateCharacterGoldBonuses(gold, out var goldBonus);
        var groupBonus = (int)(GoodieManager.GroupExperience * experience);

        // Read before the experience is dealt out, so that the window can compare the levels
        // before and after.
        var levels = Victory.LevelsNow;
        var learnt = Party.Current.Learn(experience + groupBonus); // which the room improves once more
        Party.Current.DistributeExp(experience + groupBonus);
        if (gold + goldBonus > 0)
        {
            Purse.Current.GainGold(gold + goldBonus);
            StatsCenter.PartyGainedGold(new(gold + goldBonus, SourceType, outcome.Type.ToString()));
        }

        // The statistics hear of equal things once with their count, while the bag below takes
        // them one by one.
        foreach (var same in items.GroupBy(static item => item))
            StatsCenter.PartyGainedItem(same.Key, SourceType, same.Count());
        foreach (var item in items)
        {
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true); // it is shown first
            StatsCenter.PartyGainedNewItem(item, 1);
        }

        // Experience alone doesn't count as treasure, nor does gold that comes only from the
        // bonus.
        if (gold + items.Count > 0)
            _occasion = ChatCategory.DungeonTreasure;
        // Must follow the booking, since it saves, and come before TellOf, which asks the room for
        // its next event and would otherwise still see this one.
        CountEvent();
        return TellOf(new(VictoryType.Treasure, VictoryJingle.Treasure)
        {
            Experience = learnt.All,
            ExperienceBonuses = [new("Victory_PartyGroupBonus", groupBonus + learnt.ForRoom)],
            Gold = gold + goldBonus,
            GoldBonuses = [new("Victory_GoldItemBonus", goldBonus)],
            Items = items,
            LevelsBefore = levels,
        });
    }

    /// <summary>Shows what the party has won. Where a prize comes next, one window tells of all of it at the end.</summary>
    public IEnumerator<Wait> TellOf(Victory victory)
    {
        _untold = _untold?.And(victory) ?? victory;
        // While a prize is next nothing is shown; the TellOf for that prize adds to _untold and
        // decides again.
        return CurrentRoom is { NextEvent.IsPrize: true } ? Nothing() : TellAll();
    }

    protected IEnumerator<Wait> TellAll()
    {
        var victory = _untold;
        // Emptied before the wait, so the same winnings aren't shown twice. Without a victory
        // screen they are dropped unshown, though the party has them already.
        _untold = null;
        if (victory is null || IVictoryScreen.Current is not { } screen)
            yield break;
        yield return Wait.For(screen.ShowAsync(victory));
        Journey.Current.PlayMusicFromPlace(forceStart: false);
    }

    private static void ForEachAble(Action<PlayerCharacter> what) => Party.Current.GetAlivePlayers().ForEach(what);

    private static IEnumerator<Wait> Nothing()
    {
        yield break;
    }
}
