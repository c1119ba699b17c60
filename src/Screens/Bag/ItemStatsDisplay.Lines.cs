namespace FiveChairs.Screens;

// What a thing gives, line by line.
public sealed partial class ItemStatsDisplay
{
    private const float IconSide = 13;
    private const float ChipHeight = 13;
    private const float Border = 7; // of the page, which a letter may touch

    // Lower, and signs and numbers would touch.
    private const float LeastRowHeight = 10;

    // When there is no room for words, the sign and the number say it.
    private static readonly ItemAttributeType[] AllowValueOnly =
    [
        ItemAttributeType.Damage, ItemAttributeType.ExtraMp, ItemAttributeType.ExtraHP, ItemAttributeType.ResistDamage, ItemAttributeType.Initiative,
        ItemAttributeType.Critical, ItemAttributeType.CriticalPercentage,
    ];

    /// <summary>As on character sheets, but the heart is left to what heals.</summary>
    public static string SignOf(ItemAttributeType type) => type == ItemAttributeType.DealDamage ? "stat_damage" : ItemAttribute.GetSprite(type);

    /// <summary>All that it gives, in one line. Charms and scrolls only promise something: a charm's stone one thing a line, for each is a sentence.</summary>
    public static string EffectOf(Item item)
    {
        if (item.InShort is { Length: > 0 } effect)
            return effect;
        var lines = AllLinesOf(item, comparison: null).Select(static line => line.LabelText);
        return item is CharmStone ? string.Join('\n', lines) : Helper.Listed(lines);
    }

    /// <summary>All that it gives, and what would be lost against the things worn.</summary>
    public static List<StatHelper> AllLinesOf(Item item, ItemComparison? comparison)
    {
        List<StatHelper> lines = [];
        foreach (var attribute in item.MergedAttributes)
        {
            if (!IsWorthALine(attribute))
                continue;
            var ailment = attribute.Type == ItemAttributeType.CauseCondition && item.PassiveConditions is [{ Condition: { } only }] ? only : null;
            lines.Add(new()
            {
                SpriteName = ailment?.Sprite ?? SignOf(attribute.Type),
                LabelText = item.CanAttackBackRow ? attribute.ShortDescription : item.TextOf(attribute),
                IsNegative = ItemComparison.IsBurden(attribute),
                SourceAttribute = attribute,
                Bare = AllowValueOnly.Contains(attribute.Type) ? NumberOf(attribute) : null,
                Change = comparison?.ChangeOf(attribute),
            });
        }

        AddAilments(lines, "Item_OnCritical", [.. item.CriticalConditions.Select(condition => (condition, item.CriticalLevel))]);
        if (item.ItemType != ItemType.Usable)
        {
            var ailing = item.PassiveConditions.Where(static entry => entry.Condition is not null);
            AddAilments(lines, "Item_OnHit", [.. ailing.Select(static entry => (entry.Condition!, entry.Level))]);
        }

        string[] texts = [item.CureDescription, item.TimeDescription, item.IsInstrument ? Texts.Current.Get("Item_Instrument") : "", SeasonOf(item)];
        foreach (var text in texts.Where(static text => text.Length > 0))
            lines.Add(new() { SpriteName = "stat_special", LabelText = text });
        AddPromises(lines, item);
        foreach (var (attribute, change) in comparison?.Lost(item) ?? [])
        {
            lines.Add(new()
            {
                SpriteName = ItemAttribute.GetSprite(attribute.Type),
                LabelText = attribute.NameAlone,
                IsNegative = change.Sign < 0,
                Lost = attribute,
                Change = change,
            });
        }

        return lines;
    }

    // Who buys it in winter is to know it, too.
    private static string SeasonOf(Item item) => item switch
    {
        { IsResting: true } => Texts.Current.Get("Item_Rests"),
        { SeasonalEvent.Length: > 0 } => Texts.Current.Get("Item_Season"),
        _ => "",
    };

    // Not every hit brings them: the line says which.
    private static void AddAilments(List<StatHelper> lines, string key, List<(Condition Condition, int Level)> ailments)
    {
        if (ailments is not [var (first, _), ..])
            return;
        var names = Helper.Listed(ailments.Select(static ailment => ailment.Condition.NameWithPain(ailment.Level)));
        lines.Add(new() { SpriteName = first.Sprite, LabelText = Texts.Current.Get(key, parameters: names), Bare = names, PreferRight = true });
    }

