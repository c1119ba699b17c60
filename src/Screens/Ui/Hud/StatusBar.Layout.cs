using System.Numerics;

namespace FiveChairs.Screens;

// The buttons stand in a row. In a window higher than wide they hang in a list below a button that opens it.
public sealed partial class StatusBar
{
    private const float ButtonSize = 17;
    private const float ButtonStep = 24;
    private const float Margin = 12;
    private const float Hidden = MaxOffset + 10;

    // There a canvas unit is small, and the finger is not.
    private const float ListScale = 1.5f;

    private static readonly Vector2 MoneySize = new(64, 17);

    // Two cards that hang in at the corners; the game master's hat needs the middle.
    private readonly Sprite _moneyCard = Skin.Frame(Skin.DarkPanel, 0, Height + Hidden);
    private readonly Sprite _buttonCard = Skin.Frame(Skin.DarkPanel, 0, Height + Hidden);
    private readonly Sprite _listCard = Skin.Frame(Skin.DarkPanel, ButtonStep + 6, 0);
    private readonly SceneObject _row = new("Row");
    private readonly Label _key = new Line { Name = "Key", FontSize = Skin.SmallText, Size = new(Margin, Height - 6), Depth = 2 }.OnPicture();
    private bool _dropOpen;

    /// <summary>Below the diamonds hangs what is offered for them, for a while: a badge of at most 64 x 17, its middle here.</summary>
    public SceneObject OfferPlace { get; } = new("Offer");

    private static bool HasList => !ResolutionChange.IsLandscape();

    /// <summary>Opens the list, or closes it.</summary>
    public void OpenDropDown()
    {
        _dropOpen = !_dropOpen;
        UpdateButtons();
    }

    public void CloseDropDown()
    {
        _dropOpen = false;
        UpdateButtons();
    }

    /// <summary>Puts the bar where the window wants it.</summary>
    private void HangUp()
    {
        var canvas = Devices.Current.Window.CanvasSize;
        Position = new(0, ((canvas.Y - Height) / 2) - CurrentOffset);
        var x = (-canvas.X / 2) + Margin;
        foreach (var money in _money)
        {
            money.Position = new(x + (MoneySize.X / 2), 0);
            x += MoneySize.X + 8;
        }

        OfferPlace.Position = _money[^1].Position - new Vector2(0, Height + 2);
        Hang(_moneyCard, -1, x + (canvas.X / 2));
        Hang(_buttonCard, 1, ((HasList ? 1 : _buttons.Count) * ButtonStep) + (2 * Margin));
        _dropDownButton.Position = new((canvas.X / 2) - Margin - (ButtonStep / 2), 0);
        _key.Position = new((canvas.X / 2) - (_buttons.Count * ButtonStep) - (1.5f * Margin) + 3, 0);
        LayButtons(canvas.X / 2);

        // Its outer borders lie beyond the window.
        void Hang(Sprite card, int side, float width)
        {
            card.Size = new(width + Hidden, Height + Hidden);
            card.Position = new(side * ((canvas.X - width + Hidden) / 2), Hidden / 2);
        }
    }

    /// <summary>For a window that is higher than wide.</summary>
    [Setup("status-list")]
    private static void ShowList()
    {
        Setups.Open("table");
        GameManager.Instance.DelayedAction(static () => Instance?.OpenDropDown(), 0.5f);
    }

    private void AddCards()
    {
        Add(_moneyCard).Depth = -5;
        Add(_buttonCard).Depth = -5;
        Add(_key).Active = false;
        (_nameCard.Name, _nameCard.Depth) = ("Name of the focused button", 3);
        Add(_nameCard).Active = false;
        _nameCard.Add(_name);
        Object.Add(_row);
        OfferPlace.Add(new UpdateTimer().Object);
        Object.Add(OfferPlace);
        _row.Add(_listCard).Depth = -5;
        _listCard.Object.Attach(new HitBox());
    }

    private void LayButtons(float edge)
    {
        var length = _buttons.Count * ButtonStep;
        _row.Scale = new(HasList ? ListScale : 1);
        _row.Position = HasList ? new(edge - (ButtonStep * ListScale / 2) - 6, (-Height / 2) - 8) : new(edge - Margin, 0);
        _listCard.Size = _listCard.Size with { Y = length + 6 };
        _listCard.Position = new(0, -length / 2);
        for (var i = 0; i < _buttons.Count; i++)
            _buttons[i].Position = HasList ? new(0, -(i + 0.5f) * ButtonStep) : new((i - _buttons.Count + 0.5f) * ButtonStep, 0);
    }
}
