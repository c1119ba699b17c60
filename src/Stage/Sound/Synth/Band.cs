/*
 * Turns the lines of a text into instruments and drums by name or letter, and notes into voices. A
 * drum is rendered when first played, when all lines have been read, so its layers may use
 * instruments from further down; a mistake in them also shows only then.
 */
namespace FiveChairs.Stage;

/// <summary>All instruments and drums.</summary>
internal sealed class Band
{
    public const string Drums = "drums";

    private readonly Dictionary<string, Instrument> _instruments = [];
    private readonly Dictionary<char, Lazy<float[]>> _drums = []; // rendered when first played

    /// <summary>Reads lines "name kind key=value ..." and "drum letter layer ; layer ...".</summary>
    public static Band Read(string file, string text, string recordings)
    {
        var band = new Band();
        foreach (var line in SoundLine.ReadAll(file, text))
        {
            // A repeated name or letter replaces the earlier one. For a drum, "drum x" is cut off
            // and each layer put on a line of its own, as Render gets them.
            if (line.Words[0] != "drum")
                band._instruments[line.Words[0]] = new(line, recordings);
            else if (line.Word(1, "its letter") is [var letter])
                band._drums[letter] = new(() => EffectRenderer.Render(file, line.Text["drum x".Length..].Replace(';', '\n'), band));
            else
                throw line.Error($"found drum \"{line.Words[1]}\"; name it by one letter");
        }
        return band;
    }

    public bool HasDrum(char letter) => _drums.ContainsKey(letter);

    public string DrumLetters => string.Concat(_drums.Keys.Order());

    public Instrument Find(string name, SoundLine asking) => _instruments.TryGetValue(name, out var found)
        ? found
        : throw asking.Error($"no instrument \"{name}\"; there are {string.Join(", ", _instruments.Keys.Order())}");

    /// <summary>
    /// A part without an instrument is drums: Midi then holds the letter's character code, which
    /// must be in the table, or the lookup throws.
    /// </summary>
    public IEnumerable<Voice> Play(Part part, Note note, Noise noise) => part.Instrument is { } instrument
        ? instrument.Play(note.Midi, note.Velocity, note.Length, noise)
        : [new SampleVoice(_drums[(char)note.Midi].Value, note.Velocity, 1 + .015f * noise.Next())];
}
