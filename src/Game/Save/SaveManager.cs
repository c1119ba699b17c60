namespace FiveChairs.Game;

/// <summary>
/// Owns all that lasts: the shared save and the campaign in play. Nobody has to ask for a save: what changed is noticed at
/// the end of the frame and written, and all of it at once when the player looks away or leaves.
/// </summary>
/// <remarks>
/// Something new that lasts becomes a member of a record, with a <see cref="SaveFieldAttribute"/>; whoever changes it
/// there is done. What the game keeps in a form of its own, as it does the party, is copied by <see cref="CopySessionToCampaign"/>.
/// What nobody calls is there for whoever counts, reports or adds content.
/// </remarks>
public sealed partial class SaveManager(SaveDisk disk) : Component
{
    public const int CampaignSlotCount = 3;

    /// <summary>The shared save's file.</summary>
    public const string SharedFileName = "shared.sav";

    private FileFunctions? _files;
    private SaveRound? _round;
    private SaveData.General? _shared;

    /// <summary>Raised with the file's name after each write.</summary>
    public event Action<string>? SaveFileChanged;

    public static SaveManager Instance => Scene.Current.Service<SaveManager>();

    /// <summary>None in games that aren't saved, such as simulations.</summary>
    public static SaveManager? Current => Scene.Current.Find<SaveManager>();

    /// <summary>What all campaigns share; none where nothing is saved, or a newer game has written it.</summary>
    public static SaveData.General? Shared => Current?._shared;

    /// <summary>The record of the campaign in play; none in the main menu.</summary>
    public static SaveData.Campaign? Campaign => Current?.CampaignSave;

    public static bool Exists => Scene.Exists && Current is not null;

    /// <summary>How the shared save was found at the start.</summary>
    public FileState SharedSaveState { get; private set; }

    /// <summary>Whether there is a shared save to play with: not when a newer game wrote it.</summary>
    public bool IsReady => _shared is not null;

    /// <summary>This player's first game ever.</summary>
    public bool FirstBoot { get; private set; }

    /// <summary>What all campaigns share.</summary>
    public SaveData.General SharedSave =>
        _shared ?? throw new InvalidOperationException("The shared save isn't there; ask IsReady before the game goes on.");

    /// <summary>The campaign in play, if any.</summary>
    public SaveData.Campaign? CampaignSave
    {
        get;
        private set
        {
            field = value;
            MonsterManual.Current?.Load(value);
        }
    }

    /// <summary>A campaign is being continued: its pop-ups wait.</summary>
    public bool CampaignLoading { get; set; }

    private PendingWrite<SaveData.Campaign> CampaignWrite => field ??= new(() => CampaignSave);

    private PendingWrite<SaveData.General> SharedWrite => field ??= new(() => _shared);

    private PendingWrite<LedgerState> LedgerWrite => field ??= new(() => _ledger);

    private FileFunctions Files => _files ?? throw new InvalidOperationException("The save manager isn't in a scene yet.");

    public override void Wake()
    {
        if (Current is not null)
        {
            Destroy();
            return;
        }

        Scene.Current.Provide(this);
        _files = Scene.Current.Provide(new FileFunctions(disk, SaveCipher.Of(disk, Scene.Current.Find<Settings>())));
        _round = new(_files, FileWritten, () => AddNews(SaveFailed)) { Saves = { CampaignWrite, SharedWrite, LedgerWrite } };
        _ = SaveWarmUp.Done;
        ReadSharedSave();
        Scene.Current.FrameEnded += WriteChanges;
        Devices.Current.Window.FocusChanged += SaveEverythingNow;
        Devices.Current.Window.Closing += SaveAsItStands;
    }

    public override void Destroyed()
    {
        if (_files is null)
            return; // a second one, which never began
        Scene.Current.FrameEnded -= WriteChanges;
        Devices.Current.Window.FocusChanged -= SaveEverythingNow;
        Devices.Current.Window.Closing -= SaveAsItStands;
        Scene.Current.Withdraw(_files);
        Scene.Current.Withdraw(this);
    }
}
