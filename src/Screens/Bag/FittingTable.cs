using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What a thing would change for somebody: each number with its name, as it is and as it would be, gains first.</summary>
/// <param name="hasDifference">Else what it would be is coloured.</param>
public sealed class FittingTable(float width, int most, bool hasDifference) : Component
{
    public const float RowHeight = 14;

    /// <summary>Of what would be; what is stands left of it.</summary>
    public const float ThenWidth = 43;

    private const float IconSide = 13;
    private const float ChipWidth = 38;
    private const float ChipRoom = ChipWidth + 4;
    private const float NowWidth = 43;
    private const float RestIconSide = 11;
    private const float RestGap = 6;
    private const float RestDots = 8;
    private const float NameMargin = 19;
    private const string Star = "stat_special";

    private sealed record StatLine(string Sign, string Name, string Now, string Then, StatChange Change)
    {
        /// <summary>How much of what there is it changes.</summary>
        public float Weight { get; init; }
    }

    public bool IsEmpty { get; private set; } = true;

    /// <summary>Nobody, or nothing to wear, empties it.</summary>
    public void Show(Item? item, PlayerCharacter? member, ItemComparison? comparison)
    {
        Object.DestroyAllChildren();
        IsEmpty = true;
        if (item is null || member is null || comparison is null)
            return;
        List<StatLine> lines = [.. LinesOf(item, member, comparison).OrderByDescending(static line => line.Change.Sign)];
        IsEmpty = lines.Count == 0;
        var rows = Choose(lines, most);
        var isHigh = rows.Exists(NeedsTwo);
        if (isHigh)
            rows = Choose(lines, most - 1);
        var height = 0;
        foreach (var line in rows)
        {
            var isTwo = isHigh && NeedsTwo(line);
            AddRow(line, height, isTwo);
            height += isTwo ? 2 : 1;
            isHigh &= !isTwo; // there is room for one of them
        }

        if (lines.Except(rows).ToList() is { Count: > 0 } rest)
            AddRest(rest, height);

        // A name beside numbers only gets them where a row is free.
        bool NeedsTwo(StatLine line) => IsLong(line) && (line.Then.Length == 0 || lines.Count < most);
    }

    /// <summary>What gets a row; the last one is for the rest.</summary>
    private static List<StatLine> Choose(List<StatLine> lines, int most)
    {
        if (lines.Count <= most)
            return lines;
        var rows = lines[..(most - 1)];
        // Never among the rest: the worst loss, and a gain without a number, whose sign alone would say nothing.
        StatLine?[] important =
        [
            lines.Where(static line => line.Change.Sign < 0).MaxBy(static line => line.Weight),
            lines.Find(static line => line.Change is { Sign: > 0, Text: "" }),
        ];
        foreach (var line in important.OfType<StatLine>().Except(rows))
            rows[rows.FindLastIndex(row => !important.Contains(row))] = line;
        return [.. rows.OrderByDescending(static line => line.Change.Sign)];
    }

    // Its name is cut off in one row.
    private bool IsLong(StatLine line)
    {
        var room = width - NameMargin;
        if (HasChip(line))
            room -= ChipRoom;
        if (line.Then.Length > 0)
            room -= ThenWidth + new Line().Measure(line.Now) + 3;
        return new Line { FontSize = TextLayout.SmallestFontSize }.Measure(line.Name) > room;
    }

    private bool HasChip(StatLine line) => hasDifference && line.Change.Text.Length > 0;

    private static IEnumerable<StatLine> LinesOf(Item item, PlayerCharacter member, ItemComparison comparison)
    {
        foreach (var change in Fitting.Of(item, member, comparison.Index))
        {
            yield return new(
                change.Sign,
                Texts.Current.Get("CharacterStats_Title_" + change.Stat),
                Number(change.Now, change.IsShare, change.Least?.Now),
                Number(change.Then, change.IsShare, change.Least?.Then),
                StatChange.Of(change))
            {
                Weight = MathF.Abs(change.Change) / Math.Max(1, change.Now),
            };
        }

        foreach (var line in ItemStatsDisplay.AllLinesOf(item, comparison))
        {
            var attribute = line.SourceAttribute ?? line.Lost;
            if (attribute is not null && (attribute.Type == ItemAttributeType.BonusToRacialAttribute || Fitting.StatOf(attribute.Type, member) is not null))
                continue; // the numbers say it
            var change = line.Change ?? new(1, "");
            if (change.Sign == 0)
                continue;
            // What has a number is told like those of the sheet, unless its words say where it ends.
            if (change.Text.Length == 0 || attribute is null || line.SourceAttribute is { HasEnd: true })
            {
                yield return new(line.SpriteName, line.SourceAttribute is { } source ? item.TextOf(source) : line.LabelText, "", "", change);
                continue;
            }

            var (now, then) = comparison.TotalsLike(attribute, item);
            yield return new(line.SpriteName, attribute.NameAlone, Worth(now), Worth(then), change);
        }
    }

