namespace FiveChairs.Stage;

/// <summary>One rendering of a sound effect. Samples that a sound card has are forgotten here; they can always be made again.</summary>
public sealed class Take(Func<short[]> render, short[]? samples = null)
{
    private short[]? _samples = samples;

    public short[] Samples => _samples ??= render();

    /// <summary>What the sound card made of it.</summary>
    public object? OnCard { get; set; }

    /// <summary>Whether it can be heard at once.</summary>
    internal bool IsReady => _samples is not null || OnCard is not null;

    public void Forget() => _samples = null;
}
