namespace FiveChairs.Screens;

/// <summary>How a language looks: content/languages.json holds one group a language, the first serves for all others.</summary>
/// <param name="Language">The language's name as the player's choice is stored.</param>
/// <param name="Fonts">Files of content/fonts, the best first, for letters that the game's own typeface lacks.</param>
/// <param name="MaterialOverrides">Looks that only some labels take, by their tag.</param>
public sealed record FontGroup(string Language, string[] Fonts, Dictionary<string, LabelMaterial>? MaterialOverrides = null);

/// <summary>The line around a label's letters.</summary>
/// <param name="Outline">Its colour as hex digits.</param>
/// <param name="Width">How far it reaches, in canvas units.</param>
public sealed record LabelMaterial(string Outline, float Width);
