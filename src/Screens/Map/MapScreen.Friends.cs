/*
 * Puts pins for friends' parties on the map and swaps the place's card for a friend's card when
 * one is pressed. PopulateMap calls AddUnknownPlaces and then AddPins, in that order, because a
 * pin needs a marker to stand beside. SelectFriend and LeaveFriend keep _chosenFriend, the pin's
 * glow and the two cards in step; the destination and its route stay as they were.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// Where friends were last seen, each with a pin beside the place.
public sealed partial class MapScreen
{
    private const int PinsAtPlace = 2;
    private const float PinGap = 8;
    private const float FlightSeconds = 0.5f;
    private const float EastEnd = (LandWidth / 2) + EastWidth - 20;

    private static readonly Vector2 PinTip = new(22, -5);

    private readonly List<FriendPin> _pins = [];
    private FriendCard? _friendCard;
    /// <summary>
    /// Null while the card of a place is shown.
    /// </summary>
    private FriendPin? _chosenFriend;

    private static FriendsService? Friends => BackendManager.Current?.Friends;

    /// <summary>Shows a friend's party instead of the place.</summary>
    public void SelectFriend(string friendId)
    {
        // A second press on the chosen pin does nothing, unlike one on a place, which may begin
        // the journey.
        if (_travelling || _pins.Find(pin => pin.Friend.Id == friendId) is not { } pin || pin == _chosenFriend || Friends is not { } friends)
            return;
        // Has to come before the new pin is stored, since it takes the glow from the old one and
        // clears the field.
        LeaveFriend();
        _chosenFriend = pin;
        pin.IsSelected = true;
        BringIntoView(pin.Position);
        _friendCard ??= _frame.Add(new FriendCard(this) { Name = "Friend", Position = _card.Position });
        (_friendCard.Active, _card.Active) = (true, false);
        _friendCard.Show(pin.Friend, friends);
        StatsCenter.ClickedFriendLocationOnMap();
    }

    /// <summary>Takes what the friend has sent, or sends him something.</summary>
    public void Gift()
    {
        if (_chosenFriend is not { } pin || Friends is not { } friends || _friendCard is not { GiftButton.IsEnabled: true } card)
            return;
        // A waiting gift from this friend is claimed first; only without one does the button send.
        // Neither task is awaited, so the card is shown again at once.
        if (friends.UnclaimedBuffs.Any(gift => gift.FriendId == pin.Friend.Id))
        {
            _ = friends.ClaimBuffsToCurrentCampaign(pin.Friend.Id);
        }
        else
        {
            StatsCenter.BuffYourFriendPressed();
            _ = friends.SendBuff(pin.Friend);
            Run(Fly(card.GiftButton.Object.ScenePosition, pin));
        }

        card.Show(pin.Friend, friends);
    }

    private void LeaveFriend()
    {
        _chosenFriend?.IsSelected = false;
        _chosenFriend = null;
        _friendCard?.Active = false;
        _card.Active = true;
    }

    // The gift hops onto the map.
    private IEnumerator<Wait> Fly(Vector2 from, FriendPin pin)
    {
        var box = _frame.Add(new Sprite("friend_gift", new Vector2(20)) { Name = "Flying", Depth = 20 });
        box.Position = _frame.FromScene(from);
        // The goal is worked out once, at the start, so the gift doesn't follow a map that scrolls
        // meanwhile.
        yield return box.Object.MoveTo(_frame.FromScene(pin.Object.ScenePosition) + new Vector2(0, 20), FlightSeconds, realTime: true);
        box.Destroy();
        pin.Object.PunchScale(new(0.2f), 0.3f, realTime: true);
    }

    // Friends may be further than the player: then he sees that there is something.
    private void AddUnknownPlaces()
    {
        // The query runs lazily, so each place is tested against the markers added so far. This
        // comes after the roads are drawn, and so none lead to these places.
        var unknown = GameLibrary.Instance.Places.Where(place => place.ShowOnMap && !_markers.ContainsKey(place.Name));
        foreach (var place in unknown.Where(static place => Friends?.GetFriendsAtLocation(place.Name).Count > 0))
            _markers[place.Name] = _nest.Add(new MapMarker(place, this) { IsUnknown = true, Notice = "", HasTeleport = false });
    }

    private void AddPins()
    {
        // Only the references are dropped here; PopulateMap has already destroyed the pins with
        // the other children of _nest.
        _pins.Clear();
        _chosenFriend = null;
        if (Friends is not { Friends: { Count: > 0 } all })
            return;
        // The colour is the index in the whole list, taken before grouping, so it doesn't depend
        // on who else is at the place.
        foreach (var party in all.Select(static (friend, index) => (Friend: friend, Colour: index)).GroupBy(static one => one.Friend.Party.Location))
        {
            if (_markers.GetValueOrDefault(party.Key) is not { } marker)
                continue;
            // Pins go to the left where the right side would pass the land's end. For a marker at
            // x 100 the tips are at 122 and 130, or else at 78 and 70.
            var side = marker.Position.X + PinTip.X > EastEnd ? -1 : 1;
            foreach (var (index, (friend, colour)) in party.Take(PinsAtPlace).Index())
            {
                var tip = marker.Position + new Vector2(side * (PinTip.X + (index * PinGap)), PinTip.Y);
                var pin = _nest.Add(new FriendPin(friend, colour, this) { Position = tip + FriendPin.Middle });
                _pins.Add(pin);
                if (FriendsService.LastPlaceOf(friend) is var last && last != party.Key && _markers.GetValueOrDefault(last) is { } before)
                    pin.WalkFrom(before.Position + PinTip + FriendPin.Middle);
            }

            // With five friends here, the second pin says "+3". The last pin in the list belongs
            // to this place, as it was added just above.
            if (party.Count() > PinsAtPlace)
                _pins[^1].ShowOthers(party.Count() - PinsAtPlace);
        }

        // Stays behind the loop, which still compares each friend's last place with the present
        // one.
        FriendsService.RememberPlaces();
    }
}
