/*
 * Builds the shop's drawer once, in Wake, and refills it from the chosen place, its list of pieces
 * and the index whenever UpdateWindow runs. Slots and buttons call the screen's methods by name;
 * those change the choice or the furniture and lead back to UpdateWindow, which also previews the
 * piece in the room and lets ShowButtons set the two actions. The setups at the end write
 * furniture into the shared save before they open the shop, a new game or a battle.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The drawer: pieces at the left, what the chosen one does in the middle, what can be done with it at the right.
public sealed partial class GoodieShopScreen
{
    private const int Slots = 6;
    /// <summary>
    /// A slot is 42 wide, so 3 remain between two. The sixth stands at -265 + 5 * 45 = -40 and ends
    /// at -19, just before the texts at -13.
    /// </summary>
    private const float SlotStep = 45;
    private const float TextLeft = -13;
    /// <summary>
    /// The texts end at -13 + 169 = 156; the action buttons, 126 wide around 223, begin at 160.
    /// </summary>
    private const float TextWidth = 169;

    private static readonly Vector2 DrawerSize = new(602, 114);
    private static readonly Vector2 ActionSize = new(126, 30);

    private readonly List<FurnitureSlot> _slots = [];
    private readonly Line _name = new()
    {
        Name = "Name", FontSize = Skin.HeadingText,
        Pivot = new(0, 0.5f), Position = new(TextLeft, 27), Size = new(TextWidth, 14), Depth = 2,
    };
    private readonly Line _description = new()
    {
        Name = "Description", MaxLines = 2, Colour = Skin.SoftInk,
        Pivot = new(0, 0.5f), Position = new(TextLeft, 9), Size = new(TextWidth, 22), Depth = 2,
    };
    private readonly Line _effect = new()
    {
        Name = "Effect", MaxLines = 2, Colour = Skin.Good,
        Pivot = new(0, 0.5f), Position = new(TextLeft, -13), Size = new(TextWidth, 20), Depth = 2,
    };
    private readonly Line _extraDescription = new()
    {
        Name = "NextLevel", FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk,
        Pivot = new(0, 0.5f), Position = new(TextLeft, -35), Size = new(TextWidth, 20), Depth = 2,
    };
    private WindowFrame? _drawer;
    private SimpleButton? _selectButton;
    private SimpleButton? _buyButton;

    // The piece that is looked at has the focus.
    protected override int FirstFocus => _goodieIndex;

    public override void Wake()
    {
        _drawer = Add(new WindowFrame("", DrawerSize.X, DrawerSize.Y));
        _drawer.Object.Attach(new EdgeAnchor(new(0, -1), new(0, (DrawerSize.Y / 2) + 2.5f)));
        for (var i = 0; i < Slots; i++)
        {
            var slot = _drawer.Add(new FurnitureSlot { Name = $"Piece {i + 1}", Position = new(-265 + (i * SlotStep), 17) });
            WidgetTools.RaiseDepths(slot.Object, 1);
            // The index i serves for _currentList too, because UpdateWindow gives slot i the piece
            // at that index.
            slot.Button.SetClickDelegate(nameof(SelectGoodieIndex), this, i);
            // PutItem gets no index and works on Piece, so it relies on the slot having been
            // selected first.
            slot.Button.SetDoubleClickDelegate(nameof(PutItem), this);
            _slots.Add(slot);
        }

        foreach (var line in (Line[])[_name, _description, _effect, _extraDescription])
            _drawer.Add(line);
        _selectButton = _drawer.Add(new SimpleButton("Furniture_Select", this, nameof(SelectItem))
        {
            Name = "Button-Select", Size = ActionSize, Position = new(223, 20),
        });
        _buyButton = _drawer.Add(new SimpleButton("", this, nameof(BuyButton))
        {
            Name = "Button-Buy", Look = ButtonLook.Yellow, Size = ActionSize, Position = new(223, -19),
        });
        AddArrow("Button-Left", "ui-arrow", -1, nameof(GoLeft));
        AddArrow("Button-Right", "ui-arrow-right", 1, nameof(GoRight));
        Add(new CloseButton(this, nameof(Close)) { Position = new(286, 131) });
    }

    /// <summary>
    /// Wake must have made _drawer before this runs. The method's name also decides the pad key:
    /// whatever is not GoLeft gets TabRight.
    /// </summary>
    private void AddArrow(string name, string picture, int side, string method)
    {
        var arrow = _drawer!.Add(new SimpleButton("", this, method) { Name = name, Look = ButtonLook.Yellow, Size = Skin.SquareButton }); // just made
        KeyTag.AddForPad(arrow, method == nameof(GoLeft) ? InputEvents.TabLeft : InputEvents.TabRight);
        arrow.Position = new(side * 116, (DrawerSize.Y / 2) - 1);
        arrow.Add(new Sprite(picture, new(14, 14)) { Position = new(0, 1.5f), Depth = 2 });
        WidgetTools.RaiseDepths(arrow.Object, 4);
    }

    /// <summary>
    /// Reads _selected, _currentList and _goodieIndex, so callers change those first. Before Wake
    /// there is no drawer and nothing to do.
    /// </summary>
    private void UpdateWindow()
    {
        if (_drawer is null)
            return;
        _drawer.Title.Text = _selected is null ? "" : Furniture?.GetDefaultGoodieForSlot(_selected.Slot)?.TranslatedName ?? "";
        _drawer.Activated(); // the ribbon fits the title
        for (var i = 0; i < Slots; i++)
        {
            // Past the end of the list this gives null: with four pieces, the last two slots are
            // shown empty.
            _slots[i].Show(_currentList.ElementAtOrDefault(i));
            // The index is 0 for an empty list as well; without the second check the first, empty
            // slot would look chosen.
            _slots[i].IsSelected = i == _goodieIndex && Piece is not null;
        }

        if (Piece is not { } piece || _selected is null)
            return;
        // Changes only the picture in the room. ResetSlot brings back what really stands there
        // when the place is left.
        _selected.Preview(piece);
        _name.Text = piece.TranslatedName;
        _description.Text = piece.TranslatedDescription;
        var (effect, nextLevel) = piece.GetDescriptionTexts();
        _effect.Text = effect;
        _extraDescription.Text = nextLevel ?? "";
        ShowButtons(piece);
    }

    /// <summary>
    /// The two buttons are decided apart: owning the piece shows the first, having a price the
    /// second. An owned piece that still has a price therefore shows both, the second as an
    /// upgrade.
    /// </summary>
    private void ShowButtons(Goodie piece)
    {
        var isActive = Furniture?.IsGoodieActive(piece) == true;
        var isOwned = Furniture?.IsGoodieUnlocked(piece) == true;
        _selectButton?.Active = isOwned;
        _selectButton?.Label?.Key = isActive ? "Furniture_Unselect" : "Furniture_Select";
        _selectButton?.Look = isActive ? ButtonLook.Red : ButtonLook.Green;
        var price = Furniture?.PriceOf(piece);
        _buyButton?.Active = price is not null;
        // The 0 only fills the text of a button that is hidden for want of a price.
        _buyButton?.Label?.ShowText(isOwned ? "Mall_Store_Furniture_UpgradeCost" : "Mall_Store_Furniture_UnlockCost", Helper.DiamondsOnButton(price ?? 0));
        // Brown does not disable the button: BuyButton then offers more diamonds instead of asking
        // for confirmation.
        _buyButton?.Look = price is { } cost && !Purse.Current.CanAffordHardCurrency(cost) ? ButtonLook.Brown : ButtonLook.Yellow;
    }

    /// <summary>A room with a piece of furniture in every place, and some of them improved.</summary>
    [Setup("furniture")]
    private static void Show()
    {
        FurnishRoom();
        ScreenHelper.Instance.Trigger(PanelStates.GoodieShop);
    }

    [Setup("furnished")]
    private static void ShowFurnished()
    {
        FurnishRoom();
        GameManager.Instance.CreateNewGame(0);
    }

    [Setup("furnished-battle")]
    private static void ShowBattle()
    {
        FurnishRoom();
        Setups.Open("battle");
    }

    /// <summary>
    /// Writes to the save directly, without a purchase, so it must run before the screen that shows
    /// the result is opened.
    /// </summary>
    private static void FurnishRoom()
    {
        Purse.Current.GainHardCurrency(1212);
        var saved = SaveManager.Instance.SharedSave.Goodies;
        foreach (var piece in GameLibrary.Instance.Goodies.Where(static piece => !piece.IsPlaceholder && piece.Name is not ("Fireplace" or "Horseshoe")))
        {
            saved.UnlockedGoodies.AddOnce(piece.Name);
            // Spreads the levels from 1 to MaxLevel and gives the same ones each time: a name of 7
            // letters with a MaxLevel of 3 gets 1 + 7 % 3 = 2.
            saved.GoodieLevels[piece.Name] = 1 + (piece.Name.Length % piece.MaxLevel);
            Furniture?.SetGoodieActive(piece);
        }
    }
}
