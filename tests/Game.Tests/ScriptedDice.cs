namespace FiveChairs.Game.Tests;

/// <summary>Dice that show what a test wrote down, in that order.</summary>
public sealed class ScriptedDice(params IEnumerable<float> faces) : Dice(1)
{
    private readonly Queue<float> _faces = new(faces);

    /// <summary>What to roll when the script has ended; without it, one more roll is an error.</summary>
    public Dice? Afterwards { get; set; }

    public int Left => _faces.Count;

    /// <summary>Adds to the script.</summary>
    public void Add(params IEnumerable<float> faces)
    {
        foreach (var face in faces)
            _faces.Enqueue(face);
    }

    /// <summary>Nothing: a script keeps its order, whatever the rules reseed with.</summary>
    public override void Reseed(int seed)
    {
    }

    public override int Next(int from, int end)
    {
        if (_faces.Count == 0 && Afterwards is not null)
            return Afterwards.Next(from, end);
        var face = Take($"a whole number from {from} to below {end}");
        if (face != MathF.Floor(face) || (from < end && (face < from || face >= end)))
            throw new InvalidOperationException($"The script shows {face}, but the roll is a whole number from {from} to below {end}.");
        return (int)face;
    }

    public override float Range(float from, float to)
    {
        if (_faces.Count == 0 && Afterwards is not null)
            return Afterwards.Range(from, to);
        var face = Take($"a number from {from} to {to}");
        if (face < Math.Min(from, to) || face > Math.Max(from, to))
            throw new InvalidOperationException($"The script shows {face}, but the roll is from {from} to {to}.");
        return face;
    }

    private float Take(string wanted) => _faces.Count > 0
        ? _faces.Dequeue()
        : throw new InvalidOperationException($"The scripted dice have run out; the rules roll {wanted}.");
}