    private static string Worth(ItemAttribute? attribute) => attribute is null ? "0" : ItemStatsDisplay.NumberOf(attribute).TrimStart('+');

    private static string Number(int number, bool isShare, int? least) =>
        Share((least is { } low && low != number ? $"{NumberText.Of(low)}-" : "") + NumberText.Of(number), isShare);

    private static string Share(string number, bool isShare) => isShare ? Texts.Current.Language.Percent(number) : number;

    private void AddRow(StatLine line, int row, bool isHigh)
    {
        var box = new SceneObject("Change") { Position = new(0, -(row + (isHigh ? 0.5f : 0)) * RowHeight) };
        Object.Add(box);
        var isLoss = line.Change.Sign < 0;
        var right = width / 2;
        box.Add(new Sprite(line.Sign, new(IconSide)) { Position = new(-right + 7, 0), Depth = 2 });
        if (HasChip(line))
        {
            box.Add(line.Change.Chip(ChipWidth, 12.5f)).Position = new(right - (ChipWidth / 2), 0);
            right -= ChipRoom;
        }

        var taken = 0f;
        if (line.Then.Length > 0)
        {
            var then = Write(box, hasDifference ? line.Then : $"→ {line.Then}", right, ThenWidth, isRight: true);
            if (!hasDifference && line.Change.Sign != 0)
                then.Colour = isLoss ? Skin.Bad : Skin.Good;
            var now = Write(box, line.Now, right - ThenWidth, NowWidth, isRight: true);
            now.Colour = Skin.SoftInk;
            taken = ThenWidth + now.PrintedSize.X + 3;
        }

        var name = Write(box, line.Name, (-width / 2) + 17, right + (width / 2) - NameMargin - taken, isRight: false);
        name.Colour = isLoss ? Skin.Bad : Skin.Ink;
        if (isHigh)
            (name.MaxLines, name.Size) = (2, name.Size with { Y = (2 * RowHeight) - 2 });
        if (name.Fits)
            return;
        (name.Fit, name.FontSize) = (TextFit.Ellipsis, TextLayout.SmallestFontSize);
        box.Attach(new HitBox(new Vector2(width, RowHeight)) { Depth = 3 });
        box.Attach(new Hint(() => ("", line.Name)));
    }

    // In one row, with their names where these have room; else only the star is named, which stands for many things.
    // Whoever rests the pointer there reads them all.
    private void AddRest(List<StatLine> rest, int row)
    {
        var (x, end) = ((-width / 2) + 1, width / 2);
        var height = -row * RowHeight;
        var letters = new Line { FontSize = Skin.SmallText };
        Func<StatLine, string>[] tellings = [NameAndChange, static line => line.Sign == Star ? NameAndChange(line) : line.Change.Text];
        var tell = Array.Find(tellings, tell => rest.Sum(line => RestIconSide + 1 + letters.Measure(tell(line)) + RestGap) - RestGap <= width);
        if (tell is null) // what takes most room is left out
            (tell, rest) = (tellings[^1], [.. rest.OrderBy(line => letters.Measure(tellings[^1](line)))]);
        for (var i = 0; i < rest.Count; i++)
        {
            var text = tell(rest[i]);
            var room = letters.Measure(text);
            if (x + RestIconSide + room > end - (i < rest.Count - 1 ? RestDots : 0))
            {
                Write(Object, "…", x, RestDots, isRight: false).Position = new(x, height);
                break;
            }

            Object.Add(new Sprite(rest[i].Sign, new(RestIconSide)) { Position = new(x + (RestIconSide / 2), height), Depth = 2 });
            var colour = rest[i].Change.Sign switch { > 0 => Skin.Good, < 0 => Skin.Bad, _ => Skin.SoftInk };
            Object.Add(new Line
            {
                Text = text, FontSize = Skin.SmallText, Colour = colour,
                Pivot = new(0, 0.5f), Position = new(x + RestIconSide + 1, height), Depth = 2,
            });
            x += RestIconSide + room + RestGap;
        }

        var area = new HitBox(new Vector2(width, RowHeight)) { Depth = 3 };
        var hint = new Hint(() => ("", string.Join('\n', rest.Select(NameAndChange))));
        Object.Add(new SceneObject("Rest", area, hint) { Position = new(0, height) });
    }

    private static string NameAndChange(StatLine line) => $"{line.Name} {line.Change.Text}".Trim();

    private static Line Write(SceneObject box, string text, float x, float room, bool isRight) =>
        box.Add(new Line { Text = text, Pivot = new(isRight ? 1 : 0, 0.5f), Position = new(x, 0), Size = new(room, RowHeight - 2), Depth = 2 });
}
