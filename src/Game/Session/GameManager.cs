namespace FiveChairs.Game;

/// <summary>The running game session: one party, one campaign, one table.</summary>
public sealed partial class GameManager : Component
{
    public static GameManager Instance => Scene.Current.Service<GameManager>();

    /// <summary>None before the table is set.</summary>
    public static GameManager? Current => Scene.Current.Find<GameManager>();

    private const string WidePreference = "wide-windows";

    /// <summary>Whether sheet, shop and stash are wide, for a desk, rather than small. The player chooses it for all of them.</summary>
    public static bool IsPC
    {
        get => Scene.Current.Find<Preferences>()?.GetInt(WidePreference) == 1;
        set => Preferences.Current.Set(WidePreference, value ? 1 : 0);
    }

    /// <summary>Whether there is a window that the player can close from inside the game.</summary>
    public static bool CanQuit => GameManager.Current?.Quit is not null;

    /// <summary>Ends the program; the window sets it.</summary>
    public Action? Quit { get; set; }

    public override void Wake() => Scene.Current.Provide(this);

    public override void Start()
    {
        if (SaveManager.Exists && !SaveManager.Instance.IsReady)
            return; // the player is told to update the game, and there is nothing else to do
        MediaLibrary.PlayMenuMusic();
        SessionEvents.Current.CampaignClosed.Tell(static listener => listener());
        Party.Current.SetChairColliders(false);
        Journey.Current.ChangePlace(Journey.MenuPlace);
    }

    public override void EachFrame() => QuestBook.Current.CurrentQuest?.CheckCount();

    public override void Destroyed() => Scene.Current.Withdraw(this);
}
