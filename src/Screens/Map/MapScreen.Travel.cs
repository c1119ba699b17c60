/*
 * Takes the party along the chosen route hop by hop and shows what each hop brings, while a Trip
 * object decides the outcomes. StartTravel checks the way and the fare and runs Travel, which
 * repeats Hop until the trip is over, a stop is asked for or an incident ends it. Hop starts the
 * rider, rolls a die where one is needed, passes the number to the trip, shows the incident and
 * clears up. Travel closes the map itself after an ordinary end; otherwise GiveWay decides what
 * follows.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The journey, hop by hop.
public sealed partial class MapScreen
{
    private const float HopSeconds = 4;
    private const float DieSeconds = 0.9f;
    private const float DieVisibleSeconds = 1.9f;
    private const float OldPlaceTalk = 0.3f;
    private const float MasterTalk = 0.6f;
    private const float AttackSeconds = 1.5f;
    private const float SignRoom = 34;

    // Where the card was: the way stays in sight.
    private static readonly Vector2 DiePlace = new(CardX, 48);
    private static readonly Vector2 OddsPlace = new(CardX, -42);

    public static readonly Colour Bad = Colour.Hex("FF8A78");
    public static readonly Colour Safe = Colour.Hex("A9F0EC");
    public static readonly Colour Free = Colour.Hex("FFE384");
    private static readonly Colour Special = Colour.Hex("F7B3FF");

    /// <summary>
    /// Set for the whole journey and also read by the key handling and the ad button. Travel
    /// doesn't clear it; Activated and Deactivated do.
    /// </summary>
    private bool _travelling;
    private bool _isStopChosen;
    private bool _stop;
    /// <summary>
    /// Activated proposes Goal again only while Destination.OfQuest still equals Quested, then
    /// empties both.
    /// </summary>
    private (string Goal, string? Quested) _unreached = ("", null); // of a journey that a fight has ended
    private Sprite? _rider;
    private TravelOdds? _odds;
    /// <summary>
    /// Nine points along the present hop, from end to end, which Float keeps its notices away from.
    /// </summary>
    private Vector2[] _way = [];
    private MediaLibrary.ActionWrapper? _stopSound;

    /// <summary>Sets out for the chosen place.</summary>
    public void StartTravel()
    {
        // Buttons, keys and a finished talk can all lead here, so a second call during a journey
        // has to do nothing.
        if (_travelling || !_route.IsWay || IsClosed(PlaceSelected))
            return;
        if (!Fare.CanGo(_route))
        {
            // This way out is handed to the question only if OtherButton exists, that is, while
            // the talk can be had at this moment.
            Popup.Way listen = new($"[icon_listen] {Texts.Current.Get("Ad_FreeTravel_Button")}", ButtonLook.Yellow, ListenForTravel);
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("Map_OutOfGold"), offersFight: true, free: OtherButton is null ? null : listen);
            return;
        }

        // The quest's destination is read at departure, because a fight on the way could change
        // the quest before TellWhere stores it.
        var (trip, quested) = (new Trip(_route), Destination.OfQuest);
        trip.WonHalfway += () => TellWhere(quested);
        Run(Travel(trip));
    }

    /// <summary>The party rests at the next place.</summary>
    public void Stop()
    {
        // Only a flag: Travel looks at it between hops, so the hop under way is still ridden to
        // its end.
        _stop = true;
        _stopBtn.Active = false;
    }

    // By a direction key; only then the confirm key stops.
    private void ChooseStop(bool isChosen)
    {
        _isStopChosen = isChosen;
        _stopBtn.ControllerHighlight(isChosen);
    }

    private IEnumerator<Wait> Travel(Trip trip)
    {
        ChooseStop(false);
        (_travelling, _stop) = (true, false);
        Screens.Trigger(PanelStates.TravelMode);
        ControllerSelector.Instance.Close(exit: true);
        // Needs _travelling to be set already, since UpdateAdButton reads it to hide the talk
        // button.
        ShowControls(travelling: true);
        while (!trip.IsOver && !_stop)
        {
            // On the last hop a stop would change nothing, as the loop ends there anyway.
            if (trip.IsLastHop)
                _stopBtn.Active = false;
            // An iterator can't return a result, so Hop reports through the callback. If it stays
            // silent, GiveWay has taken over and Travel must not close the map as well.
            var goesOn = false;
            yield return Wait.For(Hop(trip, () => goesOn = true));
            if (!goesOn)
                yield break;
        }

        // A new place is always remarked on, a known one with a chance of 0.3. This also runs
        // after a stop halfway.
        var (remark, chance) = trip.IsPlaceNew ? (ChatCategory.NewPlace, 1) : (ChatCategory.OldPlace, OldPlaceTalk);
        ChatManager.Instance?.RandomChat(remark, chance);
        ChatManager.Instance?.RandomChat(Journey.Current.CurrentPlace?.MasterAs ?? ChatCategory.None, MasterTalk);
        Close();
    }

    /// <param name="goesOn">Called unless something ends the journey here.</param>
    private IEnumerator<Wait> Hop(Trip trip, Action goesOn)
    {
        var hop = trip.Hop;
        var middle = (hop.From.Position + hop.To.Position) / 2;
        var start = Clock.Current.Game;
        BeginHop(hop, middle);

        // Stays null when no die is needed or the dice screen is missing; the trip then rides
        // without a number.
        int? number = null;
        if (trip.NeedsDie && Screens.GetScreen<RollPartyDicesScreen>() is { } dice)
        {
            _odds = _frame.Add(new TravelOdds(trip.ResultOf) { Position = OddsPlace });
            // The target passed is one above the ambush limit: with AmbushUpTo at 3 it is 4.
            yield return Wait.For(dice.RollSingleDie(trip.AmbushUpTo + 1, Party.Current.GetBonusToTravelRoll(), DieSeconds, DieVisibleSeconds, value =>
                {
                    number = value;
                    _odds?.Light(value);
                },
                DiePlace));
        }

        var incident = trip.Ride(number);
        Show(incident, middle);
        if (incident.Item is { } item)
            yield return Wait.For(Show(item, incident.IsInStash).Result);
        // Counted from the start of the hop, so time spent on the die or a found item comes off:
        // after 1.5 seconds, 0.5 remain until the middle.
        yield return Wait.Seconds((HopSeconds / 2) - (float)(Clock.Current.Game - start));
        yield return Wait.For(EndHop(hop, incident.Result, (float)(Clock.Current.Game - start)));
        if (trip.Arrive(incident))
            goesOn();
        else
            GiveWay(incident, middle);
    }

    private void BeginHop(TravelPath hop, Vector2 middle)
    {
        // Dividing by 8 puts the first of the nine points on the start and the last on the goal.
        _way = [.. Enumerable.Range(0, 9).Select(i => Vector2.Lerp(hop.From.Position, hop.To.Position, i / 8f))];
        _card.Show(hop.To);
        if (_markers.GetValueOrDefault(hop.To.Name) is { } goal)
            MoveRing(goal);
        foreach (var marker in _markers.Values)
            marker.IsParty = false; // it rides
        _scrollView.SpringTo(FocusPoint(middle), SpringStrength);
        var picture = hop.TravelMethod switch
        {
            TravelMethod.ByAir => "map-airdocks",
            TravelMethod.ByTeleport => "map_teleport",
            _ => Mounts.Current == Mounts.Reindeer ? "mount_icon_reindeer" : "mount_icon_horse",
        };
        _rider = _nest.Add(new Sprite(picture, new Vector2(34)) { Name = "Rider", Depth = RiderDepth, FlipX = hop.From.Position.X < hop.To.Position.X });
        Ride(_rider, hop.From.Position, hop.To.Position, hop.TravelMethod);
        _stopSound = MediaLibrary.PlayAudioUntilStopped(GetTravelAudioEffectName(hop.TravelMethod), fadeMusic: true);
    }

    // A mount trots, a balloon sways.
    private static void Ride(Sprite rider, Vector2 from, Vector2 to, TravelMethod method)
    {
        const float height = 8;
        // By road the rider makes 12 bumps of 3 units in the 4 seconds, three a second; otherwise
        // 2 slow swells of 2 units.
        var (steps, step) = method == TravelMethod.ByRoad ? (HopSeconds * 3, 3f) : (HopSeconds / 2, 2f);
        Scene.Current.Tweens.Start(rider.Object, HopSeconds, share =>
            rider.Position = Vector2.Lerp(from, to, share) + new Vector2(0, height + (step * MathF.Abs(MathF.Sin(share * steps * MathF.PI)))));
    }

    private static string GetTravelAudioEffectName(TravelMethod method) => method switch
    {
        TravelMethod.ByTeleport => "travel-teleport-loop",
        TravelMethod.ByAir => "travel-flying-loop",
        _ => "travel-horse-loop",
    };

    private void Show(Incident incident, Vector2 middle)
    {
        // Ambush gets only a picture and a sound here; its text follows in GiveWay. A free journey
        // is checked first, so it is announced as free even if an encounter is set.
        switch (incident.Result)
        {
            case TravelResult.SpecialFail:
                Float("TravelResult_GotLost", middle, Bad);
                break;
            case TravelResult.Ambush:
                var alert = _nest.Add(new Sprite("search_icon_ambush", new Vector2(34))
                {
                    Name = "Alert", Depth = RiderDepth + 1, Position = middle - new Vector2(0, 12),
                });
                alert.Object.PunchScale(new(0.5f), 0.6f);
                alert.Object.Attach(new DestroyOnTime(HopSeconds / 2));
                MediaLibrary.PlayAudio("ambush");
                break;
            case TravelResult.Success:
                Float("TravelResult_SafeTravel", middle, Safe);
                break;
            case TravelResult.SpecialSuccess when incident.IsFree:
                Float("TravelResult_FreeTravel", middle, Free);
                break;
            case TravelResult.SpecialSuccess:
                Float(incident.Encounter.Length > 0 ? "TravelResult_Secret" : "TravelResult_FoundItem", middle, Special);
                break;
        }
    }

    // Where it hides neither a place nor the rider.
    private void Float(string key, Vector2 middle, Colour colour, params object[] parameters)
    {
        var land = _scrollView.Content.Position;
        // Taking off the land's scroll offset turns the free area into the land's own coordinates:
        // with the land at x -100, Left goes from -260 to -160.
        var view = FreeView with { Left = FreeView.Left - land.X, Bottom = FreeView.Bottom - land.Y };
        _nest.Add(new MapNews(Texts.Current.Get(key, Texts.DefaultSheet, parameters), colour)).PlaceNear(middle, view,
            [.. _markers.Values.Select(static marker => marker.Position).Concat(_way).Select(static place => Rect.Around(place, new(SignRoom)))]);
    }

    private static PopupAlert Show(Item item, bool isInStash) => PopupAlert.Show(new()
    {
        Title = Texts.Current.Get("TravelResult_FoundItem_DialogTitle"),
        Message = $"{Texts.Current.Get("TravelResult_FoundItem_DialogMsg")}\n[3D6F5C]{item.ItemName(1)}[-]"
            + (isInStash ? "\n" + Texts.Current.Get("Inventory_Full_SentToStash_Text") : ""),
        ItemSpriteName = item.SpriteName,
    });

    private IEnumerator<Wait> EndHop(TravelPath hop, TravelResult result, float spent)
    {
        // Someone lost or ambushed doesn't reach the goal, so the rider vanishes where it is.
        if (result is not (TravelResult.SpecialFail or TravelResult.Ambush) && _rider is { } rider)
        {
            const float rush = 0.25f;
            // The ride's tween sets the position too and would pull against the move to the goal.
            rider.Object.StopTweens();
            // The rest of the way takes a quarter of the time left: after 2.4 seconds, 1.6 remain
            // and the rush lasts 0.4. A hop that overran its 4 seconds gives 0.
            yield return rider.Object.MoveTo(hop.To.Position + new Vector2(0, 8), Math.Max(0, HopSeconds - spent) * rush, Ease.Linear);
        }

        StopRider();
        // BeginHop took the mark from all places; it returns to wherever the journey now has the
        // party, which needn't be the hop's goal.
        if (_markers.GetValueOrDefault(Journey.Current.Place) is { } here)
            here.IsParty = true;
    }

    /// <summary>
    /// Called at the end of each hop and again by Deactivated, so each field is emptied after use
    /// and a repeated call does nothing. Without it the travel sound would play on.
    /// </summary>
    private void StopRider()
    {
        _rider?.Destroy();
        _rider = null;
        _odds?.Destroy();
        _odds = null;
        _stopSound?.Action();
        _stopSound = null;
    }

    // The journey is over: somebody else goes on from here.
    private void GiveWay(Incident incident, Vector2 middle)
    {
        // A secret encounter has its own panel state, so the map is neither closed nor waited for
        // here.
        if (incident.Encounter.Length > 0)
        {
            Screens.Trigger(PanelStates.SecretEncounter);
            return;
        }

        if (incident.IsAmbush)
            Float("TravelResult_Ambush", middle, Bad);
        Run(LeaveTheRestToOthers(incident.Result == TravelResult.Ambush ? AttackSeconds : 0));
    }

    // Whoever wanted to go further learns where the fight was.
    private void TellWhere(string? quested)
    {
        // PlaceSelected has to be kept now, because Close empties it.
        _unreached = (PlaceSelected, quested);
        SceneSubPanels.Instance?.ShowPlaceName(Journey.Current.CurrentPlace?.PlaceName ?? "");
        ChatManager.Instance?.Remark(new() { Key = "Map_Halfway", Sheet = Texts.DefaultSheet });
    }

    // A fight closes the map when it begins. Where there is none, the way ends here.
    private IEnumerator<Wait> LeaveTheRestToOthers(float seconds)
    {
        yield return Wait.Seconds(seconds);
        // Closing switches the panel state, so an open popup is waited out first.
        yield return Wait.Until(static () => Screens.CurrentPanelState != PanelStates.Popup);
        Close();
    }
}
