/*
 * Checks how two players become friends, pay the reward and pass on gifts and party news through
 * pages in a shared folder. Two games run over one temporary folder, and a test acts in one of
 * them through Do, where Friends stands for that player's own service. What one game writes
 * reaches the other when that one reads the folder again, so the helpers at the end call
 * UpdateFriendsList or FetchFriendBuffs before they look. Some tests skip the second game and
 * write pages by hand. The constructor leaves both games in the handbook, so that rewards and
 * gifts wait until a test claims them.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Two games with saves of their own meet in one folder.</summary>
public sealed class FriendsTests : IDisposable
{
    private const string Gone = "can't be used";

    private readonly string _folder = Directory.CreateTempSubdirectory("five-chairs-friends-").FullName;
    private readonly Neighbour _marga;
    private readonly Neighbour _greg;

    public FriendsTests()
    {
        _marga = new(_folder, Gone);
        _greg = new(_folder, Gone);
        Assert.True(_marga.Do(static game => game.Await(Friends.InitFriends("Aunt Marga"))));
        Assert.True(_greg.Do(static game => game.Await(Friends.InitFriends("The Other Greg"))));
        foreach (var player in new[] { _marga, _greg })
            player.Do(static _ => ScreenHelper.Instance.Trigger(PanelStates.Handbook)); // where nothing is taken by itself
    }

    /// <summary>
    /// Looked up anew at every use, so read it inside Do: there it yields the service of the player
    /// who is acting.
    /// </summary>
    private static FriendsService Friends => BackendManager.Current!.Friends; // the whole game has one

    /// <summary>
    /// Holds one file per player, named after the player's id; the tests that forge or damage pages
    /// write here.
    /// </summary>
    private string Pages => Path.Combine(_folder, SharedFolder.OwnFolder, SharedFriends.Area);

    public void Dispose()
    {
        // Both games end before the folder they work in is deleted.
        _marga.Dispose();
        _greg.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_code_makes_friends_of_both_and_each_has_the_reward_once()
    {
        var code = _marga.Do(static _ => FriendsService.FriendCode);
        Assert.Equal(BackendError.FriendCodeInvalid, Redeem(_greg, "SOUP-0000"));
        // Redeeming is one-sided at first: Greg has asked, and a second try already gives
        // AlreadyFriends, but Marga has neither friend nor reward until she accepts.
        Assert.Equal(BackendError.None, Redeem(_greg, code));
        Assert.Equal(BackendError.AlreadyFriends, Redeem(_greg, code));
        Assert.Empty(NamesOf(_marga));
        Assert.Equal(0, ClaimReward(_marga));
        Assert.Equal("The Other Greg", Accept(_marga));
        foreach (var (player, other) in new[] { (_greg, "Aunt Marga"), (_marga, "The Other Greg") })
        {
            Assert.Equal([other], NamesOf(player));
            // The first claim brings 250 gold and the second none. The pairs are compared as
            // lists, so the order of the two calls matters.
            Assert.Equal([250, 0], [ClaimReward(player), ClaimReward(player)]);
        }

        // One side's removal ends the friendship for both, and the code that worked for Greg
        // before is now refused. Marga, who removed him, can still ask with Greg's code.
        _marga.Do(static game => game.Await(Friends.RemoveFriend(Friends.Friends[0].Id)));
        Assert.Empty(NamesOf(_greg));
        Assert.Equal(BackendError.FriendCodeInvalid, Redeem(_greg, code));
        Assert.Equal(BackendError.None, Redeem(_marga, _greg.Do(static _ => FriendsService.FriendCode)));
        Assert.Equal("Aunt Marga", Accept(_greg));
        // Becoming friends a second time pays neither of them; otherwise removing and redeeming in
        // turn would bring 250 gold each round.
        Assert.Equal([0, 0], [ClaimReward(_greg), ClaimReward(_marga)]);
    }

    [Fact]
    public void Friends_see_where_a_party_is_and_send_it_one_gift_a_day()
    {
        Befriend();
        _greg.Do(static game =>
        {
            Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
            // A new campaign stands on day 1, so three more days make the 4 that Marga reads
            // below. ReportStatus then puts place and day on Greg's page.
            Journey.Current.IncreaseCampaignDuration(3);
            game.Frame();
            game.Await(Friends.ReportStatus());
        });
        Assert.Equal(["The Other Greg"], NamesOf(_marga));
        // Marga's own party serves as the measure for the number of members, since both games
        // began alike.
        var (seen, members) = _marga.Do(static _ => (Friends.GetFriendsAtLocation("Place_Meadows").Single().Party, Party.Current.Players.Count));
        Assert.Equal((1, 4, members), (seen.Level, seen.Day, seen.Members.Count));

        // The second gift of the same day is refused, and on Marga's side a claimed gift doesn't
        // come back with the next fetch.
        Assert.Equal([true, false], [Send(_greg), Send(_greg)]);
        Assert.Equal([1, 0], [Receive(_marga), Receive(_marga)]);
        Assert.Equal("The Other Greg", _marga.Do(static _ => TimedGlobalBuffs.Running.Single().SenderName));
        // Each game has a calendar of its own, so both must be moved on for the new day to hold
        // for sender and receiver.
        foreach (var player in new[] { _marga, _greg })
            player.Do(static game => game.Calendar.Pass(TimeSpan.FromDays(1)));
        Assert.True(Send(_greg));
        Assert.Equal(1, Receive(_marga));
    }

    [Fact]
    public void A_gift_sent_while_the_clock_was_ahead_holds_up_no_other()
    {
        Befriend();
        // This leaves a gift dated 200 days ahead on Greg's side. Were the daily limit reckoned
        // from the latest gift, he could send nothing until then; instead today's gift goes out, a
        // second one today is refused, and Marga finds one waiting.
        _greg.Do(static game => game.Calendar.Pass(TimeSpan.FromDays(200)));
        Assert.True(Send(_greg));
        _greg.Do(static game => game.Calendar.Pass(TimeSpan.FromDays(-200)));
        Assert.Equal([true, false], [Send(_greg), Send(_greg)]);
        Assert.Equal(1, Receive(_marga));
    }

    [Fact]
    public void A_new_campaign_has_what_came_from_friends_and_the_next_one_not_again()
    {
        Befriend();
        Send(_greg);
        // Fetches reward and gift while no new campaign has begun, so that both are waiting when
        // slot 1 starts.
        _marga.Do(static game => game.Await(Friends.Update()));
        // Slot 1 takes the 250 gold and the buff. Slot 2 gets neither, as both are used up, and
        // back in slot 1 the buff still runs but no gold is added.
        Assert.Equal((250, 1), Begin(1));
        Assert.Equal((0, 0), Begin(2));
        Assert.Equal((0, 1), Begin(1)); // it goes on there

        (int Gold, int Buffs) Begin(int slot) => _marga.Do(game =>
        {
            var (session, saves) = (GameManager.Instance, SaveManager.Instance);
            game.CloseDialogs();
            session.ExitGame(save: true);
            game.Advance(1);
            // Read after leaving the old campaign and before entering the next, so the difference
            // holds just what entering brought.
            var before = saves.SharedSave.Gold;
            if (saves.GetCampaignSave(slot) is { } campaign)
                session.ContinueGame(slot, campaign);
            else
                session.CreateNewGame(slot);
            game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu");
            // Gives the claims that begin with the menu a moment to finish before gold and buffs
            // are counted.
            game.Advance(0.1f);
            return (saves.SharedSave.Gold - before, TimedGlobalBuffs.Running.Count);
        });
    }

    [Fact]
    public async Task Both_may_write_at_the_same_moment()
    {
        Befriend();
        // Begin starts each game's loop without waiting for it, so both write their own page while
        // reading the other's. A page caught halfway must cost neither the connection nor the
        // friend.
        Task[] both = [.. new[] { _marga, _greg }.Select(static player => player.Begin(static game =>
        {
            for (var day = 0; day < 30; day++)
            {
                Journey.Current.IncreaseCampaignDuration(1);
                game.Frame();
                game.Await(Friends.ReportStatus());
                game.Await(Friends.Update());
                Assert.True(Friends.IsReached);
                Assert.Single(Friends.Friends);
            }
        }))];
        await Task.WhenAll(both);
        // Day 1 plus 30 rounds gives 31. The last look inside a loop may come before the other's
        // last report, hence one more Update after both have ended.
        foreach (var player in new[] { _marga, _greg })
            Assert.Equal(31, player.Do(static game => { game.Await(Friends.Update()); return Friends.Friends[0].Party.Day; }));
    }

    [Fact]
    public void Without_the_folder_friends_stay_as_they_were_and_gifts_go_out_later()
    {
        Befriend();
        var away = _folder + "-away";
        // Moving the folder away stands for a share that can't be reached. The list then comes
        // from what Greg's game remembers, while a new code can't be checked and gives ApiError.
        Directory.Move(_folder, away);
        Assert.Equal(["Aunt Marga"], NamesOf(_greg));
        Assert.False(_greg.Do(static _ => Friends.IsReached));
        Assert.Equal(BackendError.ApiError, Redeem(_greg, "SOUP-4417"));
        // Sending succeeds without the folder because the gift is kept on Greg's side until his
        // page can be written.
        Assert.True(Send(_greg));
        Assert.Equal(0, Receive(_marga));

        Directory.Move(away, _folder);
        // Called for its effect, not its names: the update writes Greg's page with the waiting
        // gift, which Marga can then fetch.
        NamesOf(_greg);
        Assert.Equal(1, Receive(_marga));
    }

    [Fact]
    public void What_else_lies_in_the_folder_changes_nothing()
    {
        Befriend();
        var page = Directory.GetFiles(Pages, _marga.Do(static _ => SaveManager.Instance.Ledger.PlayerId)).Single();
        var whole = File.ReadAllBytes(page);
        // In turn: empty, three bytes, the last byte missing, the second half missing, one byte
        // too many, and one byte over the longest size allowed. With each of them Greg must keep
        // the friend he already knows.
        byte[][] damaged = [[], [1, 2, 3], whole[..^1], whole[..(whole.Length / 2)], [.. whole, 0], new byte[FriendPage.LongestFile + 1]];
        foreach (var bytes in damaged)
        {
            File.WriteAllBytes(page, bytes);
            Assert.Equal(["Aunt Marga"], NamesOf(_greg));
        }

        File.WriteAllBytes(page, whole);
        File.WriteAllBytes(Path.Combine(Pages, "ABCDEF123456"), whole); // somebody else's page under another name
        Assert.Equal(["Aunt Marga"], NamesOf(_greg));
    }

    [Fact]
    public void Whoever_writes_to_the_folder_can_only_ask_and_friends_bring_few_gifts_a_day()
    {
        var me = _greg.Do(static _ => SaveManager.Instance.Ledger.PlayerId);
        var noon = _greg.Do(static _ => Clock.Current.UtcNow);
        for (var i = 0; i < 50; i++)
        {
            // Each page claims Greg as a friend and stretches every field: markup, a placeholder,
            // a direction mark and a line break in the name, numbers out of range, paths as
            // places. The 400 gifts lie an hour apart, from 200 hours before noon to 199 after,
            // and change kind every 24.
            var page = new FriendPage
            {
                Id = $"FORGED-{i}",
                FriendCode = "SOUP-4417",
                DisplayName = "[FF0000]{0}[url=x]\u202e Bob\n" + new string('x', 500),
                Party = new() { Level = int.MaxValue, Day = -5, Location = "../../etc", Members = [.. Enumerable.Repeat(new SaveData.Character { CharacterName = "../x" }, 9)] },
                Friends = [me],
                Gifts = [.. Enumerable.Range(0, 400).Select(hour => new FriendsState.Gift { FriendId = me, BuffId = hour % 48 < 24 ? "feast" : "team-spirit", TimeGivenUtc = noon.AddHours(hour - 200) })],
            };
            File.WriteAllBytes(Path.Combine(Pages, page.Id), page.ToFile());
        }

        // Naming Greg on one's own page makes no friendship, so there is neither reward nor gift
        // before he accepts.
        Assert.Empty(NamesOf(_greg));
        Assert.Equal((0, 0), (ClaimReward(_greg), Receive(_greg)));
        // ToList takes a copy, as the loop below accepts these strangers and so may change Asking
        // while it runs.
        var asking = _greg.Do(static _ => Friends.Asking.ToList());
        // Of 50 pages that ask, no more than MostFriends are shown.
        Assert.Equal(SharedFriends.MostFriends, asking.Count);
        // Brackets, braces, the equals sign, the direction mark and the line break drop out of the
        // name, and it ends after 18 characters: 11 for FF00000urlx, 4 for the space and Bob, 3 of
        // the 500 x. Level is capped at 99,999, day -5 becomes 0, and the unknown place and
        // members vanish.
        Assert.All(asking, static stranger => Assert.Equal(("FF00000urlx Bobxxx", 99_999, 0, "", 0), (stranger.DisplayName, stranger.Party.Level, stranger.Party.Day, stranger.Party.Location, stranger.Party.Members.Count)));

        foreach (var stranger in asking) // somebody lets them all in
            _greg.Do(game => game.Await(Friends.AcceptFriend(stranger.Id)));
        Assert.Equal([250 * SharedFriends.MostFriends, 0], [ClaimReward(_greg), ClaimReward(_greg)]);
        // Three gifts a day is the limit over all friends together, however many are waiting; the
        // next day brings three more.
        Assert.Equal([3, 0], [Receive(_greg), Receive(_greg)]);
        _greg.Do(static game => game.Calendar.Pass(TimeSpan.FromDays(1)));
        Assert.Equal([3, 0], [Receive(_greg), Receive(_greg)]);
        Assert.DoesNotContain("feast", _greg.Do(static _ => TimedGlobalBuffs.Running.Select(static buff => buff.BuffId).ToList())); // friends can't send one
    }

    [Fact]
    public void A_gift_that_arrives_late_makes_no_other_come_twice()
    {
        var (me, noon) = _greg.Do(static _ => (SaveManager.Instance.Ledger.PlayerId, Clock.Current.UtcNow));
        string[] friends = ["LATE", "BOB-1", "BOB-2", "BOB-3"];
        // LATE has a page but no gift yet, while the three Bobs have one each from noon, which
        // fills the day's limit of three.
        foreach (var friend in friends)
            Write(friend, friend == "LATE" ? [] : [noon]);
        _greg.Do(game =>
        {
            foreach (var friend in friends)
                game.Await(Friends.AcceptFriend(friend));
            game.Await(Friends.FetchFriendBuffs());
            // Dated a minute before the others and read between fetch and claim. If the day's
            // three were chosen anew by time, this gift would push out one of the Bobs', which
            // could then come again tomorrow.
            Write("LATE", noon.AddMinutes(-1));
            game.Await(Friends.UpdateFriendsList());
            game.Await(Friends.ClaimBuffsToCurrentCampaign());
            game.Calendar.Pass(TimeSpan.FromDays(1));
        });
        // Four gifts less the three of the day before leave one.
        Assert.Equal(1, Receive(_greg));

        // Replaces the friend's whole page. It names Greg as a friend, without which he would have
        // nobody to accept.
        void Write(string id, params DateTime[] gifts) => File.WriteAllBytes(
            Path.Combine(Pages, id),
            new FriendPage { Id = id, FriendCode = "SOUP-4417", DisplayName = "Bob", Friends = [me], Gifts = [.. gifts.Select(time => new FriendsState.Gift { FriendId = me, BuffId = "team-spirit", TimeGivenUtc = time })] }.ToFile());
    }

    [Fact]
    public void Thousands_of_other_files_hide_nobody_and_are_read_once()
    {
        var rubbish = new FriendPage { Id = "0", FriendCode = "SOUP-0000", DisplayName = "Nobody" }.ToFile();
        // The file names differ from the Id inside, so none of these 1500 counts as a player's
        // page.
        for (var i = 0; i < 1500; i++)
            File.WriteAllBytes(Path.Combine(Pages, $"0-{i}"), rubbish);
        Befriend();
        Assert.Equal(["Aunt Marga"], NamesOf(_greg));

        var folder = new SharedFolder(_folder);
        var strangers = new StrangersPages(folder, "");
        Assert.Equal(2, strangers.Look([]).Count());
        // Blanks every page but keeps its length and time of writing, by which a page counts as
        // unchanged. The time is noted first because writing alters it.
        foreach (var page in Directory.GetFiles(Pages))
        {
            var written = File.GetLastWriteTimeUtc(page);
            File.WriteAllBytes(page, new byte[new FileInfo(page).Length]);
            File.SetLastWriteTimeUtc(page, written);
        }

        // Still the two players: had the files been read again, their blanked pages would no
        // longer be found.
        Assert.Equal(2, strangers.Look([]).Count());
    }

    /// <summary>Thousands of pages may each be filled to the brim; they stay in memory as long as the game runs.</summary>
    [Fact]
    public void Of_what_strangers_write_only_what_is_shown_is_kept()
    {
        const string me = "GREG";
        var text = new string('x', 3000);
        var page = new FriendPage
        {
            Id = "FORGED",
            FriendCode = "SOUP-4417",
            DisplayName = text,
            Party = new() { Location = text, Members = [new() { CharacterName = text, Weapons = [.. Enumerable.Range(0, 500).Select(static _ => new SaveData.Item())] }] },
            Friends = [.. Enumerable.Repeat(me, 300)],
            Removed = [.. Enumerable.Repeat(me, 300)],
            Gifts = [.. Enumerable.Range(0, 300).Select(static _ => new FriendsState.Gift { FriendId = me })],
        };
        File.WriteAllBytes(Path.Combine(Pages, page.Id), page.ToFile());
        var kept = new StrangersPages(new(_folder), me).Look([]).Single(static stranger => stranger.Id == "FORGED");
        // The 300 repeated entries shrink to one, enough to know that this stranger asks.
        Assert.Equal([me], kept.Friends);
        // The text alone is 3000 characters long and stands in three fields, so the bound fails if
        // one of them is kept whole.
        Assert.InRange(RecordFormat.Encode(kept).Length, 0, 300);
    }

    [Fact]
    public void What_a_friend_brings_is_there_within_a_minute_for_whoever_sits_in_the_menu()
    {
        Befriend();
        _marga.Do(static game =>
        {
            // Unlike the handbook, the menu takes rewards and gifts by itself. The reward is dealt
            // with first, so that the buff can come from the gift alone.
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
            game.Advance(1);
            game.CloseDialogs(); // the reward
            Assert.Empty(TimedGlobalBuffs.Running);
        });
        Send(_greg);
        _marga.Do(static game =>
        {
            // One second more than the minute between two looks at the folder; the wait after it
            // covers the time the fetch itself takes.
            game.Advance(61);
            game.Await(static () => TimedGlobalBuffs.Running.Count == 1);
        });
    }

    /// <summary>
    /// Greg asks and Marga accepts. Afterwards Greg's list already holds her, so Send can use his
    /// first friend at once.
    /// </summary>
    private void Befriend()
    {
        Redeem(_greg, _marga.Do(static _ => FriendsService.FriendCode));
        Accept(_marga);
    }

    /// <summary>
    /// Expects exactly one player asking and exactly one friend afterwards; Single throws
    /// otherwise.
    /// </summary>
    private static string Accept(Neighbour player) => player.Do(static game =>
    {
        game.Await(Friends.UpdateFriendsList());
        return game.Await(Friends.AcceptFriend(Friends.Asking.Single().Id)).Friends.Single().DisplayName;
    });

    private static BackendError Redeem(Neighbour player, string code) => player.Do(game => game.Await(Friends.RedeemFriendCode(code)).ErrorCode);

    private static List<string> NamesOf(Neighbour player) => player.Do(static game =>
    {
        game.Await(Friends.UpdateFriendsList());
        return Friends.Friends.Select(static friend => friend.DisplayName).ToList();
    });

    private static int ClaimReward(Neighbour player) => player.Do(static game =>
    {
        // Measures the claim by the gold it adds, so a claim that brings nothing gives 0.
        var before = SaveManager.Instance.SharedSave.Gold;
        game.Await(Friends.ClaimRewardsToCurrentCampaign(showPopup: false));
        return SaveManager.Instance.SharedSave.Gold - before;
    });

    /// <summary>
    /// Needs at least one friend and sends to the first in the list.
    /// </summary>
    private static bool Send(Neighbour player) => player.Do(static game =>
    {
        var isSent = game.Await(Friends.SendBuff(Friends.Friends[0]));
        game.Await(Friends.UpdateFriendsList()); // the page is written meanwhile
        return isSent;
    });

    private static int Receive(Neighbour player) => player.Do(static game =>
    {
        game.Await(Friends.FetchFriendBuffs());
        // Counted between fetch and claim, because claiming empties the list.
        var waiting = Friends.UnclaimedBuffs.Count;
        game.Await(Friends.ClaimBuffsToCurrentCampaign());
        return waiting;
    });
}
