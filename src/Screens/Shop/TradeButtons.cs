/*
 * Pairs a main trade button with a smaller one for bulk. Both call the shop screen by method name,
 * while Show asks the current ShopCustomization for label, look and state. Show has to run again
 * whenever the item, its origin or the customization changes, since nothing here watches them.
 */
namespace FiveChairs.Screens;

/// <summary>The button that buys, sells, takes or puts away, and beside it the one for ten.</summary>
public sealed class TradeButtons : Component
{
    private const float Height = 34;
    private const float BulkWidth = 68;
    private const float Gap = 5;

    private readonly float _width;

    public TradeButtons(IShopScreen screen, float width)
    {
        _width = width;
        // The buttons need a Component as target, so a screen that isn't one fails here with an
        // InvalidCastException.
        var target = (Component)screen;
        Main = Add(new SimpleButton("", target, nameof(IShopScreen.BuyButtonPressed)) { Name = "Button-Buy" });
        Main.Label?.FontSize = Skin.HeadingText;
        Bulk = Add(new SimpleButton("", target, nameof(IShopScreen.BuyBulkButtonPressed))
        {
            Name = "Button-Bulk", Look = ButtonLook.Yellow, Size = new(BulkWidth, Height), Position = new((width - BulkWidth) / 2, 0),
        });
        Bulk.Label?.FontSize = Skin.HeadingText;
        Bulk.Add(new KeyTag()).Show(InputEvents.Action3); // the way there would lead keys over other things
        Main.Object.Attach(new FocusWay { Right = Bulk });
    }

    public SimpleButton Main { get; }

    public SimpleButton Bulk { get; }

    public void Show(ShopCustomization custom, Item? item, ShopCustomization.ItemOrigin origin)
    {
        Main.Text = (InputManager.UsesPad ? InputManager.PadSign(InputEvents.Confirm) + " " : "") + custom.ButtonLabel(item, origin);
        Bulk.Text = "× 10";
        // The first match wins: an item that can't be afforded is brown even where the stash side
        // would be yellow.
        Main.Look = item is not null && !custom.IsAffordable(origin, item) ? ButtonLook.Brown
            : custom.HasPrices && origin == ShopCustomization.ItemOrigin.Stash ? ButtonLook.Yellow
            : ButtonLook.Green;
        Main.IsEnabled = item is not null && custom.IsButtonActive(origin, item);
        Bulk.Active = item is not null && custom.CanBulk(item, origin);
        // Reads Bulk.Active, so it must follow the line that sets it. With a width of 200 the main
        // button shrinks to 127 and moves 36.5 to the left, which keeps its left edge at -100 and
        // leaves 5 before the bulk button.
        Main.Size = new(Bulk.Active ? _width - BulkWidth - Gap : _width, Height);
        Main.Position = new(Bulk.Active ? -(BulkWidth + Gap) / 2 : 0, 0);
    }
}
