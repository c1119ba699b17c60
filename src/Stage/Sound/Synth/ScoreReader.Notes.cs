/*
 * Writes a section out as notes, timed in samples from the start of the piece. The chords line
 * sets the number of bars; each part's line is cut into cells with a place in quarters, and each
 * cell becomes pitches over the chord sounding there, then notes with swing, accents and small
 * delays. This has to run after all lines are read, since key, scale and meter are taken as they
 * stand then. Cells must be handled in order, because a note without an octave takes the last one
 * written.
 */
namespace FiveChairs.Stage;

/// <summary>Turns the bars of a section into notes.</summary>
internal sealed partial class ScoreReader
{
    private const double Ornament = .055; // seconds

    private int _octave;

    /// <summary>One cell of a bar; times in quarters from the section's start.</summary>
    private sealed record Cell(double Start, string Token, float Loudness, Bar Bar)
    {
        /// <summary>
        /// Can be set because a following "-" lengthens a cell that is already in the list.
        /// </summary>
        public double Length { get; set; }
    }

    /// <summary>The chord under a note. Root and bass are notes within an octave, the tones lie above the root.</summary>
    private readonly record struct Harmony(int Root, int[] Tones, int Bass);

    /// <summary>Adds the section's notes and gives its length in seconds.</summary>
    private double Write(Section section, double at, List<Note> notes)
    {
        if (!section.Lines.TryGetValue("chords", out var chordLine))
            throw section.Head.Error($"section {section.Name} has no chords; add a line \"chords | C |\"");
        // A tempo on the section's own line goes before that of the piece; 120 gives .5 seconds
        // for a quarter.
        var beat = 60 / section.Head["tempo", (float)_tempo];
        var bars = chordLine.Count;
        var chords = Cells(chordLine, bars);
        foreach (var part in _parts.Values.Where(p => section.Lines.ContainsKey(p.Name)))
        {
            // Forgets the octave of the part or section before, so the first named note of each
            // line has to give its own.
            _octave = -1;
            // Chord cells are ordered by start, so the last one begun is the one sounding. The
            // .001 absorbs rounding from bars split into thirds.
            foreach (var cell in Cells(section.Lines[part.Name], bars))
                Write(part, cell, chords.Last(c => c.Start <= cell.Start + .001), Time, notes);
        }
        return bars * _beatsInBar * beat;

        // Bends time within each quarter so that its first half takes the share _swing and the
        // second half the rest. With .6, quarter 2.5 falls on 2.6 and 2.25 on 2.3; with .5 nothing
        // moves.
        double Time(double quarters)
        {
            var part = quarters % 1;
            var swung = part < .5 ? part * 2 * _swing : _swing + (part - .5) * 2 * (1 - _swing);
            return at + beat * (quarters - part + swung);
        }
    }

    private void Write(Part part, Cell cell, Cell chord, Func<double, double> time, List<Note> notes)
    {
        // Marks stand only at the end: "d5'!" is the token d5 with the marks ' and !.
        var token = cell.Token.TrimEnd('\'', '!', '?', '~');
        var marks = cell.Token[token.Length..];
        int[] pitches;
        try
        {
            // The spread runs the lazy query here, inside the try, so that errors in the cell and
            // in its chord both get the bar's place. Ascending order makes a strum run from low to
            // high.
            pitches = [.. token.Split('+').SelectMany(t => Pitches(t, cell.Bar, Under(chord), part)).Order()];
        }
        catch (FormatException e)
        {
            throw cell.Bar.Line.Error($"bar | {cell.Bar.Text} |, \"{cell.Token}\" over {chord.Token}: {e.Message}", e);
        }

        // The first cell of a bar is a little louder, one on a quarter is plain, and those between
        // are softer.
        var accent = cell.Start % _beatsInBar < .01 ? 1.06f
            : cell.Start % 1 < .01 ? 1
            : .93f;
        var mark = marks.Contains('!') ? 1.3f : marks.Contains('?') ? .6f : 1;
        var velocity = cell.Loudness * accent * mark * (1 + .04f * _noise.Next());
        var start = time(cell.Start);
        // Taken from two bent times, so swing changes lengths too. The delay is added only
        // afterwards and leaves the length alone.
        var length = (time(cell.Start + cell.Length) - start) * (marks.Contains('\'') ? .4 : part.Hold);
        start += _noise.Share() * part.Loose / 1000;
        foreach (var pitch in pitches)
        {
            // The ornament plays the note, the next scale step and the note again. At .5 seconds
            // that makes .055, .055 and .39; a note of .165 seconds or less stays plain, as
            // nothing would be left for the third.
            if (marks.Contains('~') && length > 3 * Ornament)
            {
                Put(pitch, start, Ornament);
                Put(Step(pitch, 1), start + Ornament, Ornament);
                Put(pitch, start + 2 * Ornament, length - 2 * Ornament);
            }
            else
            {
                Put(pitch, start, length);
            }
            start += part.Strum / 1000;
        }

        void Put(int midi, double from, double seconds) =>
            notes.Add(new((int)(from * Voice.Rate), (int)(seconds * Voice.Rate), midi, velocity, part));
    }

