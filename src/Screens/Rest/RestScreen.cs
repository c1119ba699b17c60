namespace FiveChairs.Screens;

/// <summary>The party sleeps: in a bed where there is an inn, else in a tent, which may be attacked. It ends by itself.</summary>
public sealed partial class RestScreen : GameScreen
{
    private const int MostTicks = 10;
    private const float ShareATick = 0.1f;
    private const float TickSeconds = 0.25f;
    private const float WakeUpSeconds = 0.5f;
    private const float CloseSeconds = 0.65f;
    private const float SingleDieSeconds = 0.2f;
    private const float TalkChance = 0.5f;

    private IReadOnlyList<bool> _rollSuccesses = [];
    private MediaLibrary.ActionWrapper? _stopMusic;
    private bool _isAmbushed;

    /// <summary>Whether the player may leave, and press the chairs and portraits.</summary>
    public bool CanClose
    {
        get;
        private set
        {
            field = value;
            Session.SetChairColliders(value && Session.IsCampaignLoaded); // the main menu shows chairs that nobody presses
            HUD.Instance?.ActivateColliders(value);
        }
    }

    = true;

    private static GameManager Session => GameManager.Instance;

    private static bool IsInn => Session.CurrentPlace is { Elements.HaveInn: true };

    /// <summary>Somebody would wake up fresher; the dead don't.</summary>
    internal static bool NeedsRest => Session.Players.Values.Any(static member => !member.IsDead && (member.HpTarget < member.MaxHP || member.MpTarget < member.MaxMP));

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
    }

    /// <summary>Day breaks, and the game master is back.</summary>
    public override void Close()
    {
        StopAll();
        EndNight();
        ChatManager.Instance?.RandomChat(ChatCategory.TooRested, TalkChance);
        Run(CloseScreen());
    }

    protected override bool PerformKey(string evt) => (CanClose || evt == InputEvents.Menu) && base.PerformKey(evt);

    private IEnumerator<Wait> StartRest()
    {
        Session.IncreaseCampaignDuration(1);
        foreach (var member in Session.TavernPlayers)
            member.Rest(1f);
        _stopMusic = MediaLibrary.PlayAudioUntilStopped("rest-loop", fadeMusic: true);
        var isWatched = true;
        if (!IsInn && IPartyDice.Current is { } dice)
        {
            yield return Wait.For(dice.RollPartyDices(
                AttributeRollType.Senses, Session.GetBonusToRestRoll(), SingleDieSeconds, useLabelEffects: true, successes => _rollSuccesses = [.. successes]));
            isWatched = _rollSuccesses.Contains(true);
        }

        MakeRoom(forDice: false);

        for (var tick = 0; tick < MostTicks && NeedsRest; tick++)
        {
            yield return Wait.Seconds(TickSeconds);
            foreach (var member in Session.Players.Values)
                member.Rest(ShareATick);
        }

        // Where no monsters live, nobody attacks.
        if (isWatched || Session.CurrentPlace is not { Monsters.Count: > 0 })
        {
            yield return Wait.Seconds(WakeUpSeconds);
        }
        else
        {
            var texts = Texts.Current;
            yield return Wait.For(PopupAlert.Show(new() { Title = texts.Get("Rest_RandomEncounter_Title"), Message = texts.Get("Rest_RandomEncounter") }).Result);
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
        if (_isAmbushed)
            BattleManager.Instance?.StartRandomEncounter("", Dice.Rules.Next(1, 6) / 10f);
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
                foreach (var member in Session.Players.Values)
                    (member.HpTarget, member.MpTarget) = (1, 0);
                ScreenHelper.Instance.Trigger(PanelStates.Rest);
            },
            1.5f);
    }
}
