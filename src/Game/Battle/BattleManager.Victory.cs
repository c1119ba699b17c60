namespace FiveChairs.Game;

// What a victory brings.
public sealed partial class BattleManager
{
    // The bars of the party fill meanwhile.
    private const float AdmiringSeconds = 1;

    private static readonly string[] BossesToRate = ["Toxic scavenger", "Deno Fevil", "Caveman Leader"];

    private bool _hasToldOfStash;

    private IEnumerator<Wait> Win(Fight fight)
    {
        var claim = fight.Diamonds > 0 ? IBattleDiamonds.Current?.ClaimDiamondsAsync(fight.Difficulty) : null;
        if (claim is not null)
            Run(TakeDiamonds(claim));
        var wanted = QuestBook.Current.CurrentQuest is { NeedsMore: true } quest ? quest : null;
        var levels = Victory.LevelsNow;
        TakeQuestGains(fight);

        var standing = fight.Monsters.FindAll(static monster => monster.IsAlive()); // others changed their shape
        var (experience, experienceLines) = CountExperience(fight, standing);
        var (gold, goldLines) = CountGold(fight);
        FindLoot(fight, standing.Count);
        var learnt = Party.Current.Learn(experience);

        // Before anything is shown: whoever closes the window now keeps it all.
        var (sentHome, gone) = HandOutItems();
        Party.Current.DistributeExp(experience);
        GiveGold(gold, fight);
        if (fight.IsQuestBattle)
        {
            QuestBook.Current.CurrentSecretEncounter?.CurrentSubEncounter?.EncounterState = SubEncounterState.Success;
            QuestBook.Current.CurrentQuest?.WinFight();
        }

        var won = fight.Quest is { IsAtStake: true, QuestState: QuestState.Completed } ? fight.Quest : null;
        var done = wanted is { RemainingObjectives: <= 0 } ? wanted : won;
        yield return Wait.Seconds(AdmiringSeconds);

        var victory = new Victory(VictoryType.Battle, fight.IsBoss ? VictoryJingle.Boss : VictoryJingle.Battle)
        {
            Experience = learnt.All,
            ExperienceBonuses = [.. experienceLines, new("Victory_PartyGroupBonus", learnt.ForRoom)],
            Gold = gold,
            GoldBonuses = goldLines,
            Items = [.. ItemsDropped],
            Diamonds = fight.Diamonds,
            IsQuestGoalReached = done is not null,
            ToCome = done?.Promise() ?? default,
            LevelsBefore = levels,
        };
        if (Journey.Current.CurrentPlace is Dungeon dungeon)
            yield return Wait.For(dungeon.TellOf(victory));
        else if (IVictoryScreen.Current is { } screen)
            yield return Wait.For(screen.ShowAsync(victory));

        if (fight.IsBoss)
            AskForRating(standing);
        // A single thing has its news beside it, and prizes bring theirs. Once in an evening: who fights on with a full bag knows.
        var isTold = ItemsDropped.Distinct().Count() < 2 || Journey.Current.CurrentPlace is Dungeon { CurrentRoom.NextEvent.IsPrize: true };
        if (sentHome.Count > 0 && !isTold && !_hasToldOfStash && IScreens.Current is not null)
        {
            _hasToldOfStash = true;
            Bag.Current.TellOfStash(sentHome.Count, sentHome);
        }

        yield return Wait.Until(static () => IScreens.Current is not { IsAsking: true });
        if (gone.Count > 0 && IScreens.Current is not null)
            Bag.Current.TellOfRoomMade(gone);
        yield return Wait.Until(static () => IScreens.Current is not { IsAsking: true });
    }

    // They come when they come; the battle doesn't wait for them.
    private static IEnumerator<Wait> TakeDiamonds(Task<int> claim)
    {
        yield return Wait.For(claim);
        if (claim is not { IsCompletedSuccessfully: true, Result: > 0 and var diamonds })
            yield break;
        Purse.Current.GainHardCurrency(diamonds);
        StatsCenter.PartyGainedDiamonds(new(diamonds, "battleDiamonds", "", 1));
    }

