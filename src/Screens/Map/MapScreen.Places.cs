using System.Numerics;

namespace FiveChairs.Screens;

// The places on the land, and which of them is chosen.
public sealed partial class MapScreen
{
    private const float DotSeconds = 0.03f;
    private const float LongestFillSeconds = 0.6f;
    private const float LeastStraight = 0.34f; // 70 degrees aside
    private const string QuestMark = "map_info_main";
    private const string SideMark = "map_info_side";
    public const string TreasureMark = "chest_icon"; // of the daily dungeon
    public const string SeasonalMark = "quest_event_winter-1";

    private readonly Dictionary<string, MapMarker> _markers = [];
    private readonly List<MapRoad> _roads = [];
    private TravelRoute _route = TravelRoute.None;
    private Routine? _filling;
    private bool _isFocusing;
    private bool _isProposed; // the map chose it, not the player
    private string _pointedAt = ""; // by the mouse, and not chosen

    /// <summary>The destination; empty while none was chosen yet.</summary>
    public string PlaceSelected { get; private set; } = "";

    /// <summary>Somebody pressed a place, or the focus came there. A second press begins the journey, also to one that was proposed.</summary>
    public void SelectPlace(string placeName)
    {
        if (_travelling || _markers.GetValueOrDefault(placeName) is not { } marker)
            return;
        if (_chosenFriend is not null && placeName == PlaceSelected)
        {
            LeaveFriend(); // only back to the place
            return;
        }

        LeaveFriend();
        RemoveHighlight();
        if (placeName == PlaceSelected)
        {
            if (placeName == Journey.Current.Place)
                _scrollView.SpringTo(FocusPoint(marker.Position), SpringStrength);
            else if (_isProposed && !_isFocusing)
                Affirm(marker);
            else if (!_isFocusing && Devices.Current.IsBlindTap(seconds: SimpleButton.SlowClickSeconds))
                marker.Hop();
            else if (!_isFocusing)
                StartTravel();
            return;
        }

        _isProposed = false;
        _markers.GetValueOrDefault(PlaceSelected)?.IsSelected = false;
        PlaceSelected = placeName;
        marker.IsSelected = true;
        ShowCard(marker);
        MoveRing(marker);
        BringIntoView(marker.Position);
        _route = RouteFinder.FindOptimalPath(Journey.Current.Place, placeName);
        _filling?.Stop();
        _filling = Run(FillWay(marker));
        UpdateTravelButton();
    }

    /// <summary>Whoever sets out for the quest has its place chosen already.</summary>
    public void SelectQuestPlace()
    {
        if (!IsActiveInScene || Destination.OfQuest is not { } place || place == PlaceSelected)
            return;
        SelectPlace(place);
        _isProposed = true;
    }

    // It is looked at, as any other place that is pressed once.
    private void Affirm(MapMarker marker)
    {
        _isProposed = false;
        ShowCard(marker);
        MoveRing(marker);
        marker.Hop();
    }

    // The price stands there only now: a double click on a place doesn't begin the journey.
    private void ShowCard(MapMarker marker)
    {
        _card.Show(marker.Place, !marker.IsUnknown);
        Devices.Current.SeenSince = Clock.Current.Real;
    }

    /// <summary>
    /// The pointer went to a place. One that the map slides under a resting pointer isn't meant, nor one that appears where a press
    /// opened the map.
    /// </summary>
    public void HighlightPlace(string placeName)
    {
        var pointer = Devices.Current.Pointer;
        if (_travelling || !pointer.HasMoved || pointer.Buttons.IsReleased(PointerButton.Left) || _markers.GetValueOrDefault(placeName) is not { } marker)
            return;
        _pointedAt = placeName == PlaceSelected ? "" : placeName;
        _card.Show(marker.Place, !marker.IsUnknown);
        UpdateTravelButton();
    }

