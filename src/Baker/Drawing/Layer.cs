namespace FiveChairs.Baker.Drawing;

/// <summary>
/// Figures that the game stacks from layers need two pictures a layer: all edges are drawn first, then all fills,
/// or the card of one would cut through the one below.
/// </summary>
public enum Layer
{
    Whole,
    Edge,
    Fill,
}
