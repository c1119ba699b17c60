namespace FiveChairs.Game;

/// <summary>What a game reads from and writes to the disk. Several games may share one <see cref="Atlas"/> and one <see cref="Texts"/>.</summary>
/// <param name="Content">The folder of templates, texts, pictures and sound.</param>
/// <param name="Data">The folder of this player's saves and settings.</param>
public sealed record GameFiles(string Content, string Data, Atlas Atlas, TextFolder Texts);
