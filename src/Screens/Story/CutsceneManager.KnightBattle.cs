/*
 * Runs the knight's duel as a coroutine. KnightBattle fills the formation from the quest's battle
 * names, then gives StoryBattle two callbacks on one KnightTalk: BeforeTurn supplies the words and
 * counts the knight's turns down, and the other reads that count to say when the fight is over.
 * Afterwards ClashAway clears the monsters, the last lines are said, and Deliver stops the scene
 * and completes the quest.
 */
namespace FiveChairs.Screens;

// Brannoc wants his story back. He explains each of his three blows; then two editions of the rules collide.
public sealed partial class CutsceneManager
{
    private const string Knight = "Brannoc_Level99";
    private const string Script = "C3MQ07_Battle";
    private const int KnightTurns = 3;
    private const int RemarksPerRound = 2;

    private static readonly int[] Remarks = [1, 2, 3, 4];

    private IEnumerator<Wait> KnightBattle()
    {
        if (BattleManager.Instance is not { } battle || QuestBook.Current.CurrentQuest is not { } quest)
            yield break;
        // A missing chat manager counts as no chat and a missing screen helper as the background,
        // so neither can hold the scene up.
        yield return Wait.Until(static () => ChatManager.Instance is not { IsInChat: true }
            && ScreenHelper.Current is null or { CurrentPanelState: PanelStates.Background });
        var formation = MonsterManager.Current;
        formation.Reset();
        foreach (var monster in quest.BattleNames.Select(GameLibrary.Instance.GetMonster).OfType<Character>())
            formation.AddMonster(monster);
        formation.UpdateAllPositions(sort: true);

        var talk = new KnightTalk(battle);
        // BeforeTurn lowers the count, so the end condition is already true once the words of the
        // third turn are asked for.
        yield return Wait.For(battle.StoryBattle(talk.BeforeTurn, () => talk.KnightTurnsLeft == 0));
        if (MasterManager.Instance is { IsInBattleMode: false })
            yield break; // the player has left the table: the knight waits

        // Three speakers take Middle_1 to Middle_3; the call after the clash goes on with 4 and 5.
        yield return Wait.For(Say($"{Script}_Middle", 1, Speaker.Master, Speaker.Master, Speaker.NPCLeft));
        yield return Wait.For(ClashAway(FindClash(), 0.25f));
        yield return Wait.Seconds(1);
        battle.EndStoryBattle();
        yield return Wait.For(Say($"{Script}_Middle", 4, Speaker.NPCLeft, Speaker.NPCLeft));
        Deliver();
    }

    /// <summary>Who says what before whose turn, each line once.</summary>
    private sealed class KnightTalk(BattleManager battle)
    {
        /// <summary>
        /// Each side uses up its own copy, so Remarks stays whole for the next fight.
        /// </summary>
        private readonly List<int> _party = [.. Remarks];
        private readonly List<int> _gangsters = [.. Remarks];
        private int _round;
        private int _saidByParty;
        private int _saidByGangsters;

        public int KnightTurnsLeft { get; private set; } = KnightTurns;

        public IEnumerator<Wait> BeforeTurn(Character character)
        {
            // A new round frees both counts again, but not the lines already said.
            if (_round != battle.Initiative.RoundNumber)
                (_round, _saidByParty, _saidByGangsters) = (battle.Initiative.RoundNumber, 0, 0);
            // The decrement yields the old value, so the turns are 3 - 3 = 0, then 1 and 2. Turn 0
            // forbids skills, turn 1 forces skill 0, turn 2 forces skill 1; the lines are
            // Attack_Knight_1 to 3.
            if (character is MonsterCharacter { Name: Knight } knight)
            {
                // A plain blow, then the two that have names.
                var turn = KnightTurns - KnightTurnsLeft--;
                (knight.NeverUsesSkill, knight.AlwaysUsesSkill, knight.UseSkillIndex) = (turn == 0, turn > 0, turn - 1);
                return battle.ShowBattleChat([Chat.GetChatEntry($"{Script}_Attack_Knight_{turn + 1}", Sheet, Speaker.Monster, chatIndex: knight.ChatIndex)]);
            }

            var isRemarked = Dice.Rules.Range(0, 100) > 50;
            return character switch
            {
                MonsterCharacter gangster when isRemarked && _saidByGangsters < RemarksPerRound =>
                    Remark(_gangsters, ref _saidByGangsters, "Gangster", Speaker.Monster, gangster.ChatIndex),
                not MonsterCharacter when isRemarked && _saidByParty < RemarksPerRound =>
                    Remark(_party, ref _saidByParty, "Player", Speaker.Player, character.SeatIndex),
                _ => battle.ShowBattleChat([]),
            };
        }

        /// <summary>
        /// Passes on the iterator of ShowBattleChat and yields nothing itself: an iterator can't
        /// take a ref parameter, and the count has to change in the field.
        /// </summary>
        private IEnumerator<Wait> Remark(List<int> left, ref int said, string who, Speaker speaker, int index)
        {
            if (left.Count == 0)
                return battle.ShowBattleChat([]);
            var line = Dice.Rules.Pick(left);
            left.Remove(line);
            said++;
            return battle.ShowBattleChat([Chat.GetChatEntry($"{Script}_Fight_{who}_{line}", Sheet, speaker, chatIndex: index)]);
        }
    }
}
