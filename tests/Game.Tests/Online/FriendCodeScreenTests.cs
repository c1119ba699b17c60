/*
 * Plays the friends' screen from the first visit to leaving again, with a real folder standing in
 * for the place where players meet. Each player has a page there, so a test makes a friend by
 * writing a FriendPage into it. Share and InitFriends come first where a test needs a known
 * player; after that the screen is worked through buttons, keys and typed text. The folder is read
 * while the game runs on, so results that depend on it are awaited and not checked at once.
 */
namespace FiveChairs.Game.Tests;

public sealed class FriendCodeScreenTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely().StartGame();

    /// <summary>
    /// Fetched on each use, like the message below, so the checks see what the screen shows at that
    /// moment.
    /// </summary>
    private static FriendCodeScreen Screen => ScreenHelper.Instance.GetScreen<FriendCodeScreen>()!; // every game has it

    private static string Message => Screen.Object.FindNamed("Message")!.Get<Label>().PlainText;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A whole code has four letters, a dash and four digits, nine characters together. Half a code
    /// is kept as far as it goes, surplus digits are cut off, and a whole code is found inside a
    /// longer message even if another digit comes before it. In the last case the marks are dropped
    /// and the letter moves before the digit.
    /// </summary>
    [Theory]
    [InlineData("soup4417", "SOUP-4417")]
    [InlineData("Soup - 4417", "SOUP-4417")]
    [InlineData("soup", "SOUP")]
    [InlineData("soup-4", "SOUP-4")]
    [InlineData("SOUP-44178", "SOUP-4417")]
    [InlineData("Here is a chair for 2! Use:SOUP-4417", "SOUP-4417")]
    [InlineData("https://example.org/?referrer=SOUP-4417", "SOUP-4417")]
    [InlineData("{0}[b]", "B-0")]
    public void A_code_is_put_right_while_it_is_typed(string typed, string code)
    {
        Assert.Equal(code, FriendCode.Tidy(typed));
        Assert.Equal(code.Length == 9, FriendCode.IsWhole(code));
    }

    /// <summary>
    /// Without a shared folder the answer leads to the folder's panel first. Once a path is
    /// entered, the game returns to this screen by itself and asks for the name. The brackets are
    /// dropped from the name, so it cannot carry markup into a label.
    /// </summary>
    [Fact]
    public void It_leads_to_the_folder_then_asks_for_a_name_and_gives_a_code()
    {
        Open();
        _game.Press("Answer");
        _game.Advance(0.2f);
        Assert.Equal(PanelStates.SharedFolder, ScreenHelper.Instance.CurrentPanelState);
        Assert.NotNull(Devices.Current.Writing);
        Devices.Current.Type(_game.NewFolder());
        _game.Frame();
        _game.Strike(Key.Enter);
        _game.Await(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.FriendCodePanel);

        // Enter is repeated until a text field is open, and only then is the name typed.
        while (Devices.Current.Writing is null)
            _game.Strike(Key.Enter); // the first one may only show where the focus is
        Devices.Current.Type("Mira [b]");
        _game.Frame();
        _game.Strike(Key.Enter);
        _game.Await(static () => FriendsService.FriendsInitialized);
        Assert.Equal("Mira b", FriendsService.DisplayName);
    }

    /// <summary>
    /// One's own invitation is answered at once, without waiting, while an unknown code has to be
    /// looked up first. Bob is found although his code is written small, without a dash and inside
    /// a sentence.
    /// </summary>
    [Fact]
    public void A_pasted_invitation_finds_a_friend_and_other_codes_say_why_not()
    {
        var folder = _game.Share();
        Assert.True(_game.Await(BackendManager.Current!.Friends.InitFriends("Mira")));
        folder.Write(SharedFriends.Area, "B0B", new FriendPage { Id = "B0B", FriendCode = "BOOT-1177", DisplayName = "Bob" }.ToFile());
        Open();
        _game.Press("Copy");
        Paste(Devices.Current.Clipboard.Text);
        Assert.Equal("That’s you. Hello!", Message);
        Paste("SOUP-0000");
        _game.Await(static () => Message == "Nobody sits at that table.");
        Paste("Come and sit with us! boot 1177");
        _game.Await(static () => Screen.Object.AllBelow<FriendRow>(hiddenToo: false).Any());
        Assert.Equal("Bob", BackendManager.Current.Friends.Friends.Single().DisplayName);

        // The button gives way to a mark that the gift was sent, so it cannot be given twice in a
        // row.
        _game.Press("Gift");
        _game.Frame();
        Assert.Null(Screen.Object.FindNamed("Gift", hiddenToo: false));
        Assert.NotNull(Screen.Object.FindNamed("Sent", hiddenToo: false));
    }

    /// <summary>
    /// Three pages name this player as a friend but are not confirmed yet, so they stand first as
    /// requests. Whoever is accepted moves down among the friends, where the highest level leads:
    /// Bob with 9, Mira with 5, Ann with 3.
    /// </summary>
    [Fact]
    public void The_menu_leads_to_all_tables_the_furthest_first_and_whoever_asks_for_a_chair_gets_it_there()
    {
        var folder = _game.Share();
        Assert.True(_game.Await(BackendManager.Current!.Friends.InitFriends("Mira")));
        SaveManager.Instance.Ledger.Friends.Party.Level = 5;
        foreach (var (name, level) in new[] { ("Ann", 3), ("Bob", 9), ("Cid", 5) })
            folder.Write(SharedFriends.Area, name, new FriendPage { Id = name, FriendCode = "BOOT-1177", DisplayName = name, Party = new() { Level = level, Day = 7 }, Friends = [SaveManager.Instance.Ledger.PlayerId] }.ToFile());
        ScreenHelper.Instance.GetScreen<MainMenu>()!.ShowLeaderboards();
        _game.Await(static () => Names().SequenceEqual(["Ann", "Bob", "Cid", "Mira"]));
        Assert.True(FriendsService.HasNews);

        // The focus starts on the field for a code and not on Accept, and Escape leaves the field
        // again.
        ControllerSelector.Instance.ShowAnew();
        _game.Frame();
        _game.Strike(Key.Enter);
        Assert.NotNull(Devices.Current.Writing); // nobody is let in by whoever only presses on
        _game.Strike(Key.Escape);
        _game.Press("Accept");
        _game.Await(static () => Names().SequenceEqual(["Bob", "Cid", "Mira", "Ann"]));
        _game.Press("Accept");
        _game.Await(static () => Names().SequenceEqual(["Cid", "Bob", "Mira", "Ann"]));
        // Cid is turned away and not accepted. That has to be confirmed, and with the last request
        // gone there is no news any more.
        Screen.Remove(0);
        _game.Advance(0.5f);
        _game.Press("Button-Ok");
        _game.Await(static () => Names().SequenceEqual(["Bob", "Mira", "Ann"]));
        Assert.False(FriendsService.HasNews);

        // Sorted by Index, so the comparison is about the order of the rows and not about the
        // order in which the search finds them.
        static IEnumerable<string> Names() => Screen.Object.AllBelow<FriendRow>(hiddenToo: false).OrderBy(static row => row.Index).Select(static row => row.Object.FindNamed("Name")!.Get<Label>().PlainText);
    }

    /// <summary>
    /// A new name keeps the old code, so invitations already sent still lead here. Leaving takes
    /// the player's page out of the folder, which is empty afterwards.
    /// </summary>
    [Fact]
    public void A_player_changes_his_name_or_leaves_and_nothing_of_him_stays_in_the_folder()
    {
        var folder = _game.Share();
        Assert.True(_game.Await(BackendManager.Current!.Friends.InitFriends("Mira")));
        var code = FriendsService.FriendCode;
        Open();
        _game.Press("Rename");
        _game.Press("Name");
        Devices.Current.Writing!.Text = "Mirabelle"; // pressed just now
        _game.Press("Answer");
        // Waits for the button as well as the name, since it is pressed again right after this.
        _game.Await(static () => FriendsService.DisplayName == "Mirabelle" && Screen.Object.FindNamed("Rename", hiddenToo: false) is not null);
        Assert.Equal(code, FriendsService.FriendCode);

        _game.Press("Rename");
        _game.Press("Leave");
        _game.Advance(0.5f);
        _game.Press("Button-Ok");
        _game.Await(static () => !FriendsService.FriendsInitialized && Screen.Object.FindNamed("Leave", hiddenToo: false) is null);
        Assert.Empty(folder.List(SharedFriends.Area));
    }

    /// <summary>
    /// Bob asks for a chair and has a gift ready. He is accepted first, then a second update runs,
    /// and then the gift can be taken. Its name replaces the heading for about three seconds; the
    /// icon that greets the party waits until the window is closed.
    /// </summary>
    [Fact]
    public void A_gift_is_named_over_the_tables_and_greets_the_party_when_the_window_is_closed()
    {
        var folder = _game.Share();
        var friends = BackendManager.Current!.Friends;
        Assert.True(_game.Await(friends.InitFriends("Mira")));
        GameManager.Instance.CreateNewGame(0);
        _game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
        Open();
        var me = SaveManager.Instance.Ledger.PlayerId;
        folder.Write(SharedFriends.Area, "B0B", new FriendPage { Id = "B0B", FriendCode = "BOOT-1177", DisplayName = "Bob", Friends = [me], Gifts = [new() { FriendId = me, BuffId = "team-spirit", TimeGivenUtc = Clock.Current.UtcNow }] }.ToFile());
        _game.Await(friends.Update());
        _game.Press("Accept");
        _game.Await(static () => BackendManager.Current.Friends.Friends.Count == 1);
        _game.Await(friends.Update());
        _game.Press("Gift");
        Assert.Contains("Team Spirit, with love from Bob", Words());
        _game.Advance(3.1f);
        Assert.Contains("All tables", Words());
        Assert.Empty(Greetings());
        _game.Strike(Key.Escape);
        _game.Advance(0.5f);
        Assert.Single(Greetings());

        static IEnumerable<string> Words() => Screen.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText);

        IEnumerable<TimedBuffIcon> Greetings() => _game.Scene.Root.AllBelow<TimedBuffIcon>(hiddenToo: false);
    }

    /// <summary>
    /// The friend is known from the save, but the folder is gone and was never read. The row must
    /// still be there, and the heading must be the bare text with no date added.
    /// </summary>
    [Fact]
    public void Friends_who_were_never_seen_have_no_date()
    {
        var folder = _game.Share();
        Assert.True(_game.Await(BackendManager.Current!.Friends.InitFriends("Mira")));
        SaveManager.Instance.Ledger.Friends.Friends.Add(new() { Id = "B0B", DisplayName = "Bob" });
        SaveManager.Instance.Ledger.Friends.LastSeen = default;
        // Announced before the folder is deleted, because the message about it is part of this
        // test.
        _game.Expected.Add("can't be used");
        Directory.Delete(folder.Path, recursive: true);
        Open();
        _game.Await(static () => !BackendManager.Current.Friends.IsReached && Screen.Object.AllBelow<FriendRow>(hiddenToo: false).Any());
        Assert.Contains(Screen.Object.AllBelow<Label>(hiddenToo: false), static label => label.PlainText == Texts.Current.Get("Friends_Tables"));
    }

    private void Open()
    {
        ScreenHelper.Instance.Trigger(PanelStates.FriendCodePanel);
        _game.Advance(0.5f);
    }

    /// <summary>
    /// Opens the field, empties it, types and confirms. Emptying matters because the code of the
    /// paste before may still stand there and would mix with the new one.
    /// </summary>
    private void Paste(string text)
    {
        _game.Press("Code");
        var field = Devices.Current.Writing!; // pressed just now
        field.Text = "";
        Devices.Current.Type(text);
        _game.Frame();
        _game.Strike(Key.Enter);
    }
}
