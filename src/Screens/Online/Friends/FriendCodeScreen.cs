namespace FiveChairs.Screens;

/// <summary>
/// The player's own code, a field for that of somebody else, and the tables of all friends. Without a shared folder or a name it
/// asks for that first.
/// </summary>
public sealed partial class FriendCodeScreen : GameScreen, IOnLanguageChange
{
    public static ScreenRow Row => new("Panel-FriendCode", ScreenList.ScreenDepth, static () => [new FriendCodeScreen()], PanelStates.FriendCodePanel)
    {
        HidesHud = true,
        HidesTimedBuffs = true, // a gift would greet the party over the title
        Holds = HeldTalk.All,
    };

    private const float LookSeconds = 5;
    private const float CopiedSeconds = 1.5f;
    private const float TakenSeconds = 3;
    private const float ShakeSeconds = 0.2f;
    private const float UnreachedAlpha = 0.6f;

    private bool _isAsking;
    private int _sentFrom = -1;
    private Routine? _thanking;
    private List<FriendInfo> _listed = [];

    private static FriendsService? Friends => BackendManager.Current?.Friends;

    // Whoever asks for a chair waits at the top. Below is the player's own table among the others, the furthest first.
    private static List<FriendInfo> List(FriendsService friends) => friends.Friends.Count + friends.Asking.Count == 0 ? [] :
    [
        .. friends.Asking,
        .. friends.Friends.Append(FriendsService.Own).OrderByDescending(static table => table.Party.Level).ThenByDescending(static table => table.Party.Day),
    ];

    // What waits to be taken goes first, then the field for a code: a stranger is let in by nobody who only presses on. Whoever has
    // sent something finds the next friend.
    protected override int FirstFocus
    {
        get
        {
            var buttons = FocusButtons().ToList();
            var rows = Object.AllBelow<FriendRow>(hiddenToo: false).Where(static row => row.GiftButton.Active).ToList();
            var next = _sentFrom >= 0 ? rows.Find(row => row.Index > _sentFrom)?.GiftButton
                : rows.Find(static row => row.HasGift)?.GiftButton;
            return Math.Max(0, buttons.FindIndex(button => button == (next ?? (_isAsked ? _name : _field).Button)));
        }
    }

