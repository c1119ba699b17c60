/*
 * Plays the merchant's offers through a whole TestGame and checks what they pay, when they pay it
 * and which screen follows. The constructor starts a campaign with 1000 gold and lets the offer
 * come after each battle; Configure swaps the settings later on. Victory tests open the window
 * with Win and end it with Close, while the others open the map, the chest, the wheel or a dead
 * hero's chair. All of them press buttons by name, let game time pass with Advance, and then read
 * Screen and Gold. That state lives in the game's singletons, so each test has a TestGame of its
 * own and disposes of it.
 */
namespace FiveChairs.Game.Tests;

/// <summary>The merchant at the table, wherever he can be listened to.</summary>
public sealed class MerchantTalkTests : IDisposable
{
    /// <summary>
    /// How long the merchant must be heard out. The tests take him at his word closely: 4.8 seconds
    /// in nothing is paid, at 5.2 the gold is there.
    /// </summary>
    private const float TalkSeconds = 5;
    /// <summary>
    /// The time between payment and the return to another screen. Tests that only want the outcome
    /// advance both together, 7 seconds.
    /// </summary>
    private const float FarewellSeconds = 2;

    private readonly TestGame _game = new TestGame().RollFreely().StartCampaignWith(1000);

    public MerchantTalkTests()
    {
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true; // just begun
        // With no minutes between offers, tests can win several times in a row and still find the
        // button.
        Configure(static ads => ads with { BattleOfferIntervalMin = 0 });
    }

    private static PanelStates Screen => ScreenHelper.Instance.CurrentPanelState;

    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    private static AdPolicy Policy => AdManager.Current!.Policy; // the whole game has one

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Half of 45 is 22.5 and becomes 22, half of 47 is 23.5 and becomes 24, so neither plain
    /// rounding up nor cutting off would pass both rows. A quest victory with the same gold must
    /// yield 0.
    /// </summary>
    [Theory]
    [InlineData(100, 120, 120)]
    [InlineData(50, 45, 22)] // 22.5, to the even one
    [InlineData(50, 47, 24)]
    public void Listening_after_a_victory_is_worth_a_part_of_its_gold(float percent, int gold, int bonus)
    {
        Configure(ads => ads with { BattleInterstitialRewardPercent = percent });
        Assert.Equal((bonus, 0), (new Victory(VictoryType.Battle, VictoryJingle.None) { Gold = gold }.BonusAdGold, new Victory(VictoryType.Quest, VictoryJingle.None) { Gold = gold }.BonusAdGold));
    }

    [Fact]
    public void Whoever_listens_to_the_end_has_the_gold_at_once_and_comes_back_to_the_victory()
    {
        var showing = Win(gold: 120);
        _game.Press("Listen");
        _game.Advance(TalkSeconds - 0.2f);
        Assert.Equal((PanelStates.MerchantTalk, 1000), (Screen, Gold));
        // Crosses the fifth second, 4.8 + 0.4 = 5.2. The gold is paid while he is still on the
        // screen, before his farewell.
        _game.Advance(0.4f);
        Assert.Equal((PanelStates.MerchantTalk, 1120), (Screen, Gold));
        _game.Advance(FarewellSeconds);
        Assert.Equal((PanelStates.Victory, false), (Screen, showing.IsDone));
        var window = ScreenHelper.Instance.GetScreen("Panel-Victory")!;
        // The offer is gone from the window that the player comes back to, so one victory can't be
        // paid for twice.
        Assert.Null(window.FindNamed("Listen"));
        Assert.Contains(window.AllBelow<Label>(), static line => line.Text.StartsWith("+120", StringComparison.Ordinal));
        Close(showing);
        // Closing adds nothing: neither the bonus a second time nor the victory's own 120, which
        // this window only shows.
        Assert.Equal(1120, Gold);
    }

    /// <summary>By the cross or by a key, from the first moment; he may be asked again.</summary>
    [Fact]
    public void Leaving_early_gives_nothing_and_costs_nothing()
    {
        var showing = Win(gold: 120);
        // Noted before the first talk, to prove below that a talk left early doesn't use up a
        // view.
        var views = Policy.Limits[AdPlacementIds.Battle].RemainingViews;
        var things = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            _game.Press("Listen");
            _game.Advance(0.1f);
            things.Add(_game.Scene.Root.FindNamed("Drawing")!.Get<Sprite>().Picture);
            _game.Strike(Key.Enter); // whoever still presses keys from the victory
            Assert.Equal(PanelStates.MerchantTalk, Screen);
            if (i == 0)
                _game.Press("Close button");
            else
                _game.Strike(Key.Escape);
            _game.Advance(0.1f);
            // The round is in both tuples only so that a failure tells which one it was.
            Assert.Equal((i, PanelStates.Victory), (i, Screen));
        }