    /// <summary>The cells of a part's line; a shorter line is repeated until the section is full.</summary>
    private List<Cell> Cells(List<Bar> line, int bars)
    {
        // Two bars fill eight by sounding four times; three can't, and are refused rather than cut
        // off.
        if (bars % line.Count != 0)
            throw line[^1].Line.Error($"{line.Count} bars do not fill the section's {bars}; write {bars}, or a number that divides it");
        var cells = new List<Cell>();
        var loudness = .75f;
        for (var b = 0; b < bars; b++)
        {
            // A "%" stands for the nearest earlier bar of the same line that is written out, so "C
            // | % | %" gives C three times.
            var k = b % line.Count;
            while (k > 0 && line[k].Text == "%")
                k--;
            Split(line[k], line[k].Text, b * _beatsInBar, _beatsInBar, true);
        }
        // Rests go only now: until here they had to stay in the list so that a "-" after a "."
        // lengthens the rest and not the note before it.
        return [.. cells.Where(c => c.Token != ".")];

        void Split(Bar bar, string text, double start, double length, bool whole)
        {
            var items = Items(text);
            // Loudness marks take up no time, so they don't count when the length is shared out.
            var count = items.Count(t => t[0] != '(');
            // In 4/4, 8 cells are 2 sixteenths each, while 3 would be 5.33 and are refused; in
            // 3/4, 2 cells are 6 each. Bracketed groups are not checked, which allows triplets.
            var sixteenths = length * 4 / count;
            if (whole && count > 1 && sixteenths is not (1 or 2 or 4 or 6 or 8))
                throw bar.Line.Error($"{count} cells in the bar | {text} |; write {_beatsInBar}, {_beatsInBar * 2} or {_beatsInBar * 4}");
            foreach (var item in items)
            {
                if (item[0] == '(')
                {
                    loudness = Loudness(item, bar);
                    continue;
                }
                // A group shares the time of a single cell. A "-" reaches back over bar lines, as
                // the list runs through the whole section.
                if (item[0] == '[')
                    Split(bar, item[1..], start, length / count, false);
                else if (item == "-" && cells.Count > 0)
                    cells[^1].Length += length / count;
                else
                    cells.Add(new(start, item, loudness, bar) { Length = length / count });
                start += length / count;
            }
        }
    }

    /// <summary>The cells of a bar as they are written; those in brackets stay together, after a "[".</summary>
    private static List<string> Items(string text)
    {
        var items = new List<string>();
        var depth = 0;
        var apart = text.Replace("[", " [ ", StringComparison.Ordinal).Replace("]", " ] ", StringComparison.Ordinal);
        foreach (var token in apart.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // Inside a group everything is glued to the last item, inner brackets too, and only
            // the outermost "]" is dropped. "a [b [c d]] e" gives "a", "[ b [ c d ]" and "e";
            // Split then reads the middle one again.
            if (depth > 0 && !(token == "]" && depth == 1))
                items[^1] += " " + token;
            else if (token != "]")
                items.Add(token);
            depth += token switch { "[" => 1, "]" => -1, _ => 0 };
        }
        return items;
    }

    private static float Loudness(string mark, Bar bar) => mark switch
    {
        "(pp)" => .35f,
        "(p)" => .5f,
        "(mp)" => .63f,
        "(mf)" => .75f,
        "(f)" => .9f,
        "(ff)" => 1.05f,
        _ => throw bar.Line.Error($"found {mark}; write (pp), (p), (mp), (mf), (f) or (ff)"),
    };

