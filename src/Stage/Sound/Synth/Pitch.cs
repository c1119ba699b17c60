/*
 * Converts between note names, MIDI numbers and frequencies, and looks up the steps of scales and
 * chords. Class reads the letter and its sign, and the Midi that takes text reads the octave from
 * what is left. Names must match exactly, in lower case; others throw a FormatException, which
 * EffectRenderer wraps in an error of the line.
 */
using System.Globalization;

namespace FiveChairs.Stage;

/// <summary>Names of notes, scales and chords.</summary>
internal static class Pitch
{
    private static readonly Dictionary<string, int[]> Scales = new()
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11],
        ["minor"] = [0, 2, 3, 5, 7, 8, 10],
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
        ["phrygian"] = [0, 1, 3, 5, 7, 8, 10],
        ["harmonic"] = [0, 2, 3, 5, 7, 8, 11],
        ["hijaz"] = [0, 1, 4, 5, 7, 8, 10],
        ["pentatonic"] = [0, 2, 4, 7, 9],
    };

    private static readonly Dictionary<string, int[]> Chords = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["sus4"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["7sus4"] = [0, 5, 7, 10],
        ["add9"] = [0, 2, 4, 7],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
        ["5"] = [0, 7],
    };

    public static float Hz(float midi) => 440 * MathF.Pow(2, (midi - 69) / 12);

    public static float Midi(float hz) => 69 + 12 * MathF.Log2(hz / 440);

    public static int[] Scale(string mode) => Find(Scales, mode, "mode");

    public static int[] Chord(string kind) => Find(Chords, kind, "chord kind");

    /// <summary>The note within its octave: "f#" gives 6. Says how many letters belong to it.</summary>
    public static int Class(string text, out int used)
    {
        // A letter's place in the string is its semitone above c, so g gives 7. A space would be
        // found as well and is refused first.
        var step = text == "" || text[0] == ' ' ? -1 : "c d ef g a b".IndexOf(text[0]);
        if (step < 0)
            throw new FormatException($"found \"{text}\"; write a note from a to g");
        used = text.Length > 1 && text[1] is '#' or 'b' ? 2 : 1;
        // A flat adds 11 instead of taking 1 away, so the sum can't go below zero: "cb" gives 11,
        // "eb" gives 15 % 12 = 3.
        var shift = text[1..used] switch { "#" => 1, "b" => 11, _ => 0 };
        return (step + shift) % 12;
    }

    /// <summary>A note with its octave: "a4" gives 69.</summary>
    public static int Midi(string text)
    {
        var step = Class(text, out var used);
        // Digits alone are accepted, so a sign or a space before the octave is an error.
        if (!int.TryParse(text.AsSpan(used), NumberStyles.None, CultureInfo.InvariantCulture, out var octave))
            throw new FormatException($"found \"{text}\"; write a note with its octave, such as a4");
        // cb and b# are written in the octave of their neighbour
        var neighbour = text switch { ['c', 'b', ..] => -12, ['b', '#', ..] => 12, _ => 0 };
        // "cb4" is 12 + 48 + 11 - 12 = 59, one below c4; without the last term it would land an
        // octave too high.
        return 12 + 12 * octave + step + neighbour;
    }

    /// <summary>
    /// Hands out the table's own array, so callers must not write to it.
    /// </summary>
    private static int[] Find(Dictionary<string, int[]> all, string name, string what) => all.TryGetValue(name, out var steps)
        ? steps
        : throw new FormatException($"unknown {what} \"{name}\"; it can be {string.Join(", ", all.Keys.Where(k => k != ""))}");
}
