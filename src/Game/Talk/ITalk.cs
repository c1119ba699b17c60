namespace FiveChairs.Game;

/// <summary>The voice of the table: chats of the story, one line after another, and remarks now and then.</summary>
public interface ITalk
{
    /// <summary>Where the party's answers stand.</summary>
    const string AnswersPanel = "Panel-ChatBalloonOption(Clone)";

    /// <summary>None in games where nobody talks, such as simulations.</summary>
    static ITalk? Current => Scene.Current.Find<ITalk>();

    /// <summary>A chat of the story plays; the game master's menu waits meanwhile.</summary>
    bool IsInChat { get; }

    /// <summary>The story goes on: it is being told, or waits for a remark to end.</summary>
    bool IsStoryAhead { get; }

    /// <summary>The party has to give an answer.</summary>
    bool IsChoosing { get; }

    /// <summary>Words stand over the table, of the story or a remark.</summary>
    bool IsAnybodyTalking { get; }

    /// <summary>Has these lines said after those that wait already. The owner goes on when its own are over; anyone can wait for the answer.</summary>
    Talk AddChat(IReadOnlyList<Chat> lines, IChatOwner? owner = null);

    /// <summary>The same for a battle, which goes on when nobody talks any more.</summary>
    void AddChat(IReadOnlyList<Chat> chats, Action ended);

    /// <summary>Perhaps a remark, never one that was made lately.</summary>
    void RandomChat(ChatCategory category, float probability, int index = -1);

    void ShowRandomChat(ChatCategory category);

    /// <summary>Somewhere else an occasion begins anew once all its remarks were heard, and not before.</summary>
    void RenewRemarks();

    /// <summary>Breaks off all talk and takes away everything that belongs to it.</summary>
    void Abort();

    /// <summary>Whoever isn't of the table leaves.</summary>
    void SendGuestsAway();

    /// <summary>Lets the party answer. The question stays in sight until it does.</summary>
    /// <param name="answers">Asked again when the player chooses another language.</param>
    /// <param name="firstAnswer">The one in focus at first: what can't be taken back isn't chosen by a key too many.</param>
    /// <returns>The number of the answer; -1 when the talk was broken off.</returns>
    AsyncValue<int> Choose(Func<IReadOnlyList<string>> answers, Chat? question, int firstAnswer = 0);

    /// <summary>The same for the current quest, which goes on by itself.</summary>
    /// <param name="isFake">It ends in the same way whatever is chosen.</param>
    /// <param name="talk">What was said before; its last line asks.</param>
    void AskForQuest(Func<IReadOnlyList<string>> answers, bool isFake, IReadOnlyList<Chat> talk);
}