        // Three talks showed three different drawings, so asking again brings up another thing to
        // praise.
        Assert.Equal((1000, views, 3), (Gold, Policy.Limits[AdPlacementIds.Battle].RemainingViews, things.Distinct().Count()));
        _game.Advance(3);
        Close(showing);
    }

    /// <summary>Only where the configuration wants it; then it can be left before it begins.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_talk_that_begins_by_itself_waits_five_seconds(bool isSkipped)
    {
        Configure(static ads => ads with { Placements = [new() { PlacementId = AdPlacementIds.Battle, Type = AdPlacementTypes.Interstitial }], StartInterstitialBattles = TimeSpan.Zero });
        var showing = Win(gold: 120);
        // Win has already used 1.2 seconds, so this makes 3.7, still short of five. The 3 seconds
        // after it lead to 6.7, when the talk must be running unless the window was closed.
        _game.Advance(TalkSeconds - 2.5f); // the window has been there for a while
        Assert.Equal(PanelStates.Victory, Screen);
        if (isSkipped)
            Close(showing);
        _game.Advance(3);
        Assert.Equal(!isSkipped, Screen == PanelStates.MerchantTalk);
        _game.Advance(TalkSeconds + FarewellSeconds);
        // Unlike after a press on "Listen", the victory is over once the talk ends and doesn't
        // wait for "Continue".
        Assert.Equal((isSkipped ? 1000 : 1120, true), (Gold, showing.IsDone));
    }

    /// <summary>No gold, no dice; and the whole way, though something came between.</summary>
    [Fact]
    public void One_talk_pays_for_one_journey()
    {
        foreach (var member in Party.Current.Players.Values)
            member.Level = 5;
        foreach (var place in (string[])["Place_Meadows", "Place_Swamp"])
            Journey.Current.AddPlaceVisited(place);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        _game.Advance(0.5f);
        _game.Press("Place_Swamp");
        var route = RouteFinder.FindOptimalPath(Journey.Current.Place, "Place_Swamp");
        // The way needs more than one leg; otherwise there would be no stop in between at which to
        // break off.
        Assert.True(route.Path.Count > 1);
        _game.Press("Travel for a talk");
        _game.Advance(0.5f);
        _game.Strike(Key.Escape); // it can still be had
        _game.Advance(0.5f);
        _game.Press("Travel for a talk");
        _game.Advance(TalkSeconds + FarewellSeconds);
        // The reward is no longer owed once the journey has begun, because it has been turned into
        // that journey.
        Assert.Equal((PanelStates.TravelMode, false), (Screen, AdManager.IsOwed(SpecialAdRewards.FreeTravel)));
        ScreenHelper.Instance.GetScreen<MapScreen>()!.Stop();
        _game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the first stop", 10);
        // Stopped on the way, so the second half has to go on from here to the same goal without
        // another talk.
        Assert.NotEqual("Place_Swamp", Journey.Current.Place);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        _game.Advance(0.5f);
        ScreenHelper.Instance.GetScreen<MapScreen>()!.SelectPlace("Place_Swamp");
        _game.Press("Map_Travel_Button");
        _game.Until(static () => Screen == PanelStates.DungeonMasterMenu, "the arrival", 20);
        // Gold is still 1000, so the second leg cost no fare either, and on arrival no free
        // journey is left over for another trip.
        Assert.Equal(("Place_Swamp", 1000, 0), (Journey.Current.Place, Gold, SaveManager.Campaign?.FreeJourneys.Count));
    }

    [Fact]
    public void Who_lacks_the_fare_is_offered_his_journey_first()
    {
        // Without gold the travel button can't simply set out. It leads to a question, and its
        // "Button-1" starts the talk that pays for the way.
        SaveManager.Instance.SharedSave.Gold = 0;
        Journey.Current.AddPlaceVisited("Place_Meadows");
        _game.OpenScreen<MapScreen>(PanelStates.Map).SelectPlace("Place_Meadows");
        _game.Press("Map_Travel_Button");
        _game.Advance(0.3f);
        _game.Press("Button-1");
        _game.Advance(TalkSeconds + FarewellSeconds);
        Assert.Equal(PanelStates.TravelMode, Screen);
    }

    [Fact]
    public void On_the_map_arrows_choose_places_and_his_offer_has_a_key_of_its_own()
    {
        foreach (var member in Party.Current.Players.Values)
            member.Level = 5;
        foreach (var place in (string[])["Place_Meadows", "Place_Farm"])
            Journey.Current.AddPlaceVisited(place);
        var map = _game.OpenScreen<MapScreen>(PanelStates.Map);
        map.SelectPlace("Place_Meadows");
        _game.Strike(Key.Down);
        _game.Advance(0.4f);
        Assert.Equal("Place_Farm", map.PlaceSelected);
        // The arrow changed the place but left the focus on the travel button, so Enter still
        // travels while LeftShift calls the merchant.
        Assert.True(map.Object.FindNamed("Map_Travel_Button")?.Child("Focus")?.Active); // what Enter does
        _game.Strike(Key.LeftShift);
        Assert.Equal((PanelStates.MerchantTalk, 1000), (Screen, Gold));
    }

    [Fact]
    public void After_the_free_chest_there_is_one_for_listening()
    {
        var screen = _game.OpenScreen<GachaScreen>(PanelStates.GachaChest);
        // Uses up the free chest directly at the backend, so that the chest button on the screen
        // has to lead to the merchant's offer instead.
        Assert.True(_game.Finish(BackendManager.Current!.Chests.OpenFreeChestAsync()));
        _game.Frame();
        _ = screen.ChestButton(0);
        _game.Advance(0.2f);
        _game.Press("Button-Ok");
        _game.Advance(TalkSeconds + FarewellSeconds);
        var chest = GachaChest.Current!;
        // Items and buffs are counted together because the roll decides which of them comes; there
        // must be exactly one, and no gold spent on it.
        Assert.Equal((1, 1000, PanelStates.GachaChest), (chest.RolledItemList.Values.Sum() + chest.RolledBuffs.Values.Sum(), Gold, Screen));
        Assert.False(AdManager.Offers(AdPlacementIds.GachaChest, SpecialAdRewards.BasicChest));
    }

    [Fact]
    public void A_word_from_the_merchant_raises_the_dead()
    {
        // An empty purse proves that the talk alone brings the hero back, and with full health.
        SaveManager.Instance.SharedSave.Gold = 0;
        var fallen = Party.Current.Players.Values[0];
        fallen.Level = 5;
        fallen.Die();
        MasterManager.Instance!.Chair(fallen.SeatIndex);
        _game.Advance(0.3f);
        _game.Press("Button-2");
        _game.Advance(TalkSeconds + FarewellSeconds);
        Assert.Equal((false, fallen.MaxHP), (fallen.IsDead, fallen.HpTarget));
    }

    /// <summary>What it will stop at belongs to the player from the first moment.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_wheel_stops_at_what_it_gives(bool isLeftEarly)
    {
        var usual = GameConfiguration.Current;
        // Eight fields that give 1 to 8 gold, so the amount won tells which field it was.
        _game.Scene.Provide(usual with { AdRoulette = new() { Rows = [.. Enumerable.Range(1, 8).Select(static i => new AdRouletteConfig.Row { Ids = [SpecialAdRewards.Gold], Counts = [i] })] } });
        _ = Policy.FetchOrUpdate();
        ScreenHelper.Instance.Trigger(PanelStates.AdRoulette);
        _game.Advance(0.2f);
        _game.Press("Wheel_Spin");
        Assert.Equal(1000, Gold);
        _game.Advance(1);
        if (isLeftEarly)
            ScreenHelper.Instance.Trigger(PanelStates.Back);
        else
            _game.Advance(7);
        // Measured before any popup is confirmed: even after leaving one second into the spin, the
        // prize has been paid.
        var won = Gold - 1000;
        Assert.InRange(won, 1, 8);
        if (isLeftEarly)
        {
            _game.Until(static () => Screen == PanelStates.Popup, "word of what it was");
            _game.Advance(0.3f);
            _game.Strike(Key.Enter);
            // The wheel is opened again to see that a spin broken off doesn't keep the player
            // there: Escape must still lead out.
            ScreenHelper.Instance.Trigger(PanelStates.AdRoulette);
            _game.Advance(0.2f);
            _game.Strike(Key.Escape);
            Assert.NotEqual(PanelStates.AdRoulette, Screen);
            return;
        }

        // The field at the top.
        var angle = _game.Scene.Root.FindNamed("Wheel")!.Rotation;
        // Eight fields take 45 degrees each. With 3 gold won, the wheel may stand at four turns
        // and 90 degrees, 1530: 1530 / 45 = 34, and 34 % 8 = 2, which is the index of the third
        // row.
        Assert.Equal(won - 1, (int)MathF.Round(angle / 45) % 8);
        Assert.False(_game.Scene.Root.FindNamed("Wheel_Spin")!.Get<SimpleButton>().IsEnabled);
    }

    [Fact]
    public void Diamonds_from_the_wheel_are_in_the_purse_at_once()
    {
        _game.Scene.Provide(GameConfiguration.Current with { AdRoulette = new() { Rows = [.. Enumerable.Range(1, 8).Select(static i => new AdRouletteConfig.Row { Ids = [SpecialAdRewards.Diamonds], Counts = [i] })] } });
        _ = Policy.FetchOrUpdate();
        var before = SaveManager.Instance.SharedSave.HardCurrency;
        ScreenHelper.Instance.Trigger(PanelStates.AdRoulette);
        _game.Advance(0.2f);
        _game.Press("Wheel_Spin");
        _game.Advance(8);
        var now = SaveManager.Instance.SharedSave.HardCurrency;
        Assert.InRange(now - before, 1, 8);
        // Diamonds are held in the save and in the ledger, and both must show the same sum after
        // the spin.
        Assert.Equal(now, DiamondLedger.Current?.Balance);
    }

    /// <summary>Each has its drawing, its name and its praise.</summary>
    [Fact]
    public void Whatever_he_praises_can_be_seen_and_heard()
    {
        var drawn = Directory.GetFiles(Path.Combine(TestGame.ContentFolder, "art/merchant"), "ad-*.svg").Select(Path.GetFileNameWithoutExtension).Where(static name => name != "ad-easel");
        // Compared in both directions: a thing without a drawing fails, and so does a drawing that
        // he never speaks of.
        Assert.Equal(drawn.Order(), MerchantTalk.Things.Select(static thing => $"ad-{thing}").Order());
        // Two empty lists would be equal as well, so a least number is asked for.
        Assert.True(MerchantTalk.Things.Count >= 15);
        Assert.All(MerchantTalk.Things, static thing => Assert.True(Texts.Current.Has($"Talk_{thing}_Name") && Texts.Current.Has($"Talk_{thing}_1"), thing));
    }

    /// <summary>
    /// Changes the settings in force, so calls add up: a test that sets the percentage keeps the
    /// interval of 0 from the constructor. The policy has to fetch afterwards, or it would go on
    /// with the earlier settings.
    /// </summary>
    private void Configure(Func<AdsConfig, AdsConfig> change)
    {
        var usual = GameConfiguration.Current;
        _game.Scene.Provide(usual with { Ads = change(usual.Ads) });
        _ = Policy.FetchOrUpdate();
    }

    [Fact]
    public void He_looks_in_after_each_fight_or_now_and_then_only()
    {
        for (var i = 0; i < 2; i++)
        {
            Close(Win(gold: 120));
            Assert.True(IsThere());
        }

        // The last offer was made moments ago, so with an interval of one minute the next victory
        // comes without it; 60 seconds later it is back.
        Configure(static ads => ads with { BattleOfferIntervalMin = 1 });
        Close(Win(gold: 120));
        Assert.False(IsThere());
        _game.Advance(60);
        Close(Win(gold: 120));
        Assert.True(IsThere());

        // Looks after the window has been closed. The panel can still be found then, with the
        // content of its last showing.
        static bool IsThere() => ScreenHelper.Instance.GetScreen("Panel-Victory")!.FindNamed("Listen") is not null;
    }

    /// <summary>
    /// Opens a battle victory and returns while it still waits for the player. The 1.2 seconds
    /// count towards whatever the window does by itself.
    /// </summary>
    private Routine Win(int gold)
    {
        var showing = GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.None) { Gold = gold }));
        _game.Advance(1.2f);
        return showing;
    }

    /// <summary>
    /// Needs the victory on the screen. It checks that the routine has ended, so callers needn't.
    /// </summary>
    private void Close(Routine showing)
    {
        _game.Advance(1.1f);
        _game.Press("Continue");
        _game.Advance(0.1f);
        Assert.True(showing.IsDone);
    }
}
