/*
 * Checks the English texts of dungeons against the monsters, items, conditions and pictures they
 * name, and reports what doesn't match. AddTo registers a single rule: it sends each row of the
 * sheets through RowProblems and then adds SheetProblems, which looks at the sheet "Dungeons"
 * alone. An empty result means that all is in order. Texts are taken apart by
 * DungeonEventsContainer.Pieces, so the patterns here have to change together with the way the
 * game reads those pieces.
 */
using System.Text.RegularExpressions;

namespace FiveChairs.Game;

/// <summary>The rules that dungeons keep in content: what their texts name exists.</summary>
public sealed partial class DungeonCheck(ContentFolder content, TextFolder texts, Func<string, bool> hasSprite)
{
    private const int LongestLine = 90;

    // Without these the game master would have nothing to say.
    private static readonly string[] StockLines = ["EmptyRoom_1", "NextEvent_1", "MoveUp_1", "MoveDown_1", "BossRoom_1", "TrapRemoved_1"];

    /// <summary>
    /// A row without English text is checked as an empty one. The problems carry 0 as their number,
    /// so each message has to name its key.
    /// </summary>
    public ContentCheck AddTo(ContentCheck check) => check
        .Rule(() => texts.SheetNames.Select(texts.Sheet).OfType<TextSheet>().SelectMany(static sheet => sheet.Keys.Select(key => (Sheet: sheet, Key: key)))
            .SelectMany(row => RowProblems(row.Key, row.Sheet.Find(row.Key, Language.English.Column) ?? "")).Concat(SheetProblems())
            .Select(static problem => new ContentProblem("texts", 0, problem)));

    private IEnumerable<string> SheetProblems()
    {
        if (texts.Sheet(DungeonEventsContainer.Sheet) is not { } sheet)
            return ["there is no sheet \"Dungeons\""];
        var missing = StockLines.Where(key => !sheet.Has(key)).Select(static key => $"the sheet \"Dungeons\" lacks \"{key}\"");
        var props = sheet.Keys.Where(static key => EventKey().IsMatch(key))
            .SelectMany(key => PropProblems(key, sheet.Find(key, DungeonEventsContainer.PropColumn) ?? ""));
        // Only what stands before the first "[choice" is counted. A line of 90 letters passes, one
        // of 91 is reported.
        var longLines = sheet.Keys.Where(key => sheet.Find(key, Language.English.Column) is { } text && text.Split("[choice")[0].Length > LongestLine)
            .Select(static key => $"\"{key}\" has more than {LongestLine} letters");
        return missing.Concat(props).Concat(longLines);
    }

    /// <summary>
    /// The column holds one or more picture names with a space between them, and each is asked for
    /// by itself.
    /// </summary>
    private IEnumerable<string> PropProblems(string key, string props)
    {
        if (props.Length == 0)
            return [$"\"{key}\" has nothing in the column \"{DungeonEventsContainer.PropColumn}\"; name the picture that stands on the table"];
        return props.Split(' ').Where(picture => !hasSprite(picture)).Select(picture => $"\"{key}\" shows \"{picture}\", which isn't drawn");
    }

    /// <summary>
    /// Finds the row of the event itself: "Trap_12" matches, "Trap_12_Reward" doesn't.
    /// </summary>
    [GeneratedRegex(@"^(DungeonEvent|Trap|Battle|Treasure)_\d+$")]
    private static partial Regex EventKey();

    /// <summary>
    /// Open at the front, so "DungeonEvent_3_1_Reward" matches. A key without a number before
    /// "_Reward" doesn't.
    /// </summary>
    [GeneratedRegex(@"_\d+_Reward$")]
    private static partial Regex OutcomeKey();

    private IEnumerable<string> RowProblems(string key, string text)
    {
        if (text.StartsWith("[Roll]", StringComparison.Ordinal))
        {
            // Exactly three pieces are wanted, the last a number above 0: "[Roll][Mind][1]" is
            // complete, "[Roll][Mind]" and "[Roll][Mind][0]" are not.
            var isComplete = DungeonEventsContainer.Pieces(text)
                is [_, nameof(AttributeRollType.Body) or nameof(AttributeRollType.Mind) or nameof(AttributeRollType.Senses), var needed]
                && int.TryParse(needed, out var count) && count > 0;
            return isComplete ? [] : [$"\"{key}\" is \"{text}\"; name the attribute and how many must succeed, as in \"[Roll][Mind][1]\""];
        }

        var isRule = key.EndsWith("_Reward", StringComparison.Ordinal)
            || key.EndsWith("_Attributes", StringComparison.Ordinal)
            || key.Contains("_Endroom_", StringComparison.Ordinal);
        // Text that doesn't begin with a bracket is taken as plain words, in which there is
        // nothing to look up.
        if (!isRule || !text.StartsWith('['))
            return [];
        var pieces = DungeonEventsContainer.Pieces(text);
        var isTrap = key.StartsWith("Trap_", StringComparison.Ordinal);
        // The order of the cases counts. RandomBattle comes first, or it would be looked up as a
        // monster. Numbers among monsters are skipped, so Battle, Wolf, 2 asks only for "Wolf"; a
        // number in place of a treasure's item is skipped too, as GiveTreasure draws at random for
        // it. A condition is the fourth piece after "Trap", but the third in a "Trap_" row that
        // leaves that word out.
        IEnumerable<(string Kind, string Name)> named = pieces switch
        {
            ["Battle", "RandomBattle", ..] or ["RandomBattle"] => [],
            ["Battle", .. var monsters] => monsters.Where(static name => !int.TryParse(name, out _)).Select(static name => ("monsters", name)),
            ["Item", var item, ..] => [("items", item)],
            ["Treasure", "Item", var item, ..] when !int.TryParse(item, out _) => [("items", item)],
            ["Trap", _, _, var condition, ..] => [("conditions", condition)],
            [_, _, var condition, ..] when isTrap => [("conditions", condition)],
            ["Trap", ..] => [("conditions", "")],
            _ => [],
        };
        // Treasure rows need a kind and something after it, as GiveTreasure reads the third piece.
        // Other rows are judged only if OutcomeKey matches, by whether GetEventType finds a reward
        // in them.
        var givesNothing = key.StartsWith("Treasure_", StringComparison.Ordinal) ? pieces is not ["Treasure", "Item" or "Gold", _, ..]
            : OutcomeKey().IsMatch(key) && DungeonEventsContainer.GetEventType(text) == DungeonRewardType.None;
        return named.Where(thing => !Exists(thing.Kind, thing.Name)).Select(thing => $"\"{key}\" names \"{thing.Name}\", which is not in content/{thing.Kind}")
            .Concat(givesNothing ? [$"\"{key}\" gives nothing: \"{text}\""] : []);
    }

    /// <summary>
    /// Names must match to the letter, capitals included. Any kind but the first two is looked up
    /// among the items.
    /// </summary>
    private bool Exists(string kind, string name) => kind switch
    {
        "monsters" => content.Load<MonsterCharacter>(kind).Any(thing => thing.Name == name),
        "conditions" => content.Load<Condition>(kind).Any(thing => thing.Name == name),
        _ => content.Load<Item>(kind).Any(thing => thing.Name == name),
    };
}
