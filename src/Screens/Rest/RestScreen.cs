namespace FiveChairs.Screens;

/// <summary>The party sleeps: in a bed where there is an inn, else in a tent, which may be attacked. It ends by itself.</summary>
public sealed partial class RestScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Rest", SkyDepth, static () => [new RestScreen()], PanelStates.Rest);

    private const float TickSeconds = 0.25f;
    private const float WakeUpSeconds = 0.5f;
    private const float ReadSeconds = 1;
    private const float TipSeconds = 3;
    private const float CloseSeconds = 0.65f;
    private const float SingleDieSeconds = 0.2f;
    private const float TalkChance = 0.5f;

    private MediaLibrary.ActionWrapper? _stopMusic;
    private bool _isAmbushed;

    /// <summary>Whether the player may leave, and press the chairs and portraits.</summary>
    public bool CanClose
    {
        get;
        private set
        {
            field = value;
            Party.Current.SetChairColliders(value && Session.IsCampaignLoaded); // the main menu shows chairs that nobody presses
            HUD.Instance?.ActivateColliders(value);
        }
    }

    = true;

    private static GameManager Session => GameManager.Instance;

    public override void Activated()
    {
        base.Activated();
        CanClose = false;
        _isAmbushed = false;
        ShowNight();
        Run(StartRest());
    }

    public override void Deactivated()
    {
        base.Deactivated();
        _stopMusic?.Action();
        _stopMusic = null;
        CanClose = true;
        StopNight();
        _fireflies.DestroyAllChildren(); // they would still be there in the next night
    }

    /// <summary>Day breaks, and the game master is back.</summary>
    public override void Close()
    {
        StopAll();
        if (!_isAmbushed)
            Scenery.BreakDay();
        EndNight();
        Run(CloseScreen());
    }

    protected override bool PerformKey(string evt) => (CanClose || evt == InputEvents.Menu) && base.PerformKey(evt);

    private IEnumerator<Wait> StartRest()
    {
        var night = Night.Begin();
        _stopMusic = MediaLibrary.PlayAudioUntilStopped("rest-loop", fadeMusic: true);
        if (!Night.IsInn && IPartyDice.Current is { } dice)
            yield return Wait.For(dice.RollPartyDices(
                AttributeRollType.Senses, Party.Current.GetBonusToRestRoll(), SingleDieSeconds, useLabelEffects: true, night.Watch));

        MakeRoom(forDice: false);
        _tipPlate.Active = !night.IsAttacked; // nobody would have the time for it
        ReadFor(TipSeconds);

        while (!night.IsOver)
        {
            yield return Wait.Seconds(TickSeconds);
            night.Tick();
        }

        if (!night.IsAttacked)
        {
            yield return Wait.Seconds(WakeUpSeconds);
            yield return Wait.Until(() => Clock.Current.Real >= _isReadAt); // whoever needs no sleep reads all the same
        }
        else
        {
            var texts = Texts.Current;
            _plate.Active = _tipPlate.Active = false; // the window would hide half of what they say
            var alert = PopupAlert.Show(new() { Title = texts.Get("Rest_RandomEncounter_Title"), Message = texts.Get("Rest_RandomEncounter") });
            yield return Wait.For(alert.Result);
            foreach (var label in Scene.Current.Root.AllBelow<EffectLabel>().ToList())
                label.Destroy();
            _isAmbushed = true;
        }

        Close();
    }

    private IEnumerator<Wait> CloseScreen()
    {
        yield return Wait.Seconds(CloseSeconds);
        // The player may be reading in a book that lies over the night; going back would only close that one.
        yield return Wait.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Rest);
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        if (_isAmbushed && BattleManager.Instance is { } battle)
            battle.Run(battle.ChanceEncounter(""));
        else
            ChatManager.Instance?.RandomChat(ChatCategory.TooRested, TalkChance); // by now nothing of the night is left to read
        Active = false;
    }

    [Setup("rest")]
    private static void ShowInn() => ShowAt(GameLibrary.FallbackPlace);

    [Setup("camp")]
    private static void ShowCamp() => ShowAt("Place_Meadows");

    private static void ShowAt(string place)
    {
        BattleSetups.SeatParty(place, level: 4);
        Session.DelayedAction(
            static () =>
            {
                foreach (var member in Party.Current.Players.Values)
                    (member.HpTarget, member.MpTarget) = (1, 0);
                ScreenHelper.Instance.Trigger(PanelStates.Rest);
            },
            1.5f);
    }
}
