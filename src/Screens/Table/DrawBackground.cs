namespace FiveChairs.Screens;

/// <summary>
/// Keeps what is seen behind the table. When the party moves on, its figures duck behind their chairs, the room turns to the new
/// place, whose name is announced, and they are back.
/// </summary>
public sealed partial class DrawBackground : Component
{
    private Place? _queuedPlace;
    private string? _queuedPicture;
    private string _shown = "";
    private double _seated; // when the last one has risen

    /// <summary>Another picture is behind the table; with its name.</summary>
    public static event Action<string> BackgroundChanged
    {
        add => SessionEvents.Current.BackgroundChanged += value;
        remove => SessionEvents.Current.BackgroundChanged -= value;
    }

    /// <summary>None in games without a room.</summary>
    public static DrawBackground? Instance => Scene.Current.Find<DrawBackground>();

    /// <summary>A change of place is on its way; the player waits for it.</summary>
    public static bool ChangingBackground => Instance is { IsChanging: true };

    /// <summary>Nobody is on his way to his seat.</summary>
    public static bool IsEverybodySeated => Instance is not { } table || (!table.IsChanging && Clock.Current.Game >= table._seated);

    private bool IsChanging { get; set; }

    /// <summary>The picture behind the table; empty before the first.</summary>
    public string Shown => _shown;

    /// <summary>Those screens speak for themselves.</summary>
    public static bool StateShowsPlaceBanner(PanelStates state) =>
        state is not (PanelStates.MainMenu or PanelStates.Tavern or PanelStates.Credits);

    public override void Wake()
    {
        Scene.Current.Provide(this);
        Object.Attach(new Panel { Depth = ScreenList.ScreenDepth - 2 });
    }

    public override void Activated() => Journey.Current.PlaceChanged += StartChangeBackground;

    public override void Deactivated() => Journey.Current.PlaceChanged -= StartChangeBackground;

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>While one change runs, only the latest other waits.</summary>
    public void StartChangeBackground(Place? place)
    {
        if (place is null)
            return;
        if (IsChanging)
            _queuedPlace = place;
        else
            Run(ChangeBackground(place));
    }

    public void ForceBackgroundRefresh() => StartChangeBackground(Journey.Current.CurrentPlace);

    /// <summary>Swaps in another picture, such as that of a dragon's battle: at once, or as soon as the party has arrived.</summary>
    public void DoBackgroundSwapString(string name)
    {
        if (IsChanging)
        {
            _queuedPicture = name;
            return;
        }

        Show(name);
        if (Journey.Current.CurrentPlace is { } place && place.BackgroundImage == name)
            ShowQuestEffect(place);
    }

    private static RoomBackground? Background => ScreenHelper.Current?.GetScreen<RoomBackground>();

    private IEnumerator<Wait> ChangeBackground(Place place)
    {
        IsChanging = true;
        InputManager.EnableInput(false);
        var areFiguresAway = false;
        for (var next = place; next is not null; next = _queuedPlace)
        {
            (place, _queuedPlace) = (next, null);
            if (place.IsDungeon)
                yield return Wait.NextFrame; // its first room has yet to choose a picture
            var image = ImageOf(place);
            var turns = _shown.Length > 0 && _shown != image;
            if (turns)
            {
                // Its pictures are read while nothing moves yet.
                Background?.PrepareTurn(Place.PictureOf(image));
                TableLayers.Room?.Find<PlaceStage>()?.Prepare(place);
                yield return Wait.NextFrame;
                yield return Wait.NextFrame;
            }

            if (turns && !areFiguresAway && ChatBalloon.Shown is null) // whoever is talking stays in his seat
            {
                areFiguresAway = true;
                yield return Wait.For(SendFiguresAway());
            }

            DoBackgroundSwap(place, image);
            if (turns && Background is { } background)
                yield return background.Turn();
        }

        if (StateShowsPlaceBanner(ScreenHelper.Instance.CurrentPanelState) && !place.IsDungeon
            && GameManager.Instance is { IsCampaignLoaded: true, IsInStartCutScene: false }) // the beast hangs where the name would be
            SceneSubPanels.Instance?.ShowPlaceName(place.PlaceName);
        if (areFiguresAway)
            _seated = Clock.Current.Game + BringFiguresBack();
        InputManager.EnableInput(true);
        IsChanging = false;
        if (_queuedPicture is { } picture)
            DoBackgroundSwapString(picture);
        _queuedPicture = null;
    }

    /// <summary>The menu shows the place of the last evening.</summary>
    private static string ImageOf(Place place)
    {
        var isMenu = place.Name == Journey.MenuPlace && !GameManager.Instance.IsCampaignLoaded;
        return isMenu && LastEvening.Current?.Place is { } last ? last.BackgroundImage : place.BackgroundImage;
    }

    private void DoBackgroundSwap(Place place, string image)
    {
        Show(image);
        var journey = Journey.Current;
        if (journey.VisitsOf(place.Name) is { } visits)
            Background?.ShowRandomVariation(visits > journey.PlaceVariationVisitRequirement);
        ShowQuestEffect(place);
    }

    private void Show(string image)
    {
        Background?.Place = Place.PictureOf(image);
        _shown = image;
        SessionEvents.Current.BackgroundChanged.Tell(listener => listener(image));
    }

    private static void ShowQuestEffect(Place place)
    {
        if (place.QuestRequiredBackgroundEffect is { IsNamed: true } effect)
            Scenery.Show(effect.BgEffectName, effect.IsOn);
    }
}