    public void RemoveHighlight()
    {
        if (_travelling || _markers.GetValueOrDefault(PlaceSelected) is not { } marker)
            return;
        _card.Show(marker.Place, !marker.IsUnknown);
        if (_pointedAt.Length == 0)
            return;
        _pointedAt = "";
        UpdateTravelButton();
    }

    private void PopulateMap()
    {
        _selectedPlaceMarker.Object.SetParent(null);
        _nest.DestroyAllChildren();
        _markers.Clear();
        _roads.Clear();
        var shown = GameLibrary.Instance.Places.FindAll(static place => Journey.Current.IsPlaceVisible(place.Name));
        var quested = Destination.OfQuest;
        var story = StoryProgress.Now?.Place;
        foreach (var place in shown)
        {
            var marker = _nest.Add(new MapMarker(place, this));
            marker.IsParty = place.Name == Journey.Current.Place;
            marker.Notice = NoticeOf(place, quested, story);
            marker.HasSnowflake = marker.Notice == QuestMark && QuestBook.Current.CurrentQuest is null && HasWinterQuest(place);
            marker.HasTeleport = place.ConnectedByTeleport.Count > 0 && RouteFinder.CanUseTravelMethod(TravelMethod.ByTeleport, place, place);
            _markers.TryAdd(place.Name, marker);
            if (IsClosed(place.Name))
                marker.Add(new DailyDungeonTimer());
        }

        foreach (var place in shown)
        {
            DrawRoads(place, TravelMethod.ByRoad);
            DrawRoads(place, TravelMethod.ByAir);
        }

        AddUnknownPlaces();
        AddPins();
        _nest.Add(_selectedPlaceMarker.Object);
        LeadByDirections();
    }

    // A direction goes to what lies that way, rather than to what is closest and only a little on that side.
    private void LeadByDirections()
    {
        var buttons = FocusButtons();
        foreach (var button in buttons)
        {
            button.Object.Attach(new FocusWay
            {
                Up = Towards(Vector2.UnitY), Down = Towards(-Vector2.UnitY), Left = Towards(-Vector2.UnitX), Right = Towards(Vector2.UnitX),
            });

            SimpleButton Towards(Vector2 way) => buttons.Where(other => Straightness(other, way) > LeastStraight)
                .MinBy(other => Vector2.Distance(other.Position, button.Position) / MathF.Pow(Straightness(other, way), 2)) ?? button;

            // 1 for straight ahead, 0 for right beside it.
            float Straightness(SimpleButton other, Vector2 way) =>
                other.Position == button.Position ? 0 : Vector2.Dot(Vector2.Normalize(other.Position - button.Position), way);
        }
    }

    // Two places are joined by one line only, whichever way one goes.
    private void DrawRoads(Place place, TravelMethod method)
    {
        foreach (var neighbour in place.GetNearbyPlaces(method))
        {
            if (_markers.ContainsKey(neighbour.Name) && RoadBetween(place.Name, neighbour.Name) is null)
                _roads.Add(new(_nest, place, neighbour, method));
        }
    }

    private MapRoad? RoadBetween(string one, string other) =>
        _roads.Find(road => (road.Origin == one && road.Destination == other) || (road.Origin == other && road.Destination == one));

    // Today's dungeon was beaten; tomorrow there is another.
    private static bool IsClosed(string placeName) => placeName == DungeonDaily.PlaceKey && IDailyDungeonService.TimeUntilOpen > TimeSpan.Zero;

    private static string NoticeOf(Place place, string? quested, string? story)
    {
        if (place.Name == DungeonDaily.PlaceKey && place.Name != Journey.Current.Place)
            return IsClosed(place.Name) ? "" : TreasureMark;
        if (QuestBook.Current.CurrentQuest is { } quest)
        {
            return place.Name != quested ? ""
                : ISeasonalEvents.ChristmasActive && quest.SeasonalEvent == ISeasonalEvents.Christmas ? SeasonalMark
                : quest.IsCampaignQuest ? QuestMark : SideMark;
        }

        if (place.Name == story || place.GetMainQuests().Any(static offer => offer.SeasonalEvent != ISeasonalEvents.Christmas))
            return QuestMark;
        return HasWinterQuest(place) ? SeasonalMark : "";
    }

