namespace FiveChairs.Screens;

// The table of remarks, and who can make them.
public sealed partial class ChatManager
{
    private const string ChatSheet = "Chat";

    private Dictionary<ChatCategory, List<Chat>>? _chatMap;

    /// <summary>The remarks of each occasion that can still be made.</summary>
    public IReadOnlyDictionary<ChatCategory, List<Chat>> ChatMap => _chatMap ??= CreateChatMap();

    /// <summary>What was remarked at this place.</summary>
    public List<string> UsedChatsInCurrentScene { get; } = [];

    public override void Activated() => Journey.Current.PlaceChanged += Refresh;

    public override void Deactivated() => Journey.Current.PlaceChanged -= Refresh;

    /// <summary>Whether somebody at the table can say a speaker's lines.</summary>
    /// <param name="index">The chair of the one who is meant, or -1.</param>
    public static bool CheckIfPlayer(Speaker speaker, out int index)
    {
        index = speaker switch
        {
            // By the name that is the same in all languages.
            >= Speaker.Bookworm and <= Speaker.Surfer => ChairOf(speaker.ToString()),
            >= Speaker.Paladin => Party.Current.PlayersHasClass(speaker.ToString()),
            _ => -1,
        };
        index = Math.Max(-1, index);
        return index >= 0 || speaker is Speaker.Master or Speaker.Player;
    }

    public static bool CheckIfPlayer(Speaker speaker) => CheckIfPlayer(speaker, out _);

    public void RenewRemarks()
    {
        if (_chatMap is null)
            return;
        foreach (var (category, lines) in _chatMap)
        {
            lines.RemoveAll(line => UsedChatsInCurrentScene.Contains(line.Text));
            if (lines.Exists(static line => HasVoice(line.Speaker)))
                continue;
            lines.Clear();
            lines.AddRange(Lines(category));
            if (UsedChatsInCurrentScene.FindLast(text => lines.Exists(line => line.Text == text)) is { } latest && lines.Count > 1)
                lines.RemoveAll(line => line.Text == latest); // nothing is said twice running
        }

        UsedChatsInCurrentScene.Clear();
    }

    /// <summary>The numbered lines of an occasion, from 1 to the first gap.</summary>
    internal static IEnumerable<Chat> Lines(ChatCategory category)
    {
        var texts = Texts.Current;
        for (var n = 1; texts.Has($"Chat_{category}_{n}", ChatSheet); n++)
        {
            var key = $"Chat_{category}_{n}";
            yield return new()
            {
                Key = texts.Has(key + "_PC", ChatSheet) ? key + "_PC" : key,
                Sheet = ChatSheet,
                Category = category,
                Speaker = Chat.StringToSpeaker(Chat.Note(key, ChatSheet, SpecialChatCode.Speaker)),
            };
        }
    }

    // Back in the menu the evening is over; the next one begins with all remarks.
    private void Refresh(Place place)
    {
        RenewRemarks();
        if (place.Name == Journey.MenuPlace)
            _chatMap = null;
    }

    // Anyone can say what belongs to no person or class.
    private static bool HasVoice(Speaker speaker) => speaker < Speaker.Bookworm || CheckIfPlayer(speaker);

    private static int ChairOf(string person) =>
        Party.Current.Players.Values.FirstOrDefault(member => member.Name.Contains(person, StringComparison.Ordinal))?.SeatIndex ?? -1;

    private static Dictionary<ChatCategory, List<Chat>> CreateChatMap() => Enum.GetValues<ChatCategory>()
        .Where(static category => category != ChatCategory.None)
        .ToDictionary(static category => category, static category => Lines(category).ToList());
}
