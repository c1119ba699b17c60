namespace FiveChairs.Game;

/// <summary>Reads the numbered lines of a script from a text sheet, with what the sheet notes beside them.</summary>
public static class Script
{
    // What is said instead to a party that has been through it all before.
    private const string Again = "_again";

    // In an earlier round, or because it gave up the quest that had earned it five chairs.
    private static bool IsKnown => SaveManager.Campaign is { NewGamePlus: > 0 } or { FiveChairsQuest: not null };

    /// <summary>All lines below a key, up to the first missing number.</summary>
    public static List<Chat> Read(string header, string sheet, int first = 1)
    {
        var lines = new List<Chat>();
        for (var number = first; Texts.Current.Has($"{header}_{number}", sheet); number++)
            lines.Add(Line($"{header}_{number}", sheet));
        return lines;
    }

    public static Chat Line(string key, string sheet)
    {
        if (IsKnown && Texts.Current.Has(key + Again, sheet))
            key += Again;
        var speaker = Chat.StringToSpeaker(Chat.Note(key, sheet, SpecialChatCode.Speaker));
        var isOfFormation = speaker is >= Speaker.Monster1 and <= Speaker.Monster7;
        var own = speaker == Speaker.Player ? OwnWords(key, sheet) : null;
        return new()
        {
            Key = own?.Key ?? key,
            Sheet = sheet,
            Speaker = isOfFormation ? Speaker.Monster : speaker,
            Index = isOfFormation ? speaker - Speaker.Monster1 : own?.Chair ?? -1,
            NPCSprite = Chat.Note(key, sheet, SpecialChatCode.Sprite),
            Teleport = Chat.Note(key, sheet, SpecialChatCode.Teleport),
            Mood = DungeonMasterAnimationController.StringToMood(Chat.Note(key, sheet, SpecialChatCode.Mood)),
        };
    }

    // Some friends would put it differently. One of those at the table does.
    private static (string Key, int Chair)? OwnWords(string key, string sheet)
    {
        var able = new List<(string Key, int Chair)>();
        foreach (var member in Party.Current.Players.Values)
        {
            var own = $"{key}_{member.Name.Split('-')[^1].ToLowerInvariant()}";
            if (Texts.Current.Has(own, sheet))
                able.Add((own, member.SeatIndex));
        }

        return able.Count > 0 ? Dice.Looks.Pick(able) : null;
    }
}