    private static bool HasWinterQuest(Place place) =>
        ISeasonalEvents.ChristmasActive && place.GetQuests().Any(static offer => offer.SeasonalEvent == ISeasonalEvents.Christmas);

    // The dots fill from the party to the goal, which then hops.
    private IEnumerator<Wait> FillWay(MapMarker goal)
    {
        foreach (var road in _roads)
            road.Clear(goal.Place.Name);
        var dots = _route.Path.Where(static hop => hop.TravelMethod != TravelMethod.ByTeleport)
            .SelectMany(hop => RoadBetween(hop.From.Name, hop.To.Name) is { } road ? road.From(hop.From.Name).Select(dot => (Road: road, Dot: dot)) : [])
            .ToList();
        var seconds = Math.Min(DotSeconds, LongestFillSeconds / Math.Max(1, dots.Count));
        var start = Clock.Current.Real;
        for (var i = 0; i < dots.Count; i++)
        {
            dots[i].Road.Fill(dots[i].Dot);
            while (Clock.Current.Real < start + (i * seconds))
                yield return Wait.NextFrame;
        }

        if (_route.IsWay)
            goal.Hop();
    }

    private void UpdateTravelButton()
    {
        if (_travelButton is not { } button)
            return;
        // A place that is only looked at tells its own price, and nobody sets out for it by mistake.
        var (goal, route) = _pointedAt.Length > 0
            ? (_pointedAt, RouteFinder.FindOptimalPath(Journey.Current.Place, _pointedAt))
            : (PlaceSelected, _route);
        var mayGo = route.IsWay && !IsClosed(goal);
        var isPaid = Fare.IsTreated(route);
        var price = mayGo && route.Price > 0 && !isPaid ? $" [icon_gold] {Helper.PriceOnButton(route.Price)}" : "";
        button.Text = Texts.Current.Get("Map_Travel_Button") + price;
        button.IsEnabled = mayGo && _pointedAt.Length == 0;
        _card.ShowRisk(
            safeFrom: mayGo && !isPaid ? TravelRoll.SafeFrom(route) : null,
            ambushes: mayGo && TravelRoll.IsHunted(QuestBook.Current.CurrentQuest) ? route.Path.Count : 0);
        // The light would take the red from a price out of reach.
        button.ControllerHighlight(false);
        button.KeepsColours = !Fare.CanGo(route);
        UpdateAdButton();
    }

    // The frame is around what the confirm key presses, wherever on the land the focus is.
    private void FrameTravelButton() => _travelButton?.ControllerHighlight(Devices.Current.Pointer.IsAside && _travelButton.IsEnabled);

    private void MoveRing(MapMarker marker)
    {
        _selectedPlaceMarker.Position = marker.Position + new Vector2(0, -11);
        _selectedPlaceMarker.Object.StopTweens();
        _selectedPlaceMarker.Scale = new(0.6f);
        _selectedPlaceMarker.Object.ScaleTo(Vector2.One, 0.2f, Ease.BackOut, realTime: true);
    }

    /// <summary>What has to be in the middle of the view for a place to be in the middle of its free part.</summary>
    private static Vector2 FocusPoint(Vector2 place) => place - FreeView.Centre;

    private void BringIntoView(Vector2 place)
    {
        var seen = place + _scrollView.Content.Position;
        var nearest = Vector2.Clamp(seen, new(FreeView.Left, FreeView.Bottom), new(FreeView.Right, FreeView.Top));
        if (nearest != seen)
            _scrollView.SpringTo(seen - nearest - _scrollView.Content.Position, SpringStrength);
    }
}
