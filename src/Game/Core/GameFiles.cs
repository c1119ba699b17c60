namespace FiveChairs.Game;

/// <summary>What a game reads from and writes to the disk. Several games may share one <see cref="Atlas"/> and one <see cref="Texts"/>.</summary>
/// <param name="Content">The folder of templates, texts, pictures and sound.</param>
/// <param name="Atlas">Empty for a game that nobody looks at.</param>
/// <param name="Data">The folder of this player's saves and settings.</param>
public sealed record GameFiles(string Content, string Data, Atlas Atlas, TextFolder Texts)
{
    /// <summary>Where the saves go: the data folder, unless a test keeps them in memory.</summary>
    public SaveDisk Saves { get; init; } = new FolderDisk(Data);
}
