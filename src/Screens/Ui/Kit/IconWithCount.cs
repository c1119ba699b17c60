/*
 * Builds the slot, picture and number once; setting the count or the selection later changes only
 * the label's text or the slot's picture.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A thing in a slot, with its number when there is more than one.</summary>
public sealed class IconWithCount : Component
{
    public IconWithCount(string picture, string thing = "", float side = 36)
    {
        Slot = Object.Attach(Skin.Frame(Skin.Slot, side, side));
        Icon = Add(new Sprite(picture, new(side - 8, side - 8)) { Name = "Icon", Thing = thing });
        // Pinned by its lower right corner, the number grows to the left. For a side of 36 that
        // corner is at (15, -17).
        Amount = Add(new Label { Name = "Amount", FontSize = Skin.SmallText, Pivot = new(1, 0), Position = new Vector2(side / 2, -side / 2) + new Vector2(-3, 1) }.OnPicture());
    }

    public Sprite Slot { get; }

    public Sprite Icon { get; }

    public Label Amount { get; }

    /// <summary>One is not written.</summary>
    public int Count
    {
        get;
        set
        {
            field = value;
            // Only exactly 1 is blank: 0 is written as 0, and 1500 gets the language's group
            // separator.
            Amount.Text = value == 1 ? "" : value.ToString("#,0", Texts.Current.Language.Numbers);
        }
    }

    = 1;

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            Slot.Picture = value ? Skin.SlotSelected : Skin.Slot;
        }
    }
}
