using System.Numerics;

namespace FiveChairs.Game;

// Scenes that change the story: each ends the quest that called it.
public sealed partial class CutsceneManager
{
    // Beside the game master, who looks it in the eye.
    private static readonly Vector2 BeastPlace = new(-150, 0);
    private static readonly Vector2 MasterFace = new(0, 90);

    private static GameManager Session => GameManager.Instance;

    private static string Sheet => Session.CurrentCampaign?.Name ?? "";

    private void RegisterStory()
    {
        Register("tutorial", TutorialFight, SkipTutorial);
        Register("brfight", KnightBattle, Deliver);
        Register("outro", Outro);
        foreach (var land in (string[])["unlockexpansion1", "unlockexpansion2", "unlockexpansion3"])
            Register(land, OpenNewLand);
    }

    // The quest's own words say what is new on the map.
    private static IEnumerator<Wait> OpenNewLand()
    {
        yield return Wait.NextFrame;
        Deliver();
    }

    private static void Deliver()
    {
        Session.CurrentQuest?.QuestCompleteAndDelivered();
        ScreenHelper.Current?.Trigger(PanelStates.QuestMenu);
    }

    /// <summary>Has one script's lines said: those from the first number on, one speaker each.</summary>
    private static IEnumerator<Wait> Say(string script, int first, params IReadOnlyList<Speaker> speakers)
    {
        // In a fight its figures speak for themselves; before it, somebody steps up to the table.
        var isInFight = MasterManager.Instance is { InBattleChat: true };
        if (ChatManager.Instance is { } talk)
            yield return Wait.For(talk.AddChat([.. speakers.Select((speaker, i) => Session.GetChatEntry(
                $"{script}_{first + i}", Sheet, speaker, useNpcSprite: speaker == Speaker.NPCLeft || (!isInFight && speaker is >= Speaker.Monster1 and <= Speaker.Monster7)))]));
    }

    /// <summary>The same between two turns.</summary>
    private static IEnumerator<Wait> SayInFight(string script, int first, params IReadOnlyList<Speaker> speakers)
    {
        MasterManager.Instance?.InBattleChat = true;
        yield return Wait.For(Say(script, first, speakers));
        MasterManager.Instance?.InBattleChat = false;
    }

    /// <param name="chair">Who of the party says it; -1 for anybody.</param>
    private static IEnumerator<Wait> SayLine(string key, Speaker speaker, int chair = -1)
    {
        if (ChatManager.Instance is { } talk)
            yield return Wait.For(talk.AddChat([Session.GetChatEntry(key, Sheet, speaker, chatIndex: chair)]));
    }

    /// <summary>The last page: the beast strikes the game master, and everybody sees what a comma can hide.</summary>
    private static IEnumerator<Wait> Outro()
    {
        const string script = "C6MQ01_Battle_FollowUp2_CutScene";
        ScreenHelper.Current?.Trigger(PanelStates.Background);
        Session.ChangePlace(GameManager.MenuPlace, true, false);
        yield return Wait.Seconds(1);
        Session.IsMasterEnabled = true;
        yield return Wait.For(Say(script, 1, Speaker.Master, Speaker.Master));

        var formation = Session.MonsterManager;
        formation.Reset();
        if (GameLibrary.Instance.GetMonster("Tarrastuv") is { } template)
            formation.AddMonster(template);
        formation.UpdateAllPositions(sort: true);
        var beast = formation.GetAllMonsters(includingDead: true).FirstOrDefault();
        beast?.Position = BeastPlace;
        yield return Wait.Seconds(1);
        MasterManager.Instance?.InBattleChat = true;
        yield return Wait.For(Say(script, 3, Speaker.Master, Speaker.Monster, Speaker.Master, Speaker.Monster));
        if (beast is not null)
        {
            yield return Wait.For(beast.PlayAttackAnimation(null, wait: true, ""));
            beast.Object.FindBelow<SpriteAnimation>()?.Pause();
            beast.Sprite?.Picture = "tarrastuv-kind"; // it is as surprised as everybody else
        }

        MediaLibrary.PlayCharacterHitSound();
        Helper.LabelEffect("1", MasterFace, parent: Effect.Layer, velocity: new(0, 0.1f), colour: new Colour(1, 0, 0, 1), lifeTime: 4).Object.Scale = new(3);
        yield return Wait.Seconds(1.5f); // nobody says anything
        yield return Wait.For(Say(script, 7, Speaker.Master, Speaker.Monster));

        formation.Reset();
        MasterManager.Instance?.InBattleChat = false;
        yield return Wait.For(Say(script, 9, Speaker.Master, Speaker.Master, Speaker.Player, Speaker.Master, Speaker.Player));
        if (Session.CurrentQuest is not { } quest)
            yield break;
        quest.QuestState = QuestState.Delivered;
        quest.ShowChatAndUpdateQuestState();
    }
}
