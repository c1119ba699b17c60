using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The ring around a selected slot, which changes between two colours.</summary>
public static class SlotHighlight
{
    private const float PulseSeconds = 0.5f;

    public static Sprite Create(Vector2 size)
    {
        var ring = new Sprite("shop_slot_highlight", size) { Name = "Highlight", Fill = SpriteFill.Sliced, Depth = 1, Active = false };
        ring.Object.Attach(new UISpriteTintAnimation());
        return ring;
    }

    /// <summary>Lets it change between the colours of an item.</summary>
    public static void Pulse(this Sprite ring, Item? item)
    {
        var colours = ColorStorage.Of(item);
        ring.Get<UISpriteTintAnimation>().InitWithColors(PulseSeconds, colours.Highlight, colours.Highlight2);
    }
}
