/*
 * Settles a battle once its turns are over and cleans up behind it. End gives the party its
 * recovery, decides Outcome, clears states and then waits for Flee, Lose or Win before it reports,
 * restarts the music and empties the formation. BattleMode calls EndBattle and Remark afterwards,
 * and both go by Outcome. If the battle broke off before End could decide, Outcome is still None
 * and BattleMode calls ClearCharHudAndStates itself. RemarkOnFoes belongs to the start instead,
 * when SetUp has greeted the boss.
 */
namespace FiveChairs.Game;

// How a battle ends: fled, lost or won.
public sealed partial class BattleManager
{
    /// <summary>Clears the table after a battle.</summary>
    public void EndBattle()
    {
        Log.Info("Endbattle()");
        TerrainEffects.Clear();
        Pace.Rest();
        Formation.Table?.UpdateDepth(inBattle: false);
        // With None as the outcome this still tells a player at the table, as after a fault in the
        // middle of the fight.
        if (Outcome != BattleOutcome.None || !PlayerWentElsewhere) // whoever left it halfway is elsewhere by now
            BattleEvents.Current.Over.Tell(static listener => listener());
        foreach (var member in Party.Current.Players.Values)
        {
            if (!member.IsFeared)
                continue;
            // The dead lose their fear without a word.
            if (!member.IsDead)
                ITalk.Current?.RandomChat(ChatCategory.FearOff, 1, member.SeatIndex);
            member.IsFeared = false;
            FadeIn(member, 0);
        }
    }

    /// <summary>Ends all that only lasts as long as a battle.</summary>
    public static void ClearCharHudAndStates()
    {
        if (TableState.Current is { } master)
            (master.ShowPlayerSheet, master.IsFleeing) = (true, false); // whoever changed them may have been stopped
        foreach (var member in Party.Current.Players.Values)
        {
            member.StopCover();
            member.MyTurn = false;
            // Loops over a copy, so that a buff may leave the list while it is deactivated.
            foreach (var buff in member.Buffs.ToList())
                buff.Deactivate();
            foreach (var condition in member.Conditions.ToList())
                condition.Deactivate();
            if (Party.Current.Chairs.Count > 0)
                member.Position = PlayerCharacter.SeatPlace;
        }

        // Must come before the formation is reset, or no monster would be left to take buffs from.
        foreach (var buff in Formation.GetAllMonsters(includingDead: false).SelectMany(static monster => monster.Buffs).ToList())
            buff.Deactivate();
        BattleEvents.Current.StatesCleared.Tell(static listener => listener());
    }

    /// <summary>
    /// BattleMode comes here only if the player is still at the table.
    /// </summary>
    private IEnumerator<Wait> End(Fight fight)
    {
        BattleEvents.Current.PhaseChanged.Tell(static listener => listener());
        // Has to precede the outcome, because death marks take effect here. If the last one
        // standing beats the last monster but bears a mark, nobody is alive below and the battle
        // is lost, not won.
        foreach (var member in Party.Current.Players.Values)
            RecoverAfterBattle(member);
        // Flight is asked first: a party that fled counts as fled even if nobody is alive.
        Outcome = HasFled ? BattleOutcome.Fled
            : Party.Current.PlayersAlive() == 0 ? BattleOutcome.Lost
            : BattleOutcome.Won;
        WonLastFight = Outcome == BattleOutcome.Won;
        SaveManager.Campaign?.AheadOnRoad = null;
        // Otherwise MeetAgain would bring the same attackers to the next encounter. A battle left
        // halfway never gets here and so keeps them.
        SaveManager.Campaign?.Attackers = [];
        // Flight counts as a lost fight for the quest, too.
        if (fight.IsQuestBattle && !WonLastFight)
            QuestBook.Current.CurrentQuest?.LoseFight();
        ClearCharHudAndStates();
        StatsCenter.BattleOver(fight.Rounds, WonLastFight); // whoever closes the window over the rewards has won all the same
        yield return Wait.For(Outcome switch
        {
            BattleOutcome.Fled => Flee(fight),
            BattleOutcome.Lost => Lose(fight),
            _ => Win(fight),
        });

        StatsCenter.BattleTelemetry(TelemetryOf(fight));
        Journey.Current.PlayMusicFromPlace(forceStart: true);
        Journey.Current.IncreaseCampaignDuration(1);
        Formation.Reset();
        if (fight.IsInAnotherWorld && Journey.Current.CurrentPlace is { } place)
            BattleEvents.Current.WorldChanged.Tell(listener => listener(place.BackgroundImage));
    }

    // Who lives in a dungeon is worth a word, unless the story has one for him.
    private void RemarkOnFoes(Fight fight)
    {
        if (Journey.Current.CurrentPlace is not { IsDungeon: true } place || _halfHealthTalk.Count > 0)
            return;
        // The first match decides. In a dungeon's boss room fight.IsBoss alone is not enough: with
        // no boss on the table the elite line is taken.
        var (category, chance) = HasBoss || (fight.IsBoss && !place.IsDungeonBossRoom) ? (ChatCategory.DungeonBoss, 1)
            : place.IsDungeonBossRoom ? (ChatCategory.DungeonMonsterElite, 1) // the strongest of the usual folk
            : (ChatCategory.DungeonMonster, 0.25f);
        ITalk.Current?.RandomChat(category, chance);
    }

