namespace FiveChairs.Stage;

/// <summary>White noise and small irregularities. Always the same for the same seed, so a sound is the same on every machine.</summary>
internal struct Noise(uint seed)
{
    private uint _state = seed == 0 ? 1 : seed;

    /// <summary>From -1 to 1.</summary>
    public float Next() => (int)Step() / 2147483648f;

    /// <summary>From 0 to 1.</summary>
    public float Share() => (Step() >> 8) / 16777216f;

    /// <summary>A seed for another one.</summary>
    public uint Seed() => Step() * 2654435761u | 1;

    private uint Step()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        return _state ^= _state << 5;
    }
}
