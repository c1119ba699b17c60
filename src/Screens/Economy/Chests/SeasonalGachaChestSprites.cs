namespace FiveChairs.Screens;

/// <summary>While it snows, a closed chest stands there with snow on its lid.</summary>
public sealed class SeasonalGachaChestSprites(Sprite chest, string picture) : Component
{
    public override void Activated() => chest.Picture = NameNow(picture);

    public static string NameNow(string picture) => ISeasonalEvents.ChristmasActive ? $"{picture}-winter" : picture;
}
