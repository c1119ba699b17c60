namespace FiveChairs.Game;

/// <summary>The part of the content that an item belongs to.</summary>
public enum SoldAtShop
{
    All = 0,
    Main = 1,
    Expansion1 = 2,
    Expansion2 = 3,
    Expansion3 = 4,
}