    // The member's own numbers, with all that follows from what the thing gives, or what comes off gave. Each is told once.
    private static void TellNumbers(List<StatHelper> lines, Item item, ItemComparison comparison)
    {
        lines.RemoveAll(line => line.Lost is { } lost && Fitting.StatOf(lost.Type, comparison.Member) is not null);
        var changes = Fitting.Of(item, comparison.Member, comparison.Index);
        HashSet<string> told = [];
        foreach (var line in lines)
        {
            if (line.SourceAttribute is { } gift && Fitting.StatOf(gift.Type, comparison.Member) is { } stat)
                line.Change = told.Add(stat) ? StatChange.Of(changes.Find(change => change.Stat == stat)) : null;
        }

        foreach (var change in changes.Where(change => !told.Contains(change.Stat)).OrderBy(static change => change.Gain == 0))
        {
            lines.Add(new()
            {
                SpriteName = change.Sign,
                LabelText = Texts.Current.Get("CharacterStats_Title_" + change.Stat),
                Bare = change.Stat == "Spells" ? null : "", // their star stands for many things
                IsNegative = change.Gain < 0,
                Change = StatChange.Of(change),
            });
        }
    }

    private List<StatHelper> LinesOf(Item item, ItemComparison? comparison)
    {
        var lines = AllLinesOf(item, comparison);
        if (comparison is not null)
            TellNumbers(lines, item, comparison);
        if (IsForWearing && item.ItemType == ItemType.Usable && TableState.Current?.SelectedPlayer is { } user)
        {
            foreach (var line in lines)
                line.LabelText = line.SourceAttribute is { } attribute ? item.TextFor(user, attribute) : line.LabelText;
        }

        Measure(lines);
        return lines;
    }

    /// <summary>With its sign, and without words.</summary>
    public static string NumberOf(ItemAttribute attribute) =>
        attribute.Description.Contains('%', StringComparison.Ordinal) ? Texts.Current.Language.Percent(attribute.Value) : attribute.Value;

    // What the workbench can make of charms and scrolls.
    private static void AddPromises(List<StatHelper> lines, Item item)
    {
        if (item is CharmStone stone)
        {
            Promise("Item_Charm_Weapons", stone.OffensiveAttributes, stone.CharmConditionAttribute);
            Promise("Item_Charm_Others", stone.DefensiveAttributes, stone.CharmConditionAttribute);
        }
        else if (item is NewCharm { EnchantAttribute: var gift })
        {
            Promise("Item_Charm_Any", [gift]);
        }
        else if (item.ItemType == ItemType.CraftScroll)
        {
            lines.Add(new() { SpriteName = "stat_special", LabelText = Texts.Current.Get("Item_Scroll", parameters: item.RawEnchantmentLevel) });
        }

        void Promise(string key, List<ItemAttribute> gifts, Condition? about = null)
        {
            foreach (var gift in gifts)
            {
                var attribute = gift.Clone();
                attribute.Condition ??= about;
                lines.Add(new()
                {
                    SpriteName = ItemAttribute.GetSprite(attribute.Type),
                    LabelText = Texts.Current.Get(key, parameters: attribute.Description),
                });
            }
        }
    }

    private static bool IsWorthALine(ItemAttribute attribute) => ItemAttribute.GetValueType(attribute.Type) switch
    {
        ItemAttribute.ValueType.Int or ItemAttribute.ValueType.Float => attribute.ValueAsFloat != 0,
        _ => attribute.Type != ItemAttributeType.GrantTimedBuff || TimedGlobalBuffs.Find(attribute.StringValue) is not null,
    };

