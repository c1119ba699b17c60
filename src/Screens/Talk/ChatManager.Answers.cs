/*
 * Opens the list of answers, either for a caller that waits for the chosen index or for the
 * current quest.
 */
namespace FiveChairs.Screens;

// What the party has to answer.
public sealed partial class ChatManager
{
    public bool IsChoosing => Scene.Current.Find<ChatBalloonOption>() is not null;

    public AsyncValue<int> Choose(Func<IReadOnlyList<string>> answers, Chat? question, int firstAnswer = 0)
    {
        var answer = new AsyncValue<int>();
        // SelectOption sets the value to the chosen index; a list destroyed unanswered sets it to
        // -1.
        ChatBalloonOption.Create(answers, DoNotUseForQuesting: true, fakeoptions: false, question, firstAnswer).Asked = answer;
        return answer;
    }

    public void AskForQuest(Func<IReadOnlyList<string>> answers, bool isFake, IReadOnlyList<Chat> talk)
    {
        var list = ChatBalloonOption.Create(answers, DoNotUseForQuesting: false, isFake, talk is [.., var last] ? last : null);
        // If NPCRight asks, this is the latest NPCLeft line that isn't a sign, or null.
        if (list.Question is { Speaker: Speaker.NPCLeft or Speaker.NPCRight } question)
            list.Other = talk.LastOrDefault(line => line.Speaker is Speaker.NPCLeft or Speaker.NPCRight
                && line.Speaker != question.Speaker && !Chat.IsSign(line.Sign));
    }
}
