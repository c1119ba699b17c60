namespace FiveChairs.Screens;

// A small errand at the inn: its guest book wants a signature.
public sealed partial class CutsceneManager
{
    private const string GuestBook = "C1SQ06_Sign";

    // They have to be read before the next thing stands over them.
    private const float SettleSeconds = 0.15f;

    /// <summary>Whoever has an account is known to the innkeeper; anybody else has to think of something to write. He likes it, whatever it is.</summary>
    private static IEnumerator<Wait> OrvantaLogIn()
    {
        yield return Wait.For(SayLine($"{GuestBook}_Question", Speaker.NPCLeft, hasSprite: true));
        var signs = AskParty(GuestBook, $"{GuestBook}_Question", Speaker.NPCLeft);
        yield return Wait.Seconds(SettleSeconds);
        yield return Wait.Until(() => HasAnswer(signs));
        Session.IsMasterEnabled = true;
        var isRefused = signs.Selection == 1;
        signs.Destroy();
        if (isRefused)
        {
            yield return Wait.For(CancelAccountAntQuest());
            yield break;
        }

        if (SaveManager.Shared is not { OrvantaAccount.AccountSet: true })
        {
            yield return Wait.For(SayLine($"{GuestBook}_Option_1_Initial_1", Speaker.Master));
            var writes = AskParty($"{GuestBook}_Option_1", $"{GuestBook}_Option_1_Initial_1", Speaker.Master);
            yield return Wait.Seconds(SettleSeconds);
            yield return Wait.Until(() => HasAnswer(writes));
            StatsCenter.RegisteredForOrvantaAccount(Texts.Current.Get($"{GuestBook}_Option_1_Option_{writes.Selection + 1}", Sheet));
            writes.Destroy();
        }
        else
        {
            StatsCenter.LoggedInToOrvantaAccount();
        }

        yield return Wait.For(GiveReward());
    }

    /// <param name="line">What was said last; it stays in sight.</param>
    private static ChatBalloonOption AskParty(string answers, string line, Speaker speaker) => ChatBalloonOption.Create(
        () => [Texts.Current.Get($"{answers}_Option_1", Sheet), Texts.Current.Get($"{answers}_Option_2", Sheet)],
        DoNotUseForQuesting: true,
        fakeoptions: false,
        Chat.GetChatEntry(line, Sheet, speaker, useNpcSprite: speaker == Speaker.NPCLeft));

    private static bool HasAnswer(ChatBalloonOption answers) => answers.Selection >= 0 || !answers.IsAlive();

    private static IEnumerator<Wait> GiveReward()
    {
        yield return Wait.For(SayLine($"{GuestBook}_Option_1_End_1", Speaker.NPCLeft, hasSprite: true));
        Deliver();
    }

    private static IEnumerator<Wait> CancelAccountAntQuest()
    {
        yield return Wait.For(SayLine($"{GuestBook}_Option_2_End_1", Speaker.NPCLeft, hasSprite: true));
        Session.StopCutScene();
        QuestBook.Current.CurrentQuest?.QuestState = QuestState.Failed;
        ScreenHelper.Current?.Trigger(PanelStates.QuestMenu);
    }

    [Setup("guest-book")]
    private static void ShowGuestBook() => StorySetups.Begin(GuestBook, GameManager.FirstPlace, level: 2);
}
