namespace FiveChairs.Game;

/// <summary>Lines that belong together. A scene can wait for their end.</summary>
public sealed class Talk(IChatOwner? owner, int lines) : IWaitable
{
    public IChatOwner? Owner => owner;

    /// <summary>Lines that are still to end.</summary>
    public int Left { get; set; } = lines;

    /// <summary>All was said, or the talk was broken off.</summary>
    public bool IsDone => Left == 0;
}
