/*
 * Runs a visit to the tavern: Wake builds the controls, Activated begins the visit, EachFrame
 * keeps buttons, arrows and row up to date, and Close leads on to the table. Activated notes who
 * sits where and subscribes Populate to PartyChanged, so a move made by the arrows comes back as a
 * rebuilt row; Deactivated unsubscribes. Close has NoteChanges compare the notes with the party
 * before it leaves. The row, the chair arrows and the skill reset share the choice in
 * _selectedPlayer.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Where the party is put together: those who wait stand at the bar, the others sit before it. Arrows send them to and fro. The
/// chosen one at the bar can forget its skills, and its sheet opens with a second press.
/// </summary>
public sealed partial class TavernScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Tavern", ScreenList.ScreenDepth, static () => [new TavernScreen()], PanelStates.Tavern);

    private const int SmallestParty = 2;

    private static readonly Vector2 SideButton = new(125, 31);

    private readonly Sprite _playerDescription = Skin.Frame("ui-tag", 0, 27);
    private readonly KeyTag[] _stepKeys = [new(isForPadOnly: true), new(isForPadOnly: true)];
    private readonly KeyTag _moveKey = new(isForPadOnly: true);
    private readonly Line _playerDescriptionLabel = new() { FontSize = Skin.HeadingText, Position = new(0, 0.5f), Depth = 11 };
    private readonly Label _emptyNote = new Line("Tavern_Empty") { Position = new(0, -41), Depth = 10 }.OnPicture();
    private readonly SimpleButton _exitButton = new("Tavern_Exit_Button") { Look = ButtonLook.Brown, Size = SideButton, Position = new(233, -41) };
    private readonly SimpleButton _resetButton = new("Tavern_Reset_Button") { Look = ButtonLook.Yellow, Size = SideButton, Position = new(-233, -41) };
    private readonly Label _resetPrice = new Line { FontSize = Skin.ButtonText, Position = new(39, 1) }.OnYellow();
    /// <summary>
    /// The class on each chair when the visit began, empty for a free chair. Its length is also the
    /// number of chairs that Activated and NoteChanges go through.
    /// </summary>
    private readonly string[] _initialStateOfGroup = new string[Constants.MaxPlayerCharacters];
    private List<string> _friendsBefore = [];
    private string[] _seatsBefore = [];
    private TavernBackdrop? _backdrop;
    /// <summary>
    /// The last LastSelectedChair this screen has dealt with. FollowSheet notices a choice made
    /// elsewhere by the difference.
    /// </summary>
    private int _chairSelection;
    private SimpleButton? _focused;

    private static MasterManager? Master => MasterManager.Instance;

    private static List<PlayerCharacter> Guests => Party.Current.TavernPlayers;

    /// <summary>
    /// Keeps Close from acting while another panel, such as a sheet, is the current state.
    /// </summary>
    private static bool IsOnTop => ScreenHelper.Instance.CurrentPanelState == PanelStates.Tavern;

    // Nobody plays alone.
    private static bool MayLeave => Party.Current.Players.Count >= SmallestParty;

    /// <summary>
    /// Looked up anew at each use, so it follows the guest list even while the index stays; null
    /// when nobody waits.
    /// </summary>
    private PlayerCharacter? Selected => Guests.ElementAtOrDefault(_selectedPlayer);

    private static string ResetPrice => $"[icon_gold] {Helper.NumberToHuman(Recruiting.SkillResetCost)}";

    public override void Wake()
    {
        Object.Add(_slotNest);
        _playerDescription.Name = "Description";
        Add(_playerDescription).Position = new(0, -37);
        _playerDescription.Depth = 10;
        _playerDescription.Add(_playerDescriptionLabel);
        foreach (var key in _stepKeys)
            _playerDescription.Add(key);
        Add(_moveKey);
        Add(_emptyNote);
        _exitButton.SetClickDelegate(nameof(Close), this);
        _resetButton.SetClickDelegate(nameof(ResetSkills), this);
        KeyTag.AddForPad(_exitButton, InputEvents.Close);
        Add(_exitButton);
        Add(_resetButton);
        _resetButton.Add(_resetPrice).Text = ResetPrice;
        ShowResetPrice(true);
        AddChairButtons();
    }

    public override void Activated()
    {
        base.Activated();
        // Made on the first visit and kept. It may hang in the room layer rather than under this
        // screen, so it is switched on here and off in Deactivated by hand.
        _backdrop ??= (TableLayers.Room ?? Object).Add(new TavernBackdrop());
        _backdrop.Active = true;
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Tavern, forceStart: false);
        // Taken over at the start so that FollowSheet does not mistake an old choice for a new
        // one.
        _chairSelection = Master?.LastSelectedChair ?? 0;
        for (var chair = 0; chair < _initialStateOfGroup.Length; chair++)
            _initialStateOfGroup[chair] = ClassOn(chair);
        _friendsBefore = Party.Current.AllPlayers.ConvertAll(static member => member.Name); // whoever changes class is still a friend
        _seatsBefore = [.. Enumerable.Range(0, _initialStateOfGroup.Length).Select(NameOn)];
        // Subscribing draws nothing by itself, so the first row is filled by a direct call.
        Party.Current.PartyChanged += Populate;
        Populate();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Party.Current.PartyChanged -= Populate;
        _backdrop?.Active = false;
    }

    public override void EachFrame()
    {
        Enable(_exitButton, MayLeave, "Tavern_Exit_Button", "Tavern_Min_Title");
        // This holds for nobody chosen as well, but ShowCurrent hides the button then. What
        // disables it is a chosen member who has used no skill points.
        Enable(_resetButton, Selected is not { UsedSkillPoints: 0 }, "Tavern_Reset_Button", "Tavern_Reset_Nothing");
        if (_resetPrice.Active != _resetButton.IsEnabled)
            ShowResetPrice(_resetButton.IsEnabled);
        FollowSheet();
        // Comes before ShowMoveKey, which places the key by the arrow's position.
        RaiseOverGraves();
        if (_focused != ControllerSelector.Instance.CurrentSelection)
            ShowMoveKey(ControllerSelector.Instance.CurrentSelection);
        BendRow();
    }

    /// <summary>Goes to the table, unless somebody would sit there alone.</summary>
    public override void Close()
    {
        if (!MayLeave || !IsOnTop)
            return;
        NoteChanges();
        Journey.Current.PlayMusicFromPlace(forceStart: false);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
    }

    protected override bool PerformKey(string evt)
    {
        // Keys dealt with here end in true; all others are left to the base class.
        switch (evt)
        {
            case InputEvents.TabLeft:
                Step(-1);
                break;
            case InputEvents.TabRight:
                Step(1);
                break;
            case InputEvents.Action2:
                MoveFocused();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    /// <summary>Opens the sheet of the one who stands in the light.</summary>
    public void OpenSheet()
    {
        if (Selected is null)
            return;
        // Both are set together, so FollowSheet sees no change of its own making. Guest 2 becomes
        // MaxPlayerCharacters + 2. Without a Master the right side is not evaluated either, and
        // _chairSelection stays as it was.
        Master?.LastSelectedChair = _chairSelection = Constants.MaxPlayerCharacters + _selectedPlayer;
        ScreenHelper.Instance.Trigger(Helper.SheetState);
    }

    /// <summary>The chosen one may learn anew.</summary>
    public void ResetSkills()
    {
        if (Selected is not { } member)
            return;
        var who = $"[3D6F5C]{Helper.Listed([member.CharacterName(1), Texts.Current.Language.AfterComma(member.CharacterClass.NameOf(member))])}[-]";
        // The answer comes later, so it holds on to this member whatever is chosen by then, and
        // checks that the member is still a guest. When ResetSkills returns false, the question
        // about more gold follows.
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("ResetPlayer_ConfirmReseting_Title"),
            Message = $"{Texts.Current.Language.Sentences(Texts.Current.Get("ResetPlayer_ConfirmReseting"), who)} - {ResetPrice}",
            StartsWithNo = true,
            Answered = yes =>
            {
                if (yes && Guests.Contains(member) && !Recruiting.ResetSkills(member))
                    Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("ResetPlayer_NotEnoughGold"));
            },
        });
    }

    /// <summary>
    /// Only the chosen slot takes part; the others are reached by stepping along the row. Free
    /// chairs join in when no guest waits, as there is no slot to focus then.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _slots.Where(static slot => slot.IsSelected).Select(static slot => slot.Button),
        .. new[] { _resetButton, _exitButton }.Where(static button => button is { Active: true, IsEnabled: true }),
        .. _addBtns.Concat(_removeBtns).Where(static button => button.Active),
        .. HUD.Instance?.PlayerButtons.Where(static seat => seat.IsActiveInScene) ?? [],
        .. Guests.Count == 0 ? FreeChairs : [],
    ];

    /// <summary>
    /// The index in Chairs is the chair number. Chairs without a visible button yield null, which
    /// OfType drops.
    /// </summary>
    private static IEnumerable<SimpleButton> FreeChairs => Party.Current.Chairs
        .Where(static (chair, seat) => chair.IsActiveInScene && Party.Current.IsFreeChair(seat))
        .Select(static chair => chair.FindBelow<SimpleButton>(hiddenToo: false)).OfType<SimpleButton>();

    private static string ClassOn(int chair) => Party.Current.Players[chair]?.CharacterClass.Name ?? "";

    private static string NameOn(int chair) => Party.Current.Players[chair]?.Name ?? "";

    private static void Enable(SimpleButton button, bool isEnabled, string caption, string obstacle)
    {
        // EachFrame calls this constantly; the caption is touched only when the state turns.
        if (button.IsEnabled == isEnabled)
            return;
        button.IsEnabled = isEnabled;
        button.Label?.Key = isEnabled ? caption : obstacle; // it says why
    }

    // Where there is nothing to forget, the caption has the whole button.
    private void ShowResetPrice(bool isShown)
    {
        // With the price at x 39, the caption narrows from 113 to 74 and moves 20 to the left to
        // make room.
        _resetPrice.Active = isShown;
        _resetButton.Label?.Size = new(isShown ? 74 : 113, 20);
        _resetButton.Label?.Position = new(isShown ? -20 : 0, 1);
    }

    // Stepping on in a sheet over the tavern moves the choice here as well.
    private void FollowSheet()
    {
        // A number below MaxPlayerCharacters means somebody on a chair, who has no slot here, so
        // the choice at the bar stays.
        if (Master is not { } master || master.LastSelectedChair == _chairSelection || master.LastSelectedChair < Constants.MaxPlayerCharacters)
            return;
        _chairSelection = master.LastSelectedChair;
        SetCurrent(_chairSelection - Constants.MaxPlayerCharacters, move: true);
    }

    /// <summary>The others remark on who is new, or on who sits elsewhere.</summary>
    private void NoteChanges()
    {
        // The comparison is by class, chair by chair; if all are equal, neither the count nor the
        // chat is touched.
        var now = Enumerable.Range(0, _initialStateOfGroup.Length).Select(ClassOn).ToList();
        if (now.SequenceEqual(_initialStateOfGroup))
            return;
        // Counts at most once per call, and only for a class that sat on no chair before: from A
        // and B to A and C counts, B and A does not. Free chairs are passed over by their empty
        // names.
        if (now.Exists(type => type.Length > 0 && !_initialStateOfGroup.Contains(type)) && SaveManager.Current?.CampaignSave is { } campaign)
            campaign.NumPartyChanges++;
        // Somebody new comes before changed seats, so there is one remark at most. For seats, X
        // and Y becoming Y and X is remarked on; X and a free chair is not.
        if (Party.Current.Players.Values.Any(member => !_friendsBefore.Contains(member.Name)))
            ChatManager.Instance?.RandomChat(ChatCategory.TablePlayersModified, 1);
        else if (_seatsBefore.Index().Any(static seat => NameOn(seat.Index) is { Length: > 0 } friend && friend != seat.Item)) // not when somebody only left
            ChatManager.Instance?.RandomChat(ChatCategory.TableChangedPosition, 1);
    }
}
