namespace FiveChairs.Screens;

/// <summary>Outlines the letters of the label on its object in some languages only.</summary>
public sealed class LanguageOutline(params IReadOnlyList<Language> languages) : Component
{
    public override void Activated() =>
        Find<Label>()?.Outline = languages.Contains(Texts.Current.Language) ? Colour.Black : null;
}