    /// <summary>So many steps up the scale.</summary>
    private int Step(int midi, int steps)
    {
        for (; steps > 0; steps--)
        {
            // Goes up by semitones until one lies in the scale of the key. The 120 keeps the
            // remainder from going negative for notes below the tonic.
            do
                midi++;
            while (!_scale.Contains((midi - _tonic + 120) % 12));
        }
        return midi;
    }

    private IEnumerable<int> Pitches(string token, Bar bar, Harmony chord, Part part)
    {
        // A drum's pitch is the character code of its letter, so octave marks and chord steps
        // don't apply to it.
        if (part.Instrument == null)
            return token is [var drum] && band.HasDrum(drum) ? [drum] : throw new FormatException($"no such drum; there are {band.DrumLetters}");

        // Each ^ is an octave up and each _ an octave down.
        var shift = 12 * (token.Count(c => c == '^') - token.Count(c => c == '_'));
        token = token.TrimEnd('^', '_');
        return token switch
        {
            [>= 'a' and <= 'g', ..] => [Named(token) + Move(bar) + shift],
            ['x'] => Close(chord, part).Select(x => x + shift),
            ['x', >= '1' and <= '9'] => [Stacked(Close(chord, part), token[1] - '1') + shift],
            [>= '0' and <= '9'] => [Degree(token[0] - '0', chord, part) + shift],
            _ => throw new FormatException("write a note (d5), a step above the chord's root (1), x, x1, . or -"),
        };
    }

    private int Named(string token)
    {
        // The count of characters used tells where the name ends and the octave digit begins. Any
        // other character there gives a number outside 0 to 9 and ends in the error below.
        Pitch.Class(token, out var used);
        if (used < token.Length)
            _octave = token[used] - '0'; // stays until another is written
        return _octave is >= 0 and <= 9 ? Pitch.Midi(token[..used] + _octave) : throw new FormatException("the first note of a line needs an octave, as in d5");
    }

    /// <summary>How far the notes of a bar are from where they were written: the short way to the last key, rather down than up.</summary>
    private int Move(Bar bar) => (_tonic - bar.Tonic + 19) % 12 - 7;

    /// <summary>
    /// Only root and bass are moved to the last key, since the tones are counted from the root.
    /// Without a slash the bass is the root.
    /// </summary>
    private Harmony Under(Cell cell)
    {
        var (name, bass) = cell.Token.Split('/') is [var chord, var under] ? (chord, under) : (cell.Token, "");
        var root = Pitch.Class(char.ToLowerInvariant(name[0]) + name[1..], out var used);
        var move = Move(cell.Bar);
        return new(root + move, Pitch.Chord(name[used..]), (bass.Length > 0 ? Pitch.Class(bass.ToLowerInvariant(), out _) : root) + move);
    }

    /// <summary>The tone at the part's lowest note or just above it.</summary>
    private static int Above(int tone, Part part) => part.At + ((tone - part.At) % 12 + 12) % 12;

    /// <summary>
    /// Folds each tone into the octave from the part's lowest note, then sorts. With At 55, the
    /// tones 0, 4, 7 on root 0 become 55, 60, 64, whatever inversion that makes.
    /// </summary>
    private static int[] Close(Harmony chord, Part part) => [.. chord.Tones.Select(tone => Above(chord.Root + tone, part)).Order()];

    /// <summary>
    /// Past the last tone it starts again an octave higher: in a chord of three, index 3 is the
    /// first tone plus 12.
    /// </summary>
    private static int Stacked(int[] close, int index) => close[index % close.Length] + 12 * (index / close.Length);

    /// <summary>A step above the chord's root, in the chord where it has one there, else in the scale. 0 is the chord's bass.</summary>
    private int Degree(int degree, Harmony chord, Part part)
    {
        if (degree == 0)
            return Above(chord.Bass, part);
        var (root, tones) = (Above(chord.Root, part), chord.Tones);
        var step = (degree - 1) % 7;
        // A chord without a 3 or 4 offers its second tone as the third, and one without any fifth
        // gets 7. Null leaves the step to the scale.
        int? tone = step switch
        {
            0 => 0,
            2 => tones.FirstOrDefault(x => x is 3 or 4, tones[1]),
            4 => tones.FirstOrDefault(x => x is 6 or 7 or 8, 7),
            6 when tones.Length > 3 => tones[3],
            _ => null,
        };
        // Adding a null tone gives null, which is what hands over to Step. Degree 8 is the root an
        // octave up, 9 the second scale step above that.
        return 12 * ((degree - 1) / 7) + (root + tone ?? Step(root, step));
    }
}
