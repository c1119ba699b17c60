/*
 * Builds a Score from text in two phases. First the piece and then the region's text are read line
 * by line into parts, sections and settings, where later values replace earlier ones and no notes
 * are made yet. Then Arrange walks through the form, has each named section written at the running
 * time and sorts the notes. Because of this order the last key, meter and swing hold for all
 * sections, while each bar remembers the key it was written in and can be moved from there.
 */
namespace FiveChairs.Stage;

/// <summary>Reads a piece of music: its head, its sections and the form that puts them in order.</summary>
/// <remarks>
/// What a region adds is read after the piece itself: its key moves all bars written so far, its parts and sections replace those of the same name.
/// </remarks>
internal sealed partial class ScoreReader(Band band, string file, string text, string regionFile = "", string regionText = "")
{
    private readonly Dictionary<string, Section> _sections = [];
    private readonly Dictionary<string, Part> _parts = [];
    /// <summary>
    /// The meter is kept as quarters in a bar, the swing as the share of a quarter that its first
    /// half takes; .5 is even.
    /// </summary>
    private double _tempo = 100, _beatsInBar = 4, _swing = .5;
    private float _gain = 1, _room = 1.4f;
    private int _tonic;
    private int[] _scale = Pitch.Scale("major");
    private Noise _noise = new(5);
    private SoundLine? _form;

    /// <summary>A bar as it is written, in the key of that place, and the line it stands in.</summary>
    private sealed record Bar(string Text, SoundLine Line, int Tonic);

    /// <summary>
    /// Head is the section's own line, so a section that is like another takes over its bars but
    /// not its tempo.
    /// </summary>
    private sealed record Section(string Name, SoundLine Head, Dictionary<string, List<Bar>> Lines)
    {
        /// <summary>Parts written in this section; the others are copied from the one it is like.</summary>
        public HashSet<string> Own { get; } = [];
    }

    public Score Read()
    {
        Read(file, text);
        if (regionText.Length > 0)
            Read(regionFile, regionText);
        return Arrange(_form ?? throw new FormatException($"{file}:1: no form; add a line such as \"form |: A B :|\""));
    }

    private void Read(string file, string text)
    {
        Section? section = null;
        foreach (var line in SoundLine.ReadAll(file, text))
        {
            try
            {
                // The form has to be tested before the bars, because its repeat signs contain a
                // "|" too.
                if (line.Words[0] == "form")
                    _form = line;
                else if (line.Words[0] == "section" && file == regionFile && !_sections.ContainsKey(line.Word(1, "its name")))
                    return; // a jingle is too short for the region's tune and takes its key alone
                else if (line.Words[0] == "section")
                    section = _sections[line.Word(1, "its name")] = Open(line);
                else if (line.Text.Contains('|', StringComparison.Ordinal))
                    AddBars(section ?? throw line.Error("notes before the first section; write \"section A\" above"), line);
                else
                    ReadHead(line);
            }
            catch (FormatException e) when (!e.Message.StartsWith(file, StringComparison.Ordinal))
            {
                // Only errors that don't name the file yet come here and are given the line's
                // place; without the filter it would stand in the message twice.
                throw line.Error(e.Message, e);
            }
        }
    }

    private void ReadHead(SoundLine line)
    {
        var value = line.Word(1, "a value");
        switch (line.Words[0])
        {
            case "part":
                _parts[value] = ReadPart(line);
                break;
            case "key":
                // Bars read before keep their old tonic and are moved when notes are written: from
                // c to g they go 5 semitones down rather than 7 up.
                _tonic = Pitch.Class(value.ToLowerInvariant(), out _);
                // Before the first section a missing mode is an error; after it, a key without one
                // changes only the tonic.
                if (_sections.Count == 0 || line.Words.Count > 2) // a region's sheet can leave the piece its mode
                    _scale = Pitch.Scale(line.Word(2, "a mode, such as major"));
                break;
            case "meter":
                if (value.Split('/') is not [var beats, var unit])
                    throw line.Error($"found meter {value}; write one such as 3/4");
                // Counted in quarters, so 3/4 and 6/8 both give 3.
                _beatsInBar = 4 * line.Number(beats) / line.Number(unit);
                break;
            case "tempo":
                _tempo = line.Number(value);
                break;
            case "swing":
                // Written in percent: 60 gives the first half of each quarter .6 of its time.
                _swing = line.Number(value) / 100;
                break;
            case "gain":
                _gain = line.Number(value);
                break;
            case "room":
                _room = line.Number(value);
                break;
            default:
                throw line.Error($"unknown word \"{line.Words[0]}\"; it can be key, tempo, meter, swing, room, gain, part, form or section");
        }
    }