    // A row's cross shows itself only when the focus comes to the list.
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. base.FocusButtons(),
        .. Object.AllBelow<FriendRow>(hiddenToo: false).Where(static row => row.MayLeave)
            .Select(static row => row.RemoveButton).Where(static cross => !cross.Active),
    ];

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("Friends_ToolTip", WindowSize.X, WindowSize.Y, this, nameof(Close)) { Position = new(0, -9) });
        window.Object.Add(_tables);
        window.Object.Add(_question);
        AddOwnCode();
        AddField();
        AddTables();
        AddQuestion();
    }

    public override void Activated()
    {
        base.Activated();
        Friends?.Changed += Refresh;
        (_isRenaming, _sentFrom) = (false, -1);
        _field.Input.Text = "";
        Say("Friends_Privacy", Skin.SoftInk);
        ShowPart();
        _ = Friends?.ReportStatus();
        Run(LookAround());
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Friends?.Changed -= Refresh;
    }

    public void OnLanguageChange()
    {
        if (IsActiveInScene)
            ShowPart();
    }

    public override void LateFrame() => _rows?.Follow();

    public override void Close()
    {
        if (_isRenaming)
            SetNamePanelToggle();
        else
            base.Close();
    }

    /// <summary>An invitation with the code goes to the clipboard. All of it can be pasted into the other's field.</summary>
    public void Copy()
    {
        Devices.Current.Clipboard.Text = FriendsService.Invitation;
        StatsCenter.FriendCode(FriendsService.FriendCode, "", true, "deeplink");
        StatsCenter.ShareWindow(1);
        Run(SayCopied());
    }

    /// <summary>Looks for the friend whose code was typed.</summary>
    public void AddFriend()
    {
        if (!_isAsking && FriendCode.IsWhole(_field.Input.Text))
            FindByCode(_field.Input.Text);
    }

    /// <summary>Takes what came from the friend in this row, or sends him something.</summary>
    public void Gift(int index)
    {
        if (Friends is not { } friends || _listed.ElementAtOrDefault(index) is not { } friend)
            return;
        if (GameManager.Instance.IsCampaignLoaded && friends.UnclaimedBuffs.Any(gift => gift.FriendId == friend.Id))
            Take(friends, friend);
        else
            _ = friends.SendBuff(friend);
        if (_rows?.At(index) is not { GiftButton.Active: false })
            return;
        _sentFrom = index;
        ControllerSelector.Instance.Reset();
    }

    /// <summary>Gives a chair to whoever asks in this row.</summary>
    public void Accept(int index)
    {
        if (!_isAsking && _listed.ElementAtOrDefault(index) is { } stranger)
            _ = Find(friends => friends.AcceptFriend(stranger.Id));
    }

    /// <summary>Takes the chair away from the friend in this row, or gives none to a stranger.</summary>
    public void Remove(int index)
    {
        if (_listed.ElementAtOrDefault(index) is not { } friend)
            return;
        var isStranger = Friends?.Asking.Contains(friend) == true;
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get(isStranger ? "Friends_RefuseTitle" : "Friends_RemoveTitle"),
            Message = Texts.Current.Get(isStranger ? "Friends_RefuseQuestion" : "Friends_RemoveQuestion", parameters: friend.DisplayName),
            IsCareful = true,
            Agreed = () => _ = Friends?.RemoveFriend(friend.Id),
        });
    }

    private void FindByCode(string code)
    {
        if (code == FriendsService.FriendCode)
            Say("Friends_ThatsYou", Skin.Good);
        else
            _ = Find(friends => friends.RedeemFriendCode(code));
    }

    private async Task Find(Func<FriendsService, Task<FriendsStatusResponse>> ask)
    {
        if (Friends is not { } friends)
            return;
        var before = friends.Friends;
        _isAsking = true;
        UpdateAddButton();
        var answer = await IScreens.ShowBusyUntil(ask(friends));
        _isAsking = false;
        if (answer.IsError)
        {
            ShowWhyNot(answer);
        }
        else
        {
            _field.Input.Text = "";
            Say("Friends_Privacy", Skin.SoftInk);
            Flash(friends.Friends.ExceptBy(before.Select(static friend => friend.Id), static friend => friend.Id).FirstOrDefault()?.Id);
        }

        UpdateAddButton();
    }

    private void ShowWhyNot(FriendsStatusResponse answer)
    {
        if (answer.ErrorCode == BackendError.AlreadyFriends)
        {
            _field.Input.Text = "";
            Say("Friends_Privacy", Skin.SoftInk);
            Flash(answer.ErrorDetails);
            return;
        }

        _field.Object.Shake(new(3, 0), ShakeSeconds, realTime: true);
        var reason = answer.ErrorCode switch
        {
            BackendError.FriendCodeInvalid => "Friends_NobodyThere",
            BackendError.Rejected => "Friends_Full",
            _ => "Friends_Unreachable",
        };
        Say(reason, Skin.Bad);
    }

    private void Flash(string? friendId)
    {
        if (_rows?.At(_listed.FindIndex(friend => friend.Id == friendId)) is not { } row)
            return;
        row.Active = true;
        _view?.Reveal(row.Box);
        row.Flash();
    }

    // Whoever waits for a friend sees him come.
    private static IEnumerator<Wait> LookAround()
    {
        while (true)
        {
            if (Friends is { } friends)
                yield return Wait.For(friends.Update());
            yield return Wait.RealSeconds(LookSeconds);
        }
    }

    private IEnumerator<Wait> SayCopied()
    {
        ShowCopyButton("Friends_Copied", "icon_symbol_tick");
        yield return Wait.RealSeconds(CopiedSeconds);
        ShowCopyButton("Friends_Copy", "icon_copy");
    }

    // On the table the gift greets the party as soon as the window is closed.
    private void Take(FriendsService friends, FriendInfo friend)
    {
        var gifts = friends.UnclaimedBuffs.Where(gift => gift.FriendId == friend.Id)
            .Select(static gift => TimedGlobalBuffs.Find(gift.BuffId)).OfType<TimedGlobalBuff>().ToList();
        _ = friends.ClaimBuffsToCurrentCampaign(friend.Id);
        if (gifts.Count == 0)
            return; // of another version of the game
        _thanking?.Stop();
        _thanking = Run(Thank(Helper.Listed(gifts.Select(static gift => gift.GetName)), friend.DisplayName));
    }

    private IEnumerator<Wait> Thank(string gifts, string friend)
    {
        _heading.Text = Texts.Current.Get("Friend_party_Buff_Popup_Received", parameters: [gifts, friend]);
        yield return Wait.RealSeconds(TakenSeconds);
        ShowHeading();
    }

    private void Refresh()
    {
        if (_isAsked != IsAsked)
            ShowPart();
        if (IsAsked)
            return;
        _code.Text = FriendsService.FriendCode;
        _listed = Friends is { } friends ? List(friends) : [];
        _quiet.Active = _listed.Count == 0;
        _rows?.Build(_listed.Count);
        if (ControllerSelector.Instance.CurrentSelection is { IsActiveInScene: false } left && IsActiveInScene && !FocusButtons().Contains(left))
            ControllerSelector.Instance.Reset(); // its row has changed
        _view?.Alpha = IsReached ? 1 : UnreachedAlpha;
        if (_thanking is not { IsDone: false })
            ShowHeading();
    }

    private bool IsReached => Friends is { IsReached: true } || _listed.Count == 0;

    private void ShowHeading() => _heading.Text = IsReached || FriendsService.LastSeen == default
        ? Texts.Current.Get("Friends_Tables")
        : Texts.Current.Get("Friends_LastSeen", parameters: LastSeen);

    private static string LastSeen => LoadGameButton.DateOf(FriendsService.LastSeen + (Clock.Current.Now - Clock.Current.UtcNow));

    private void Say(string key, Colour colour)
    {
        _message.Text = Texts.Current.Get(key);
        _message.Colour = colour;
    }
}
