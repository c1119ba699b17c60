/*
 * Draws a chest or a heap of four above a card with title, details and price button, and holds the
 * operation offered there. The owner calls SetOperation when the offer changes, reads Operation on
 * a press, and sets the click handlers of Button and Chest itself. Point lifts the chests while
 * Button is hovered, and a free daily chest hops now and then; both move _chests, whose place of
 * rest is ChestPlace.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Chests on the table, one or a heap, and the card with their price.</summary>
public sealed class ChestCard : Component
{
    private const float HopSeconds = 4;
    private const float Lift = 3;
    private const float LiftSeconds = 0.12f;

    private static readonly Vector2 CardSize = new(130, 66);
    private static readonly Vector2 ChestPlace = new(0, 74);
    private static readonly Vector2 ChestSize = new(82, 76);

    // Where the others of the heap stand, and how large they look.
    private static readonly (Vector2 Place, float Scale)[] Heap = [(new(0, 32), 0.58f), (new(-33, 13), 0.58f), (new(33, 13), 0.58f), (new(0, -5), 0.86f)];

    private readonly SceneObject _chests = new("Chests") { Position = ChestPlace };
    private readonly Line _title = new() { Name = "Title", FontSize = Skin.BodyText + 1, Size = new(CardSize.X - 12, 14), Depth = 6 };
    private readonly Line _details = new()
    {
        Name = "Details", FontSize = Skin.SmallText, Colour = Skin.SoftInk,
        Position = new(0, 8), Size = new(CardSize.X - 12, 12), Depth = 6,
    };

    public ChestCard(string picture, bool isHeap)
    {
        foreach (var (place, scale) in isHeap ? Heap : [(default, 1)])
        {
            // A scale of 0.58 makes a chest about 48 by 44. Places are relative to _chests, so the
            // heap moves as one.
            var chest = _chests.Add(new Sprite(picture, ChestSize * scale) { Position = place, Depth = 3 });
            chest.Object.Attach(new SeasonalGachaChestSprites(chest, picture));
        }

        Object.Add(_chests);
        // One hit area in the size of a single chest serves the heap too.
        _chests.Attach(new HitBox(ChestSize));
        _chests.Attach(Chest);
        Add(Skin.Frame(Skin.Page, CardSize.X, CardSize.Y)).Depth = 5;
        Add(_title);
        Add(_details);
        Add(Button);
        WidgetTools.RaiseDepths(Button.Object, 7);
        Button.SetMouseOverEnterDelegate(nameof(Point), this, true);
        Button.SetMouseOverLeftDelegate(nameof(Point), this, false);
    }

    /// <summary>Says the price and opens the chests.</summary>
    public SimpleButton Button { get; } = new("") { Name = "Button-Open", Size = new(102, 27), Position = new(0, -14) };

    /// <summary>Pressing the chests does the same.</summary>
    public SimpleButton Chest { get; } = new() { HighlightOnMouseOver = false };

    public GachaChest.PurchaseOperation? Operation { get; private set; }

    public void SetOperation(GachaChest.PurchaseOperation operation, string details)
    {
        Operation = operation;
        _title.Text = operation.ButtonText;
        _details.Text = details;
        // Without details the title moves down from 21 to 15, into the space they leave.
        _title.Position = new(0, details.Length > 0 ? 21 : 15);
        Button.Text = operation.ButtonPriceText;
        Button.Look = operation.IsAffordable ? ButtonLook.Green : ButtonLook.Brown;
        // Ends the hopping for the operation before, or a second routine would run beside it.
        StopAll();
        if (operation is GachaChest.DailyFreeChest && IsActiveInScene)
            Run(HopNowAndThen());
    }

    /// <summary>
    /// The goal is reckoned from ChestPlace, not from where the chests are now, so repeated calls
    /// don't add up.
    /// </summary>
    public void Point(bool isFocused) => _chests.MoveTo(ChestPlace + new Vector2(0, isFocused ? Lift : 0), LiftSeconds, realTime: true);

    // What costs nothing draws attention to itself.
    private IEnumerator<Wait> HopNowAndThen()
    {
        while (true)
        {
            yield return Wait.RealSeconds(HopSeconds);
            // Back to rest first, or a hop begun in the middle of a lift would start from there.
            _chests.StopTweens();
            _chests.Position = ChestPlace;
            _chests.PunchPosition(new(0, 9), 0.5f, realTime: true);
        }
    }
}