    // The game master is back in his place by now.
    private void Remark()
    {
        if (Outcome == BattleOutcome.None || (Outcome == BattleOutcome.Won && QuestBook.Current.CurrentQuest is { HasMoreFights: true }))
            return; // nobody could read it
        if (Outcome == BattleOutcome.Fled && Party.Current.PlayersAlive() > 0) // else only the chicken got away
            ITalk.Current?.RandomChat(ChatCategory.RunFromBattleSuccess, 1);
        // End sets this together with Outcome, so it speaks of this battle and not of an earlier
        // one.
        if (WonLastFight)
            ITalk.Current?.RandomChat(ChatCategory.BattleEnded, 0.2f);
        if (Party.Current.PlayersAlive() < Party.Current.Players.Count)
            ITalk.Current?.RandomChat(ChatCategory.TooTired, 0.2f);
    }

    private static void RecoverAfterBattle(PlayerCharacter member)
    {
        member.ClearSummonedMinions();
        // The mark let the member fight on until now; from here it is dead like the others and
        // recovers nothing.
        if (member.HasDeathMark)
        {
            member.IsDead = true;
            member.HpTarget = 0;
            member.HasDeathMark = false;
        }

        if (member.IsDead)
            return;
        var fullHeal = TimedGlobalBuffs.GetBuffValue(GlobalBuffType.FullHealAfterBattles, ignoreTime: true);
        // The share replaces the usual healing, and only without flight and with somebody alive;
        // mana comes back either way.
        if (fullHeal > 0 && !HasFled && Party.Current.PlayersAlive() > 0)
            member.HealShare(fullHeal, floaters: false);
        else
            member.Heal(member.HpRecoveryAfterBattle);
        member.RecoverMana(member.MpRecoveryAfterBattle);
    }

    private static IEnumerator<Wait> Flee(Fight fight)
    {
        if (IDialogs.Current is { } dialogs)
        {
            var (texts, party) = (Texts.Current, Party.Current.Players.Values);
            // In a party of four, no fallen gives the plain text, four give the one for nobody,
            // and one to three are listed by name.
            var fallen = party.Where(static member => member.IsDead).Select(static member => member.CharacterName(1)).ToList();
            var message = fallen.Count == 0 ? texts.Get("BattleManager_RanFromBattle")
                : fallen.Count == party.Count ? texts.Get("BattleManager_RanFromBattle_Nobody")
                : texts.Get("BattleManager_RanFromBattle_Fallen", parameters: Helper.Listed(fallen));
            var news = dialogs.Tell(new(texts.Get("BattleManager_RanFromBattle_Title"), message));
            // Also ends when the window is gone without an answer, or the battle would wait for
            // ever.
            yield return Wait.Until(() => news.Result.IsDone || !news.IsAlive());
            // EndBattle tells this again later, so listeners hear it twice after a flight with
            // dialogs.
            BattleEvents.Current.Over.Tell(static listener => listener());
        }

        if (fight.IsQuestBattle)
            QuestBook.Current.CurrentSecretEncounter?.FailFight();
    }

    private static IEnumerator<Wait> Lose(Fight fight)
    {
        yield return Wait.Seconds(1);
        // Leaves before the death count, the music, the screen and the failing of a secret
        // encounter; End has already told the quest of the lost fight.
        if (fight is { IsQuestBattle: true, Quest.IsMeantToLose: true })
            yield break; // the story goes on from here
        // Adds one for each defeat, not for each member, and nothing without a quest.
        fight.Quest?.NumPartyDeaths += 1;
        MediaLibrary.PlayMusic(fight.IsQuestBattle ? "music-fail-quest" : "music-fail-battle", loop: false);
        if (IScreens.Current is { } screens)
        {
            // Whoever only hides will be back; the game is over when nobody is and none can be paid for.
            var isGameOver = Party.Current.DeadPlayers() == Party.Current.Players.Count && !Revival.CanPayForOne();
            BattleEvents.Current.Lost.Tell(listener => listener(isGameOver));
            // Whoever looks for gold may go through the whole mall and the room; clearing the table would close that.
            yield return Wait.Until(() => screens.ShowsTable);
        }

        if (fight.IsQuestBattle)
            QuestBook.Current.CurrentSecretEncounter?.FailFight();
    }

    private BattleTelemetry TelemetryOf(Fight fight)
    {
        var outcome = Outcome switch { BattleOutcome.Won => "win", BattleOutcome.Lost => "lose", _ => "chicken" };
        // A quest battle in a dungeon goes under its quest. Any other fight on floor 3 gives
        // "dungeon_floor_3", and one outside a dungeon "custom".
        var (type, id) = fight switch
        {
            { IsQuestBattle: true, Quest: { } quest } => (quest.IsCampaignQuest ? "campaign" : "side", quest.Name),
            _ when Journey.Current.CurrentPlace is Dungeon dungeon => ("dungeon", $"dungeon_floor_{dungeon.FloorIndex}"),
            _ => ("custom", "none"),
        };
        var location = Journey.Current.CurrentPlace?.Name.Replace("Place_", "", StringComparison.Ordinal) ?? "";
        return new(outcome, type, id, location, Party.Current.Players.Count, fight.PartyLevel);
    }

    private static void FadeIn(Character character, float seconds)
    {
        // With zero seconds, as EndBattle asks, there is no gradual change.
        foreach (var sprite in character.Object.AllBelow<Sprite>())
            sprite.ColourTo(Colour.White, seconds);
    }
}
