/*
 * Shows a short heading and its meaning for the room in focus, with the door's sign before them if
 * the room isn't visited yet. The public methods choose a text key, the private Show remembers it
 * in _shown, and OnLanguageChange fetches both texts and lays them out. A new language therefore
 * takes the same path as a new room.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Reads out the sign of the room in focus: what is seen, and what it may mean.</summary>
public sealed class DoorSignNote : Component, IOnLanguageChange
{
    private const float SignScale = 0.66f;
    private const float Margin = 8;
    private const float TextStart = 34;
    private const float Gap = 8;

    private static readonly Vector2 Size = new(314, 30);

    private readonly Sprite _sign = new() { Name = "Sign", Depth = 1, Scale = new(SignScale), Position = new((-Size.X / 2) + 20, 0) };
    private readonly Line _seen = new() { FontSize = Skin.ButtonText, MaxLines = 0, Pivot = new(0, 0.5f), Depth = 1 };
    private readonly Line _meaning = new() { FontSize = 8.4f, MaxLines = 0, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Depth = 1 };
    private string _shown = "";

    public override void Wake()
    {
        Object.Attach(Skin.Frame(Skin.Balloon, Size.X, Size.Y));
        Object.Attach(new HitBox()); // no press goes through to the rooms
        Add(_sign);
        Add(_seen);
        Add(_meaning);
    }

    public void Show(DoorSign sign, bool isVisited)
    {
        _sign.Picture = DungeonRoomIcon.PictureOf(sign);
        Show(isVisited ? "Visited" : sign.ToString(), hasSign: !isVisited);
    }

    /// <summary>No door leads there from where the party is.</summary>
    public void ShowTooFar() => Show("TooFar", hasSign: false);

    public void ShowHere() => Show("Here", hasSign: false);

    private void Show(string what, bool hasSign)
    {
        var key = "Dungeon_Sign_" + what;
        // The same key again would give the same texts and layout, so pointing at a room
        // repeatedly costs nothing.
        if (key == _shown)
            return;
        _shown = key;
        // Must come before the layout, which reads whether the sign is active to find where the
        // text starts.
        _sign.Active = hasSign;
        OnLanguageChange();
    }

    public void OnLanguageChange()
    {
        // Nothing has been shown yet, so there is no key to look up.
        if (_shown.Length == 0)
            return;
        (_seen.Text, _meaning.Text) = (Texts.Current.Get(_shown), Texts.Current.Get(_shown + "_Meaning"));
        var start = (-Size.X / 2) + (_sign.Active ? TextStart : Margin + 4);
        // With a sign the text starts at -123 and has 272 units; without one it starts at -145 and
        // has 294.
        var room = (Size.X / 2) - start - Margin;
        var wanted = _seen.Measure(_seen.Text) + 2;
        // The heading takes what it needs up to 60 percent, and the meaning gets the rest. With a
        // sign, a heading of 100 leaves 272 - 100 - 8 = 164.
        _seen.Size = new(Math.Min(wanted, room * 0.6f), Size.Y - 8);
        _meaning.Size = new(room - _seen.Size.X - Gap, Size.Y - 8);
        (_seen.Position, _meaning.Position) = (new(start, 1), new(start + _seen.Size.X + Gap, 1));
    }
}
