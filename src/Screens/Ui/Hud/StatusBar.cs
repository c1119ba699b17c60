/*
 * Keeps the gold and diamond counters in step with the save and ties the bar to the game's events.
 * Wake builds cards and buttons, Activated subscribes and lays everything out, and Deactivated
 * undoes each subscription. The totals are polled in EachFrame, while the purse's events only
 * drive the floating changes. A new screen, master, scene end or resolution leads to
 * UpdateButtons, which the first two put off to the end of the frame.
 */
namespace FiveChairs.Screens;

/// <summary>The strip along the upper edge: gold, diamonds, and the ways to screens that are open from nearly everywhere.</summary>
public sealed partial class StatusBar : Component
{
    public static ScreenRow Row => new("Panel-StatusBar", ScreenList.StatusBarDepth, static () => [new StatusBar()]);

    public const float Height = 21;

    private const float PunchSeconds = 0.5f;

    /// <summary>
    /// The amount last written to the label. It is null until the first count, so the opening
    /// figure appears without a punch.
    /// </summary>
    private int? _gold;
    private int? _hardCurrency;

    public static StatusBar? Instance => Scene.Current.Find<StatusBar>();

    public static float StatusBarHeight => Height;

    /// <summary>Where gold goes to, in the scene.</summary>
    public static System.Numerics.Vector2 PursePlace => Instance?.GoldLabel.Object.ScenePosition ?? default;

    /// <summary>Where chests wait that the party won.</summary>
    public static System.Numerics.Vector2 ChestPlace => Instance?.ChestButton.Object.ScenePosition ?? default;

    public Label GoldLabel { get; } = new Line { Text = "0", Position = new(7, 0), Depth = 1 }.OnPicture();

    public Label HardCurrencyLabel { get; } = new Line { Text = "0", Position = new(7, 0), Depth = 1 }.OnPicture();

    public override void Wake()
    {
        Scene.Current.Provide(this);
        AddCards();
        AddButtons();
    }

    public override void Activated()
    {
        ScreenHelper.Instance.StateChanged += FollowScreen;
        MasterManager.AvailableSetTo += FollowMaster;
        SessionEvents.Current.SceneEnded += UpdateButtons;
        ResolutionChange.ResolutionChanged += Rearrange;
        Purse.Current.GoldChanged += ShowGold;
        Purse.Current.HardCurrencyChanged += ShowDiamonds;
        // The window may have changed while nothing was subscribed, so each activation lays the
        // bar out anew.
        Rearrange();
    }

    public override void Deactivated()
    {
        ScreenHelper.Instance.StateChanged -= FollowScreen;
        MasterManager.AvailableSetTo -= FollowMaster;
        SessionEvents.Current.SceneEnded -= UpdateButtons;
        ResolutionChange.ResolutionChanged -= Rearrange;
        Purse.Current.GoldChanged -= ShowGold;
        Purse.Current.HardCurrencyChanged -= ShowDiamonds;
        UnregisterListener();
    }

    public override void Destroyed()
    {
        Scene.Current.Withdraw(this);
    }

    public override void EachFrame()
    {
        // Goes first, so that ShowKey and ShowName see in the same frame that the focus was given
        // up.
        LeaveFocus();
        ShowKey();
        ShowName();
        if (SaveManager.Shared is not { } saved)
            return;
        // Gold in hand on a quest counts too: 100 saved and 30 in hand show as 130.
        var gold = saved.Gold + (QuestBook.Current.CurrentQuest?.GoldInHand ?? 0);
        if (gold != _gold)
            Count(GoldLabel, ref _gold, gold, Helper.GoldToHuman);
        if (saved.HardCurrency != _hardCurrency)
            Count(HardCurrencyLabel, ref _hardCurrency, saved.HardCurrency, Helper.NumberToHuman);
    }

    private static void Count(Label label, ref int? shown, int amount, Func<int, string> text)
    {
        label.Text = text(amount);
        if (shown is not null && label.Object.Parent is { } money)
            Punch(money);
        shown = amount;
    }

    private static void Punch(SceneObject thing)
    {
        // A punch stopped midway can leave the scale off 1, so it is reset before the next begins.
        thing.StopTweens();
        thing.Scale = System.Numerics.Vector2.One;
        thing.PunchScale(new(0.15f), PunchSeconds, realTime: true);
    }

    // The state is told before it is there.
    private void FollowScreen(PanelStates state)
    {
        UnregisterListener();
        // UnregisterListener closes the list only if the bar held the keys; a list opened without
        // them is marked closed here.
        _dropOpen = false;
        Scene.Current.AtEndOfFrame(UpdateButtons);
    }

    // A dungeon's room keeps him busy.
    private void FollowMaster(bool isFree) => Scene.Current.AtEndOfFrame(UpdateButtons);

    private void Rearrange()
    {
        HangUp();
        UpdateButtons();
    }
}
