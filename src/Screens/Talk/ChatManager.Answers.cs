namespace FiveChairs.Screens;

// What the party has to answer.
public sealed partial class ChatManager
{
    public bool IsChoosing => Scene.Current.Find<ChatBalloonOption>() is not null;

    public AsyncValue<int> Choose(Func<IReadOnlyList<string>> answers, Chat? question, int firstAnswer = 0)
    {
        var answer = new AsyncValue<int>();
        ChatBalloonOption.Create(answers, DoNotUseForQuesting: true, fakeoptions: false, question, firstAnswer).Asked = answer;
        return answer;
    }

    public void AskForQuest(Func<IReadOnlyList<string>> answers, bool isFake, Chat? question) =>
        ChatBalloonOption.Create(answers, DoNotUseForQuesting: false, isFake, question);
}
