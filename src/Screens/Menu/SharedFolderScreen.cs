/*
 * Takes a folder path from the player, has SharedFolder judge it and writes the outcome into one
 * answer line. Wake builds the controls; Activated fills them from SharedFolder.Current, and runs
 * again after the player has left a folder. The questions to folder and backend are started
 * without holding up the screen, so after its wait each method checks that its result still
 * belongs there. The settings set ReturnsToSettings before they open this screen, and Close uses
 * it up.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Where the player chooses a folder that several computers see. It says plainly whether one can be used.</summary>
public sealed class SharedFolderScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-SharedFolder", ScreenList.SettingsDepth, static () => [new SharedFolderScreen()], PanelStates.SharedFolder)
    {
        Pauses = true,
    };

    private const float Width = 400;
    private const float TextWidth = 350;
    private const float FieldWidth = 240;
    private const int LongestPath = 260;

    private static readonly string Example = OperatingSystem.IsWindows() ? @"D:\Games" : "/home/mira/games";

    private TextInput? _path;
    private Label? _answer;
    private SimpleButton? _leaveButton;
    private SimpleButton? _copiesButton;

    /// <summary>It was opened from there.</summary>
    public bool ReturnsToSettings { get; set; }

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("System_Folder_Button", Width, 196, this, nameof(Close)));
        window.Add(new Line("SharedFolder_About") { MaxLines = 0, Pivot = new(0.5f, 1), Position = new(0, 70), Size = new(TextWidth, 50) });
        // (240 - 350) / 2 = -55 lets the field begin at -175, where the texts of width 350 begin
        // too.
        _path = window.Add(new InputField("Path", new(FieldWidth, 22), Skin.BodyText)
        {
            Position = new((FieldWidth - TextWidth) / 2, 2), Example = Example,
        }).Input;
        _path.MaxLength = LongestPath;
        _path.Submitted += _ => Take();
        _path.GivenUp += Close;
        AddButton("SharedFolder_Take", nameof(Take), new(124, 2));
        _answer = window.Add(new Line { MaxLines = 0, Pivot = new(0.5f, 1), Position = new(0, -16), Size = new(TextWidth, 30) });
        _leaveButton = AddButton("SharedFolder_Leave", nameof(Leave), new(0, -66));
        _copiesButton = AddButton("Copies_Button", nameof(OpenCopies), new(0, -66));
        _copiesButton.Look = ButtonLook.Blue;
        _copiesButton.Size = new(130, 24);
        _leaveButton.Look = ButtonLook.Brown;

        SimpleButton AddButton(string caption, string method, Vector2 place) =>
            window.Add(new SimpleButton(caption, this, method) { Size = new(102, 24), Position = place });
    }

    public override void Activated()
    {
        base.Activated();
        var folder = SharedFolder.Current;
        _path?.Text = folder?.Path ?? "";
        // Hides the copies button until LookForCopies has counted; a count from an earlier visit
        // would stand there otherwise.
        ShowButtons(0);
        _ = LookForCopies();
        if (folder is not null)
        {
            _ = Look(folder);
            return;
        }

        Show("SharedFolder_Write", Skin.SoftInk);
        _path?.Write();
    }

    public override void Close()
    {
        GoBack();
        if (ReturnsToSettings)
            ScreenHelper.Instance.Trigger(PanelStates.Settings);
        // Cleared, or a later visit from elsewhere would end in the settings as well.
        ReturnsToSettings = false;
    }

    public void Take() => _ = TakeFolder(_path?.Text ?? "");

    /// <summary>Asks, then shares nothing any more.</summary>
    public void Leave() => IDialogs.Current?.Ask(new(Texts.Current.Get("SharedFolder_Leave"), Texts.Current.Get("SharedFolder_Leave_Question"))
    {
        StartsWithNo = true,
        Answered = isAgreed =>
        {
            if (!isAgreed)
                return;
            SharedFolder.Leave();
            // The opening steps again: field, buttons and answer then follow what
            // SharedFolder.Current holds now.
            Activated();
        },
    });

    /// <summary>Saves from other computers, and those put away.</summary>
    public void OpenCopies() => ScreenHelper.Instance.Trigger(PanelStates.LegacySaveSelect);

    /// <summary>
    /// Counts the copies and shows their button. 0 also means that nobody looked or that the screen
    /// was gone by the end; the buttons then stay as the caller's ShowButtons(0) left them.
    /// </summary>
    private async Task<int> LookForCopies()
    {
        // Whoever plays would lose the table for it.
        if (GameManager.Instance.IsCampaignLoaded || BackendManager.Current is not { } backend)
            return 0;
        var copies = await backend.CloudSave.FindCopies();
        if (!IsActiveInScene)
            return 0;
        ShowButtons(copies.Count);
        return copies.Count;
    }

    /// <summary>
    /// Alone, a button stands in the middle. Together, the leaving one (102 wide, at -70) ends at
    /// -19 and the copies one (130 wide, at 56) begins at -9, so the pair reaches from -121 to 121.
    /// </summary>
    private void ShowButtons(int copies)
    {
        var (canLeave, hasCopies) = (SharedFolder.Current is not null, copies > 0);
        _leaveButton?.Active = canLeave;
        _leaveButton?.Position = new(hasCopies ? -70 : 0, -66);
        _copiesButton?.Active = hasCopies;
        _copiesButton?.Position = new(canLeave ? 56 : 0, -66);
        _copiesButton?.Text = Texts.Current.Get("Copies_Button", parameters: copies);
    }

    private async Task TakeFolder(string typed)
    {
        Show("SharedFolder_Asking", Skin.SoftInk);
        var choice = await IScreens.ShowBusyUntil(SharedFolder.Choose(typed));
        if (!IsActiveInScene)
            return;
        // The name of the choice is part of the key, so each value of Choice needs a text of its
        // own. Taken gives the same text that Look shows for a folder that is there.
        Show($"SharedFolder_{choice}", choice == SharedFolder.Choice.Taken ? Skin.Good : Skin.Bad);
        if (choice == SharedFolder.Choice.Taken)
            _path?.Text = SharedFolder.Current?.Path ?? "";
        _path?.Write(); // for another one
        if (choice != SharedFolder.Choice.Taken)
            return;
        ShowButtons(0);
        BackendManager.Current?.CloudSave.ForceSync();
        // Coming from the friend code panel, the screen closes without a search. Otherwise it
        // stays open, unless copies were found, the settings opened it and there are no saves
        // here.
        if (ScreenHelper.Instance.RealPreviousPanelState == PanelStates.FriendCodePanel)
            Close(); // there the player gets his code
        else if (await LookForCopies() > 0 && ReturnsToSettings && !SaveManager.Instance.HasSaves())
            OpenCopies(); // on a new computer the player has come for them
    }

    private async Task Look(SharedFolder folder)
    {
        Show("SharedFolder_Asking", Skin.SoftInk);
        var isThere = await folder.Ask(static f => f.IsThere, false);
        // The player may have entered another path during the wait. The result is about this
        // folder only, and would overwrite the answer to the newer one.
        if (_path?.Text == folder.Path)
            Show(isThere ? "SharedFolder_Taken" : "SharedFolder_Gone", isThere ? Skin.Good : Skin.Bad);
    }

    private void Show(string key, Colour colour)
    {
        _answer?.Text = Texts.Current.Get(key, parameters: Example);
        _answer?.Colour = colour;
    }

    [Setup("shared-folder")]
    private static void Show() => ScreenHelper.Instance.Trigger(PanelStates.SharedFolder);
}
