/*
 * Lists the campaign slots and carries out what the player picks there. One screen serves two
 * panel states: Activated notes in _isForNewGame whether the player came to begin or to go on, and
 * title, first focus, purse and the meaning of a click follow from it. BuildRows reads the saves
 * into _campaignSaves and makes one LoadGameButton per slot, whose clicks come back to
 * ChooseButton, GamePlus or DeleteSave with the slot's index. After any change to the saves the
 * list must be read again, since clicks are judged by it and not by the disk.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The three campaign slots: go on, begin, begin again or delete.</summary>
public sealed class LoadGameScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-LoadGame", ScreenList.ScreenDepth, static () => [new LoadGameScreen()], PanelStates.LoadGame, PanelStates.NewGame)
    {
        HidesHud = true,
    };

    private const float FirstRow = 77;
    /// <summary>
    /// Rows are 80 apart, so three of them stand at 77, -3 and -83.
    /// </summary>
    private const float RowDistance = LoadGameButton.Height + 6;

    private static readonly Vector2 PurseSize = new(300, 18);

    private readonly Sprite _purse = Skin.Frame(Skin.DarkPanel, PurseSize.X, PurseSize.Y);
    private readonly Label _purseNote = new Line { Size = PurseSize - new Vector2(16, 4), Depth = 1 }.OnPicture();
    /// <summary>
    /// The position in this list is the slot number, which the rows hand back as their parameter.
    /// Sorting or filtering it would send clicks to the wrong slot.
    /// </summary>
    private List<CampaignSaveInfo> _campaignSaves = [];
    private SceneObject? _buttonNest;
    private WindowFrame? _window;

    // While a question about a slot is open, the rows rest.
    private bool _ignoreInput;

    // The player wants to begin. A question may lie over the screen later.
    private bool _isForNewGame;

    protected override int FirstFocus
    {
        get
        {
            // A free slot to begin in; to go on, the latest game but the last one, which the menu's own button leads to.
            var last = SaveManager.Instance.SharedSave.LastPlayedSaveGameIndex;
            // To begin, any free slot counts. To go on, only readable campaigns count, without the
            // one played last.
            var wanted = _campaignSaves.Index().Where(slot => _isForNewGame
                ? slot.Item.State == FileState.Missing
                : slot.Item.State == FileState.Ok && slot.Index != last);
            // The newest save wins. If slot 0 was played last and slots 1 and 2 are readable, the
            // later saved of those two is taken. Free slots without a date compare equal and keep
            // their order, so the first free one wins. With no candidate the slot played last is
            // used.
            var slot = wanted.OrderByDescending(static slot => slot.Item.Data?.LastSaved).Select(static slot => slot.Index).FirstOrDefault(last);
            // Turns the slot into a place in the focus list, by the first button that carries its
            // number. If none does, -1 becomes 0.
            return Math.Max(0, FocusButtons().ToList().FindIndex(button => button.GetDataHolder()?.IntParamValue == slot));
        }
    }

    public override void Wake()
    {
        Add(new Shade());
        _window = Add(new WindowFrame("Menu_LoadGame_Button", LoadGameButton.Width + 34, 280, this, nameof(Close)) { Position = new(0, -9) });
        _buttonNest = _window.Object.Add(new SceneObject("Buttons"));
        (_purse.Name, _purse.Position) = ("Purse", new(0, -160));
        _purse.Add(_purseNote);
        Add(_purse);
        // Saves can be replaced from elsewhere while the rows are in sight. When the screen is not
        // in the scene this can be skipped, because Activated builds the rows anyway.
        SaveManager.Current?.SavesReplaced += () =>
        {
            if (IsActiveInScene)
                BuildRows();
        };
    }

    public override void Activated()
    {
        // Read before the rows are built, since BuildRows decides about the purse by it.
        _isForNewGame = ScreenHelper.Instance.CurrentPanelState == PanelStates.NewGame;
        base.Activated();
        // A lock left over from an earlier visit would make every row ignore its clicks.
        _ignoreInput = false;
        _window?.Title.Key = _isForNewGame ? "Menu_NewGame_Button" : "Menu_LoadGame_Button";
        BuildRows();
    }

    public override void Close() => ScreenHelper.Instance.Trigger(PanelStates.MainMenu);

    /// <summary>Goes on with the campaign of a slot, or begins one there.</summary>
    public void ChooseButton(int index)
    {
        if (_ignoreInput)
            return;
        var save = _campaignSaves[index];
        // Anything in the slot needs a yes before a new game takes it, even a save that cannot be
        // read.
        if (_isForNewGame && save.State != FileState.Missing)
        {
            AskToReplace(index);
            return;
        }

        switch (save.State)
        {
            case FileState.Missing:
                GameManager.Instance.CreateNewGame(index, withOpening: true);
                break;
            case FileState.TooNew:
                Alert("Error_SaveVersionNewer_Title", "Error_SaveVersionNewer");
                break;
            case FileState.Corrupted:
                // Not awaited: the click returns at once, and OfferCopy reports a failure by
                // itself.
                _ = OfferCopy(index, save);
                break;
            default:
                Continue(index, save.Data!); // only a missing or a corrupted slot has no record
                break;
        }
    }

    public void DeleteSave(int index)
    {
        // Besides resting during a question, this passes over a slot that holds no save, so nobody
        // is asked about nothing.
        if (_ignoreInput || !SaveManager.Instance.HasSaveWithIndex(index))
            return;
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("GameManager_Override_Title"),
            Message = Texts.Current.Get("GameManager_Override"),
            OkButtonText = Texts.Current.Get("ResetPlayer_Delete_Button"),
            CancelButtonText = Texts.Current.Get("OverrideSavedGame_Cancel"),
            IsCareful = true,
            Agreed = () =>
            {
                SaveManager.Instance.DeleteSave(index);
                // The row has to turn into an empty one at once, and _campaignSaves must no longer
                // hold the deleted record.
                BuildRows();
                LastEvening.Current?.Refresh();
            },
        });
    }

    /// <summary>Begins a finished campaign again, with stronger monsters.</summary>
    public void GamePlus(int index)
    {
        if (_ignoreInput)
            return;
        // Held until the question is answered, so that a second click cannot act on the slots
        // meanwhile.
        _ignoreInput = true;
        var plus = Helper.NewGamePlusString(true, index);
        PopupNewGameQuestion.Show(new()
        {
            Title = Texts.Current.Get("GamePlus_Upgrade_Title_New", parameters: plus),
            Message = Texts.Current.Get("GamePlus_Upgrade_Message_New_Part1", parameters: plus),
            OkButtonText = Texts.Current.Get("GamePlus_Upgrade_Button_Label", parameters: plus),
            SelectedSave = index,
            StartsWithNo = true, // the finished campaign makes way for it
            Answered = yes =>
            {
                // Released before anything else, because ChooseButton below returns at once while
                // the lock is on, and because a no must give the rows back too.
                _ignoreInput = false;
                // Goes no further on a no, or when the new round could not be made. The call
                // itself makes the round, so it must stay behind the check of the answer.
                if (!yes || !Helper.NewGamePlus(index))
                    return;
                // ChooseButton takes the record from this list, which still holds the one from
                // before the new round.
                _campaignSaves = SaveManager.Instance.GetCampaignSaves();
                _isForNewGame = false; // it goes on in its own slot, and replaces nothing
                ChooseButton(index);
                GameManager.Instance.Run(GreatMoment.NewRound(plus.Length));
            },
        });
    }

    public void ShowToolTip() => ToolTip.ShowToolTip("", Texts.Current.Get("LoadGame_DeleteSave"));

    public void RemoveToolTip() => ToolTip.HideToolTip();

    /// <summary>
    /// The names are those LoadGameButton gives its three buttons. Renaming one there without
    /// changing it here takes it out of reach of the controller.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
        [.. base.FocusButtons().Where(static b => b.Name is "Button" or "DeleteButton" or "NewGamePlusButton")];

    // Whoever wants to begin doesn't want to go on with something old by mistake.
    private static void AskToReplace(int index) => PopupQuestion.Show(new()
    {
        Title = Texts.Current.Get("LoadGame_Replace_Title"),
        Message = Texts.Current.Get("LoadGame_Replace"),
        OkButtonText = Texts.Current.Get("LoadGame_Replace_Button"),
        CancelButtonText = Texts.Current.Get("OverrideSavedGame_Cancel"),
        IsCareful = true,
        Agreed = () =>
        {
            // The slot is emptied first, and the new campaign then begins in it.
            SaveManager.Instance.DeleteSave(index);
            GameManager.Instance.CreateNewGame(index, withOpening: true);
        },
    });

    private async Task OfferCopy(int index, CampaignSaveInfo save)
    {
        // Without a backend, or when no copy could be offered, the player learns why the save does
        // not open: the key is missing or the save is corrupt. If the offer succeeds, nothing more
        // is said here.
        if (BackendManager.Current is not { } backend || !await IScreens.ShowBusyUntil(backend.CloudSave.OfferCopy(index)))
            Alert("Error_Popup_Title", save.LacksKey ? "Error_KeyMissing" : "CloudSave_Conflict_SaveIsCorrupt");
    }

    private static void Alert(string title, string message) =>
        PopupAlert.Show(new() { Title = Texts.Current.Get(title), Message = Texts.Current.Get(message) });

    internal static void Continue(int index, SaveData.Campaign campaign)
    {
        // A campaign that fails while it is being entered must not take the game down with it. The
        // error is logged, the half-begun game is left, and the player gets a message.
        try
        {
            GameManager.Instance.ContinueGame(index, campaign);
        }
        catch (Exception error)
        {
            Log.Error("Failed to continue campaign", error);
            // Leaves without saving, so that a campaign loaded only in part is not written over
            // the one in the slot.
            GameManager.Instance.ExitGame(save: false);
            Alert("Error_Popup_Title", "Error_CampaignStays");
        }
    }

    private void BuildRows()
    {
        var nest = _buttonNest!; // made when the screen woke
        // Rows are made anew and not set up a second time, because LoadGameButton.Setup would add
        // its handlers and pictures again.
        nest.DestroyAllChildren();
        _campaignSaves = SaveManager.Instance.GetCampaignSaves();
        for (var i = 0; i < _campaignSaves.Count; i++)
        {
            var row = new LoadGameButton { Position = new(0, FirstRow - (i * RowDistance)) };
            row.Setup(_campaignSaves[i], i, this);
            nest.Add(row);
        }

        // Whoever begins a second game finds the first one's gold, and would take it for the new one's own.
        _purse.Active = _isForNewGame && _campaignSaves.Exists(static save => save.State != FileState.Missing);
        _purseNote.Text = Texts.Current.Get("NewGame_Purse", Texts.DefaultSheet, Helper.GoldToHuman(SaveManager.Instance.SharedSave.Gold));
        // The buttons the controller knew were destroyed with the old rows, so the focus has to be
        // found again.
        ControllerSelector.Instance.Reset();
    }

    [Setup("slots-new")]
    private static void ShowForNewGame()
    {
        Purse.Current.GainGold(1240);
        // Fills the slots and ends on the load screen. The two triggers after it lead out to the
        // main menu and in again for a new game.
        Show();
        ScreenHelper.Instance.Trigger(PanelStates.MainMenu);
        ScreenHelper.Instance.Trigger(PanelStates.NewGame);
    }

    /// <summary>A campaign of today, a long one that can begin again, and a free slot.</summary>
    [Setup("slots")]
    private static void Show()
    {
        var now = Clock.Current.Now;
        // A hundred minutes after midnight is 1:40 today, so this row shows a save from today,
        // while the next one is 13 days old and shows its date.
        Fill(0, GameManager.FirstPlace, 23, 12, now.Date.AddMinutes(100),
            "Jock Human Knight", "Goth Elf Cleric", "Rocker Human Barbarian", "Labrat Elf Mage", "Surfer Human Hunter");
        Fill(1, "Place_Graveyard", 123, 44, now.AddDays(-13),
            "Richkid Human Warrior", "Bookworm Human Psion", "Surfer Deepling Monk", "Exchangestudent Human Ninja", "Hipster Whitebeard Druid");
        // Fill has unloaded the campaign, so it is fetched again, changed and written back.
        // NewGamePlus at 1 gives its name one plus.
        var last = SaveManager.Instance.GetCampaignSave(1)!; // just made
        (last.NewGamePlus, last.NewGamePlusAvailable) = (1, true);
        SaveManager.Instance.WriteSlot(last);
        (SaveManager.Instance.SharedSave.LastPlayedSaveGameIndex, SaveManager.Instance.SharedSave.LastPlayedTime) = (0, now.Date.AddMinutes(100));
        LastEvening.Current?.Refresh();
        ScreenHelper.Instance.Trigger(PanelStates.LoadGame);

        static void Fill(int slot, string place, int days, int level, DateTime saved, params string[] party)
        {
            var saves = SaveManager.Instance;
            saves.CreateNewSave(slot);
            var campaign = saves.CampaignSave!; // just made
            (campaign.Place, campaign.CampaignDuration, campaign.LastSaved) = (place, days, saved);
            // Each text is cut at the spaces into person, race and class, and the index in the
            // list becomes the chair. A text that does not have exactly three words gives an empty
            // character.
            campaign.TableCharacters = [.. party.Select((member, chair) => member.Split(' ') is [var person, var race, var type]
                ? new SaveData.Character
                {
                    CharacterName = $"Player-{person}", RaceName = $"Race-{race}", ClassName = $"Class-{type}", Level = level, Position = chair,
                }
                : new())];
            saves.WriteSlot(campaign);
            // Unloads the campaign just written, so none stays open when the next slot is filled
            // or the screen appears.
            saves.UnloadSave();
        }
    }
}
