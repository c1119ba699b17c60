namespace FiveChairs.Screens;

/// <summary>What stands beside the merchant's goods, where a window is wider or higher than they need.</summary>
public sealed class ShopSurroundings : Component
{
    private static readonly BackgroundDecorations.Settings Stall = new()
    {
        Left = "shop-crates", LeftStart = new(-540, -104), LeftEnd = new(-352, -104),
        Right = "shop-barrel", RightStart = new(540, -100), RightEnd = new(352, -100),
        Top = "shop-crates", TopStart = new(-190, 460), TopEnd = new(-190, 197), // on the roof
        TopRight = "shop-barrel", TopRightStart = new(190, 460), TopRightEnd = new(190, 197),
    };

    // He has come with a cart.
    private static readonly BackgroundDecorations.Settings OnTheWay =
        Stall with { Right = "scenery-cart", RightStart = new(540, -138), RightEnd = new(346, -138) };

    private readonly BackgroundDecorations _decorations = new();

    public override void Wake() => Add(_decorations).RemoveRasterBg(); // the window darkens the table by itself

    public override void Activated()
    {
        _decorations.Init(Merchant.Current.HasMobileShop ? OnTheWay : Stall);
        _decorations.Reveal(ResolutionChange.IsLandscape(), dontChangeDarkening: true);
    }
}
