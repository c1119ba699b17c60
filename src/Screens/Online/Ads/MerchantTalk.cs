/*
 * Serves as an ad network whose ad is a talk by the merchant inside the game. Show stores the
 * offer and the callback, opens the screen and returns a task; Activated dresses the scene and
 * starts Talk, which counts down, calls the callback, thanks and closes. _heard carries the state
 * between them: as long as it is set, the talk has not been heard out, and leaving counts as
 * skipped. Deactivated completes the task with that result, however the screen was left. Someone
 * who leaves early gets a LastWord, which lives outside this screen.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The travelling merchant puts a drawing on the table and praises for a few seconds what nobody needs. Whoever has heard
/// enough leaves; whoever stays is paid.
/// </summary>
public sealed class MerchantTalk : GameScreen, IAdNetwork
{
    public static ScreenRow Row => new(
        "Panel-Merchant", ScreenList.ScreenDepth, static () => [ScreenRow.Provide<IAdNetwork, MerchantTalk>(new())], PanelStates.MerchantTalk)
    {
        Holds = HeldTalk.All,
        HidesTimedBuffs = true,
    };

    private const int RingParts = 5;
    private const float RingSide = 55;
    /// <summary>
    /// With a talk of 10 seconds the point comes after 5.5, when less than 4.5 are left.
    /// </summary>
    private const float PointAt = 0.55f; // of his time; the rest is for the point
    private const float CoinSeconds = 0.5f;
    /// <summary>
    /// Long enough for the coins: the last one starts after 0.3 seconds and arrives at 0.8.
    /// </summary>
    private const float ThanksSeconds = 1.3f;
    private const int Coins = 6;

    /// <summary>What he has with him: a picture "ad-door", and the texts "Talk_door_Name", "Talk_door_1" and, for the point, "Talk_door_2".</summary>
    public static readonly IReadOnlyList<string> Things =
    [
        "fishumbrella", "door", "needles", "clock", "egg", "boot", "ladder", "map", "snail",
        "hat", "toothbrush", "echo", "vase", "sitting", "pony", "shadow", "bridge", "die",
    ];

    private static readonly Vector2 EaselPlace = new(0, 32);
    private static readonly Vector2 CardSize = new(150, 92);
    private static readonly Vector2 WordRoom = new(176, 38);

    private readonly MerchantFigure _merchant = new(1.27f, facesRight: true) { Name = "Merchant", Position = new(-174, 8) };
    private readonly Sprite _master = new("tabletop_dm_puzzled") { Name = "Listener", Pivot = new(0.5f, 0), Position = new(0, 46), Depth = -3 };
    private readonly Sprite _easel = new("ad-easel") { Name = "Easel", Depth = -2 };
    private readonly Sprite _drawing = new("", new Vector2(112, 80)) { Name = "Drawing", Position = new(0, 20), Depth = -1 };
    private readonly Line _thing = new() { Position = new(0, -28), Size = new(126, 14) };
    private readonly Sprite _card = Skin.Frame(Skin.DarkPanel, CardSize.X, CardSize.Y);
    private readonly Sprite _ring = new("countdown") { Name = "Countdown", Position = new(-38, 9), Depth = 6 };
    private readonly Label _seconds = new Line { FontSize = 18, Position = new(-38, 9), Depth = 7 }.OnPicture();
    private readonly Line _promise = new()
    {
        FontSize = Skin.SmallText, MaxLines = 2, Align = TextAlign.Left, Colour = Skin.Paper,
        Position = new(33, 23), Size = new(62, 24), Depth = 6,
    };
    private readonly Line _reward = new()
    {
        FontSize = Skin.ButtonText, MaxLines = 2, Align = TextAlign.Left,
        Position = new(33, -5), Size = new(72, 26), Depth = 6,
    };
    private readonly Line _leave = new() { FontSize = Skin.SmallText, Colour = Skin.Paper, Position = new(0, -35), Size = new(138, 12), Depth = 6 };
    /// <summary>
    /// Completes the task that Show returned; null when nobody is waiting for a result.
    /// </summary>
    private TaskCompletionSource<ViewResult>? _over;
    /// <summary>
    /// Called once, at the end of the countdown. Null from then on, which is how Close, PerformKey
    /// and Deactivated know that he has finished.
    /// </summary>
    private Action? _heard;
    /// <summary>
    /// Null when nothing is paid; the promise is then hidden, and he only bows at the end.
    /// </summary>
    private AdRewardInfo? _offer;
    /// <summary>
    /// Added to the lifetime count, so that a talk broken off moves on to the next thing too: 17
    /// watched and 2 left early give 19 % 18 = 1, the door.
    /// </summary>
    private int _leftEarly;

    public string Provider => "merchant";

    /// <summary>Before the first quest is done, there is enough to listen to.</summary>
    public bool IsReady => GameManager.Current is { IsCampaignLoaded: true } && QuestBook.Current.IsInitialQuestCompleted();

    /// <summary>
    /// At least one second, even if the setting is 0, because ShowTime divides by it.
    /// </summary>
    private static float TalkSeconds => Math.Max(1, GameConfiguration.Current.Ads.BattleInterstitialSkipTimer);

    /// <summary>Each in turn, and never one twice running.</summary>
    private string NextThing => Things[((AdManager.Current?.Policy.WatchedLifetime ?? 0) + _leftEarly) % Things.Count];

    /// <summary>
    /// The callback tells that he was heard to the end; the task ends only after the screen has
    /// closed.
    /// </summary>
    public Task<ViewResult> Show(AdRewardInfo? reward, Action heard)
    {
        (_offer, _heard, _over) = (reward, heard, new());
        // The fields have to be set first, as Activated reads the offer.
        ScreenHelper.Instance.Trigger(PanelStates.MerchantTalk);
        return _over.Task;
    }

    public override void Wake()
    {
        Add(new Shade(isDark: false));
        Add(_master);
        Add(_easel).Add(_drawing);
        _easel.Add(_thing);
        Add(_merchant);
        (_card.Position, _card.Depth) = (new(203, 63), 5);
        Add(_card).Add(_ring);
        foreach (var line in (Label[])[_seconds, _promise, _reward, _leave])
            _card.Add(line);
        Add(new CloseButton(this, nameof(Close)) { Position = new(280, 128) });
    }

    public override void Activated()
    {
        base.Activated();
        SceneSubPanels.Instance?.HidePlaceName();
        // Read once and handed on to Talk, so that drawing, name and words belong to the same
        // thing.
        var thing = NextThing;
        _drawing.Picture = $"ad-{thing}";
        _thing.Text = Texts.Current.Get($"Talk_{thing}_Name");
        _promise.Text = Texts.Current.Get("Merchant_ToTheEnd");
        _leave.Text = Texts.Current.Get("Merchant_Leave");
        // Only gold gets its icon in the text. The two assignments after this also undo what Thank
        // did to the card in an earlier talk.
        _reward.Text = _offer is { Id: SpecialAdRewards.Gold } ? $"[icon_gold] {_offer.Caption}" : _offer?.Caption ?? "";
        (_card.Picture, _ring.Size, _reward.Colour) = (Skin.DarkPanel, new(RingSide), Skin.Gold);
        (_promise.Active, _leave.Active) = (_offer is not null, true);
        // Starts 200 above its place and drops down to it.
        _easel.Position = EaselPlace + new Vector2(0, 200);
        _easel.Object.MoveTo(EaselPlace, 0.3f, Ease.BounceOut);
        Run(Talk(thing));
    }

    public override void Deactivated()
    {
        base.Deactivated();
        _merchant.BeQuiet();
        // Without a pending Show there is no one to tell.
        if (_over is not { } over)
            return;
        // The screen below has to be there before anything goes on.
        var result = _heard is null ? ViewResult.Completed : ViewResult.Skipped;
        (_over, _heard) = (null, null);
        // The local is used because _over is already null, and by then a new Show may have put
        // another one there.
        Scene.Current.AtEndOfFrame(() => over.SetResult(result));
    }

    /// <summary>At any moment, without a question.</summary>
    public override void Close()
    {
        // _heard is left set here: Deactivated still needs it to report the talk as skipped.
        if (_heard is not null)
        {
            _leftEarly++;
            // Hung on the ScreenHelper's object and not on this screen, which is about to go.
            ScreenHelper.Instance.Object.Add(new SceneObject("Merchant leaves", new Panel { Depth = ScreenList.PopupDepth - 1 }, new LastWord()));
        }

        GoBack();
    }

    // There is nothing to choose. The key that goes on elsewhere does so only when he has finished: nobody leaves by accident.
    protected override IReadOnlyList<SimpleButton> FocusButtons() => [];

    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.Confirm)
            return base.PerformKey(evt);
        // During the talk the key does nothing here and is returned as not handled; during the
        // thanks it closes at once.
        if (_heard is null)
            Close();
        return _heard is null;
    }

    private IEnumerator<Wait> Talk(string thing)
    {
        // Empty if there is no such text; the balloon then keeps no room for a second part.
        var point = Helper.Translate($"Talk_{thing}_2", "");
        _merchant.Say(Texts.Current.Get($"Talk_{thing}_1"), new(-16, 78.5f), WordRoom, tail: 20, point, hasName: true);
        var (all, hasPoint) = (TalkSeconds, false);
        // Counts in game time, one step a frame, and not by the real clock.
        for (var left = all; left > 0; left -= Clock.Current.GameDelta)
        {
            ShowTime(left, all);
            // hasPoint lets this happen once, though the condition holds for all the frames that
            // follow.
            if (!hasPoint && left < all * (1 - PointAt))
            {
                hasPoint = true;
                _merchant.SayRest();
            }

            yield return Wait.NextFrame;
        }

        var heard = _heard;
        // Cleared before the call, so that whatever closes the screen from here on counts as
        // completed.
        _heard = null;
        heard?.Invoke();
        Thank();
        yield return Wait.Seconds(ThanksSeconds);
        Close();
    }

    private void ShowTime(float left, float all)
    {
        _seconds.Text = $"{(int)MathF.Ceiling(left)}";
        // Rounded up: 6.1 of 10 seconds give 3.05, so four parts are seen, and the number shows 7.
        // As left is above zero, the last part stays until the end.
        var parts = (int)MathF.Ceiling(RingParts * left / all);
        _ring.Picture = parts >= RingParts ? "countdown" : $"countdown-{parts}";
    }

    private void Thank()
    {
        _seconds.Text = "";
        _merchant.Bow();
        if (_offer is not { } offer)
            return;
        (_card.Picture, _ring.Picture, _reward.Colour) = (ButtonLook.Yellow, offer.Picture, Skin.Ink);
        // The ring's size was meant for the countdown; the prize has its own proportions.
        _ring.FitInto(new(44));
        _promise.Active = _leave.Active = false;
        _card.Object.PunchScale(new(0.12f), 0.3f);
        if (offer.Id != SpecialAdRewards.Gold)
            return;
        for (var i = 0; i < Coins; i++)
        {
            var coin = Add(new Sprite("icon_gold", new Vector2(14)) { Name = "Coin", Position = _card.Position + _ring.Position, Depth = 9 });
            coin.Object.MoveTo(Object.FromScene(StatusBar.PursePlace), CoinSeconds, Ease.SineInOut, delay: i * 0.06f);
            // Each coin goes when its own delayed flight ends: the third, with a delay of 0.12,
            // after 0.62 seconds.
            coin.Object.Attach(new DestroyOnTime(CoinSeconds + (i * 0.06f)));
        }
    }

    /// <summary>He looks in once more, wherever the player is by then.</summary>
    private sealed class LastWord : Component
    {
        private const float Seconds = 1.8f;

        private readonly MerchantFigure _merchant = new(1, facesRight: true) { Position = new(-360, -90) };

        public override void Wake() => Add(_merchant);

        public override void Activated() => Run(Complain());

        private IEnumerator<Wait> Complain()
        {
            // Real time throughout, so he comes and goes at the same pace whatever the game clock
            // does.
            yield return _merchant.Object.MoveTo(new(-262, -90), 0.2f, Ease.BackOut, realTime: true);
            _merchant.Say(Texts.Current.Get("Merchant_Left"), new(34, 70), new(130, 26), tail: -30);
            yield return Wait.RealSeconds(Seconds);
            _merchant.BeQuiet();
            yield return _merchant.Object.MoveTo(new(-380, -90), 0.2f, realTime: true);
            // Takes the panel made for him in Close away too, since both sit on the same object.
            Object.Destroy();
        }
    }

    /// <summary>One of <see cref="Things"/>.</summary>
    [Setup("merchant:")]
    private static void ShowTalk(string thing)
    {
        // Set before the talk opens, because Activated picks the thing from it. With nothing
        // watched yet, "clock" gives 3 and is the one shown.
        ScreenHelper.Instance.GetScreen<MerchantTalk>()?._leftEarly = Things.ToList().IndexOf(thing);
        ShowTalk();
    }

    [Setup("merchant")]
    private static void ShowTalk()
    {
        BattleSetups.SeatParty("Place_BigTown", level: 12);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        Purse.Current.GainGold(4310);
        // Asks through the AdManager with an offer of 120 gold, after the party has had time to
        // sit down.
        GameManager.Instance.DelayedAction(static () => _ = AdManager.Current?.Show(AdPlacementIds.Battle, SpecialAdRewards.Gold, 120), 1.5f);
    }
}
