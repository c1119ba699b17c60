/*
 * Takes the place of the tables while the friends service isn't set up or the player changes the
 * name. IsAsked tells which of the two should be seen and _isAsked which one was shown last;
 * ShowPart brings them in line, and Refresh calls it when they differ. TakeName and TakeDownCode
 * wait for the service and then call ShowPart too. They write an error only after that call,
 * because ShowPart sets the question's text anew.
 */
namespace FiveChairs.Screens;

// What has to be settled first: where friends meet, and what they call the player.
public sealed partial class FriendCodeScreen
{
    private const float QuestionWidth = 360;

    private readonly SceneObject _question = new("Question");
    private readonly Line _asks = new() { Name = "Asks", FontSize = Skin.HeadingText, MaxLines = 0, Position = new(0, 12), Size = new(QuestionWidth, 34) };
    private readonly InputField _name = new("Name", new(190, 26), Skin.HeadingText);
    private SimpleButton? _answerButton;
    private SimpleButton? _leaveButton;
    private bool _isRenaming;
    private bool _isAsked;

    private bool IsAsked => _isRenaming || !FriendsService.FriendsInitialized;

    private bool CanTakeName => !_isAsking && FriendPage.TidyName(_name.Input.Text).Length > 0;

    /// <summary>Asks for another name, or goes back to the tables.</summary>
    public void SetNamePanelToggle()
    {
        _isRenaming = !_isRenaming;
        ShowPart();
    }

    /// <summary>Chooses a folder, or takes the name that was typed.</summary>
    public void Answer()
    {
        // Without a folder a name is of no use yet, so that comes first. CanTakeName is checked
        // here as well, since Enter in the name field gets here without the button.
        if (!FriendsService.IsPossible)
            ScreenHelper.Instance.Trigger(PanelStates.SharedFolder);
        else if (CanTakeName)
            _ = TakeName(_name.Input.Text);
    }

    /// <summary>The player doesn't want to be seen any more.</summary>
    public void Leave() => PopupQuestion.Show(new()
    {
        Title = Texts.Current.Get("Friends_Leave"),
        Message = Texts.Current.Get("Friends_LeaveQuestion"),
        IsCareful = true,
        Agreed = () => _ = TakeDownCode(),
    });

    private void AddQuestion()
    {
        AddChairs(_question, 62);
        _question.Add(_asks);
        _name.Input.MaxLength = FriendPage.LongestName;
        _name.Input.Accepts = FriendPage.MayStandInName;
        _name.Input.Changed += _ => UpdateAnswerButton();
        _name.Input.Submitted += _ => Answer();
        _name.Position = new(0, -24);
        _question.Add(_name);
        _answerButton = _question.Add(new SimpleButton("Friends_GetCode", this, nameof(Answer))
        {
            Name = "Answer", Size = new(190, 30), Position = new(0, -62),
        });
        _leaveButton = _question.Add(new SimpleButton("Friends_Leave", this, nameof(Leave))
        {
            Name = "Leave", Look = ButtonLook.Red, Size = new(140, 24), Position = new(0, -104),
        });
    }

    private void ShowPart()
    {
        // Has to come before Refresh, which calls ShowPart whenever _isAsked and IsAsked differ:
        // with the old value the two would call each other without end.
        _isAsked = IsAsked;
        (_question.Active, _tables.Active) = (_isAsked, !_isAsked);
        ControllerSelector.Instance.Reset();
        if (!_isAsked)
        {
            ShowCopyButton("Friends_Copy", "icon_copy");
            UpdateAddButton();
            Refresh();
            return;
        }

        var texts = Texts.Current;
        _asks.Text = texts.Get(FriendsService.IsPossible ? "Friends_NameQuestion" : "Friends_NoFolder");
        _name.Active = FriendsService.IsPossible;
        _name.Example = texts.Get("Friends_NameExample");
        _name.Input.Text = FriendsService.DisplayName;
        _answerButton?.Text = texts.Get(!FriendsService.IsPossible ? "Friends_ChooseFolder" : _isRenaming ? "Friends_Rename" : "Friends_GetCode");
        // Without a folder the name field is hidden, and the button moves up from -62 to -40
        // towards its place.
        _answerButton?.Position = new(0, _name.Active ? -62 : -40);
        _leaveButton?.Active = _isRenaming;
        UpdateAnswerButton();
        if (_name.Active)
            _name.Input.Write();
    }

    /// <summary>
    /// Without a folder the button stays usable, as it then leads to the choice of one and needs no
    /// name.
    /// </summary>
    private void UpdateAnswerButton() => _answerButton?.IsEnabled = !FriendsService.IsPossible || CanTakeName;

    private async Task TakeDownCode()
    {
        if (Friends is not { } friends)
            return;
        var isDone = await IScreens.ShowBusyUntil(friends.RemoveFriendCode());
        // A failure keeps the question open, so that the error below can be seen; success ends the
        // renaming.
        _isRenaming = !isDone;
        ShowPart();
        if (!isDone)
            _asks.Text = Texts.Current.Get("Friends_Unreachable");
    }

    private async Task TakeName(string name)
    {
        // CanTakeName reads this, so a second click or Enter starts nothing while the request
        // runs. It is cleared before ShowPart, which sets the buttons by it.
        _isAsking = true;
        UpdateAnswerButton();
        // A missing service counts as a failure, and after a failure _isRenaming stays as it was.
        var isDone = Friends is { } friends && await IScreens.ShowBusyUntil(friends.InitFriends(name));
        _isAsking = false;
        if (isDone)
            _isRenaming = false;
        ShowPart();
        if (!isDone)
            _asks.Text = Texts.Current.Get("Friends_Unreachable");
    }
}
