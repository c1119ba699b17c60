/*
 * Shows one campaign slot as a wide button with up to two small ones at its right. The constructor
 * makes the fixed parts; Setup then fills them from a save, adds the heads and hands each click to
 * the screen with the slot's index. StateOf decides first whether the slot counts as empty, and
 * most of what is shown follows from that. Call Setup once for each button, since it adds heads
 * and a hover handler to those already there.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>One campaign slot: where its party is and who sits in it, or an empty chair.</summary>
public sealed class LoadGameButton : Component
{
    public const float Width = 290;
    public const float Height = 44;

    private const float SideButtonWidth = 31;
    private const float HeadDistance = 18;
    private const float HeadDistanceInCrowds = 14;
    private const float HeadHeight = 30;

    private readonly SimpleButton _deleteButton;
    private readonly SimpleButton _newGameButton;
    private readonly Label _daysLabel;
    private readonly Sprite _lastPlayedSprite;
    private readonly SceneObject _heads;

    /// <summary>
    /// Star, texts and heads hang on the load button and move with it; the small buttons hang on
    /// the component itself, so they keep their places when Arrange narrows the load button.
    /// </summary>
    public LoadGameButton()
    {
        LoadButton = Add(new SimpleButton("") { Name = "Button", Size = new(Width, Height) });
        _daysLabel = LoadButton.Add(new Label { Name = "Days", FontSize = Skin.SmallText, Pivot = new(0, 0.5f) }.OnPicture());
        _lastPlayedSprite = LoadButton.Add(new Sprite("rating_star", new Vector2(16, 16)) { Name = "LastPlayed" });
        _heads = LoadButton.Object.Add(new SceneObject("Heads"));
        _newGameButton = Add(new SimpleButton("") { Name = "NewGamePlusButton", Look = ButtonLook.Yellow, Size = Skin.SquareButton, Position = new((Width / 2) - 13 - SideButtonWidth, 0) });
        _newGameButton.Text = "+";
        _newGameButton.Label?.FontSize = Skin.TitleText;
        _deleteButton = Add(new SimpleButton("") { Name = "DeleteButton", Look = ButtonLook.Red, Size = Skin.SquareButton, Position = new((Width / 2) - 13, 0) });
        _deleteButton.Add(new Sprite(Skin.Cross, new Vector2(12, 12)) { Position = new(0, 1.5f), Brightness = 1 });
        _deleteButton.HoverAsToolTip = true;
    }

    public SimpleButton LoadButton { get; }

    /// <summary>What a slot counts as: one without a place has nothing to go on with.</summary>
    public static FileState StateOf(CampaignSaveInfo save) =>
        save is { FileState: FileState.Ok, Data.Place: null or "" } ? FileState.Missing : save.FileState;

    public void Setup(CampaignSaveInfo save, int slotIndex, LoadGameScreen screen)
    {
        var state = StateOf(save);
        // Corrupted and too new saves count as present too, so that they can be deleted.
        var hasSave = state != FileState.Missing;
        var texts = Texts.Current;
        // A campaign begun again shows its round in plus signs: level 2 puts " ++" after the
        // place.
        LoadButton.Text = state switch
        {
            FileState.Missing => texts.Get("LoadGame_Empty"),
            FileState.Corrupted => texts.Get("Error_Popup_Title"),
            FileState.TooNew when string.IsNullOrEmpty(save.Data?.Place) => texts.Get("Error_SaveVersionNewer_Title"),
            _ => texts.Get(save.Data!.Place!, "Places"), // any other state has a record with a place
        } + (save.Data is { NewGamePlus: > 0 and var level } ? " " + new string('+', level) : "");
        LoadButton.Look = hasSave ? "gameselectbutton" : "newgamebutton";
        LoadButton.SetClickDelegate(nameof(LoadGameScreen.ChooseButton), screen, slotIndex);

        // Asks for the file's own state, so a readable record without a place can still offer
        // this. Must be set before Arrange, which leaves room only for active buttons.
        _newGameButton.Active = save is { FileState: FileState.Ok, Data.NewGamePlusAvailable: true };
        _newGameButton.SetClickDelegate(nameof(LoadGameScreen.GamePlus), screen, slotIndex);
        _deleteButton.Active = hasSave;
        _deleteButton.SetClickDelegate(nameof(LoadGameScreen.DeleteSave), screen, slotIndex);
        _deleteButton.Collider?.Hovered += over =>
        {
            if (over)
                screen.ShowToolTip();
            else
                screen.RemoveToolTip();
        };

        _daysLabel.Active = hasSave;
        _daysLabel.Text = state == FileState.Corrupted
            ? texts.Get("CloudSave_Conflict_SaveIsCorrupt")
            : texts.Get("LoadGame_Day", parameters: save.Data?.CampaignDuration ?? 0);
        _lastPlayedSprite.Active = hasSave && SaveManager.Instance.SharedSave.LastPlayedSaveGameIndex == slotIndex;
        var party = hasSave ? save.Data?.TableCharacters ?? [] : [];
        // From four heads on they move closer: four take 4 * 14 = 56 instead of 72, about as much
        // as three with 3 * 18 = 54.
        var distance = party.Count > 3 ? HeadDistanceInCrowds : HeadDistance;
        if (hasSave)
            Arrange(Width - (SideButtonWidth * (_newGameButton.Active ? 2 : 1)), party.Count * distance);
        for (var i = 0; i < party.Count; i++)
        {
            // The first member sits at the far right, and the others follow to the left.
            var head = new HeadIcon(HeadHeight) { Position = new(-distance * i, 0) };
            _heads.Add(head);
            head.Setup(party[i]);
        }
    }

    // The texts at the left, the party at the right, room for the small buttons beside them.
    private void Arrange(float width, float party)
    {
        // With one small button the width is 259 and the middle moves to -15.5, so the left edge
        // stays at -145. The places below count from the button's own middle, hence from -129.5.
        LoadButton.Size = new(width, Height);
        LoadButton.Position = new((width - Width) / 2, 0);
        var left = -width / 2;
        _lastPlayedSprite.Position = new(left + 16, 1);
        _daysLabel.Position = new(left + 30, -8);
        _heads.Position = new((width / 2) - 22, 2);
        // A long place name gets one line and what the heads leave: 259 - 66 - 54 = 139 beside
        // three of them.
        if (LoadButton.Label is { } label)
            (label.MaxLines, label.Pivot, label.Position, label.Size) = (1, new(0, 0.5f), new(left + 30, 8), new(width - 66 - party, 16));
    }
}
