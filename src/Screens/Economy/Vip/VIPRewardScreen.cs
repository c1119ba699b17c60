/*
 * Shows how many tokens there are, how many are needed and the reward they lead to, and claims
 * that reward through the backend. Activated draws what VIPLocalCache holds, then asks for fresh
 * data; DataChanged calls Setup again until Deactivated unsubscribes. A claim ends in an alert, in
 * closing, or in the next reward under a line that names the one just taken. While it is awaited,
 * _claiming blocks both a second claim and Close.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows the next reward for tokens, and gives it.</summary>
public sealed class VIPRewardScreen : GameScreen
{
    public static ScreenRow Row => new(PanelName, ScreenList.SheetDepth + 5, static () => [new VIPRewardScreen()], PanelStates.VIP) { Holds = HeldTalk.All };

    public const string PanelName = "Panel-VIP";

    private const float BounceSeconds = 0.5f;
    private const float BounceDelay = 1;

    private static readonly Vector2 ButtonPlace = new(0, -92);

    private readonly VIPItems _vipItems = new() { Position = new(0, 58) };
    private readonly Line _description1 = new() { FontSize = Skin.HeadingText, MaxLines = 2, Position = new(0, 84), Size = new(250, 26), Depth = 2 };
    private readonly Line _description2 = new() { MaxLines = 2, Position = new(0, 35), Size = new(250, 26), Depth = 2 };
    private readonly ItemStatsDisplay _reward = new(new(230, 78)) { Position = new(0, -36) };
    private readonly Sprite _arrow = new("ui-arrow-down", new(15, 15)) { Name = "Arrow", Position = new(0, 12), Depth = 4 };
    private SimpleButton? _claimItemButton;
    private SimpleButton? _backButton;
    /// <summary>
    /// What was claimed last during this showing. Null makes Setup write the usual token text
    /// instead of the item's name.
    /// </summary>
    private Item? _taken;
    private bool _claiming;

    public override void Wake()
    {
        Add(new Shade()).Get<HitBox>().Clicked += Close;
        var window = Add(new WindowFrame("VIP_Title", 290, 236, this, nameof(Close)) { Position = new(0, -8) });
        foreach (var part in (Component[])[_vipItems, _description1, _description2, _reward, _arrow])
            window.Add(part);
        _claimItemButton = window.Add(new SimpleButton("DailyChallenge_Claim", this, nameof(OnClaimItemPressed))
        {
            Name = "Button-Claim", Size = Skin.WideButton, Position = ButtonPlace,
        });
        // Shares its place with the claim button; Setup keeps exactly one of the two active.
        _backButton = window.Add(new SimpleButton("Alert_Ok", this, nameof(Close)) { Name = "Button-Back", Size = Skin.WideButton, Position = ButtonPlace });
    }

    public override void Activated()
    {
        base.Activated();
        // Paired with the removal in Deactivated; without that, each reopening would add another
        // call of Setup per change.
        BackendManager.Current?.Vip.DataChanged += Setup;
        _taken = null;
        Setup();
        _ = BackendManager.Current?.Vip.FetchOrUpdate(); // there may be new ones
        Run(Bounce());
    }

    public override void Deactivated()
    {
        base.Deactivated();
        BackendManager.Current?.Vip.DataChanged -= Setup;
    }

    public override void Close()
    {
        if (!_claiming)
            base.Close();
    }

    public async Task OnClaimItemPressed()
    {
        if (_claiming)
            return;
        _claiming = true;
        // Read before the claim is awaited, because afterwards the cache is taken to hold the next
        // reward.
        var reward = GameLibrary.Instance.FindItem(VIPLocalCache.CurrentReward);
        var isClaimed = false;
        try
        {
            // Without a manager this stays false, and the player gets the same alert as after a
            // refused claim.
            isClaimed = BackendManager.Current is { } manager && await manager.Vip.ClaimReward();
        }
        finally
        {
            // Has to happen before the Close further down, which would otherwise be ignored. It
            // also frees the screen when the claim throws.
            _claiming = false;
        }

        if (!isClaimed)
            PopupAlert.Show(new() { Title = Texts.Current.Get("VIP_ErrorTitle"), Message = Texts.Current.Get("VIP_UnableToClaim") });
        else if (VIPLocalCache.CurrentReward.Length == 0)
            Close();
        else
            ShowTaken(reward);
        // Run by the GameManager rather than by this screen, which may have just closed.
        if (isClaimed && reward is not null && GreatMoment.IsWorth(reward))
            GameManager.Instance.Run(GreatMoment.Find(reward));
    }

    // The next one is in sight at once; without a word one would think that it's the one just taken.
    private void ShowTaken(Item? reward)
    {
        _taken = reward;
        Setup();
    }

    /// <summary>
    /// Draws from the cache and _taken alone, so it can be called at any time, also by DataChanged
    /// in the middle of a claim.
    /// </summary>
    private void Setup()
    {
        _vipItems.Setup(VIPLocalCache.Count, VIPLocalCache.Required);
        if (_taken is null)
            _description1.ShowText("VIP_Description1", VIPLocalCache.Count);
        else
            _description1.ShowText("Wheel_Yours", _taken.ItemName(1));
        _description2.ShowText("VIP_Description2", VIPLocalCache.Required);
        _reward.ShowItem(GameLibrary.Instance.FindItem(VIPLocalCache.CurrentReward));
        _claimItemButton?.Active = VIPLocalCache.CanClaim;
        _backButton?.Active = !VIPLocalCache.CanClaim; // the keys always have something to press
        ControllerSelector.Instance.Reset();
    }

    /// <summary>
    /// Has no end of its own: half a second of bounce, then one second of rest, both in real time.
    /// </summary>
    private IEnumerator<Wait> Bounce()
    {
        while (true)
        {
            yield return _arrow.Object.PunchPosition(new(0, 5), BounceSeconds, realTime: true);
            yield return Wait.RealSeconds(BounceDelay);
        }
    }

    [Setup("tokens")]
    private static void Show() => BagSetups.Show(PanelStates.Background, static async () =>
    {
        if (BackendManager.Current is { } manager)
            await manager.Vip.ReportNewGamePlus(1);
        ScreenHelper.Instance.Trigger(PanelStates.VIP);
    });
}
