/*
 * Offers more gold for watching an ad, with the merchant as its face. ShowAsync calls MakeOffer
 * before Build, since Build reads _offer for the height of the foot and calls AddOffer only if it
 * is above zero. Then the button, or CountDown in its frame, starts ListenToMerchant, which shows
 * the ad, turns a completed offer into BonusGoldFromAd and builds the window again. Two setups at
 * the end bring the offer about on purpose.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The travelling merchant looks out from behind the window: more gold for those who listen to him.
public sealed partial class VictoryScreen
{
    private const float FootRoomWithOffer = 69;
    private const float LeanInSeconds = 0.25f;
    private const float LeanInDelay = 0.6f;
    private const int BehindWindow = -20;

    private static readonly Vector2 MerchantPlace = new(213, -37);

    private readonly Line _note = new() { FontSize = Skin.SmallText, Colour = Skin.SoftInk, Size = new(172, 12) };
    private MerchantFigure? _merchant;
    private Victory? _victory;
    private bool _isListening;
    private int _offer;
    private float? _timeToShowAd; // only where he begins by himself
    /// <summary>
    /// The number last written, so that CountDown sets the text only when it changes.
    /// </summary>
    private int _shownSeconds;
    private double _merchantCameAt; // in real seconds

    /// <summary>What the player has earned by listening, on the last showing. It is in the purse already.</summary>
    public int BonusGoldFromAd { get; private set; }

    /// <summary>Then back to where one was.</summary>
    public void Listen() => _ = ListenToMerchant();

    /// <summary>He lifts his hats to whoever points at the button.</summary>
    public void Greet() => _merchant?.Greet();

    private void MakeOffer(Victory victory)
    {
        (_victory, BonusGoldFromAd, _shownSeconds) = (victory, 0, 0);
        // The interval is in minutes, the clock in seconds. The time is noted only when an offer
        // is really made, so a victory without one doesn't put off the next.
        var isDue = Clock.Current.Real - _merchantCameAt >= 60 * GameConfiguration.Current.Ads.BattleOfferIntervalMin;
        _offer = isDue && AdManager.Current?.IsAvailable(AdPlacementIds.Battle) == true ? victory.BonusAdGold : 0;
        if (_offer > 0)
            _merchantCameAt = Clock.Current.Real;
        // An offer above zero proves that there is an AdManager, which is why Current isn't
        // checked again.
        var beginsByItself = _offer > 0 && AdManager.Current!.BeginsByItself(AdPlacementIds.Battle); // just asked
        _timeToShowAd = beginsByItself ? GameConfiguration.Current.Ads.BattleInterstitialSkipTimer : null;
    }

    private void AddOffer(SceneObject place, WindowFrame window, SimpleButton ok)
    {
        var bottom = -window.Size.Y / 2;
        // Moves the button that Build has put in the middle to the left, to make room for the
        // second one.
        ok.Position = new(-94, bottom + 44);
        if (_timeToShowAd is not null)
            ok.Label?.Key = "Victory_SkipAd";
        var offer = Texts.Current.Get("Merchant_Offer", Texts.DefaultSheet, "+" + new AdRewardInfo(SpecialAdRewards.Gold, _offer).Caption);
        var listen = window.Add(new SimpleButton("", this, nameof(Listen))
        {
            Name = "Listen", Look = ButtonLook.Yellow, Size = new(172, 34), Position = new(69, bottom + 44),
            Text = $"[icon_listen] {offer}",
        });
        listen.Label?.FontSize = Skin.ButtonText + 1;
        listen.SetMouseOverEnterDelegate(nameof(Greet), this);
        _note.Text = Texts.Current.Get("Merchant_Seconds", Texts.DefaultSheet, (int)GameConfiguration.Current.Ads.BattleInterstitialSkipTimer);
        window.Add(_note).Position = new(69, bottom + 17);

        // He starts 160 to the right of his place and glides in after 0.6 seconds, when the window
        // has finished opening.
        _merchant = place.Add(new MerchantFigure(1.27f, facesRight: false) { Name = "Merchant", Position = MerchantPlace + new Vector2(160, 0) });
        _merchant.Say(Texts.Current.Get("Merchant_Psst"), new(2, 92), new(60, 14), tail: 4);
        WidgetTools.RaiseDepths(_merchant.Object, BehindWindow);
        _merchant.Object.MoveTo(MerchantPlace, LeanInSeconds, Ease.BackOut, realTime: true, delay: LeanInDelay);
    }

    private void CountDown()
    {
        if (_timeToShowAd is not { } time || _isListening)
            return;
        // Rounds up to whole seconds: with a time of 5 and 1.4 gone, 3.6 is cut to 3 and shown as
        // 4. _timerToClose is shared with Close, and ShowAsync sets it back after great moments,
        // which starts the countdown anew.
        var left = (int)(time - _timerToClose) + 1;
        if (_timerToClose > time)
            Listen();
        else if (left != _shownSeconds)
            _note.Text = Texts.Current.Get("Victory_StartingAd", Texts.DefaultSheet, _shownSeconds = left);
    }

    private async Task ListenToMerchant()
    {
        // Button and countdown can both lead here, so a second call ends while the first is still
        // waiting, and also once the offer is used up.
        if (_isListening || _offer == 0 || _victory is not { } victory || AdManager.Current is not { } ads)
            return;
        // Read before the next line clears it, as the way back depends on it.
        var beganByItself = _timeToShowAd is not null;
        (_isListening, _timeToShowAd) = (true, null);
        Active = false; // a window that has just come would stay
        var view = await ads.Show(AdPlacementIds.Battle, SpecialAdRewards.Gold, _offer);
        _isListening = false;
        // The offer becomes the bonus and drops to 0, so the rebuilt window adds it to the gold
        // and has no button for a second time. If the ad wasn't completed, the offer stands.
        if (view.IsCompleted)
            (BonusGoldFromAd, _offer) = (_offer, 0);
        // He has had his say; or the player has left the table meanwhile.
        if ((beganByItself && view.Result != ViewResult.NotStarted) || !GameManager.Instance.IsCampaignLoaded)
            return;
        // No await may come between clearing _isListening and this: ShowAsync waits for both, and
        // would end if it saw another panel in between.
        ScreenHelper.Instance.Trigger(PanelStates.Victory);
        Build(victory, isBack: true);
    }

    private static void LetMerchantLookIn() =>
        Scene.Current.Provide(GameConfiguration.Current with { Ads = GameConfiguration.Current.Ads with { BattleOfferIntervalMin = 0 } });

    /// <summary>After a fight, with somebody who would like to be heard.</summary>
    [Setup("victory-listen")]
    private static void ShowOffer()
    {
        BattleSetups.SeatParty("Place_BigTown", level: 12);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        Purse.Current.GainGold(4310);
        // Has to come before ShowAsync, because MakeOffer reads the interval there; at 0 minutes
        // an offer is due at once.
        LetMerchantLookIn();
        GameManager.Instance.DelayedAction(
            static () => GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.None) // part of every game
            {
                Experience = 184, ExperienceBonuses = [new("Victory_GroupBonus", 24)], Gold = 120, Items = [GameLibrary.Instance.Items[0]],
            })),
            1.5f);
    }

    /// <summary>He stands on the table where the monsters stood.</summary>
    [Setup("merchant-fight")]
    private static void ShowAfterFight()
    {
        BattleSetups.Begin("Place_Meadows", level: 12, "Boar");
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        LetMerchantLookIn();
        // The blow falls a frame later, while the coroutine below waits for the victory panel and
        // then listens as if the button had been pressed.
        GameManager.Instance.AfterFrames(FellAll, 1);
        GameManager.Instance.Run(Listen());

        static void FellAll() =>
            MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(9999, armorPiercing: true));

        static IEnumerator<Wait> Listen()
        {
            yield return Wait.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory);
            yield return Wait.Seconds(0.5f);
            ScreenHelper.Instance.GetScreen<VictoryScreen>()?.Listen();
        }
    }
}
