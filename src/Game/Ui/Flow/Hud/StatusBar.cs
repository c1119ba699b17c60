/*
 * Builds the bar, keeps it at the upper edge and shows the saved amounts of gold and diamonds.
 * Wake makes the parts once; Activated and Deactivated tie it to changes of screen and resolution.
 * EachFrame compares the save with the amounts last shown and calls Count only for a difference.
 * ApplyNotchSetting does the whole layout and can be run again at any time after Wake.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The strip along the upper edge: gold, diamonds, and the ways to screens that are open from nearly everywhere.</summary>
public sealed partial class StatusBar : Component
{
    public const float Height = 21;

    private const float ButtonSize = 17;
    private const float ButtonStep = 24;
    private const float Margin = 12;
    private const float Hidden = 10;
    private const float SpentAlpha = 0.4f;
    private const float PunchSeconds = 0.5f;

    private static readonly Vector2 MoneySize = new(64, 17);

    // Two cards that hang in at the corners; the game master's hat needs the middle.
    private readonly Sprite _moneyCard = Skin.Frame(Skin.DarkPanel, 0, Height + Hidden);
    private readonly Sprite _buttonCard = Skin.Frame(Skin.DarkPanel, 0, Height + Hidden);
    private readonly SceneObject _row = new("Row");
    /// <summary>
    /// Null until a first amount was shown, which differs from any saved number and so forces the
    /// first text.
    /// </summary>
    private int? _gold;
    private int? _hardCurrency;

    public static StatusBar? Instance => Scene.Current.Find<StatusBar>();

    public static StatusBarPositioning Positioning { get; } = new(20, 0, "notch");

    /// <summary>The offset as a share, for the settings.</summary>
    public static float CurrentRelativeYOffset
    {
        get => Positioning.CurrentRelativeOffset;
        set
        {
            // Stored even when no bar exists; the bar reads it in Activated.
            Positioning.CurrentRelativeOffset = value;
            Instance?.ApplyNotchSetting();
        }
    }

    public static float StatusBarHeight => Height;

    public Label goldLabel { get; } = Label.Of("0").OnPicture();

    public Label hardCurrencyLabel { get; } = Label.Of("0").OnPicture();

    /// <summary>
    /// Null while the save manager is missing or not ready, and the labels then keep their "0".
    /// </summary>
    private static SaveData.General? Saved => Scene.Current.Find<SaveManager>() is { IsReady: true } saves ? saves.SharedSave : null;

    public override void Wake()
    {
        // Withdrawn again in Destroyed; the two belong together.
        Scene.Current.Provide(this);
        Add(_moneyCard).Depth = -5;
        Add(_buttonCard).Depth = -5;
        AddMoney("Gold", "icon_gold", goldLabel, nameof(GetGoldButtonClicked));
        AddMoney("Diamonds", "icon_diamond", hardCurrencyLabel, nameof(GetDiamondButtonClicked));
        Object.Add(_row);
        // The order of these calls is the order on screen, from left to right, as LayRow goes by
        // the list.
        AddButton("Button-PHB", "status_handbook", nameof(OpenPlayersHandBook), static () => Texts.Current.Get("Handbook_Title", "Handbook"));
        AddButton("Button-MonsterManual", "status_bestiary", nameof(OpenMonsterManual), static () => Texts.Current.Get("Bestiary_Title"));
        AddButton("Button-Chest", "chest_icon", nameof(OpenGachaChestPanel), static () => "");
        AddButton("Button-DailyChallenge", "dice", nameof(OpenDailyQuests), static () => "");
        AddButton("Button-FriendCode", "choice_thumbup", nameof(OpenFriendCodePanel), static () => "");
        AddButton("Button-System", "status_settings", nameof(OpenSystem), static () => Texts.Current.Get("Menu_Settings_Button"));
    }

    public override void Activated()
    {
        ScreenHelper.Instance.StateChanged += UpdateLater;
        VovResolutionChange.ResolutionChanged += ApplyNotchSetting;
        // Run at once, since changes of size or screen went unheard while the bar was inactive.
        ApplyNotchSetting();
        UpdateButtons();
    }

    public override void Deactivated()
    {
        ScreenHelper.Instance.StateChanged -= UpdateLater;
        VovResolutionChange.ResolutionChanged -= ApplyNotchSetting;
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    public override void EachFrame()
    {
        if (Saved is not { } saved)
            return;
        if (saved.Gold != _gold)
            Count(goldLabel, ref _gold, saved.Gold, Helper.GoldToHuman);
        if (saved.HardCurrency != _hardCurrency)
            Count(hardCurrencyLabel, ref _hardCurrency, saved.HardCurrency, Helper.NumberToHuman);
    }

    /// <summary>Puts the bar where the window and the player's setting want it.</summary>
    public void ApplyNotchSetting()
    {
        var canvas = Devices.Current.Window.CanvasSize;
        // The origin is the middle of the window: with a canvas of 640 by 360 and no offset the
        // bar's centre lies at 180 - 10.5 = 169.5.
        Position = new(0, (canvas.Y / 2) - Positioning.CurrentOffset - (Height / 2));
        var x = (-canvas.X / 2) + Margin;
        foreach (var money in _money)
        {
            // On that canvas gold stands at -276 and diamonds at -204; x ends at -164, which makes
            // the left card 156 wide.
            money.Position = new(x + (MoneySize.X / 2), 0);
            x += MoneySize.X + 8;
        }

        _row.Position = new((canvas.X / 2) - Margin, 0);
        LayRow();
        Hang(_moneyCard, -1, x + (canvas.X / 2));
        // Needs the final number of buttons: six give 144 plus both margins, 168.
        Hang(_buttonCard, 1, (_buttons.Count * ButtonStep) + (2 * Margin));

        // Its outer borders lie beyond the window.
        void Hang(Sprite card, int side, float width)
        {
            card.Size = new(width + Hidden, Height + Hidden);
            // The 156 wide card becomes 166 and is centred at -247, so it runs from -330 to -164,
            // with 10 beyond the window's edge at -320. Upwards it is the same.
            card.Position = new(side * ((canvas.X - width + Hidden) / 2), Hidden / 2);
        }
    }

    private void Count(Label label, ref int? shown, int amount, Func<int, string> text)
    {
        label.Text = text(amount);
        // The first amount appears without a bounce, as nothing was gained or spent.
        if (shown is not null && label.Object.Parent is { } money)
        {
            // Stopped and set back to full size first, or quick changes would start from a
            // half-grown scale and leave the button the wrong size.
            money.StopTweens();
            money.Scale = Vector2.One;
            money.PunchScale(new(0.15f), PunchSeconds, realTime: true);
        }

        shown = amount;
    }

    // The state is told before it is there.
    private void UpdateLater(PanelStates state) => Scene.Current.AtEndOfFrame(UpdateButtons);
}