    // Long lines need a row of their own; if that makes too many, words are left out.
    private void Measure(List<StatHelper> lines)
    {
        foreach (var line in lines)
            line.RequireLongField = line.SourceAttribute is { ForceLarge: true } || !HasRoom(line, line.LabelText);

        foreach (var type in AllowValueOnly)
        {
            if (StatHelper.Rows(lines) <= StatHelper.MaxRows)
                return;
            if (lines.Find(line => line.RequireLongField && line.SourceAttribute?.Type == type) is not { Bare: { } bare } wordy)
                continue;
            var brief = type switch
            {
                ItemAttributeType.ExtraMp => Texts.Current.Get("Item_RecoverMana", "DynamicDescriptions", bare),
                ItemAttributeType.ExtraHP => Texts.Current.Get("Item_Heal", "DynamicDescriptions", bare),
                _ => bare,
            };
            wordy.LabelText = HasRoom(wordy, brief) ? brief : bare;
            wordy.RequireLongField = false;
        }

        // In half a row.
        bool HasRoom(StatHelper line, string text) =>
            new Line().Measure(Markup.Strip(text)) <= (Room.Width / 2) - IconSide - 8 - (line.Change is { } change ? ChipWidth(change) : 0);
    }

    private void ShowLines(List<StatHelper> lines, string note)
    {
        var room = Room;
        var textWidth = room.Width - IconSide - 11;
        // A text too long for a row needs a high one.
        var isLong = lines.Exists(IsTooLong);
        var places = StatHelper.LayOut(lines, isLong ? StatHelper.MaxRows - 1 : StatHelper.MaxRows);
        var rows = places.Max(static place => place.Row) + 1;
        if (room.Height / rows < LeastRowHeight)
        {
            Pack(lines);
            return;
        }

        // What is fun to read comes only where the numbers leave room.
        // Rather in a second line than in tiny letters, if there is room.
        var paragraphs = note.Split('\n');
        var noteHeight = NoteHeight * paragraphs.Sum(text => 1 + (int)(_note.Measure(Markup.Strip(text)) / (room.Width - 8)));
        if (room.Height - noteHeight < rows * ChipHeight)
            noteHeight = NoteHeight * paragraphs.Length;
        // A few long lines may wrap: some things cure a lot.
        var wraps = rows < 3 && lines.Exists(line => line.Change is null && _note.Measure(Markup.Strip(line.LabelText)) > textWidth);
        var hasNote = note.Length > 0 && room.Height - noteHeight >= rows * (wraps ? 2 * ChipHeight : ChipHeight);
        if (hasNote)
        {
            _note.Text = note;
            _note.Position = new(room.Left + 4, room.Bottom + (noteHeight / 2));
            _note.Size = new(room.Width - 8, noteHeight);
            if (!_note.Fits)
                (hasNote, _note.Text) = (false, ""); // half a joke is none
        }

        var (bottom, height) = hasNote ? (room.Bottom + noteHeight, room.Height - noteHeight) : (room.Bottom, room.Height);
        float[] heights = [.. Enumerable.Repeat(Math.Min(wraps ? 3 * MostRowHeight : MostRowHeight, height / rows), rows)];
        // What needs more lines than others gets more of the room, if that is enough for all.
        List<int> needs = [.. Enumerable.Range(0, rows).Select(row => places.Max(place => place.Row == row ? LinesOf(place.Line, place.Column) : 0))];
        if (needs.Exists(lines => lines * LeastRowHeight > heights[0] + 2) && needs.Sum() * LeastRowHeight <= height)
            heights = [.. needs.Select(lines => lines * Math.Min(MostRowHeight, height / needs.Sum()))];
        var top = _isFlat ? ((room.Top + room.Bottom) / 2) + (heights.Sum() / 2) : Math.Min(room.Top, bottom + height);
        foreach (var (line, row, column) in places)
        {
            var width = column is null ? room.Width : room.Width / 2;
            var box = new SceneObject("Stat") { Position = new(room.Left + ((column ?? 0) * width), top - heights[..row].Sum() - (heights[row] / 2)) };
            _itemAttributeNest.Add(box);
            Fill(box, line, width, heights[row]);
        }

        int LinesOf(StatHelper line, int? column)
        {
            if (column is not null || line.Change is not null)
                return 1;
            var text = new Line { Text = line.LabelText, FontSize = TextLayout.SmallestFontSize, MaxLines = 0, Size = new(textWidth, 0) };
            return text.WrappedText.Count('\n') + 1;
        }

        bool IsTooLong(StatHelper line) =>
            new Line { FontSize = TextLayout.SmallestFontSize }.Measure(Markup.Strip(line.LabelText)) > textWidth;
    }

