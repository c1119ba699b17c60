/*
 * Lets the player settle a conflict between the local save and a copy of it. Activated takes the
 * conflict from ICloudSaves and fills both panels, and Deactivated drops it again. The conflict
 * gets one of three answers, SelectCloud, SelectLocal or Ignore, and Leave follows each of them.
 * Closing the window asks first and ignores the conflict only if the player agrees. A copy that
 * cannot be read is shown as a problem, and then only the local save can be kept.
 */
namespace FiveChairs.Screens;

/// <summary>Sets the saves here beside their copy elsewhere, and asks which to keep.</summary>
public sealed class CloudSaveScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-CloudConflict", ScreenList.SettingsDepth, static () => [new CloudSaveScreen()], PanelStates.CloudSave)
    {
        KeepsOthers = true,
        IsPopUp = true,
        Pauses = true,
    };

    private const float Side = 84;

    private readonly SaveInfo _localSave = new() { Position = new(-Side, 22) };
    private readonly SaveInfo _cloudSave = new() { Position = new(Side, 22) };
    private SimpleButton? _uploadButton;
    private SimpleButton? _downloadButton;
    private Label? _localCorruptionIndicator;
    private CloudSaveConflict? _conflict;

    /// <summary>
    /// The order matters to FirstFocus: download comes first and upload last. OfType drops buttons
    /// that are not built yet, and a disabled download button is left out, so that upload is then
    /// both first and last.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
        [.. new[] { _downloadButton, _uploadButton }.OfType<SimpleButton>().Where(static button => button.IsEnabled)];

    // The one that was played last.
    protected override int FirstFocus => IsCloudNewer ? 0 : FocusButtons().Count - 1;

    /// <summary>
    /// Comparing with null gives false, so without a conflict or a copy the cloud does not count as
    /// newer. Equal times give false too, and the local save is then headed as the newer one.
    /// </summary>
    private bool IsCloudNewer => _conflict?.CloudSave?.General.LastPlayedTime > SaveManager.Instance.SharedSave.LastPlayedTime;

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("CloudSave_Conflict_Title", 368, 206, this, nameof(Close)));
        window.Add(_localSave);
        window.Add(_cloudSave);
        // Lies under the local panel; Activated shows it only if the conflict reports the local
        // save as corrupt.
        _localCorruptionIndicator = window.Add(new Line("CloudSave_Conflict_SaveIsCorrupt")
        {
            FontSize = Skin.SmallText, Colour = Skin.Bad, Position = new(-Side, -29),
        });
        _uploadButton = AddButton("CloudSave_Conflict_KeepLocal", -Side, nameof(UploadPressed));
        _downloadButton = AddButton("CloudSave_Conflict_KeepCloud", Side, nameof(DownloadPressed));

        window.Add(new Line("Copies_Left") { FontSize = Skin.SmallText, Colour = Skin.SoftInk, Position = new(0, -80), Size = new(320, 14) });

        SimpleButton AddButton(string caption, float x, string method) =>
            window.Add(new SimpleButton(caption, this, method) { Look = ButtonLook.Blue, Size = new(130, 27), Position = new(x, -56) });
    }

    public override void Activated()
    {
        base.Activated();
        // Has to be set before UpdateTexts, because IsCloudNewer reads the field and not the
        // argument.
        _conflict = ICloudSaves.Current?.CurrentConflict;
        // With no conflict there is nothing to choose, so the screen leaves as soon as it opens.
        if (_conflict is null)
        {
            Leave();
            return;
        }

        _localCorruptionIndicator?.Active = _conflict.LocalSaveCorrupted;
        // Only the status Changed comes with a copy that can be taken over. For the others the
        // button is off and drops out of FocusButtons as well.
        _downloadButton?.IsEnabled = _conflict.SaveStatus == CloudSaveConflict.GetSaveStatus.Changed;
        UpdateTexts(_conflict);
    }

    public override void Deactivated()
    {
        base.Deactivated();
        _conflict = null;
    }

    /// <summary>
    /// The answer is given before Leave, here and in the other two ways out, because Deactivated
    /// clears _conflict and the answer would then reach nobody.
    /// </summary>
    public void DownloadPressed()
    {
        _conflict?.SelectCloud();
        Leave();
    }

    public void UploadPressed()
    {
        _conflict?.SelectLocal();
        Leave();
    }

    /// <summary>Neither: asks, since from now on nothing is copied.</summary>
    public override void Close() => PopupQuestion.Show(new()
    {
        Title = Texts.Current.Get("CloudSave_Conflict_Warning_Title"),
        Message = Texts.Current.Get("CloudSave_Conflict_Warning_Message"),
        Agreed = Ignore,
    });

    // Whoever asked waits for an answer, so leaving is one.
    private void Ignore()
    {
        _conflict?.Ignore();
        Leave();
    }

    private void Leave()
    {
        GoBack();
        Active = false;
    }

    private void UpdateTexts(CloudSaveConflict conflict)
    {
        var (texts, local) = (Texts.Current, SaveManager.Instance.SharedSave);
        // Newer or older makes sense only beside a readable copy; otherwise both headings end
        // after the label.
        var hasCopy = conflict.SaveStatus == CloudSaveConflict.GetSaveStatus.Changed;
        _cloudSave.Heading = $"{texts.Get(conflict.IsPutAway ? "Copies_PutAway" : "CloudSave_Conflict_Label_Cloud")} {(hasCopy ? SaveInfo.NewerOrOlder(IsCloudNewer) : "")}";
        _localSave.Heading = $"{texts.Get("CloudSave_Conflict_Label_Local")} {(hasCopy ? SaveInfo.NewerOrOlder(!IsCloudNewer) : "")}";
        _localSave.Show(local, local.SaveGameNames.Count);
        switch (conflict.SaveStatus)
        {
            // The guard sends a Changed status without a copy on to the default case, where it is
            // treated like a failed connection.
            case CloudSaveConflict.GetSaveStatus.Changed when conflict.CloudSave is { } copy:
                _cloudSave.Show(copy.General, copy.General.SaveGameNames.Count);
                break;
            case CloudSaveConflict.GetSaveStatus.NotFound:
                _cloudSave.ShowProblem("CloudSave_Conflict_SaveNotFound");
                break;
            case CloudSaveConflict.GetSaveStatus.TooNew:
                _cloudSave.ShowProblem("CloudSave_Conflict_SaveIsNewer");
                break;
            case CloudSaveConflict.GetSaveStatus.Corrupt:
                _cloudSave.ShowProblem("CloudSave_Conflict_SaveIsCorrupt");
                break;
            // Takes the statuses not named above. The panel shows the connection error and an
            // alert repeats it; whatever the player answers there, the conflict is ignored and the
            // screen left.
            default:
                _cloudSave.ShowProblem("Account_Login_Screen_Error_Connection");
                PopupAlert.Show(new()
                {
                    Title = texts.Get("Error_Popup_Title"),
                    Message = texts.Get("Account_Login_Screen_Error_Connection"),
                    Answered = _ => Ignore(),
                });
                break;
        }
    }

    [Setup("cloud-saves")]
    private static void Show()
    {
        Setups.Open("slots");
        // The copy was last played two days before now and lists two saves, so its panel is given
        // a count of 2.
        var copy = new SaveData.General { Gold = 1870, LastPlayedTime = Clock.Current.Now.AddDays(-2), SaveGameNames = { [0] = "", [1] = "" } };
        // Has to be provided before the trigger, since Activated leaves at once when it finds no
        // conflict.
        Scene.Current.Provide<ICloudSaves>(new Sample(new(CloudSaveConflict.GetSaveStatus.Changed, new(copy, []), static _ => { })));
        ScreenHelper.Instance.Trigger(PanelStates.CloudSave);
    }

    private sealed record Sample(CloudSaveConflict? CurrentConflict) : ICloudSaves;
}
