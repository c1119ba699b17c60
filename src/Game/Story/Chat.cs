namespace FiveChairs.Game;

/// <summary>One line that somebody says.</summary>
public sealed class Chat
{
    public string key { get; set; } = "";

    public string sheet { get; set; } = "";

    /// <summary>The occasion of a remark.</summary>
    public ChatCategory category { get; set; }

    public Speaker speaker { get; set; }

    /// <summary>The picture of somebody who isn't at the table.</summary>
    public string NPCSprite { get; set; } = "";

    /// <summary>Who of a group says it: a chair, or a monster's chat index; -1 for nobody in particular.</summary>
    public int index { get; set; } = -1;

    /// <summary>Part of a script: it waits until the player has read it.</summary>
    public bool callbackType { get; set; }

    /// <summary>In battle <see cref="index"/> counts the party in the order of turns.</summary>
    public bool indexFromInitiative { get; set; }

    public bool sayEvenIfDead { get; set; }

    /// <summary>What the game master's face shows before he says it.</summary>
    public DungeonMasterAnimationController.DmMood? mood { get; set; }

    public string Text => Texts.Current.Get(key, sheet);

    /// <summary>What a sheet notes beside a line; empty when it notes nothing.</summary>
    public static string Note(string key, string sheet, SpecialChatCode code) =>
        Texts.Current.Column(key, sheet, code.ToString().ToLowerInvariant());

    public Chat Clone() => (Chat)MemberwiseClone();

    public override string ToString() => $"{speaker}: {key}";
}
