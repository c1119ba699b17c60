namespace FiveChairs.Game;

public partial class Dungeon
{
    /// <summary>Fights. A party that doesn't win goes back through the door, and what waits here goes on waiting.</summary>
    /// <param name="text">"RandomBattle", or the monsters.</param>
    /// <param name="difficulty">Of a random battle, in percent.</param>
    /// <param name="count">How many there are of a single kind.</param>
    private IEnumerator<Wait> HaveBattle(string text, int difficulty, int count)
    {
        if (BattleManager.Instance is not { } battle)
            yield break;
        foreach (var effect in _battleEffects)
        {
            foreach (var member in Party.Current.GetAlivePlayers().Where(member => effect.Chairs.Contains(member.SeatIndex)))
                Condition.Create(member, effect.Condition, effect.Level);
        }

        // Run by the battle itself: it clears the table also when the party wakes up elsewhere.
        if (text.Contains("RandomBattle", StringComparison.Ordinal))
        {
            yield return Wait.For(battle.Run(battle.DungeonRandomEncounter(difficulty / 100f)));
        }
        else
        {
            Gather(text, count);
            var because = IsQuestDungeon ? QuestBook.Current.CurrentQuest?.MeetConsequences() ?? [] : [];
            IReadOnlyList<Chat> greeting = [];
            if (_current?.BattleChats is [var start, var half, var quarter])
            {
                SetQuestTalk(half, quarter);
                greeting = start;
            }

            yield return Wait.For(battle.ShowBattleChat([.. greeting, .. because]));

            yield return Wait.For(battle.Run(battle.BattleMode(IsQuestDungeon, 0)));
            SetQuestTalk([], []);
        }

        if (battle.Outcome is BattleOutcome.Lost or BattleOutcome.Fled)
        {
            CurrentFloor?.VisitedRooms.Remove(RoomIndex);
            GoToRoom(PreviousRoom);
            yield break;
        }

        CountEvent(); // also when there was nobody to fight
        _battleEffects.Clear();
        if (QuestBook.Current.CurrentQuest is { What.Length: > 0 } quest && text.Contains(quest.What, StringComparison.Ordinal))
            DeliverQuest();
    }

    /// <summary>The battle asks the quest for what is to be said at half and at a quarter of the enemies' health.</summary>
    private void SetQuestTalk(List<Chat> half, List<Chat> quarter)
    {
        if (IsQuestDungeon && QuestBook.Current.CurrentQuest is { } quest)
            (quest.ChatBattleHalfHP, quest.ChatBattleQuarterHP) = (half, quarter);
    }

    /// <summary>The current quest wanted just this.</summary>
    private void DeliverQuest()
    {
        if (!IsQuestDungeon || QuestBook.Current.CurrentQuest is not { QuestState: QuestState.Started } quest)
            return;
        SetVictory();
        quest.QuestCompleteAndDelivered();
        quest.ShowChatAndUpdateQuestState();
    }

    private static void Gather(string text, int count)
    {
        var formation = MonsterManager.Current;
        formation.Reset();
        var names = DungeonEventsContainer.FoesIn(text);
        var monsters = names.Length == 1 ? Enumerable.Repeat(names[0], count) : names;
        foreach (var monster in monsters.Select(GameLibrary.Instance.GetMonster).OfType<Character>())
            formation.AddMonster(monster);
        formation.UpdateAllPositions(sort: true);
        DungeonMasterAnimationController.Instance?.ChangeMoodToDefault();
        ITalk.Current?.SendGuestsAway();
    }

    /// <summary>A battle won counts in the frame in which the party gets its loot.</summary>
    private void CountBattle()
    {
        if (BattleManager.Instance is { InBattle: true, Outcome: BattleOutcome.Won })
            CountEvent();
    }
}
