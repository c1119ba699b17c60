/*
 * Plays the last scene: the beast comes down beside the master, strikes him for a single point and
 * leaves again. The beast comes from HangBeast, which the opening uses too; if it is null, the
 * words and the blow's effects still run without it. Outro ends in EndOutro, which is also
 * registered as the scene's second callback and marks the quest as delivered.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The last page: the beast strikes the game master, and everybody sees what a comma can hide.
public sealed partial class CutsceneManager
{
    private const string OutroLines = "C6MQ01_Battle_FollowUp2_CutScene";
    private const float BreathSeconds = 0.5f;
    private const float SilenceSeconds = 1.5f;

    // So that he looks it in the eye.
    private const float BesideMaster = -180;

    private static readonly Vector2 MasterFace = new(0, 90);
    private static readonly Vector2 Flinch = new(7, 2);

    private static IEnumerator<Wait> Outro()
    {
        ScreenHelper.Current?.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace(Journey.MenuPlace);
        yield return Wait.Seconds(1);
        Session.IsMasterEnabled = true;
        yield return Wait.For(Say(OutroLines, 1, Speaker.Master, Speaker.Master));

        var beast = HangBeast();
        SceneSubPanels.Instance?.HasRoomForMaster = true;
        // Waited for, unlike in the opening, so the descent is over before anybody speaks.
        if (beast is not null)
            yield return Wait.For(BeastDescent.Play(beast, BesideMaster));
        yield return Wait.Seconds(1);
        MasterManager.Instance?.InBattleChat = true;
        yield return Wait.For(Say(OutroLines, 3, Speaker.Master, Speaker.Monster, Speaker.Master, Speaker.Monster));
        yield return Wait.Seconds(BreathSeconds);
        if (beast is not null)
        {
            // Nobody is given as the victim; the sound, the punch and the number below stand for
            // the hit. The animation is paused before the picture changes, as a running one could
            // put its own frame back.
            yield return Wait.For(beast.PlayAttackAnimation(null, wait: true, ""));
            beast.Object.FindBelow<SpriteAnimation>()?.Pause();
            beast.Sprite?.Picture = "tarrastuv-hanging-kind"; // it is as surprised as everybody else
        }

        MediaLibrary.PlayCharacterHitSound();
        SceneSubPanels.Instance?.MasterPanel?.PunchPosition(Flinch, BreathSeconds);
        // Only a drawn number. It lives for 4 seconds, longer than the silence of 1.5, so it still
        // hangs there when the talk goes on.
        Helper.LabelEffect("1", MasterFace, parent: Effect.Layer, velocity: new(0, 0.1f), colour: new Colour(1, 0, 0, 1), lifeTime: 4).Object.Scale = new(3);
        yield return Wait.Seconds(SilenceSeconds); // nobody says anything
        yield return Wait.For(Say(OutroLines, 7, Speaker.Master, Speaker.Monster));

        if (beast is not null)
            yield return BeastDescent.Leave(beast);
        MonsterManager.Current.Reset();
        MasterManager.Instance?.InBattleChat = false;
        yield return Wait.Seconds(SilenceSeconds);
        yield return Wait.For(Say(OutroLines, 9, Speaker.Master, Speaker.Master, Speaker.Player, Speaker.Master, Speaker.Player));
        EndOutro();
    }

    private static void EndOutro()
    {
        // Unlike Deliver, this doesn't stop the scene or open the quest menu itself.
        if (QuestBook.Current.CurrentQuest is not { } quest)
            return;
        quest.QuestState = QuestState.Delivered;
        quest.ShowChatAndUpdateQuestState();
    }
}
