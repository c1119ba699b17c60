namespace FiveChairs.Screens;

/// <summary>
/// The furniture of the game room. One place in the room is chosen and blinks; a drawer shows the pieces for it, and the room the one
/// that is looked at.
/// </summary>
public sealed partial class GoodieShopScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-GoodieShop", ScreenList.ScreenDepth, static () => [new GoodieShopScreen()], PanelStates.GoodieShop)
    {
        HidesHud = true,
        Holds = HeldTalk.All,
    };

    private const float LiftSeconds = 0.5f;

    private GoodieSelector? _selected;
    private List<Goodie> _currentList = [];
    private int _goodieIndex;
    private bool _isBuying;

    private static GoodieManager? Furniture => GoodieManager.Instance;

    private static Room? Room => TableLayers.Room?.Find<Room>();

    private Goodie? Piece => _currentList.ElementAtOrDefault(_goodieIndex);

    public override void Activated()
    {
        base.Activated();
        Furniture?.RefreshList();
        if (Room is not { } room)
            return;
        room.IsEmpty = room.IsAtHome = true;
        room.Selectors.ForEach(static selector => selector.Open(true));
        SelectSlot(room.Selectors.Find(static selector => selector.Slot == GoodieSlot.RightBack));
        GoRightIfEmpty();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        ResetSlot();
        Room?.IsEmpty = false;
        Room?.IsAtHome = false;
        Room?.Selectors.ForEach(static selector => selector.Open(false));
        _selected = null;
        LiftRoom(0, 0);
    }

    /// <summary>Shows the pieces for a place, beginning with the one that stands there.</summary>
    public void SelectSlot(GoodieSelector? selector)
    {
        ResetSlot();
        _selected = selector;
        _currentList = selector is null || Furniture is not { } furniture ? [] : furniture.GetGoodiesForSlot(selector.Slot).FindAll(furniture.GoodieVisible);
        _goodieIndex = Math.Max(0, _currentList.FindIndex(static piece => Furniture?.IsGoodieActive(piece) == true));
        selector?.StartHighlight();
        LiftRoom(selector?.Lift ?? 0, LiftSeconds);
        ControllerSelector.Instance.Reset();
        UpdateWindow();
    }

    /// <summary>Goes to the piece's place and shows it there.</summary>
    public void LookAt(Goodie piece)
    {
        SelectSlot(Room?.Selectors.Find(selector => selector.Slot == piece.Slot));
        SelectGoodieIndex(_currentList.IndexOf(piece));
    }

    /// <summary>Looks at another piece; the room shows it.</summary>
    public void SelectGoodieIndex(int index)
    {
        if (index == _goodieIndex || index < 0 || index >= _currentList.Count)
            return;
        _goodieIndex = index;
        UpdateWindow();
    }

    public void GoLeft() => Go(-1);

    public void GoRight() => Go(1);

    /// <summary>Puts the piece into the room, or takes it away.</summary>
    public void SelectItem()
    {
        if (_selected is null || Piece is not { } piece || Furniture is not { } furniture)
            return;
        if (!furniture.Toggle(piece))
            return;
        if (furniture.IsGoodieActive(piece))
            _selected.Put();
        UpdateWindow();
    }

    /// <summary>Puts the piece into the room. Only the button that says so takes one away.</summary>
    public void PutItem()
    {
        if (Piece is { } piece && Furniture?.IsGoodieActive(piece) == false)
            SelectItem();
    }

    /// <summary>Asks whether to buy the piece, or its next level.</summary>
    public void BuyButton()
    {
        if (Piece is not { } piece || _isBuying || Furniture?.PriceOf(piece) is not { } price)
            return;
        StatsCenter.MallStoreEvent("buy_button_pressed", piece.Name.ToLowerInvariant(), "", "");
        if (!Purse.Current.CanAffordHardCurrency(price))
            Helper.ShowGetMoreDiamonds();
        else
            ScreenHelper.Instance.ShowPurchaseConfirmation(NameOfPurchase(piece), price, yes => _ = yes ? Buy(piece) : Task.CompletedTask);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.TabLeft:
                GoLeft();
                break;
            case InputEvents.TabRight:
                GoRight();
                break;
            case InputEvents.Confirm when ControllerSelector.Instance.CurrentSelection?.Find<FurnitureSlot>() is not null:
                if (Piece is { } piece && Furniture?.IsGoodieUnlocked(piece) == false)
                    BuyButton();
                else
                    PutItem();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    /// <summary>"Weapon Rack", or "Weapon Rack, Lv. 3".</summary>
    public static string NameOfPurchase(Goodie piece) => piece.GetLevel == 0
        ? piece.TranslatedName
        : Helper.Listed([piece.TranslatedName, Texts.Current.Get("Character_Level_Short", parameters: piece.GetLevel + 1)]);

    private async Task Buy(Goodie piece)
    {
        if (BackendManager.Current is not { } manager)
            return;
        _isBuying = true;
        try
        {
            await manager.Furniture.Purchase(piece);
        }
        finally
        {
            _isBuying = false;
        }

        if (!IsActiveInScene)
            return;
        _selected?.Put();
        UpdateWindow();
        ControllerSelector.Instance.Reset();
    }

    // The places go round, and those without anything to show are passed over.
    private void Go(int way)
    {
        if (Room is not { } room)
            return;
        var places = room.Selectors.FindAll(static selector => Furniture?.GoodieSlotVisible(selector.Slot) == true);
        if (places.Count == 0)
            return;
        var index = _selected is null ? 0 : places.IndexOf(_selected) + way;
        SelectSlot(places[(index + places.Count) % places.Count]);
    }

    private void GoRightIfEmpty()
    {
        if (_currentList.Count == 0)
            GoRight();
    }

    // What stands in front would be hidden by the drawer.
    private static void LiftRoom(float height, float seconds)
    {
        Room?.StretchFloor(height, seconds);
        foreach (var layer in TableLayers.Shaken.Select(TableLayers.Find).OfType<SceneObject>())
        {
            if (layer.Position.Y == height)
                continue;
            layer.StopTweens();
            if (seconds > 0)
                layer.MoveTo(new(0, height), seconds, Ease.SineInOut, realTime: true);
            else
                layer.Position = new(0, height);
        }
    }

    // The room shows again what really stands there.
    private void ResetSlot()
    {
        _selected?.EndHighlight();
        _selected?.UpdateGoodieSprite();
    }
}
