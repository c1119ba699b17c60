namespace FiveChairs.Game;

/// <summary>The tabs of the mall that other screens lead to.</summary>
public enum MallTab
{
    Gold,
    Diamonds,
}
