/*
 * Makes a pair of arrow buttons for each chair and turns their presses into moves between the
 * chairs and the guests of the party. AddChairButtons fills both lists in chair order, so an index
 * in either list is the chair number everywhere here. Populate calls UpdateChairButtons to choose
 * which arrow of a pair shows, while MoveFocused and ShowMoveKey let a pad use them from the
 * focused seat.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// A button on each chair: down to the table, or up to the bar.
public sealed partial class TavernScreen
{
    private const float ArrowHeight = -128;
    private const float OverGrave = -84;
    private const float SitDownSeconds = 0.3f;
    private const float ArrowSide = 11;

    private static readonly Vector2 DownSize = new(84, 29);
    private static readonly Vector2 UpSize = new(80, 23);
    private static readonly Vector2 BesideStar = new(8, 0); // of those who have skill points

    private readonly List<SimpleButton> _addBtns = [];
    private readonly List<SimpleButton> _removeBtns = [];

    /// <summary>Seats the chosen one.</summary>
    public void AddToGroup(int chairIndex)
    {
        if (Selected is not { } member)
            return;
        // The member is taken beforehand, because Selected looks up the guests by index and may
        // name another after the move. The chair is then read back: sound and motion follow only
        // if the member really sits there.
        Party.Current.AddCharacterToGroup(chairIndex, _selectedPlayer);
        if (Party.Current.Players[chairIndex] != member)
            return;
        MediaLibrary.PlayTapSound();
        RemoveAddHighlight(chairIndex);
        RearrangePlayersPosition();
        // Starts 70 units from the seat in Y and moves onto it in 0.3 seconds.
        member.Position = PlayerCharacter.SeatPlace with { Y = PlayerCharacter.SeatPlace.Y + 70 };
        member.Object.MoveTo(PlayerCharacter.SeatPlace, SitDownSeconds, Ease.CubicIn);
    }

    /// <summary>Sends whoever sits there to the bar, beside the chosen one.</summary>
    public void RemoveFromGroup(int chairIndex)
    {
        Party.Current.RemoveCharacterFromGroup(chairIndex, _selectedPlayer);
        RearrangePlayersPosition();
    }

    public void ShowAddHighlight(int index) => LightUp(index, 0.25f);

    public void RemoveAddHighlight(int index) => LightUp(index, 0);

    private static void LightUp(int chair, float brightness)
    {
        // A chair number out of range, or a chair without a back, simply lights nothing.
        if (Party.Current.Chairs.ElementAtOrDefault(chair)?.Child("Back")?.Find<Sprite>() is { } back)
            back.Brightness = brightness;
    }

    // Guests know where they stand.
    private static void RearrangePlayersPosition()
    {
        Devices.Current.SeenSince = Clock.Current.Real; // what was pressed now leads the other way
        // Guests are numbered on from the chairs, guest 0 getting MaxPlayerCharacters itself.
        // OpenSheet, Populate and FollowSheet count with the same offset, so they must change
        // together.
        for (var i = 0; i < Guests.Count; i++)
            Guests[i].SeatIndex = Constants.MaxPlayerCharacters + i;
    }

    private void MoveFocused()
    {
        var focused = ControllerSelector.Instance.CurrentSelection;
        // No HUD gives null and no match gives -1, and both fail the test. A seat's index among
        // the player buttons serves as its chair number; a focused add arrow is pressed as if by
        // hand.
        if (HUD.Instance?.PlayerButtons.FindIndex(seat => seat == focused) is >= 0 and var chair)
            RemoveFromGroup(chair);
        else if (focused is not null && _addBtns.Contains(focused))
            focused.ControllerClick();
    }

    // On whoever has the focus: he would go to the bar.
    private void ShowMoveKey(SimpleButton? focused)
    {
        // Remembered so that EachFrame calls this again only when the focus has changed.
        _focused = focused;
        var button = HUD.Instance?.PlayerButtons.FindIndex(seat => seat == focused) is >= 0 and var chair ? _removeBtns[chair] : null;
        if (button is null)
            _moveKey.Show("");
        else
            _moveKey.Show(InputEvents.Action2, button.Position + (button.Size * new Vector2(0.5f, -0.5f)));
    }

    private void UpdateChairButtons()
    {
        for (var chair = 0; chair < _addBtns.Count; chair++)
        {
            // The arrow to the bar needs somebody on the chair; the arrow down needs a free chair
            // and at least one guest.
            _removeBtns[chair].Active = Party.Current.Players.ContainsKey(chair);
            _addBtns[chair].Active = Party.Current.IsFreeChair(chair) && Guests.Count > 0;
        }
    }

    // The stone stands in front of everything here.
    private void RaiseOverGraves()
    {
        // Runs each frame, so the arrow follows IsDead without an event. An empty chair gives null
        // here and keeps the usual height.
        for (var chair = 0; chair < _removeBtns.Count; chair++)
            _removeBtns[chair].Position = _removeBtns[chair].Position with { Y = Party.Current.Players[chair] is { IsDead: true } ? OverGrave : ArrowHeight };
    }

    private void AddChairButtons()
    {
        for (var chair = 0; chair < Constants.MaxPlayerCharacters; chair++)
        {
            // Chairs are 114 apart with chair 2 in the middle: chair 0 is at x -228, chair 3 at
            // 114.
            var place = new Vector2((chair - 2) * 114, ArrowHeight);
            _removeBtns.Add(AddArrow(
                $"Button-Remove {chair + 1}", "Tavern_ToBar_Button", ButtonLook.Brown, UpSize, place - BesideStar, nameof(RemoveFromGroup), chair));
            var add = AddArrow($"Button-Add {chair + 1}", "NewPlayer_Add_Button_Free", ButtonLook.Green, DownSize, place, nameof(AddToGroup), chair);
            add.Object.Child("Arrow")?.Get<Sprite>().FlipY = true;
            add.SetMouseOverEnterDelegate(nameof(ShowAddHighlight), this, chair);
            add.SetMouseOverLeftDelegate(nameof(RemoveAddHighlight), this, chair);
            // A for loop has one variable for all its rounds, so without this copy each handler
            // would light the chair number the loop ended on.
            var index = chair;
            add.Collider?.Hovered += over => LightUp(index, over ? 0.25f : 0);
            _addBtns.Add(add);
        }
    }

    private SimpleButton AddArrow(string name, string captionKey, string look, Vector2 size, Vector2 place, string method, int chair)
    {
        var button = Add(new SimpleButton("", this, method, chair) { Name = name, Look = look, Size = size, Position = place });
        // The arrow keeps 6 units from the left edge: on a button 84 wide its middle is at (11 -
        // 84) / 2 + 6 = -30.5. The caption gets the remaining 84 - 11 - 16 = 57.
        button.Add(new Sprite("ui-arrow-up", new(ArrowSide)) { Name = "Arrow", Position = new((ArrowSide - size.X) / 2 + 6, 1.5f), Depth = 1 });
        var caption = button.Label!; // made with the button
        (caption.Key, caption.Size, caption.Position) = (captionKey, new(size.X - ArrowSide - 16, size.Y - 6), new((ArrowSide / 2) + 1, 1));
        return button;
    }
}
