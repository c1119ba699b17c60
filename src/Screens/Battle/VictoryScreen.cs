namespace FiveChairs.Screens;

/// <summary>Counts up what the party has won. It hands nothing out.</summary>
public sealed partial class VictoryScreen : GameScreen, IVictoryScreen
{
    public static ScreenRow Row => new(
        "Panel-Victory", ScreenList.ResultDepth, static () => [ScreenRow.Provide<IVictoryScreen, VictoryScreen>(new())], PanelStates.Victory)
    {
        IsPopUp = true,
    };

    private const float ClosableSeconds = 1;
    private const float RayDegreesPerSecond = -6;

    private readonly Sprite _rays = new("rays") { Name = "Rays", Depth = -50, Scale = new(1.6f), Alpha = 0.45f };
    private SceneObject? _place;
    private readonly Variants _excuses = new();
    private string _excuse = ""; // for an empty bag
    private float _timerToClose;

    public override void Wake()
    {
        Add(new Shade());
        Add(_rays).Object.Attach(new Rotate(RayDegreesPerSecond));
        _place = Object.Add(new SceneObject("Place"));
    }

    public override void Activated()
    {
        base.Activated();
        _timerToClose = 0;
        ControllerSelector.Instance.WaitingReset = true;
    }

    public override void EachFrame()
    {
        _timerToClose += Clock.Current.GameDelta;
        CountDown();
        // The fanfare is over, and somebody still reads.
        if (MediaLibrary.CurrentMusic is { IsOver: true })
            Journey.Current.PlayMusicFromPlace(forceStart: false);
    }

    /// <summary>Not at once: whoever still presses keys from the battle should see it. And only once: going back twice would leave the table.</summary>
    public override void Close()
    {
        if (!Active || _timerToClose <= ClosableSeconds || ScreenHelper.Instance.CurrentPanelState != PanelStates.Victory)
            return;
        Active = false;
        ScreenHelper.Instance.Trigger(PanelStates.Back);
    }

    public IEnumerator<Wait> ShowAsync(Victory victory)
    {
        if (victory.LevelsBefore.Count == 0) // what was learnt is still being counted up
            victory = victory with { LevelsBefore = Party.Current.Players.Values.ToDictionary(static member => member, static member => member.BaseLevel) };
        // Whoever has just been asked something answers first, and nobody wins behind the settings or a book.
        while (ScreenHelper.Instance.StateObject.Row.Pauses)
            yield return Wait.NextFrame;
        ScreenHelper.Instance.Trigger(PanelStates.Victory);
        MakeOffer(victory);
        if (victory.Items.Count == 0)
            _excuse = _excuses.Next("Victory_NoItemsFound");
        Build(victory);
        _rays.Active = !victory.IsQuiet;
        if (!victory.IsQuiet)
            PlayVictoryMusic(victory.Jingle);
        var great = GreatMoments(victory).ToList();
        _place?.Active = great.Count == 0;
        foreach (var moment in great)
            yield return Wait.For(moment);
        if (great.Count > 0)
        {
            // Whoever ended them hasn't read the window yet, and sees the sums count up.
            _timerToClose = 0;
            _place?.Active = true;
            Build(victory);
            ControllerSelector.Instance.ShowAnew();
        }

        // The settings can be opened meanwhile.
        yield return Wait.Until(() => !_isListening
            && ScreenHelper.Instance.CurrentPanelState is not (PanelStates.Victory or PanelStates.Settings or PanelStates.Popup));
        Active = false;
        // The window has told of a single thing. After fights the battle tells of it, since more may have gone home.
        if (victory.Type != VictoryType.Battle && victory.Items.Distinct().Count() > 1 && Bag.Current.WithoutRoom(victory.Items) is { Count: > 0 } sentHome)
            Bag.Current.TellOfStash(sentHome.Count, sentHome);
        yield return Wait.Until(static () => !Bag.Current.InventoryFullPopup.IsAlive());
    }

    private static IEnumerable<IEnumerator<Wait>> GreatMoments(Victory victory)
    {
        if (victory.Pages > 0)
            yield return GreatMoment.PagesFound(victory.Pages, isAhead: true); // their quest isn't over yet
        if (victory.IsQuiet)
            yield break;
        if (Risen(victory) is { Count: > 0 } risen)
            yield return GreatMoment.NewLevels(risen);
        if (victory.Items.FirstOrDefault(GreatMoment.IsWorth) is { } find)
            yield return GreatMoment.Find(find);
    }

    private static void PlayVictoryMusic(VictoryJingle jingle)
    {
        switch (jingle)
        {
            case VictoryJingle.None:
                break;
            case VictoryJingle.Treasure:
                MediaLibrary.PlayAudio("chest-secret");
                break;
            case VictoryJingle.Boss:
                MediaLibrary.PlayMusic("music-victory-boss", loop: false);
                break;
            case VictoryJingle.Quest:
                MediaLibrary.PlayMusic("music-victory-quest", loop: false);
                break;
            default:
                MediaLibrary.PlayMusic("music-victory-easy", loop: false);
                break;
        }
    }

    /// <summary>What a first party gets for a first quest.</summary>
    [Setup("victory-quest")]
    private static void ShowQuest() => ShowQuest(100, GameLibrary.Instance.Items[2]);

    /// <summary>A new level for everybody, and a legendary thing.</summary>
    [Setup("victory-great")]
    private static void ShowGreat() => ShowQuest(150, GameLibrary.Instance.Items.Find(static item => item.IsLegendary)!); // content has some

    /// <summary>What a boss at the end of a chapter leaves.</summary>
    [Setup("victory-trophy")]
    private static void ShowTrophy() => ShowQuest(100, GameLibrary.Instance.FindItem("Long-Distance Plunger")!); // content has it

    private static void ShowQuest(int experience, Item find)
    {
        GameManager.Instance.CreateNewGame(0);
        GameManager.Instance.DelayedAction(
            () =>
            {
                Party.Current.DistributeExp(experience);
                GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Quest, VictoryJingle.Quest) // part of every game
                {
                    Experience = experience, ExperienceBonuses = [new("Victory_PartyGroupBonus", 20)],
                    Gold = 135, GoldBonuses = [new("Victory_GoldItemBonus", 15)], Items = [find],
                }));
            },
            1.5f);
    }
}
