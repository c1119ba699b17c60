/*
 * Builds one row of a friends list in the constructor and refills it through Show. From whether
 * the friend is the player himself, and whether he is among those asking, Show decides what stands
 * at GiftX: the own sign, the accept button, the gift button or the note that a gift was sent. It
 * also sets MayLeave, which EachFrame reads to switch the remove button. The buttons call methods
 * of the screen by name with the row's index, so the row itself changes nothing about the friends.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// A friend in the list: the party, how far it has come and where it is, and a gift a day. The player's own table is one without
/// gifts, and a stranger's may be let in.
/// </summary>
public sealed class FriendRow : Component
{
    public const string Accept = "Accept";

    public static readonly Vector2 Size = new(298, 54);

    private const float TextX = -39;
    private const float GiftX = 111;
    /// <summary>
    /// 111 - 26 + 39 = 124, so the text ends at 85, short of the gift button, whose left edge is at
    /// 111 - 20.5 = 90.5.
    /// </summary>
    private const float TextWidth = GiftX - 26 - TextX;
    private const float StaySeconds = 1;
    private const float FlashSeconds = 0.6f;

    private readonly Sprite _face = Skin.Frame(Skin.Row, Size.X, Size.Y);
    private readonly FriendTable _table = new() { Name = "Party", Position = new(-96, -5) };
    private readonly Line _name = new()
    {
        Name = "Name", FontSize = Skin.HeadingText,
        Pivot = new(0, 0.5f), Position = new(TextX, 13), Size = new(TextWidth, 16), Depth = 1,
    };
    private readonly Line _party = new()
    {
        Name = "Level", FontSize = Skin.SmallText, Colour = Skin.SoftInk,
        Pivot = new(0, 0.5f), Position = new(TextX, -1), Size = new(TextWidth, 12), Depth = 1,
    };
    /// <summary>
    /// Begins 16 further right than the lines above, because the sign, 13 wide, stands in front of
    /// it.
    /// </summary>
    private readonly Line _place = new()
    {
        Name = "Place", FontSize = Skin.SmallText, Colour = Skin.SoftInk,
        Pivot = new(0, 0.5f), Position = new(TextX + 16, -15), Size = new(TextWidth - 16, 12), Depth = 1,
    };
    private readonly Sprite _sign = new("", new Vector2(13)) { Name = "Sign", Depth = 1, Position = new(TextX + 7, -15) };
    private readonly SceneObject _sent = new("Sent") { Position = new(GiftX, 0) };
    private readonly Sprite _own = new("map_location_party", new Vector2(24)) { Name = "Own", Depth = 1, Position = new(GiftX, 0) };
    /// <summary>
    /// Its Active flag is the only record of a waiting gift: HasGift, the hint and the gift
    /// button's state all read it.
    /// </summary>
    private readonly Sprite _new = new("mark-new", new Vector2(16)) { Name = "New", Depth = 6, Position = new(-18, 17) };

    /// <param name="screen">Hears of its buttons with the row's index.</param>
    public FriendRow(FriendCodeScreen screen, int index)
    {
        (Index, Name) = (index, $"Friend {index + 1}");
        Object.Attach(_face);
        Box = Object.Attach(new HitBox());
        foreach (var part in (Component[])[_table, _name, _party, _place, _sign, _own])
            Add(part);
        GiftButton = Add(new SimpleButton("", screen, nameof(FriendCodeScreen.Gift), index)
        {
            Name = "Gift", Look = ButtonLook.Yellow, Size = new(41, 37), Position = new(GiftX, 0),
        });
        GiftButton.Add(new Sprite("friend_gift", new Vector2(22)) { Name = "Box", Position = new(0, 1.5f) });
        GiftButton.Add(_new);
        // The function reads the mark when it is called, not when the row is built, so the hint
        // goes by what Show set last.
        GiftButton.Object.Attach(new Hint(() => ("", Texts.Current.Get(_new.Active ? "Friends_TakeGift" : "Friends_SendGift"))));
        WidgetTools.RaiseDepths(GiftButton.Object, 2);
        AcceptButton = Add(new SimpleButton("", screen, nameof(FriendCodeScreen.Accept), index)
        {
            Name = Accept, Look = ButtonLook.Green, Size = new(41, 37), Position = new(GiftX, 0),
        });
        AcceptButton.Add(new Sprite("icon_symbol_tick", new Vector2(22)) { Name = "Tick", Position = new(0, 1.5f) });
        AcceptButton.Object.Attach(new Hint(static () => ("", Texts.Current.Get("Friends_Add"))));
        WidgetTools.RaiseDepths(AcceptButton.Object, 2);
        // Size / 2 is the upper right corner, (149, 27), which puts the button at (138.5, 22),
        // next to the gift button's corner.
        RemoveButton = Add(new SimpleButton("", screen, nameof(FriendCodeScreen.Remove), index)
        {
            Name = "Remove", Look = ButtonLook.Red, KeepsColours = true,
            Size = new(15, 15), Position = (Size / 2) - new Vector2(10.5f, 5),
        });
        RemoveButton.Add(new Sprite(Skin.Cross, new Vector2(7)) { Position = new(0, 1), Brightness = 1, Depth = 1 });
        WidgetTools.RaiseDepths(RemoveButton.Object, 8);
        Object.Add(_sent);
        _sent.Add(new Sprite("icon_symbol_tick", new Vector2(18)) { Name = "Tick", Depth = 1, Position = new(0, 7) });
        _sent.Add(new Line("Friends_SentToday")
        {
            FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.Good,
            Position = new(0, -13), Size = new(58, 22), Depth = 1,
        });
    }

    public int Index { get; }

    public HitBox Box { get; }

    public SimpleButton GiftButton { get; }

    public SimpleButton AcceptButton { get; }

    /// <summary>All but the player himself.</summary>
    public bool MayLeave { get; private set; }

    /// <summary>Something from there can be taken.</summary>
    public bool HasGift => _new.Active;

    /// <summary>There while the mouse points at the row, or the keys have come to the list.</summary>
    public SimpleButton RemoveButton { get; }

    /// <summary>
    /// Sets each text and flag that depends on the friend, so a row can pass from one friend to
    /// another. Only the remove button waits for the next EachFrame.
    /// </summary>
    public void Show(FriendInfo friend, FriendsService friends)
    {
        var isStranger = friends.Asking.Contains(friend);
        MayLeave = friend.Id != FriendsService.Own.Id;
        _own.Active = !MayLeave;
        _table.Show(friend.Party.Members);
        _name.Text = friend.DisplayName;
        var hasParty = friend.Party.Members.Count > 0;
        _party.Text = hasParty
            ? Texts.Current.Get("Friends_Party", Texts.DefaultSheet, friend.Party.Level, friend.Party.Day)
            : Texts.Current.Get("Friends_NoParty");
        // A stranger without a party keeps this line, as it says that he asks; a friend without
        // one has no place to name.
        _place.Active = _sign.Active = hasParty || isStranger;
        var place = FriendsService.PlaceOf(friend);
        _place.Text = isStranger ? Texts.Current.Get("Friends_Asks") : place?.PlaceName ?? Texts.Current.Get("Place_Name_Unknown");
        _sign.Picture = isStranger ? "slot-chair" : place?.Icon ?? MapMarker.Mystery;
        AcceptButton.Active = isStranger;
        // Has to come before the gift button's state, which depends on it. Without a loaded
        // campaign no gift counts as waiting.
        _new.Active = GameManager.Instance.IsCampaignLoaded && friends.UnclaimedBuffs.Any(gift => gift.FriendId == friend.Id);
        var isFriend = MayLeave && !isStranger;
        // A waiting gift keeps the button even if the player has given today. With five hours to
        // go and a gift waiting, the button shows; once that is taken, the note replaces it.
        GiftButton.Active = isFriend && (_new.Active || friends.TimeUntilGift(friend) == TimeSpan.Zero);
        _sent.Active = isFriend && !GiftButton.Active;
    }

    public override void EachFrame()
    {
        var focus = ControllerSelector.Instance;
        // With keys or a controller, a selection in any row shows the button in all rows that may
        // leave; with the mouse, only the row under the pointer has it. Before the first Show,
        // MayLeave is false and the button stays hidden.
        RemoveButton.Active = MayLeave && (focus.Initialized
            ? focus.CurrentSelection?.Object.FindAbove<FriendRow>() is not null
            : Box.Contains(Devices.Current.Pointer.Position));
    }

    /// <summary>Shows that it was there already.</summary>
    public void Flash()
    {
        // Gold at once, held for 1 second and then faded for 0.6, so 1.6 seconds in all.
        _face.Colour = Skin.Gold;
        _face.ColourTo(Colour.White, FlashSeconds, delay: StaySeconds);
    }
}