    private static void GiveGold(int gold, Fight fight)
    {
        Purse.Current.GainGold(gold);
        var source = !fight.IsQuestBattle ? "custom_battle" : fight.Quest?.Name ?? "unknown_quest_battle";
        StatsCenter.PartyGainedGold(new(gold, "post_combat_screen", source, 1));
    }

    private void TakeQuestGains(Fight fight)
    {
        if (QuestBook.Current.CurrentQuest is { } quest)
        {
            if (_questKills > 0)
                quest.CurrentHowMany += _questKills;
            if (_questItemDrops > 0 && quest.Item is { } wanted)
                Drop(wanted, _questItemDrops, FromQuest);
            if (quest.IsAtStake && quest.Kind.HasPrizeInFight(quest) && quest.PrizeItem is { } prize)
                Drop(prize, quest.PrizeItemCount, FromQuest);
        }

        if (fight.IsQuestBattle
            && QuestBook.Current.CurrentSecretEncounter?.CurrentSubEncounter is { } step
            && GameLibrary.Instance.FindItem(step.PrizeItem) is { } found)
            Drop(found, step.Amount, FromQuest);
    }

    private (int Total, List<Victory.Bonus> Lines) CountExperience(Fight fight, List<MonsterCharacter> standing)
    {
        var own = (int)_expGained;
        if (fight.IsBoss)
        {
            own *= 2;
            _goldGained *= 2;
            StatsCenter.WonBossFight();
        }

        // A lone monster that changed its shape leaves no kind at all.
        var (forGroup, forVariety) = ExperienceBonuses(own, fight.Monsters.Count, KindsAmong(standing));
        return (own + forGroup + forVariety, [new("Victory_GroupBonus", forGroup), new("Victory_VariationBonus", forVariety)]);
    }

    private (int Total, List<Victory.Bonus> Lines) CountGold(Fight fight)
    {
        var gold = GoldRules.UseLegacyModel ? GoldRules.OfTally(_goldGained, fight.Monsters.Count) : fight.Gold;
        Helper.CalculateCharacterGoldBonuses(gold, out var bonus);
        return ((int)(gold + bonus), [new("Victory_GoldItemBonus", bonus)]);
    }

    // Told only now: a lost battle gives nothing. Answers what found no room in the party's bags, and what made room for the quest's things
    // and for a trophy: the story may go on far from any stash, and somebody wants to wear it.
    private (List<Item> SentHome, List<Item> Gone) HandOutItems()
    {
        List<Item> sentHome = [];
        List<Item> gone = [];
        for (var i = 0; i < ItemsDropped.Count; i++)
        {
            var item = ItemsDropped[i];
            var isWanted = item == QuestBook.Current.CurrentQuest?.Item;
            if ((isWanted || item.IsUnique) && Bag.Current.MakeRoomFor(item) is { } left)
                gone.Add(left);
            if (isWanted)
                Bag.Current.FetchFromStash(item, Bag.Current.ItemStash.GetValueOrDefault(item)); // only what is carried counts

            if (!Bag.Current.CanAddItemToInventory(item))
                sentHome.Add(item);
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true); // the victory comes first
            StatsCenter.PartyGainedNewItem(item, 1);
            if (_dropSources[i].Length > 0)
                StatsCenter.PartyGainedItem(item, _dropSources[i], 1);
        }

        return (sentHome, gone);
    }

    private static void AskForRating(List<MonsterCharacter> beaten)
    {
        var boss = Array.FindIndex(BossesToRate, name => beaten.Exists(monster => monster.Name == name));
        if (boss >= 0)
            Session.Run(AskAfterStory(boss + 1));
    }

    // Nobody counts stars between a victory and the last words of whoever was beaten.
    private static IEnumerator<Wait> AskAfterStory(int occasion)
    {
        yield return Wait.Until(static () => QuestBook.Current.CurrentQuest is null
            && IScreens.Current is { CurrentPanelState: PanelStates.DungeonMasterMenu, IsAsking: false });
        Rating.RateMe(occasion);
    }
}
