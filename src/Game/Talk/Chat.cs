namespace FiveChairs.Game;

/// <summary>One line that somebody says.</summary>
public sealed class Chat
{
    /// <summary>A sign: everybody gets up, at the table and in the tavern.</summary>
    public const string RaisesAll = "[ResurrectAll]";

    // Lines that nobody says: they make the table do something.
    private static readonly HashSet<string> Signs =
    [
        "[Hide]", "[Show]", "[highlight-handbook]", "[highlight-attack]", "[highlight-escape]", "[highlight-consumable]",
        "[hlEnchanterBtn]", "[hlMapBtn]", "[hlSearchBtn]", "[hlStashBtn]", RaisesAll, "[ClashOfEditions]", "[Shake]",
    ];

    public string Key { get; set; } = "";

    public string Sheet { get; set; } = "";

    /// <summary>The occasion of a remark.</summary>
    public ChatCategory Category { get; set; }

    public Speaker Speaker { get; set; }

    /// <summary>The picture of somebody who isn't at the table.</summary>
    public string NPCSprite { get; set; } = "";

    /// <summary>Who of a group says it: a chair, or a monster's chat index; -1 for nobody in particular.</summary>
    public int Index { get; set; } = -1;

    /// <summary>Part of a script: it waits until the player has read it.</summary>
    public bool CallbackType { get; set; }

    /// <summary>In battle <see cref="Index"/> counts the party in the order of turns.</summary>
    public bool IndexFromInitiative { get; set; }

    public bool SayEvenIfDead { get; set; }

    /// <summary>Where the party stands once it was said; empty for where it is.</summary>
    public string Teleport { get; set; } = "";

    /// <summary>What the game master's face shows before he says it.</summary>
    public DungeonMasterAnimationController.DmMood? Mood { get; set; }

    public string Text => Texts.Current.Get(Key, Sheet);

    /// <summary>Somebody goes by this in a single line.</summary>
    public string? OtherName => Texts.Current.Has($"{Key}_Name", Sheet) ? Texts.Current.Get($"{Key}_Name", Sheet) : null;

    /// <summary>What makes the table act in place of words, in whatever language they are said.</summary>
    public string Sign => Texts.Current.Neutral(Key, Sheet);

    /// <summary>A line of a script, with what its sheet notes beside it.</summary>
    /// <param name="chatIndex">Who of the speaker's group says it; -1 leaves that to the speaker.</param>
    public static Chat GetChatEntry(string key, string sheet, Speaker speaker, bool useNpcSprite = false, bool useInitiative = false, int chatIndex = -1)
    {
        var (group, index) = speaker switch
        {
            >= Speaker.Monster1 and <= Speaker.Monster7 => (Speaker.Monster, speaker - Speaker.Monster1),
            >= Speaker.Player1 and <= Speaker.Player5 => (Speaker.Player, speaker - Speaker.Player1),
            _ => (speaker, 0),
        };
        return new()
        {
            Key = key,
            Sheet = sheet,
            Speaker = group,
            Index = chatIndex >= 0 ? chatIndex : index,
            NPCSprite = useNpcSprite ? Chat.Note(key, sheet, SpecialChatCode.Sprite) : "",
            IndexFromInitiative = useInitiative,
            Mood = DungeonMasterAnimationController.StringToMood(Chat.Note(key, sheet, SpecialChatCode.Mood)),
        };
    }

    /// <summary>What a sheet notes beside a line; empty when it notes nothing.</summary>
    public static string Note(string key, string sheet, SpecialChatCode code) =>
        Texts.Current.Column(key, sheet, code.ToString().ToLowerInvariant());

    /// <summary>Whether a line's whole text is such a sign.</summary>
    public static bool IsSign(string text) => Signs.Contains(text);

    /// <summary>The game master for a name that isn't exactly a speaker's.</summary>
    public static Speaker StringToSpeaker(string name) =>
        Enum.GetNames<Speaker>().Contains(name) ? Enum.Parse<Speaker>(name) : Speaker.Master;

    public Chat Clone() => (Chat)MemberwiseClone();

    public override string ToString() => $"{Speaker}: {Key}";
}
