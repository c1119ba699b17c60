/*
 * Shows the magazine issues as covers on a rack and switches to an open issue and back. The field
 * _issue tells the two states apart: null means the rack, anything else an issue being read, and
 * Activated, Close and the focus rules all branch on it. Wake builds the fixed parts once, while
 * ShowRack makes the covers anew whenever the rack comes up. A press on a cover goes through
 * Choose to Highlight or Read, and Read hands the issue to Open.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The rack with the issues of the magazine. The chosen one can be read; what it teaches hangs below it.</summary>
public sealed partial class MagazineScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Magazine", Book.Depth, static () => [new MagazineScreen()], PanelStates.Magazine)
    {
        KeepsOthers = true,
        IsPopUp = true,
        Pauses = true,
        Holds = HeldTalk.All,
    };

    private const float IssueStep = 123;

    private static readonly Vector2 SignSize = new(200, 34);
    private static readonly Vector2 ReadSize = new(152, 36);
    private static readonly Vector2 FreeSize = new(166, 34);
    private static readonly Vector2 CouponSize = new(92, 26);
    /// <summary>
    /// Taken in turn by cover index modulo 4, so a fifth cover would lean like the first.
    /// </summary>
    private static readonly float[] Tilts = [0.9f, -0.7f, 1, -0.8f];

    private readonly SceneObject _rack = new("Rack");
    private readonly List<MagazineCover> _covers = [];
    private SimpleButton? _read;
    /// <summary>
    /// Index into _covers, not an issue number. It is -1 until ShowRack has highlighted a cover.
    /// </summary>
    private int _chosen = -1;

    /// <summary>
    /// The cover buttons lead the list from FocusButtons, so the index of the chosen cover is also
    /// its place in the focus order. In an open issue 0 is the first of the page buttons.
    /// </summary>
    protected override int FirstFocus => _issue is null ? Math.Max(0, _chosen) : 0;

    public override void Wake()
    {
        Add(new Shade());
        Object.Add(_rack);
        _rack.Add(new Sprite("magazine-rack") { Position = new(0, 16) });
        var sign = _rack.Add(Skin.Frame("ui-sign", SignSize.X, SignSize.Y));
        (sign.Position, sign.Depth) = (new(0, 121), 4);
        sign.Add(new Line("Magazine_Name")
        {
            FontSize = Skin.TitleText + 2, Position = new(0, 1), Size = SignSize - new Vector2(24, 8), Depth = 5,
        }.OnPicture());
        _rack.Add(new Sprite("magazine-lip") { Position = new(0, -69), Depth = 10 });
        _read = _rack.Add(new SimpleButton("Magazine_Read", this, nameof(Read)) { Size = ReadSize, Position = new(0, -112) });
        _rack.Add(new SimpleButton("Coupon_Button", MasterManager.Instance, nameof(MasterManager.RedeemCode))
        {
            Size = CouponSize, Look = ButtonLook.Brown, Position = new(196, -112),
        });
        var free = _rack.Add(Skin.Frame(Skin.DarkPanel, FreeSize.X, FreeSize.Y)); // the party sits behind it
        free.Position = new(-170, -112);
        free.Add(new Line("Magazine_Free") { MaxLines = 2, Size = FreeSize - new Vector2(14, 8), Depth = 1 }.OnPicture());
        _rack.Add(new CloseButton(this, nameof(Close)) { Position = new(280, 120) });
        BuildReader();
    }

    public override void Activated()
    {
        base.Activated();
        // Builds the same page again from _issue and _page, so the reader keeps the place. Leaving
        // here also keeps the visit from being counted twice and the rack from coming up over the
        // issue.
        if (_issue is not null) // still open: the language has changed
        {
            ShowPages();
            return;
        }

        StatsCenter.MagazineAccessed();
        // Starts at the first unread issue, or at number 1 once none is left.
        ShowRack(MagazineIssue.Unread.FirstOrDefault()?.Number ?? 1);
        WindowOpening.Open(_rack);
    }

    /// <summary>One step back: from an issue to the rack, from the rack to the game.</summary>
    public override void Close()
    {
        // PutBack clears _issue, so the next call gets past this branch and leaves the screen.
        if (_issue is not null)
        {
            PutBack();
            return;
        }

        GoBack();
        Active = false;
    }

    /// <summary>Takes an issue into focus; the one that has it already is read.</summary>
    public void Choose(int index)
    {
        // Entering a cover with the pointer has already highlighted it, so a click there reads at
        // once.
        if (index == _chosen)
            Read();
        else
            Highlight(index);
    }

    /// <summary>
    /// Needs an index that lies within _covers, so the rack must have been filled before.
    /// </summary>
    public void Highlight(int index)
    {
        _chosen = index;
        for (var i = 0; i < _covers.Count; i++)
            _covers[i].IsChosen = i == index;

        // The button names the number of the issue, and is greyed out for one that is not out yet.
        var issue = _covers[index].Issue;
        _read?.Label?.ShowText("Magazine_Read", issue.Number);
        _read?.IsEnabled = issue.IsOut;
    }

    public void Read()
    {
        // The check is needed besides the disabled button, because a second press on a cover comes
        // here through Choose without touching that button.
        if (_covers[_chosen].Issue is { IsOut: true } issue)
            Open(issue);
    }

    /// <summary>
    /// The covers are put first and then taken out of the base list, so that none appears twice and
    /// FirstFocus can use _chosen as it is.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() => _issue is not null ? PageButtons()
        : [.. _covers.Select(static cover => cover.Button), .. base.FocusButtons().Except(_covers.Select(static cover => cover.Button))];

    /// <summary>
    /// Expects issue n at index n - 1 of MagazineIssue.All: number 3 highlights _covers[2]. The
    /// covers are made again rather than kept, so what they show is current after an issue has been
    /// read.
    /// </summary>
    private void ShowRack(int number)
    {
        _covers.ForEach(static cover => cover.Object.DestroyNow());
        _covers.Clear();
        List<MagazineIssue> issues = [.. MagazineIssue.All];
        for (var i = 0; i < issues.Count; i++)
        {
            var place = new Vector2(CenteringLayoutGroup.PlaceOf(i, issues.Count, IssueStep), 18);
            var cover = _rack.Add(new MagazineCover(issues[i], Tilts[i % Tilts.Length]) { Position = place });
            cover.Button.SetClickDelegate(nameof(Choose), this, i);
            cover.Button.SetMouseOverEnterDelegate(nameof(Highlight), this, i); // keys show an issue before they open it
            _covers.Add(cover);
        }

        _chosen = -1;
        Highlight(number - 1);
        // Comes last, when the new covers and _chosen are both in place for the focus to start
        // from.
        ControllerSelector.Instance.Reset();
    }

    /// <summary>
    /// The step in then looks the magazine screen up, so it has to run after ToggleMagazine; both
    /// wait half a second for the village to open.
    /// </summary>
    internal static void Show(Action? then)
    {
        SaveManager.Shared?.AllTimeCompletedQuests.AddRange(["C1MQ02_Slay", "C2MQ06_Battle"]);
        MagazineInfo.AddMagazineContentUnlocked("Mag1");
        Setups.Open("village");
        GameManager.Instance.DelayedAction(
            () =>
            {
                GameManager.Instance.ToggleMagazine();
                then?.Invoke();
            },
            0.5f);
    }

    [Setup("magazine")]
    private static void Show() => Show(null);
}
