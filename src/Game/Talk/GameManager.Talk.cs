namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>A line of a script, with what its sheet notes beside it.</summary>
    /// <param name="chatIndex">Who of the speaker's group says it; -1 leaves that to the speaker.</param>
    public Chat GetChatEntry(string key, string sheet, Speaker speaker, bool useNpcSprite = false, bool useInitiative = false, int chatIndex = -1)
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

    /// <summary>Somebody teases the enemy, as part of the battle.</summary>
    public void ShowRandomTaunt()
    {
        if (TableState.Current is not { } master)
            return;
        var before = master.InBattleChat;
        master.InBattleChat = true;
        ITalk.Current?.RandomChat(ChatCategory.Taunt, 1);
        master.InBattleChat = before;
    }
}