    // Too much for columns: small letters, and each line takes only the width it needs. If that isn't enough, words are left out here, too.
    private void Pack(List<StatHelper> lines)
    {
        var places = Flow(lines, Room.Width);
        if (Room.Height / places.Rows < LeastRowHeight)
        {
            lines.ForEach(static line => line.LabelText = line.Bare ?? line.LabelText);
            places = Flow(lines, Room.Width);
            // Better one loss less than none that can be read; they stand last.
            for (var shown = lines.Count - 1; Room.Height / places.Rows < LeastRowHeight && shown > 0; shown--)
                places = Flow(lines[..shown], Room.Width);
        }

        var height = Math.Min(ChipHeight, Room.Height / places.Rows);
        foreach (var (line, row, left, width) in places.Boxes)
        {
            var box = new SceneObject("Stat") { Position = new(Room.Left + left, Room.Top - ((row + 0.5f) * height)) };
            _itemAttributeNest.Add(box);
            Fill(box, line, width, height, Skin.SmallText);
        }
    }

    // Each line in the first row that has room for it.
    private static (int Rows, List<(StatHelper Line, int Row, float Left, float Width)> Boxes) Flow(List<StatHelper> lines, float room)
    {
        List<float> ends = [];
        List<(StatHelper, int, float, float)> boxes = [];
        var letters = new Line { FontSize = Skin.SmallText };
        foreach (var line in lines)
        {
            var text = line.LabelText.Length > 0 ? MathF.Ceiling(letters.Measure(Markup.Strip(line.LabelText))) + 6 : 0;
            var width = Math.Min(room, IconSide + 6 + text + (line.Change is { } change ? ChipWidth(change) : 0));
            var row = ends.FindIndex(end => end + width <= room);
            if (row < 0)
            {
                row = ends.Count;
                ends.Add(0);
            }

            boxes.Add((line, row, ends[row], width));
            ends[row] += width;
        }

        return (ends.Count, boxes);
    }

    private static void Fill(SceneObject box, StatHelper line, float width, float height, float letters = Skin.BodyText)
    {
        var side = Math.Min(IconSide, height - 1);
        box.Add(new Sprite(line.SpriteName, new(side)) { Position = new(4 + (IconSide / 2), 0), Depth = 2 });
        var colour = line.IsNegative ? NegativeLabelColor : DefaultLabelColor;
        var text = box.Add(new Line
        {
            Text = line.LabelText, FontSize = letters, MaxLines = height > MostRowHeight ? 0 : 1, Colour = colour,
            Pivot = new(0, 0.5f), Position = new(IconSide + 8, 0), Depth = 2,
        });
        var chipWidth = line.Change is { } change ? ChipWidth(change) : 0;
        if (line.Change is not null)
            box.Add(line.Change.Value.Chip(chipWidth - 4, Math.Min(ChipHeight, height - 2.5f))).Position = new(width - (chipWidth / 2), 0);
        text.Size = new(width - IconSide - 11 - chipWidth, height + 2); // its lowest line may use the margin
        if (text.Fits)
            return;
        text.MaxLines = 0;
        if (text.Fits)
            return;
        (text.MaxLines, text.Text) = (1, line.Bare ?? line.LabelText);
        if (!text.Fits && text.PrintedSize.X > text.Size.X + Border)
            (text.MaxLines, text.FontSize, text.Fit) = (0, TextLayout.SmallestFontSize, TextFit.Ellipsis); // rather than over the window's edge
    }

    private static float ChipWidth(StatChange change) => 20 + (5.2f * change.Text.Length);

    private void ShowText(string text)
    {
        var room = Room;
        var (pivot, y) = _isFlat ? (0.5f, room.Centre.Y) : (1, room.Top - 3);
        var label = _itemAttributeNest.Add(new Line
        {
            Name = "Text", Text = text, MaxLines = 0, Colour = DefaultLabelColor,
            Pivot = new(0, pivot), Position = new(room.Left + 5, y), Size = new(room.Width - 10, room.Height - 5.5f), Depth = 2,
        });
        // What is fun to read comes first, and goes first.
        while (!label.Fits && label.Text.IndexOf('\n', StringComparison.Ordinal) is > 0 and var end)
            label.Text = label.Text[(end + 1)..];
    }
}
