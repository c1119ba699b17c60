using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A light or a weather: it tints what lies behind the table, and lets scraps of paper fall, rise or drift there.</summary>
public sealed class Weather : INamed
{
    public required string Name { get; init; }

    /// <summary>Six hex digits that the colours of the place are multiplied by.</summary>
    public string Tint { get; init; } = "FFFFFF";

    /// <summary>A roof keeps off all but its light.</summary>
    public bool Outdoors { get; init; }

    /// <summary>What flies; without any there is only light.</summary>
    [Refers("art")]
    public List<string> Pictures { get; init; } = [];

    public int Count { get; init; }

    /// <summary>Units a second, to the right and up.</summary>
    public Vector2 Speed { get; init; }

    /// <summary>How far it strays to either side.</summary>
    public float Stray { get; init; }

    /// <summary>Degrees a second.</summary>
    public float Spin { get; init; }

    /// <summary>The smallest and the largest.</summary>
    public Vector2 Size { get; init; } = Vector2.One;

    /// <summary>Battles with one of these have it.</summary>
    [Refers("terrain")]
    public List<string> Terrain { get; init; } = [];

    public Colour Light => Colour.Hex(Tint);

    public IEnumerable<string> Problems()
    {
        if (Tint.Length != 6 || !Tint.All(char.IsAsciiHexDigit))
            yield return $"tint is \"{Tint}\", must be six hex digits";
        if (Pictures.Count > 0 != Count > 0)
            yield return "pictures and count belong together";
        if (Count > 0 && Speed == Vector2.Zero)
            yield return "speed must lead somewhere";
    }
}
