/*
 * Runs the daily wheel from the request to the handing over of the prize. Spin starts Turn, which
 * asks the AdManager for a result and keeps it in _drawn; if the screen is still open and the
 * prize is on the wheel, Show plays it, otherwise Take collects it at once. While _drawn is set,
 * no second spin can start and the fields stay as they are. Take clears it and collects, whether
 * the show has ended or the screen is left. Fill and ShowButton bring the pictures, rows and
 * button in line with this state.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The merchant's wheel, once a day. What it will stop at is drawn first; then it is turned to that field.</summary>
public sealed partial class AdRouletteScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-DailyRewards", ScreenList.ScreenDepth, static () => [new AdRouletteScreen()], PanelStates.AdRoulette)
    {
        HidesHud = true,
        Holds = HeldTalk.All,
    };

    private const int Fields = 8;
    private const float FieldDegrees = 360f / Fields;
    private const float PrizeRadius = 77;
    private const float PrizeSide = 34;
    private const float ListTop = 56;
    private const float RowStep = 16.6f;

    private static readonly Vector2 WheelPlace = new(14, -13);
    private static readonly Vector2 WordPlace = new(6, 88);
    private static readonly Vector2 WordRoom = new(148, 38);

    private readonly Sprite _rays = new("rays") { Name = "Rays", Position = WheelPlace, Scale = new(1.5f), Alpha = 0.35f, Depth = -50 };
    private readonly MerchantFigure _merchant = new(1.4f, facesRight: true) { Name = "Merchant", Position = new(-206, -32) };
    private readonly SceneObject _wheel = new("Wheel") { Position = WheelPlace, Scale = new(1.06f) };
    private readonly Sprite _pointer = new("wheel-pointer") { Name = "Pointer", Pivot = new(0.5f, 0.7f), Position = new(14, 118), Depth = 8 };
    private readonly Sprite _list = Skin.Frame(Skin.Page, 126, 186);
    private readonly Sprite _ribbon = Skin.Frame(Skin.Ribbon, 244, 30);
    private readonly Label _won = new Line { FontSize = Skin.TitleText, Position = new(0, 2.5f), Size = new(194, 20), Depth = 23 }.OnPicture();
    /// <summary>
    /// Filled once by AddField in Wake; these and _rows share their index with _fields, and Fill
    /// counts on all eight being there.
    /// </summary>
    private readonly List<Sprite> _prizes = [];
    private readonly List<(Sprite Picture, Label Name)> _rows = [];
    private readonly Label _when = new Line("Wheel_Free") { Size = new(112, 13), Depth = 1 }.OnPicture();
    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, 126, 19);
    private readonly SceneObject _shown = new("Shown");
    private SimpleButton? _spin;
    /// <summary>
    /// Set from the answer until Take; null means that nothing is waiting to be collected.
    /// </summary>
    private SpendAdViewResponse? _drawn;
    private List<AdRewardInfo> _fields = [];
    private Tween? _turning;
    private bool _isHurried;
    private bool _isAsking;
    /// <summary>
    /// The waiting time last shown. It starts at -1, so that a first count of 0 is already a change
    /// and refreshes the button.
    /// </summary>
    private int _minutes = -1;

    private static AdManager? Ads => AdManager.Current;

    private static ViewLimits? Limits => Ads?.Policy.Limits.GetValueOrDefault(AdPlacementIds.Carousel);

    /// <summary>
    /// Needs a full set of fields, so an empty list from a missing AdManager keeps the button off
    /// as well.
    /// </summary>
    private bool CanSpin => _drawn is null && !_isAsking && _fields.Count == Fields && Ads?.IsAvailable(AdPlacementIds.Carousel) == true;

    /// <summary>
    /// In degrees; field i stands under the pointer at i * 45, and the value falls as the wheel
    /// spins.
    /// </summary>
    private float Angle
    {
        get => _wheel.Rotation;
        set => _wheel.Rotation = value;
    }

    public override void Wake()
    {
        // A click anywhere on the shade hurries; outside a spin it has no effect, since Show
        // resets the flag when it begins.
        Add(new Shade()).Get<HitBox>().Clicked += Hurry;
        Add(_rays);
        Add(_merchant);
        Add(new Sprite("wheel-stand") { Name = "Stand", Position = new(14, -96), Depth = 1 });
        Object.Add(_wheel);
        _wheel.Add(new Sprite("wheel") { Name = "Disc", Depth = 2 });
        Add(_pointer);
        for (var i = 0; i < Fields; i++)
            AddField(i);
        (_list.Position, _list.Depth) = (new(225, 16), 2);
        Add(_list);
        _list.Add(new Line("Wheel_Today") { FontSize = Skin.ButtonText, Position = new(0, 78), Size = new(112, 14), Depth = 3 });
        _list.Add(new Line("Wheel_Chance") { FontSize = Skin.SmallText, Colour = Skin.SoftInk, Position = new(0, -80), Size = new(112, 14), Depth = 3 });
        _spin = Add(new SimpleButton("Wheel_Spin", this, nameof(Spin)) { Size = new(126, 33), Position = new(225, -103) });
        _spin.Label?.FontSize = Skin.HeadingText;
        (_plate.Name, _plate.Position) = ("When", new(225, -132));
        Add(_plate).Add(_when);
        (_ribbon.Position, _ribbon.Depth, _ribbon.Active) = (WheelPlace + new Vector2(0, -52), 22, false);
        Add(_ribbon).Add(_won);
        Object.Add(_shown);
        Add(new CloseButton(this, nameof(Close)) { Position = new(280, 128) });
    }

    public override void Activated()
    {
        base.Activated();
        // Taken off again in Deactivated. Fill runs at once as well, for whatever changed while
        // the screen was closed.
        Ads?.AvailabilityChanged += Fill;
        Fill();
        _merchant.Say(Texts.Current.Get("Wheel_Merchant"), WordPlace, WordRoom, tail: 4);
    }

    /// <summary>Whoever leaves before the wheel stands gets what it would have stopped at.</summary>
    public override void Deactivated()
    {
        base.Deactivated();
        Ads?.AvailabilityChanged -= Fill;
        _merchant.BeQuiet();
        // Must come before the lines below, which clear both _turning and _drawn.
        if (_turning is not null && _drawn?.Reward is { } prize)
            BackendManager.Current?.Inventory.TellLater(prize.Caption); // nobody has seen it stop
        _turning = null; // else its keys would go on hurrying it
        _shown.DestroyAllChildren();
        _ribbon.Active = false;
        // Does nothing if Show has already collected. If the answer is still on its way, Turn
        // collects it when it arrives.
        Take();
    }

    public override void EachFrame()
    {
        // Zero while a view is left, else whole minutes rounded up: 61.5 becomes 62. The button is
        // thus renewed once a minute and not in each frame.
        var minutes = Limits is { RemainingViews: 0 } limits ? (int)Math.Ceiling(limits.TimeToReset.TotalMinutes) : 0;
        if (minutes == _minutes)
            return;
        _minutes = minutes;
        ShowButton();
    }

    public void Spin() => _ = Turn();

    protected override bool PerformKey(string evt)
    {
        // While the wheel turns, the closing key hurries it too; once it stands, the key goes to
        // the base screen again.
        if (_turning is null || evt is not (InputEvents.Confirm or InputEvents.Close))
            return base.PerformKey(evt);
        Hurry();
        return true;
    }

    private async Task Turn()
    {
        if (!CanSpin || Ads is not { } ads)
            return;
        // Set before the wait, so that a second press finds CanSpin false and does not ask again.
        _isAsking = true;
        var drawn = await ads.Spin();
        _isAsking = false;
        // An answer without a reward is not kept: Take then has nothing to collect, and the button
        // is not blocked by it.
        _drawn = drawn.Reward is null ? null : drawn;
        ShowButton();
        // IndexOf gives -1 for a prize that is not on the wheel; it is collected without a show,
        // as it is when the screen has been left.
        if (IsActiveInScene && drawn.Reward is { } prize && _fields.IndexOf(prize) is >= 0 and var field)
            Run(Show(field));
        else
            Take();
    }

    // New prizes come at midnight, but not while the wheel turns.
    private void Fill()
    {
        // Replacing them during a spin would make the index given to Show point at another prize.
        if (_drawn is null)
            _fields = Ads?.Policy.CurrentRewards.Fields ?? [];
        for (var i = 0; i < Fields; i++)
        {
            // Null beyond the end of a short list; that field and its row are then left blank.
            var reward = _fields.ElementAtOrDefault(i);
            (_prizes[i].Picture, _rows[i].Picture.Picture, _rows[i].Name.Text) = (reward?.Picture ?? "", reward?.Picture ?? "", reward?.Caption ?? "");
            _prizes[i].FitInto(new(PrizeSide));
            _rows[i].Picture.FitInto(new(15));
        }

        ShowButton();
    }

    private void ShowButton()
    {
        // The selector is reset only when the button really changes, not at each refresh of its
        // text.
        if (_spin?.IsEnabled != CanSpin)
        {
            _spin?.IsEnabled = CanSpin;
            ControllerSelector.Instance.Reset();
        }

        // Empty unless the views are used up; that decides both the button's text and whether the
        // plate under it is seen.
        var wait = Limits is { RemainingViews: 0 } limits ? LockTimerUtility.TimeRemainingShortString(limits.TimeToReset) : "";
        _spin?.Text = wait.Length > 0 ? Texts.Current.Get("Wheel_Again", Texts.DefaultSheet, wait) : Texts.Current.Get("Wheel_Spin");
        _plate.Active = wait.Length == 0;
    }

    // Until then it waits at the backend: nobody loses it, whatever happens to the game.
    private void Take()
    {
        if (_drawn is not { } drawn)
            return;
        // Cleared before collecting, so that a later call finds nothing and the prize is collected
        // once; Fill may then load new fields.
        _drawn = null;
        _ = Ads?.Collect(drawn);
        Fill();
    }

    [Setup("wheel")]
    private static void ShowWheel()
    {
        BattleSetups.SeatParty("Place_BigTown", level: 12);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        Purse.Current.GainGold(4310);
        GameManager.Instance.DelayedAction(static () => ScreenHelper.Instance.Trigger(PanelStates.AdRoulette), 1.5f);
    }

    [Setup("wheel-won")]
    private static void ShowWon()
    {
        ShowWheel();
        // Later than the 1.5 seconds after which ShowWheel opens the screen. The hurrying comes
        // half a second after the spin, when the swing back of 0.25 seconds can be over.
        GameManager.Instance.DelayedAction(
            static () =>
            {
                var wheel = ScreenHelper.Instance.GetScreen<AdRouletteScreen>();
                wheel?.Spin();
                wheel?.DelayedAction(wheel.Hurry, 0.5f);
            },
            1.7f);
    }
}
