namespace FiveChairs.Screens;

/// <summary>The voice of the table: chats of the story, one line after another, and remarks now and then.</summary>
public sealed partial class ChatManager : Component, ITalk
{
    // Letters a second, and the bounds between which that lets a remark stand.
    private const float ReadingSpeed = 20;
    private const float ShortestRemark = 1.5f;
    private const float LongestRemark = 4;

    // Whoever arrives reads where he is before somebody's words lie over it.
    private const float DungeonNameSeconds = 2;

    private readonly Queue<(Chat Line, Talk Talk)> _chatQueue = [];
    private readonly List<Action> _whenQuiet = [];
    private Routine? _runner;
    private bool _goToNextChat;

    /// <summary>None in games where nobody talks, such as simulations.</summary>
    public static ChatManager? Instance => Scene.Current.Find<ChatManager>();

    public bool IsInChat
    {
        get;
        set
        {
            field = value;
            MasterManager.Instance?.IsAvailable = !value;
        }
    }

    public bool IsStoryAhead => IsInChat || _chatQueue.Count > 0;

    public bool IsAnybodyTalking => ChatBalloon.Shown is not null;

    public override void Wake()
    {
        Scene.Current.Provide(this);
        Scene.Current.Provide<ITalk>(this);
    }

    public override void Destroyed()
    {
        Scene.Current.Withdraw(this);
        Scene.Current.Withdraw<ITalk>(this);
    }

    public Talk AddChat(IReadOnlyList<Chat> lines, IChatOwner? owner = null)
    {
        var talk = new Talk(owner, lines.Count);
        foreach (var line in lines)
        {
            line.CallbackType = true;
            _chatQueue.Enqueue((line, talk));
        }

        // It may end at once, and whoever is told of it may have begun the next.
        if (_runner is not { IsDone: false } && Run(PlayQueue()) is { IsDone: false } runner)
            _runner = runner;
        return talk;
    }

    public void AddChat(IReadOnlyList<Chat> chats, Action ended)
    {
        _whenQuiet.Add(ended);
        AddChat(chats);
    }

    /// <summary>Whether any of these lines waits to be said.</summary>
    public bool HasChat(IEnumerable<Chat> lines) => lines.Any(line => _chatQueue.Any(queued => queued.Line == line));

    /// <summary>Whether whoever said this has another line that waits.</summary>
    public bool HasMoreFrom(Chat said) => _chatQueue.Any(queued => queued.Line.Speaker == said.Speaker && queued.Line.NPCSprite == said.NPCSprite);

    /// <summary>The player read on: a line that is still being written stands there whole, a whole one gives way to the next.</summary>
    public void GoToNextChat()
    {
        if (ChatBalloon.Shown is { IsWriting: true } balloon)
            balloon.Finish();
        else
            _goToNextChat = true;
    }

    /// <summary>Drops all lines that wait.</summary>
    public void ClearChats()
    {
        foreach (var (_, talk) in _chatQueue)
            talk.Left = 0;
        _chatQueue.Clear();
    }

    /// <summary>Breaks off all talk. The balloon stays; see <see cref="AbortTalk"/>.</summary>
    public void ClearAll()
    {
        ClearChats();
        _current?.Left = 0;
        IsInChat = false;
        ComeToRest();
        StopAll(); // last: one of its own routines may have asked
    }

    public void Abort() => AbortTalk();

    public void SendGuestsAway() => NPCScreen.Instance?.Close();

    /// <summary>Breaks off all talk and takes away everything that belongs to it.</summary>
    public static void AbortTalk()
    {
        var root = Scene.Current.Root;
        root.Child(ChatBalloon.ObjectName)?.DestroyNow();
        root.Child(ChatBalloonOption.ObjectName)?.DestroyNow();
        Screens.GoToNextChat.Show(false);
        DungeonMasterAnimationController.Instance?.ChangeMoodToDefault();
        NPCScreen.Instance?.Close();
        Instance?.ClearAll();
    }

    // A battle that waited for the end of a talk must not hang when it is broken off.
    private void ComeToRest()
    {
        var waiting = _whenQuiet.ToList();
        _whenQuiet.Clear();
        waiting.ForEach(static ended => ended());
    }
}
