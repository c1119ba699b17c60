namespace FiveChairs.Screens;

// Scenes that change the story: each ends the quest that called it.
public sealed partial class CutsceneManager
{
    private static GameManager Session => GameManager.Instance;

    private static string Sheet => Session.CurrentCampaign?.Name ?? "";

    private void RegisterStory()
    {
        Register("tutorial", TutorialFight, SkipTutorial, isFight: true);
        Register("brfight", KnightBattle, Deliver, isFight: true);
        Register("outro", Outro, EndOutro);
        Register("guestbook", OrvantaLogIn);
        foreach (var land in (string[])["unlockexpansion1", "unlockexpansion2", "unlockexpansion3"])
            Register(land, UnlockExpansion);
    }

    // The quest's own words say what is new on the map.
    private static IEnumerator<Wait> UnlockExpansion()
    {
        yield return Wait.NextFrame;
        Deliver();
    }

    // The scene is over first: from here on the party is its own again, and can be saved.
    private static void Deliver()
    {
        Session.StopCutScene();
        QuestBook.Current.CurrentQuest?.QuestCompleteAndDelivered();
        ScreenHelper.Current?.Trigger(PanelStates.QuestMenu);
    }

    /// <summary>Has one script's lines said: those from the first number on, one speaker each.</summary>
    private static IEnumerator<Wait> Say(string script, int first, params IReadOnlyList<Speaker> speakers)
    {
        // In a fight its figures speak for themselves; before it, somebody steps up to the table.
        var isInFight = MasterManager.Instance is { InBattleChat: true };
        if (ChatManager.Instance is { } talk)
            yield return Wait.For(talk.AddChat([.. speakers.Select(LineOf)]));

        Chat LineOf(Speaker speaker, int i)
        {
            var stepsUp = speaker == Speaker.NPCLeft || (!isInFight && speaker is >= Speaker.Monster1 and <= Speaker.Monster7);
            return Chat.GetChatEntry($"{script}_{first + i}", Sheet, speaker, useNpcSprite: stepsUp);
        }
    }

    /// <summary>The same between two turns.</summary>
    private static IEnumerator<Wait> SayInFight(string script, int first, params IReadOnlyList<Speaker> speakers)
    {
        MasterManager.Instance?.InBattleChat = true;
        yield return Wait.For(Say(script, first, speakers));
        MasterManager.Instance?.InBattleChat = false;
    }

    /// <param name="chair">Who of the party says it; -1 for anybody.</param>
    private static IEnumerator<Wait> SayLine(string key, Speaker speaker, int chair = -1, bool hasSprite = false)
    {
        if (ChatManager.Instance is { } talk)
            yield return Wait.For(talk.AddChat([Chat.GetChatEntry(key, Sheet, speaker, useNpcSprite: hasSprite, chatIndex: chair)]));
    }
}
