namespace FiveChairs.Stage;

/// <summary>A note, with start and length in samples. For a drum, Midi is its letter.</summary>
internal readonly record struct Note(int Start, int Length, float Midi, float Velocity, Part Part);

/// <summary>A player of a piece of music. Drums have no instrument.</summary>
internal sealed record Part(string Name, Instrument? Instrument, float Volume, float Pan, float Room)
{
    /// <summary>The lowest note of chord steps.</summary>
    public int At { get; init; }

    /// <summary>Milliseconds between the notes of a chord.</summary>
    public float Strum { get; init; }

    /// <summary>The share of its cells that a note sounds.</summary>
    public float Hold { get; init; }

    /// <summary>Milliseconds that a note may be late.</summary>
    public float Loose { get; init; }
}

/// <summary>A piece of music, ready to be played. Times are in samples.</summary>
/// <param name="Sections">Where each begins.</param>
internal sealed record Score(Note[] Notes, int[] Sections, int Length, int LoopStart, float Gain, float Room)
{
    public static readonly Score Silence = new([], [0], Voice.Rate, 0, 1, 1);
}
