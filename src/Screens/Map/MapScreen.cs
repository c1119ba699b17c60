using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The world map: a drawn land with the places that the party knows, the roads between them, and what a journey costs.</summary>
public sealed partial class MapScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Map", MapDepth, static () => [new MapScreen()], PanelStates.Map, PanelStates.TravelMode) { RunsOn = true };

    // On the land, from the ground up.
    public const int RoadDepth = 2;
    public const int RingDepth = 3;
    public const int SignDepth = 4;
    public const int PinDepth = 6;
    public const int PartyDepth = 9;
    private const int RiderDepth = 10;

    /// <summary>Of the screen's own layer: it covers the table with all portraits.</summary>
    public const int MapDepth = ScreenList.HudDepth + 1;

    // Frame and card lie over the land.
    private const int CardLayer = MapDepth + 2;

    private const float LandWidth = 608;
    private const float EastWidth = 760;
    private const float LandHeight = 342;
    private const float Seam = 2;
    private const float CardRoom = 160;
    private const float SpringStrength = 6;
    private const float CardX = 211.5f;
    private const float SlideSeconds = 0.25f;

    private static readonly Colour WallColour = Colour.Hex("8A5740");
    private static readonly Colour SeaColour = Colour.Hex("68A4CE");
    private static readonly Vector2 FrameSize = new(600, 313);
    private static readonly Vector2 ViewSize = FrameSize - new Vector2(20);
    private static readonly Vector2 FramePlace = new(0, -10.5f);
    private static readonly Vector2 ButtonPlace = new(0, -99);

    // What the card leaves free: there a place can be seen best.
    private static readonly Rect FreeView = new(-260, -115, 360, 230);

    private readonly ScrollView _scrollView = new(ViewSize, movesX: true) { Name = "Land", Depth = MapDepth + 1 };
    private readonly SceneObject _nest = new("Places");
    private readonly SceneObject _frame = new("Frame", new Panel { Depth = CardLayer });
    private readonly Sprite _selectedPlaceMarker = new("map_selected") { Name = "Selected", Depth = RingDepth };
    private readonly MapCard _card = new() { Name = "Card" };
    private readonly SimpleButton _stopBtn = new("Map_Stop_Button") { Look = ButtonLook.Brown, Size = new(128, 31), NeedsCalm = true };
    // On the place's picture: anywhere on the map it would cover a place.
    private readonly MountSelector _mounts = new() { Name = "Mounts", Position = new(164, 92) };
    private readonly KeyTag _adTravelKey = new();
    private readonly SimpleButton _adTravelButton = new("")
    {
        Name = "Travel for a talk", Look = ButtonLook.Yellow, Size = new(128, 22), Position = new(0, -120),
    };
    private SimpleButton? _travelButton;
    private CloseButton? _closeBtn;

    private static GameManager Session => GameManager.Instance;

    private static ScreenHelper Screens => ScreenHelper.Instance;

    // Below the one to travel: to listen first.
    private SimpleButton? OtherButton => _adTravelButton is { IsActiveInScene: true, IsEnabled: true } ? _adTravelButton : null;

    // The scene or the fight that awaited the party has begun, or somebody holds out his hand: the game master has nothing to offer first.
    private static bool IsAwaited => Session.IsInCutScene || QuestBook.Current.CurrentQuest is { IsAtStake: true } or { IsPaying: true };

    public override void Wake()
    {
        // The wall that the map hangs on, in windows of any shape.
        Add(new Sprite("map-planks", new(1400, 1032)) { Name = "Wall", Fill = SpriteFill.Tiled, Depth = -10 }).Object.Attach(new HitBox());
        Add(new Sprite(Sprite.Plain, new(1400, 1032)) { Name = "Wall behind", Colour = WallColour, Depth = -11 });
        _scrollView.Position = FramePlace;
        Add(_scrollView);
        // Both papers have a lit edge, which would show as a seam.
        const float west = Seam / LandWidth, east = Seam / EastWidth;
        _scrollView.Content.Add(new Sprite("map-land") { Name = "West", Shown = new(0, 0, 1 - west, 1) });
        _scrollView.Content.Add(new Sprite("map-land-east")
        {
            Name = "East", Shown = new(east, 0, 1 - east, 1),
            Position = new(((LandWidth + EastWidth) / 2) - (2 * Seam), 0),
        });
        // The card lies over the land: the places at its end can be pulled out from below it.
        _scrollView.Content.Add(new Sprite(Sprite.Plain, new Vector2(CardRoom, LandHeight))
        {
            Name = "Sea below the card", Colour = SeaColour,
            Position = new((LandWidth / 2) + EastWidth + (CardRoom / 2) - (3 * Seam), 0),
        });
        _scrollView.Content.Add(_nest);

        Object.Add(_frame);
        _frame.Add(Skin.Frame("ui-frame", FrameSize.X, FrameSize.Y)).Position = FramePlace;
        _card.Position = new(CardX, -19);
        _frame.Add(_card);
        _travelButton = _card.Add(new SimpleButton("Map_Travel_Button", this, nameof(StartTravel))
        {
            Size = new(128, 30), Position = ButtonPlace, NeedsCalm = true,
        });
        _adTravelButton.SetClickDelegate(nameof(ListenForTravel), this);
        _card.Add(_adTravelButton);
        _adTravelButton.Label?.MaxLines = 1;
        _stopBtn.SetClickDelegate(nameof(Stop), this);
        _stopBtn.Position = new(CardX, -120);
        _frame.Add(_stopBtn);
        _closeBtn = _frame.Add(new CloseButton(this, nameof(Close)) { Position = new(289, 131) });
        WidgetTools.RaiseDepths(_travelButton.Object, 5);
        _frame.Add(new SceneObject("Over the card", new Panel { Depth = CardLayer + 1 })).Add(_mounts);
        WidgetTools.RaiseDepths(_adTravelButton.Object, 5);
        _adTravelButton.Add(_adTravelKey);
    }

    public override void Activated()
    {
        base.Activated();
        _travelling = false;
        if (Session.IsCampaignLoaded && Destination.Unasked is { } unasked)
        {
            Journey.Current.ChangePlace(unasked);
            Close();
            return;
        }

        AdManager.Current?.AvailabilityChanged += UpdateAdButton;
        CoverTable(true);
        ShowControls(travelling: false);
        // Whoever only went to look for gold still wants to go there. So does whoever was held up, unless the quest leads elsewhere by now.
        var (chosen, isProposed) = IsReturnedTo ? (PlaceSelected, _isProposed)
            : (_unreached.Quested == Destination.OfQuest ? _unreached.Goal : "", true);
        PlaceSelected = _pointedAt = "";
        _unreached = ("", null);
        _route = TravelRoute.None;
        Helper.RandomDungeonItemReward(false);
        PopulateMap();
        SelectPlace(Journey.Current.Place);
        if (_markers.GetValueOrDefault(Journey.Current.Place) is { } here)
            _scrollView.CentreOn(FocusPoint(here.Position));
        if (_markers.ContainsKey(chosen))
        {
            SelectPlace(chosen);
            _isProposed = isProposed;
        }
        else if (QuestBook.Current.CurrentQuest is { ShouldTravel: true })
            SelectQuestPlace();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        AdManager.Current?.AvailabilityChanged -= UpdateAdButton;
        ControllerSelector.Instance.Close(exit: false);
        if (_travelling)
            ControllerSelector.Instance.WaitingReset = true; // it was put away on the road
        _travelling = false;
        StopRider();
        CoverTable(false);
    }

    public override void Close()
    {
        StopAll();
        PlaceSelected = ""; // looked at, and put away: next time the goal is chosen again
        _ = Friends?.ReportStatus();
        Screens.Trigger(IsAwaited ? PanelStates.Background : PanelStates.DungeonMasterMenu);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Confirm when _travelling && !_isStopChosen: // whoever reads on and keeps pressing
                return false;
            case InputEvents.Confirm or InputEvents.Close or InputEvents.Action2 when _travelling:
                Stop();
                break;
            case InputEvents.Close when _chosenFriend is not null:
                LeaveFriend();
                break;
            case InputEvents.Confirm when _chosenFriend is not null:
                Gift();
                break;
            case InputEvents.Confirm when _pointedAt.Length > 0: // back to the place that is meant
                RemoveHighlight();
                break;
            case InputEvents.Confirm:
                _travelButton?.ControllerClick();
                break;
            case InputEvents.Action2 when OtherButton is { } other:
                other.ControllerClick();
                break;
            case InputEvents.Action3 when _mounts.HasChoice:
                _mounts.SelectMount(0);
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    /// <summary>Directions choose the next place that way; a pad's second stick pulls the map.</summary>
    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        if (_travelling)
        {
            if (movement != default && _stopBtn.Active)
                ChooseStop(true);
            return;
        }

        if (evt == InputEvents.RightStick && Devices.Current.Scheme == ControlScheme.Controller)
        {
            Helper.ControllerScroll(_scrollView, movement.X, movement.Y);
            return;
        }

        var selector = ControllerSelector.Instance;
        if (!selector.Initialized)
        {
            _isFocusing = true;
            selector.Init(useSelector: false, hoverOnSelect: false, FirstFocus, FocusButtons());
            selector.AcquisitionStrength = 2;
            _isFocusing = false;
        }

        selector.Move(movement);
        FrameTravelButton();
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _markers.Values.Select(static marker => marker.Button),
        .. _pins.Select(static pin => pin.Button),
    ];

    protected override int FirstFocus => Math.Max(0, _markers.Keys.ToList().IndexOf(PlaceSelected));

    // Nothing below the map is seen, so it needn't be drawn.
    private static void CoverTable(bool isCovered)
    {
        foreach (var name in (string[])["Panel-Background", "Panel-Scene", "Panel-HUD", "Panel-TimedBuffHud"])
            Screens.GetScreen(name)?.Find<Panel>()?.Alpha = isCovered ? 0 : 1;
    }

    private void ShowControls(bool travelling)
    {
        LeaveFriend();
        _travelButton?.Active = !travelling;
        _closeBtn?.Active = !travelling;
        _mounts.Active = !travelling;
        UpdateAdButton();
        _stopBtn.Active = travelling && _route.Path.Count > 1;
        _card.Object.StopTweens();
        _card.Object.MoveTo(new(travelling ? CardX + 200 : CardX, -19), travelling || IsActiveInScene ? SlideSeconds : 0, realTime: true);
    }

    /// <summary>The first land as a travelled party knows it, with a way chosen.</summary>
    [Setup("map")]
    private static void ShowMap() => ShowAt("Place_BigTown", "Place_Desert");

    /// <summary>The same with a quest that leads elsewhere, such as "map:Place_FlyingIsland".</summary>
    [Setup("map:")]
    private static void ShowMap(string goal) => ShowAt("Place_BigTown", goal);

    /// <summary>The same with a purse too light for it.</summary>
    [Setup("map-poor")]
    private static void ShowPoor()
    {
        ShowMap();
        Purse.Current.SpendGold(2300);
    }

    /// <summary>The same from the islands in the east.</summary>
    [Setup("map-east")]
    private static void ShowEast() => ShowAt("Place_OrientingVillage", "Place_CrystalCaverns");

    /// <summary>A reindeer was won: the party chooses what it rides.</summary>
    [Setup("map-mounts")]
    private static void ShowMounts()
    {
        ShowMap();
        SaveManager.Instance.SharedSave.Mounts.AddOnce(Mounts.Reindeer);
        Session.DelayedAction(static () => Screens.GetScreen<MapScreen>()?._mounts.OpenSelection(), 2.5f);
    }

    /// <summary>What a party knows on its first evening.</summary>
    [Setup("map-first")]
    private static void ShowFirstMap()
    {
        Session.CreateNewGame(0);
        Session.DelayedAction(static () => Screens.Trigger(PanelStates.Map), 1.5f);
    }

    /// <summary>In winter there is more to do at home.</summary>
    [Setup("map-winter")]
    private static void ShowWinter()
    {
        WinterEventScreen.LetItSnow();
        ShowFirstMap();
    }

    /// <summary>A journey has begun; the die rolls.</summary>
    [Setup("travel")]
    private static void ShowTravel()
    {
        ShowMap();
        Session.DelayedAction(static () => Screens.GetScreen<MapScreen>()?.StartTravel(), 2.5f);
    }

    private static void ShowAt(string place, string goal)
    {
        BattleSetups.SeatParty(place, level: 11);
        if (GameLibrary.Instance.GetAllQuests().Find(quest => quest.WherePlaceName == goal)?.Copy() is { } errand)
        {
            errand.QuestState = QuestState.Started; // before anybody follows it, so that nobody talks
            QuestBook.Current.CurrentQuest = errand;
        }

        Purse.Current.GainGold(2310);
        var saves = SaveManager.Instance.CampaignSave!; // SeatParty made it
        saves.InitialQuestCompleted = true;
        foreach (var quest in GameLibrary.Instance.GetAllQuests())
            saves.CompletedQuests.AddOnce(quest.Name);
        Session.DelayedAction(
            () =>
            {
                Screens.Trigger(PanelStates.Map);
                if (Screens.GetScreen<MapScreen>() is { } map && map.PlaceSelected != goal) // a second press sets out
                    map.SelectPlace(goal);
            },
            1.5f);
    }
}
