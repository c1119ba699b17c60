namespace FiveChairs.Stage;

/// <summary>The one source of chance for all rules. Looks (sparkles, shakes) have dice of their own, so that a new effect never shifts a roll.</summary>
public class Dice
{
    private ulong _state;

    public Dice(int seed) => Reseed(seed);

    public Dice()
        : this(Environment.TickCount)
    {
    }

    /// <summary>The dice of the rules.</summary>
    public static Dice Rules => Scene.Current.Dice;

    /// <summary>The dice of everything that only looks nice.</summary>
    public static Dice Looks => Scene.Current.Looks;

    /// <summary>Starts a fresh series. Neighbouring seeds give unrelated series.</summary>
    public virtual void Reseed(int seed)
    {
        // Mixed: each draw adds a fixed step to the state, so seeds that lie a step apart would share one series.
        _state = Mix(unchecked((ulong)seed));
    }

    /// <summary>A whole number from <paramref name="from"/> up to, but never, <paramref name="end"/>.</summary>
    /// <returns><paramref name="from"/> when the range is empty or inverted.</returns>
    public virtual int Next(int from, int end)
    {
        var span = (long)end - from;
        return span <= 1 ? from : (int)(from + (long)Math.BigMul(NextBits(), (ulong)span, out _));
    }

    /// <summary>A number between both bounds, each of which can come; the bounds may stand in either order.</summary>
    public virtual float Range(float from, float to) =>
        from + ((to - from) * ((NextBits() >> 40) / (float)((1 << 24) - 1)));

    /// <summary>A number from 0 to 1, each of which can come.</summary>
    public float Share() => Range(0, 1);

    /// <summary>The face of a die with this many sides.</summary>
    public int Roll(int sides) => Next(1, sides + 1);

    /// <summary>One of the list, all equally likely.</summary>
    public T Pick<T>(IReadOnlyList<T> list) => list[Next(0, list.Count)];

    // SplitMix64: tiny state, and its first draws after a reseed are already well mixed.
    private ulong NextBits() => Mix(_state = unchecked(_state + 0x9E3779B97F4A7C15));

    private static ulong Mix(ulong bits)
    {
        unchecked
        {
            bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
            bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
            return bits ^ (bits >> 31);
        }
    }
}
