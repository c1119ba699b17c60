/*
 * Lays out a card for one friend on the map and fills it on request. The constructor builds the
 * fixed parts once, and Show then writes a friend's data into them, so one card can serve
 * different friends in turn. Nothing here watches for changes: after a gift has been taken or
 * sent, Show has to run again. Presses on the gift button go to the map screen, not to the card.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A friend's party in its place, what it has to say, and a gift for it.</summary>
public sealed class FriendCard : Component
{
    private const float PictureScale = 0.28f;

    private static readonly Vector2 CardSize = new(151, 272);
    private static readonly Vector2 PictureSize = new(137, 92);
    private static readonly Vector2 PicturePlace = new(0, 83);

    /// <summary>
    /// Clips the picture and the party, so that what is larger than the frame doesn't spill over
    /// the card.
    /// </summary>
    private readonly Panel _window = new() { Name = "Window", Position = PicturePlace, Depth = MapScreen.MapDepth + 3 };
    private readonly Sprite _picture = new("") { Name = "Place", Scale = new(PictureScale) };
    private readonly Sprite _unknown = new(MapMarker.Mystery, new Vector2(44)) { Name = "Unknown", Position = new(0, 14) };
    private readonly FriendTable _table = new(1.4f) { Name = "Party", Position = new(0, -24) };
    private readonly Line _name = new() { Name = "Name", FontSize = Skin.HeadingText, Position = new(0, 23), Size = new(137, 15), Depth = 1 };
    private readonly Line _party = new() { Name = "Level", FontSize = Skin.SmallText, Position = new(0, 9), Size = new(137, 11), Depth = 1 };
    private readonly Line _place = new() { Name = "Where", FontSize = Skin.SmallText, Position = new(0, -3), Size = new(137, 11), Depth = 1 };
    private readonly Line _words = new() { FontSize = Skin.SmallText, MaxLines = 0, Size = new(125, 46), Depth = 2 };
    private readonly Line _sent = new()
    {
        Name = "Sent", FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.Good,
        Position = new(0, -122), Size = new(137, 22), Depth = 1,
    };

    public FriendCard(MapScreen map)
    {
        Object.Attach(Skin.Frame(Skin.Page, CardSize.X, CardSize.Y));
        Object.Attach(new HitBox());
        Add(Skin.Frame(Skin.Inset, PictureSize.X + 4, PictureSize.Y + 4)).Position = PicturePlace;
        // Measured from the centre of the window: from -68.5 and -46, 137 wide and 92 high.
        _window.Clip = new(-PictureSize.X / 2, -PictureSize.Y / 2, PictureSize.X, PictureSize.Y);
        foreach (var part in (Component[])[_picture, _unknown, _table])
            _window.Add(part);
        Add(_window);
        foreach (var line in (Line[])[_name, _party, _place, _sent])
            Add(line);
        var note = Add(Skin.Frame(Skin.Row, 137, 54));
        (note.Name, note.Position, note.Depth) = ("Words", new(0, -39), 1);
        note.Add(_words);
        GiftButton = Add(new SimpleButton("Friends_SendGift", map, nameof(MapScreen.Gift)) { Name = "Gift", Size = new(134, 33), Position = new(0, -92) });
        GiftButton.Add(new Sprite("friend_gift", new Vector2(18)) { Name = "Box", Position = new(-52, 1), Depth = 1 });
        // Moves the caption clear of the box: that ends at -43, and the caption begins at -36.
        if (GiftButton.Label is { } caption)
            (caption.Size, caption.Position) = (new(92, 26), new(10, 1));
        // Runs after the box has been added, so that it is raised along with the button.
        WidgetTools.RaiseDepths(GiftButton.Object, 5);
    }

    public SimpleButton GiftButton { get; }

    public void Show(FriendInfo friend, FriendsService friends)
    {
        var (texts, place) = (Texts.Current, FriendsService.PlaceOf(friend));
        (_picture.Active, _unknown.Active) = (place is not null, place is null);
        if (place is not null)
            _picture.Picture = Place.PictureOf(place.BackgroundImage);
        _table.Show(friend.Party.Members);
        _name.Text = friend.DisplayName;
        _party.Text = texts.Get("Friends_Party", Texts.DefaultSheet, friend.Party.Level, friend.Party.Day);
        _place.Text = place?.PlaceName ?? texts.Get("Place_Name_Unknown");
        _words.Text = texts.Get(WordsOf(friend));
        // A gift that waits from this friend goes before sending one: it decides the caption even
        // if both are possible.
        var mayTake = friends.UnclaimedBuffs.Any(gift => gift.FriendId == friend.Id);
        var maySend = friends.TimeUntilGift(friend) == TimeSpan.Zero;
        // Disabled only when there is nothing to take and today's gift has been sent.
        GiftButton.IsEnabled = mayTake || maySend;
        GiftButton.Text = texts.Get(mayTake ? "Friends_TakeGift" : maySend ? "Friends_SendGift" : "Friends_SentToday");
        // Three cases: a gift is waiting, one has gone out and its name is known, or nothing is
        // said. The empty text matters, since the line may still hold words about the friend shown
        // before.
        _sent.Text = mayTake ? texts.Get("Friends_GiftHere")
            : !maySend && FriendsService.LastGiftTo(friend) is { } gift ? texts.Get("Friends_GiftOnWay", parameters: gift.GetName)
            : "";
    }

    // The same all day, and another one tomorrow.
    private static string WordsOf(FriendInfo friend)
    {
        // A difference of one level still counts as even: a friend at 7 against an average of 5 is
        // ahead, one at 6 is not.
        var lead = friend.Party.Level - Party.Current.LevelAvg;
        var mood = lead > 1 ? "Ahead" : lead < -1 ? "Behind" : "Level";
        // The sum is even or odd, which picks text 1 or 2: party day 4 on the 101st day of the
        // year gives 105, so text 2. Each mood therefore needs both texts.
        return $"Friends_Says_{mood}_{((friend.Party.Day + Clock.Current.Now.DayOfYear) % 2) + 1}";
    }
}
