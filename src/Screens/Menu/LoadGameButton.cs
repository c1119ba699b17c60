/*
 * Draws one row of the slot list: a large button with texts and a picture, and two small buttons
 * at its right edge. The constructor makes the parts that all rows share, and Setup fills them for
 * one slot and wires the clicks to the LoadGameScreen, with the slot's index as parameter. A
 * readable save then goes through ShowParty and an empty slot through ShowChair, while a corrupted
 * or too new one keeps just its texts. Setup adds handlers and children without removing earlier
 * ones, so a row is set up once and replaced by a new one when the saves change.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One campaign slot: where its party is and who sits in it, or an empty chair.</summary>
public sealed class LoadGameButton : Component
{
    public const float Width = 426;
    public const float Height = 74;

    /// <summary>
    /// Positions count from the middle of the row, so the left edge is at -213 and the texts begin
    /// at -198.
    /// </summary>
    private const float TextEdge = (-Width / 2) + 15;
    private const float StarRoom = 20;
    private const float PageMargin = 6;
    private const float SideButtonWidth = 34;
    private const float PictureWidth = 204;
    private const float PictureHeight = 62;
    private const float PlaceScale = 0.42f;
    private const float HeadDistance = 39;
    private const float HeadHeight = 62;

    private static readonly Colour Free = Colour.Hex("EBD5AE");
    private static readonly Colour Level = Colour.Hex("FFD05A");

    private readonly SimpleButton _deleteButton;
    private readonly SimpleButton _newGameButton;
    private readonly Line _name = new() { FontSize = Skin.TitleText, Pivot = new(0, 0.5f), Position = new(TextEdge, 21), Size = new(160, 19) };
    private readonly Line _date = new() { Pivot = new(0, 0.5f), Position = new(TextEdge, -21.5f), Size = new(150, 14) };
    private readonly Line _days = new() { Pivot = new(0, 0.5f), Position = new(TextEdge + 45, -2), Size = new(100, 14) };
    private readonly Sprite _levelTag = Skin.Frame("ui-tag", 38, 15);
    private readonly Sprite _page = new(Sprite.Plain) { Name = "Page", Pivot = new(0, 0.5f), Position = new((-Width / 2) + PageMargin, 0) };
    private readonly Sprite _star = new("rating_star", new Vector2(15, 15)) { Name = "LastPlayed", Position = new(TextEdge + 7, 21.5f) };
    private readonly SceneObject _chair = new("Chair");
    private readonly Panel _picture = new() { Name = "Party", Depth = ScreenList.ScreenDepth + 1 };

    public LoadGameButton()
    {
        LoadButton = Add(new SimpleButton("") { Name = "Button", Look = Skin.Page, Size = new(Width, Height), KeepsColours = true });
        foreach (var part in (Widget[])[_name, _date, _days, _levelTag, _star])
            LoadButton.Add(part).Depth = 1;
        LoadButton.Add(_page);
        (_levelTag.Position, _levelTag.Colour) = (new(TextEdge + 19, -2), Level);
        LevelText = _levelTag.Add(new Line { Position = new(0, 1), Depth = 2 }.OnYellow());
        LoadButton.Object.Add(_chair);
        LoadButton.Add(_picture);
        // The offsets put the delete button at x 190 and this one a button's width further left,
        // at 156. ShowParty counts on the same SideButtonWidth when it leaves room for them.
        _newGameButton = AddSideButton("NewGamePlusButton", ButtonLook.Yellow, "ngtrophy_4", 17, -1 - SideButtonWidth);
        _deleteButton = AddSideButton("DeleteButton", ButtonLook.Red, Skin.Cross, 12, -1);
        _newGameButton.HoverAsToolTip = _deleteButton.HoverAsToolTip = true;
    }

    public SimpleButton LoadButton { get; }

    private Label LevelText { get; }

    /// <summary>How far a party has come.</summary>
    public static int LevelOf(SaveData.Campaign campaign) => campaign.TableCharacters.Select(static member => member.Level).DefaultIfEmpty(1).Max();

    public void Setup(CampaignSaveInfo save, int slotIndex, LoadGameScreen screen)
    {
        var state = save.State;
        // True for corrupted and too new saves as well, so they keep a delete button and the paper
        // colour.
        var hasSave = state != FileState.Missing;
        LoadButton.SetClickDelegate(nameof(LoadGameScreen.ChooseButton), screen, slotIndex);
        // Must be set before ShowParty runs, which reads Active to decide whether one or two side
        // buttons need room.
        _newGameButton.Active = save is { FileState: FileState.Ok, Data.CanBeginAgain: true };
        _newGameButton.SetClickDelegate(nameof(LoadGameScreen.GamePlus), screen, slotIndex);
        _newGameButton.Collider?.Hovered += over =>
        {
            if (over)
                ToolTip.ShowToolTip("", Texts.Current.Get("GamePlus_Upgrade_Title_New", parameters: Helper.NewGamePlusString(true, slotIndex)));
            else
                screen.RemoveToolTip();
        };
        _deleteButton.Active = hasSave;
        _deleteButton.SetClickDelegate(nameof(LoadGameScreen.DeleteSave), screen, slotIndex);
        _deleteButton.Collider?.Hovered += over =>
        {
            if (over)
                screen.ShowToolTip();
            else
                screen.RemoveToolTip();
        };

        // The shared save may still point to a slot that is empty now, so the index alone is not
        // enough for a star.
        _star.Active = hasSave && SaveManager.Instance.SharedSave.LastPlayedSaveGameIndex == slotIndex;
        // The name moves right by 20 only when the star stands before it. ShowParty later measures
        // the name's width from this position.
        _name.Position = _name.Position with { X = TextEdge + (_star.Active ? StarRoom : 0) };
        // Level and day come from the record and are filled only in ShowParty, so they stay hidden
        // for any other state.
        _levelTag.Active = _days.Active = state == FileState.Ok;
        _chair.Active = !hasSave;
        _name.Text = NameOf(save, state);
        _date.Text = state switch
        {
            FileState.Corrupted => Texts.Current.Get(save.LacksKey ? "LoadGame_KeyMissing" : "CloudSave_Conflict_SaveIsCorrupt"),
            FileState.TooNew => Texts.Current.Get("Error_SaveVersionNewer_Title"),
            FileState.Missing => Texts.Current.Get("LoadGame_Begin"),
            _ => DateOf(save.Data!.LastSaved), // any other state has a record
        };
        (_page.Size, _page.Colour) = (new(Width - (2 * PageMargin), PictureHeight), hasSave ? Skin.Paper : Free);
        // Corrupted and too new saves match neither branch: they get no party and no chair, and
        // the page keeps its full width.
        if (!hasSave)
            ShowChair();
        else if (state == FileState.Ok)
            ShowParty(save.Data!);
    }

    private static string NameOf(CampaignSaveInfo save, FileState state)
    {
        // The order of the arms matters: an empty slot is named first, and a corrupted one is kept
        // from the place lookup. The text is that of NextPlace, but only when Place is filled too.
        // Everything else falls to the error title.
        var name = state switch
        {
            FileState.Missing => Texts.Current.Get("LoadGame_Empty"),
            not FileState.Corrupted when save.Data is { Place.Length: > 0, NextPlace: { } place } => Texts.Current.Get(place, "Places"),
            _ => Texts.Current.Get("Error_Popup_Title"),
        };
        // One plus for each round begun again: with NewGamePlus at 2 the name ends in " ++". This
        // holds for any state that has a record.
        return save.Data is { NewGamePlus: > 0 and var round } ? $"{name} {new string('+', round)}" : name;
    }

    internal static string DateOf(DateTime saved)
    {
        var time = $"{saved:H:mm}";
        // Compares calendar days, not hours: a save from 23:50 is no longer from today ten minutes
        // later.
        if (saved.Date == Clock.Current.Now.Date)
            return Texts.Current.Get("LoadGame_SavedToday", parameters: time);
        return Texts.Current.Get("LoadGame_SavedOn", Texts.DefaultSheet, Texts.Current.Language.Day(saved), time);
    }

    private SimpleButton AddSideButton(string name, string look, string picture, float size, float x)
    {
        var button = Add(new SimpleButton("") { Name = name, Look = look, Size = new(28, 28), Position = new((Width / 2) - (SideButtonWidth / 2) - 5 + x, 0) });
        button.Add(new Sprite(picture, new Vector2(size)) { Position = new(0, 1.5f), Brightness = picture == Skin.Cross ? 1 : 0, Depth = 1 });
        return button;
    }

    // The friends before their own place, cut out between the texts and the small buttons.
    private void ShowParty(SaveData.Campaign campaign)
    {
        LevelText.Text = Texts.Current.Get("Character_Level_Short", parameters: LevelOf(campaign));
        _days.Text = Texts.Current.Get("LoadGame_Day", parameters: campaign.CampaignDuration);
        // The clip is centred on the panel's own origin, so the panel can be moved without
        // changing it. Heads and background are cut at 204 by 62.
        _picture.Clip = new(-PictureWidth / 2, -PictureHeight / 2, PictureWidth, PictureHeight);
        // Leaves room for one or two side buttons. With only the delete button the centre is 213 -
        // 10 - 34 - 102 = 67, and with both it is 33.
        _picture.Position = new((Width / 2) - 10 - (SideButtonWidth * (_newGameButton.Active ? 2 : 1)) - (PictureWidth / 2), 0);
        var left = _picture.Position.X - (PictureWidth / 2);
        // The paper ends where the picture begins, plus 1 so that no gap shows between them. With
        // one side button left is -35, and the page, starting at -207, becomes 173 wide.
        _page.Size = new(left - _page.Position.X + 1, PictureHeight);
        // Stops a long place name before the picture: 163 wide without the star, 143 with it.
        _name.Size = _name.Size with { X = left - _name.Position.X };
        // Without a known place the party still appears, only with no picture behind it.
        if (GameLibrary.Instance.GetPlace(campaign.NextPlace ?? "", returnDefaultIfNull: true) is { } place)
            _picture.Add(new Sprite(Place.PictureOf(place.BackgroundImage)) { Scale = new(PlaceScale), Position = new(0, -12), Depth = -1 });
        _picture.Add(new Sprite("slot-slant") { Pivot = new(0, 0.5f), Position = new(-PictureWidth / 2, 0), Depth = 5 });
        var party = campaign.TableCharacters;
        for (var i = 0; i < party.Count; i++)
        {
            // Heads are lined up from the right: the last one is at 82 and each earlier one 39
            // further left, so the first of five is at -74.
            var head = new HeadIcon(HeadHeight) { Position = new((PictureWidth / 2) - 20 - ((party.Count - 1 - i) * HeadDistance), -2) };
            _picture.Add(head);
            head.Setup(party[i]);
        }
    }

    private void ShowChair()
    {
        _chair.Add(new Sprite("slot-chair") { Position = new((-Width / 2) + 52, 0), Depth = 1 });
        _chair.Add(new Sprite("mark-plus") { Position = new((Width / 2) - 34, 0), Scale = new(1.6f), Depth = 1 });
        // Replaces the positions set earlier, because the chair takes the left side, and closes up
        // the two lines. They now begin at -109 and are 240 wide, which ends them before the plus
        // sign at 179.
        foreach (var (label, y) in new[] { (_name, 8f), (_date, -9f) })
            (label.Position, label.Size) = (new((-Width / 2) + 104, y), label.Size with { X = 240 });
    }
}
