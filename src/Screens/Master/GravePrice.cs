/*
 * Writes a price with a gold icon on a dark plate and fades it when the party can't pay. Show may
 * be called repeatedly, as it touches the label only when something differs.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What it costs to come back from this grave.</summary>
public sealed class GravePrice : Component
{
    private static readonly Vector2 Margin = new(12, 4);

    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, 0, 0);
    private readonly Label _label = new Line { Depth = 29 }.OnPicture();
    /// <summary>
    /// Null until the first Show, so even a price of 0 is written then.
    /// </summary>
    private (int Cost, bool IsAffordable)? _shown;

    public GravePrice()
    {
        Add(_plate).Depth = 28;
        _plate.Add(_label).Object.Attach(new ResizingButtonLabel(Margin));
    }

    public void Show(int cost, bool isAffordable)
    {
        if (_shown == (cost, isAffordable))
            return;
        _shown = (cost, isAffordable);
        _label.Text = $"[icon_gold] {Helper.NumberToHuman(cost)}";
        _label.Alpha = isAffordable ? 1 : 0.6f;
    }
}