    private Part ReadPart(SoundLine line)
    {
        line.Allow("vol", "pan", "room", "at", "strum", "hold", "loose");
        var instrument = line.Word(2, "an instrument");
        // A part without an instrument is what marks drums when tokens are read, so their cells
        // are taken as letters.
        return new(line.Words[1], instrument == Band.Drums ? null : band.Find(instrument, line), line["vol", .4f], line["pan", 0], line["room", .25f])
        {
            At = Pitch.Midi(line.Value("at", "g3")),
            Strum = line["strum", 0],
            Hold = line["hold", .96f],
            Loose = line["loose", 8],
        };
    }

    private Section Open(SoundLine line)
    {
        line.Allow("tempo");
        // Settings with "=" are not among the words, so "section A tempo=90" still has two.
        if (line.Words.Count == 2)
            return new(line.Words[1], line, []);
        if (line.Words is not [_, _, "like", var model] || !_sections.TryGetValue(model, out var like))
            throw line.Error($"found \"{line.Text}\"; write \"section {line.Words[1]} like\" and an earlier section");
        // The dictionary is copied but its lists are shared with the model until AddBars replaces
        // them. The model is looked up before the new section is stored, so in a region "section A
        // like A" keeps the piece's bars except for the parts it writes anew.
        return new(line.Words[1], line, new(like.Lines));
    }

    private void AddBars(Section section, SoundLine line)
    {
        var cut = line.Text.IndexOf('|', StringComparison.Ordinal);
        var part = line.Text[..cut].Trim();
        if (part != "chords" && !_parts.ContainsKey(part))
            throw line.Error($"no part \"{part}\"; there are chords, {string.Join(", ", _parts.Keys)}");
        // The first line of a part puts a fresh list in place of the copied one, further lines add
        // to it. Without the fresh list the bars would also land in the model section.
        if (section.Own.Add(part))
            section.Lines[part] = [];
        // The closing "|" is trimmed so that it doesn't make an empty last bar: "| C | G |" gives
        // two bars. Each takes along the key in force at this line.
        section.Lines[part].AddRange(line.Text[(cut + 1)..].TrimEnd('|').Split('|').Select(bar => new Bar(bar.Trim(), line, _tonic)));
    }

    private Score Arrange(SoundLine form)
    {
        var notes = new List<Note>();
        var sections = new List<int>();
        var seconds = 0.0;
        var loopStart = 0;
        // A section named twice is written twice. Time is summed in seconds and turned into
        // samples only where needed, so rounding doesn't build up.
        foreach (var word in form.Text["form".Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // Without a "|:" the loop goes back to the start. The sign ":|" changes nothing, as
            // the loop's end is the end of the piece.
            if (word == "|:")
                loopStart = (int)(seconds * Voice.Rate);
            else if (word != ":|")
            {
                var section = _sections.GetValueOrDefault(word)
                    ?? throw form.Error($"no section \"{word}\"; there are {string.Join(", ", _sections.Keys)}");
                sections.Add((int)(seconds * Voice.Rate));
                seconds += Write(section, seconds, notes);
            }
        }
        var length = (int)(seconds * Voice.Rate);
        // This also catches a "|:" with no section after it, which would leave a loop of no
        // length.
        if (length <= loopStart)
            throw form.Error("the form is empty; name at least one section");
        // Sections are written part by part, so the notes come out of order and have to be sorted
        // by start.
        return new([.. notes.OrderBy(n => n.Start)], [.. sections], length, loopStart, _gain, _room);
    }
}
