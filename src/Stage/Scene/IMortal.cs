namespace FiveChairs.Stage;

/// <summary>Something that can be destroyed while others still hold a reference to it.</summary>
public interface IMortal
{
    bool IsDestroyed { get; }
}

public static class Mortals
{
    /// <summary>Whether it is there at all: false for null and after destruction took effect.</summary>
    public static bool IsAlive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this IMortal? thing) => thing is { IsDestroyed: false };
}
