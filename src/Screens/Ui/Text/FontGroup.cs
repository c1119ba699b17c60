namespace FiveChairs.Screens;

/// <summary>How a language looks: content/languages.json holds one group a language, the first serves for all others.</summary>
/// <param name="Language">The language's name as the player's choice is stored.</param>
/// <param name="Fonts">Files of content/fonts, the best first, for letters that the game's own typeface lacks.</param>
public sealed record FontGroup(string Language, string[] Fonts);
