/*
 * Turns rows of the text sheets into dungeon events by following their keys: an event's numbered
 * rows are read first, and the tags in them decide which longer keys are read for answers,
 * outcomes and rewards. Read walks the rows once while its helpers fill the same event, so the
 * outcomes of several answers lie in one flat list, divided by SubEventCounts. An empty text
 * counts as a missing row and ends a series.
 */
namespace FiveChairs.Game;

// How rows become events. Tags are read in English, so that no translation can change a rule.
public sealed partial class DungeonEventsContainer
{
    /// <summary>
    /// The order here decides, not that of the text: "[Gold][5][XP][3]" gives XP, which comes
    /// before Gold in this table. Text without any of the tags finds the default pair, so None has
    /// to stay the enum's zero.
    /// </summary>
    private static readonly (string Tag, DungeonRewardType Reward)[] Rewards =
    [
        ("[Heal]", DungeonRewardType.Heal), ("[HealEnergy]", DungeonRewardType.HealEnergy),
        ("[Damage]", DungeonRewardType.Damage), ("[DamageEnergy]", DungeonRewardType.DamageEnergy),
        ("[XP]", DungeonRewardType.XP), ("[Gold]", DungeonRewardType.Gold), ("[Item]", DungeonRewardType.Item),
        ("[ShowMap]", DungeonRewardType.ShowMap), ("[Battle]", DungeonRewardType.Battle), ("[Treasure]", DungeonRewardType.Item),
        ("[RemoveTraps]", DungeonRewardType.RemoveTraps), ("[ExitDungeon]", DungeonRewardType.ExitDungeon), ("[Trap]", DungeonRewardType.Trap),
    ];

    /// <summary>The first tag that occurs counts.</summary>
    public static DungeonRewardType GetEventType(string text) =>
        Array.Find(Rewards, reward => text.Contains(reward.Tag, StringComparison.Ordinal)).Reward;

    /// <summary>"[Gold][10]" is "Gold" and "10".</summary>
    public static string[] Pieces(string text) => text.Split(['[', ']'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>The monsters that a fight's text names.</summary>
    public static string[] FoesIn(string text) => Pieces(text.Replace("[Battle]", "", StringComparison.Ordinal));

    private static DungeonEvent Read(string id, string sheet) => Read(id, sheet, DRESource.DEC);

    private static DungeonEvent Read(string id, string sheet, DRESource source)
    {
        // GetEndEvent reads with this source even for the dungeon's own ends, and OwnEndEvent
        // changes it only afterwards. For other sources a "[Battle]" row is plain talk.
        var isEnd = source == DRESource.Quest;
        var read = new DungeonEvent(DungeonEventType.None)
        {
            Source = source,
            Sheet = sheet,
            Props = PropsOf(id, sheet),
            BattleChats = isEnd && Markup(id + "_BattleStart", sheet).Length > 0
                ? [Talk("_BattleStart"), Talk("_BattleHalfHP"), Talk("_BattleQuarterHP")]
                : null,
        };
        // Answers, a roll, chance and a fight each set the type anew, so the last such row names
        // the event, while outcomes of earlier ones stay in the lists.
        foreach (var key in Series(id + "_", sheet))
        {
            var text = Markup(key, sheet);
            if (text.Contains("[MultilineOption]", StringComparison.Ordinal))
                ReadOptions(read, DungeonEventType.MultilineOption, key);
            else if (text.Contains("[Option]", StringComparison.Ordinal))
                ReadOptions(read, DungeonEventType.Option, key);
            else if (text.Contains("[Roll]", StringComparison.Ordinal))
                ReadRoll(read, key, text);
            else if (text.Contains("[Random]", StringComparison.Ordinal))
                (read.Type, _) = (DungeonEventType.RandomRoll, AddOutcomes(read, key + "_"));
            else if (text.Contains("[RandomChat]", StringComparison.Ordinal))
                read.RandomizedEventChats.AddRange(Series(key + "_", sheet).Select(line => Script.Line(line, sheet)));
            else if (isEnd && text.Contains("[Battle]", StringComparison.Ordinal))
                ReadBattle(read, text);
            else
                read.EventChats.Add(Script.Line(key, sheet));
        }

        return read;

        // The row "_BattleStart" is only the switch for battle talk; the lines themselves begin at
        // "_BattleStart_1". A moment without lines gives an empty list.
        List<Chat> Talk(string moment) => [.. Series(id + moment + "_", sheet).Select(key => Script.Line(key, sheet))];
    }

    private static void ReadOptions(DungeonEvent read, DungeonEventType type, string key)
    {
        read.Type = type;
        // An answer and its count share an index, so both are added together, even for 0 outcomes.
        // With counts 2 and 3, the second answer's outcomes begin at index 2 of SubEvents.
        foreach (var option in Series(key + "_Option_", read.Sheet))
        {
            read.EventOptions.Add(option);
            read.SubEventCounts.Add(AddOutcomes(read, option + "_"));
        }
    }

    private static void ReadRoll(DungeonEvent read, string key, string text)
    {
        read.Type = DungeonEventType.Roll;
        // "[Roll][Strength][2]" leaves "Strength" and "2". The tag has to lead the text, since the
        // first piece is dropped whatever it is.
        read.EventOptions.AddRange(Pieces(text).Skip(1).Take(2));
        read.SubEventCounts.Add(AddOutcomes(read, key + "_Roll_Success_"));
        read.SubEventCounts.Add(AddOutcomes(read, key + "_Roll_Failed_"));
    }

    private static void ReadBattle(DungeonEvent read, string text)
    {
        read.Type = DungeonEventType.Battle;
        read.SubEvents.Add(new(DungeonSubEventType.Battle) { Attribute1 = text });
    }

    private static int AddOutcomes(DungeonEvent read, string prefix)
    {
        var before = read.SubEvents.Count;
        read.SubEvents.AddRange(Series(prefix, read.Sheet).Select(key => Outcome(key, read.Sheet)));
        return read.SubEvents.Count - before;
    }

    /// <summary>
    /// The reward stands in a row of its own, under the outcome's key with "_Reward". "[Gold][10]"
    /// gives "10" and an empty second attribute; a trap keeps its whole text, as it can have more
    /// values than two attributes hold.
    /// </summary>
    private static DungeonSubEvent Outcome(string key, string sheet)
    {
        var text = Markup(key + "_Reward", sheet);
        var reward = GetEventType(text);
        var pieces = Pieces(text);
        return new(DungeonSubEventType.DungeonEvent)
        {
            Chats = [Script.Line(key, sheet)],
            Reward = reward,
            Attribute1 = reward == DungeonRewardType.Trap ? text : pieces.ElementAtOrDefault(1) ?? "",
            Attribute2 = pieces.ElementAtOrDefault(2) ?? "",
        };
    }

    /// <summary>The numbered keys from 1 to the first gap.</summary>
    private static IEnumerable<string> Series(string prefix, string sheet)
    {
        for (var n = 1; Markup($"{prefix}{n}", sheet).Length > 0; n++)
            yield return $"{prefix}{n}";
    }

    private static string[] PropsOf(string key, string sheet) => Texts.Current.Column(key, sheet, PropColumn).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static string Markup(string key, string sheet) => Texts.Current.Neutral(key, sheet);
}
