/*
 * Reads the text sheets that hold spoken lines and yields a problem for each rule a line breaks.
 * AddTo registers Problems with a ContentCheck; Problems picks the sheets with a "speaker" column,
 * passes their keys one by one to LineProblems and the remark sheet as a whole to RemarkProblems.
 * These are lazy iterators, so no sheet is looked at before the result is enumerated.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace FiveChairs.Screens;

/// <summary>The rules that everything said at the table keeps.</summary>
/// <param name="hasSprite">Whether a picture of this name is drawn.</param>
public sealed partial class ChatCheck(string folder, TextFolder texts, Func<string, bool> hasSprite)
{
    private const string RemarkSheet = "Chat";
    private const int FewestLines = 3;

    // What happens in a dungeon's last room is told in the quest's texts, with tags of its own.
    private const string EndRoom = "_Endroom_";

    // A remark stands for four seconds at most.
    private const int LongestRemark = 90;

    // These are said by whoever comes first, so they can't have a voice of their own.
    private static readonly ChatCategory[] SpeakerlessCategories = [ChatCategory.AntiRageQuit, ChatCategory.GameOver];

    public ContentCheck AddTo(ContentCheck check) => check.Rule(Problems);

    public IEnumerable<ContentProblem> Problems()
    {
        // The loop below would pass over a missing sheet in silence, and the remark rules would
        // never run.
        if (texts.Sheet(RemarkSheet) is null)
            yield return new(Path.Combine(folder, RemarkSheet + ".csv"), 0, "not found; it holds the remarks at the table");
        foreach (var name in texts.SheetNames)
        {
            if (texts.Sheet(name) is not { } sheet || !sheet.Columns.Contains("speaker"))
                continue;
            // Frees this sheet from the tag rule only; the other rules still hold for it.
            var hasOwnTags = name == DungeonEventsContainer.Sheet;
            foreach (var key in sheet.Keys)
            {
                foreach (var problem in LineProblems(sheet, key, hasOwnTags))
                    yield return sheet.Problem(key, problem);
            }
            foreach (var problem in name == RemarkSheet ? RemarkProblems(sheet) : [])
                yield return new(Path.Combine(folder, name + ".csv"), 0, problem);
        }
    }

    private IEnumerable<string> LineProblems(TextSheet sheet, string key, bool hasOwnTags)
    {
        var speaker = sheet.Find(key, "speaker") ?? "";
        // Compared with the names exactly, so a wrong case or a number is reported, where
        // Enum.Parse would take the number.
        if (speaker.Length > 0 && !Enum.GetNames<Speaker>().Contains(speaker))
            yield return $"\"{key}\" is said by \"{speaker}\"; leave that empty for the game master, or name a {nameof(Speaker)}";
        // Looked up in lower case, so hasSprite must know pictures by lower-case names;
        // EmptySprite is compared as written.
        if (sheet.Find(key, "sprite") is { Length: > 0 } sprite && sprite != NPCScreen.EmptySprite && !hasSprite(sprite.ToLowerInvariant()))
            yield return $"\"{key}\" is said by \"{sprite}\", of whom there is no picture";
        var mood = sheet.Find(key, "mood") ?? "";
        if (mood.Length > 0 && DungeonMasterAnimationController.StringToMood(mood) is null)
            yield return $"\"{key}\" has the mood \"{mood}\", must be one of {string.Join(", ", Enum.GetNames<DungeonMasterAnimationController.DmMood>())}";
        var remark = sheet.Find(key, "remark") ?? "";
        if (remark.Length > 0 && !Enum.GetNames<ChatCategory>().Contains(remark))
            yield return $"\"{key}\" calls for the remark \"{remark}\", must be empty or a {nameof(ChatCategory)}";
        if (NumberedLine().Match(key) is { Success: true } line)
        {
            var (script, number) = (line.Groups[1].Value, int.Parse(line.Groups[2].Value, CultureInfo.InvariantCulture));
            // Before "X_3" comes "X_2", before "X_1" plain "X". The latter is demanded only of
            // fight scripts: "Orc_BattleStart_1" needs "Orc_BattleStart", while other scripts may
            // begin at 1.
            var before = number > 1 ? $"{script}_{number - 1}" : script;
            if ((number > 1 || FightScript().IsMatch(script)) && !sheet.Has(before))
                yield return $"\"{key}\" is never said without \"{before}\" before it";
        }

        foreach (var language in Language.All)
        {
            var text = sheet.Find(key, language.Column) ?? "";
            // UnknownTag stops at the first bad tag, so a line gets at most one such problem for
            // each language.
            if (!hasOwnTags && !Chat.IsSign(text) && !key.Contains(EndRoom, StringComparison.Ordinal) && UnknownTag(text) is { } tag)
                yield return $"\"{key}\" has \"{tag}\" for {language.Column}, which is no tag; one that makes the table act is the whole text of its line";
        }
    }

    private static string? UnknownTag(string text)
    {
        for (var at = text.IndexOf('['); at >= 0; at = text.IndexOf('[', at + 1))
        {
            // A bracket that is never closed takes the rest of the text with it: "Hi [b" gives
            // "[b".
            var tag = text[at..(text.IndexOf(']', at) is > 0 and var end ? end + 1 : text.Length)];
            if (Markup.TagAt(text, at) == 0 && Markup.IconAt(text, at) is null && !OptionListItem.IsIcon(tag) && tag != "[fakeoption]")
                return tag;
        }

        return null;
    }

    private static IEnumerable<string> RemarkProblems(TextSheet sheet)
    {
        HashSet<string> said = [];
        HashSet<string> keys = [];
        foreach (var category in Enum.GetValues<ChatCategory>().Where(static category => category != ChatCategory.None))
        {
            var lines = 0;
            // Counts up to the first gap: with 1, 2 and 4 there are 2 lines, and number 4, missing
            // from keys, is reported below as never said.
            while (sheet.Has($"Chat_{category}_{lines + 1}"))
                keys.Add($"Chat_{category}_{++lines}");
            if (lines < FewestLines)
                yield return $"{category} has {lines} lines, must have {FewestLines} or more, numbered from 1 without a gap";
        }

        foreach (var key in sheet.Keys)
        {
            // A "_PC" key is judged by the key without its ending: "Chat_GameOver_2_PC" needs
            // "Chat_GameOver_2". It doesn't count towards the fewest lines.
            if (!keys.Contains(key.EndsWith("_PC", StringComparison.Ordinal) ? key[..^3] : key))
                yield return $"\"{key}\" is never said: its occasion is unknown, or a number before it is missing";
            var text = sheet.Find(key, Language.English.Column) ?? "";
            // A missing text counts as empty, so from the second one on it is reported here as
            // well as for its length.
            if (!said.Add(text))
                yield return $"\"{key}\" repeats another line: {text}";
            if (text.Length is 0 or > LongestRemark)
                yield return string.Create(CultureInfo.InvariantCulture, $"\"{key}\" has {text.Length} letters, must have 1 to {LongestRemark}");
            // The underscore after the category keeps a longer category name with the same
            // beginning from matching.
            if (sheet.Find(key, "speaker") is { Length: > 0 } and not nameof(Speaker.Player)
                && SpeakerlessCategories.Any(category => key.StartsWith($"Chat_{category}_", StringComparison.Ordinal)))
                yield return $"\"{key}\" must be said by the game master or a Player";
        }
    }

    /// <summary>
    /// The first group is greedy, so only the last number is split off: "A_1_2" gives "A_1" and 2.
    /// "A_0" and "A_01" don't match.
    /// </summary>
    [GeneratedRegex(@"^(.+)_([1-9]\d*)$")]
    private static partial Regex NumberedLine();

    [GeneratedRegex("_Battle(?:Start|HalfHP|QuarterHP)$")]
    private static partial Regex FightScript();
}
