namespace FiveChairs.Screens;

/// <summary>Where a screen that describes this object finds its title and text.</summary>
public sealed class LocalisationKey : Component
{
    public string Sheet { get; init; } = Texts.DefaultSheet;

    public string Key { get; init; } = "";

    public string KeyTitle { get; init; } = "";
}
