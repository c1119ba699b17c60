/*
 * Covers remarks, the unscripted lines picked at random from a ChatCategory. RandomChat takes a
 * probability and may stay silent, while ShowRandomChat asks for a line outright. The tests follow
 * a remark from the sheet through the choice of a line and speaker to its time on screen, and
 * check what holds it back or removes it: story lines, other panels, a victory screen, an absent
 * speaker. Lines already heard are kept out until the remarks are renewed, so the order of calls
 * matters within each test.
 */
namespace FiveChairs.Game.Tests;

public class RemarkTests
{
    [Fact]
    public void Lines_are_numbered_without_a_gap()
    {
        using var game = new TestGame().WithLines(
            "Chat_HPLow_1,a,Player", "Chat_HPLow_2,b,Mage", "Chat_HPLow_2_PC,b!,", "Chat_HPLow_3,c,monster1", "Chat_HPLow_5,e,");
        var lines = TestGame.Chat.ChatMap[ChatCategory.HPLow];
        Assert.Equal(["a", "b!", "c"], lines.Select(line => line.Text));
        Assert.Equal([Speaker.Player, Speaker.Mage, Speaker.Master], lines.Select(line => line.Speaker));
        Assert.DoesNotContain(ChatCategory.None, TestGame.Chat.ChatMap.Keys);
        // A category has its entry even if the sheet holds no line for it, so it can be looked up
        // without a check.
        Assert.Contains(ChatCategory.StartPlayingAgain, TestGame.Chat.ChatMap.Keys);
    }

    [Fact]
    public void Nothing_is_remarked_twice()
    {
        using var game = new TestGame().WithLines("Chat_LevelUp_1,a,", "Chat_LevelUp_2,b,", "Chat_LevelUp_3,c,");
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 0);
        Assert.Null(TestGame.Said);

        List<string?> said = [];
        // Three lines and four rounds: the last one finds nothing left and stays silent. The order
        // is random, hence the sorting, with null put last.
        for (var i = 0; i < 4; i++)
        {
            TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
            said.Add(TestGame.Said);
            // This call is dropped, not queued. If it used up a line, one of the three would never
            // be heard.
            TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1); // one at a time
            game.Advance(2);
        }

        Assert.Equal(["a", "b", "c", null], said.OrderBy(text => text ?? "z"));
        game.Expected.Add("No chats for LevelUp");
        // Unlike RandomChat, which just stays silent, this reports that no line is left.
        TestGame.Chat.ShowRandomChat(ChatCategory.LevelUp);
    }

    [Fact]
    public void A_remark_within_an_encounter_leaves_the_table_free()
    {
        using var game = new TestGame().StartCampaign();
        MasterManager.Instance!.InSecretEncounter = true;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        TestGame.Chat.ShowRandomChat(ChatCategory.LevelUp);
        game.Until(static () => ScreenHelper.Instance.IsPanelActive(GoToNextChat.PanelName), "the remark");
        // Nobody clicks here. The remark and its panel must go away by themselves, or the panel
        // would keep the table blocked.
        game.Advance(8);
        Assert.Null(ChatBalloon.Shown);
        Assert.False(ScreenHelper.Instance.IsPanelActive(GoToNextChat.PanelName));
    }

    [Fact]
    public void A_remark_made_at_the_table_doesnt_lie_over_the_map()
    {
        using var game = new TestGame().StartCampaign();
        TestGame.Chat.ShowRandomChat(ChatCategory.LevelUp);
        game.Until(static () => ChatBalloon.Shown is not null, "the remark");
        game.Advance(0.2f);
        // Opening the map removes a remark that was made before it.
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Advance(0.1f);
        Assert.Null(ChatBalloon.Shown);

        TestGame.Chat.ShowRandomChat(ChatCategory.LevelUp); // the map is open already: it is heard until the party sets out
        game.Advance(0.2f);
        Assert.NotNull(ChatBalloon.Shown);
        ScreenHelper.Instance.Trigger(PanelStates.TravelMode);
        game.Advance(0.1f);
        Assert.Null(ChatBalloon.Shown);
    }

    [Fact]
    public void A_remark_that_still_waited_at_the_table_isnt_made_on_the_map()
    {
        using var game = new TestGame().StartCampaign();
        Assert.False(DrawBackground.IsEverybodySeated);
        TestGame.Chat.ShowRandomChat(ChatCategory.LevelUp);
        // The remark is held back as long as the party isn't seated. Opening the map must neither
        // show it nor lose it: it comes once the table is back.
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Advance(3);
        Assert.Null(ChatBalloon.Shown);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Until(static () => ChatBalloon.Shown is not null, "the remark", 3);
    }

    [Fact]
    public void A_remark_waits_until_the_spoils_were_seen()
    {
        using var game = new TestGame().StartCampaign();
        game.UseLines("Chat_LevelUp_1,a,", "Chat_LevelUp_2,b,");
        GameManager.Instance.IsMasterEnabled = true;
        game.Until(static () => DrawBackground.IsEverybodySeated, "the party");
        GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Quest, VictoryJingle.Quest)));
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
        // Only one remark may wait behind the victory screen. If this one were queued too, the
        // second line would still be heard after the first, and the last check would fail.
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1); // one is enough
        game.Advance(3);
        Assert.Null(TestGame.Said);
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Assert.NotNull(TestGame.Said);
        game.Advance(4);
        Assert.Null(TestGame.Said);
    }

    [Fact]
    public void A_remark_waits_for_the_end_of_a_great_moment()
    {
        using var game = new TestGame().StartCampaign();
        game.Until(static () => DrawBackground.IsEverybodySeated, "the party");
        GameManager.Instance.Run(GreatMoment.NewChapter(2));
        TestGame.Chat.ShowRandomChat(ChatCategory.LevelUp);
        // The wait ends at the first words, so the check after it shows that the great moment was
        // over by then.
        game.Until(static () => TestGame.Said is not null, "the remark", 10);
        Assert.False(GreatMoment.IsShown);
    }

    [Fact]
    public void A_question_over_a_window_brings_no_remark_there()
    {
        using var game = new TestGame().StartCampaign();
        game.Until(static () => DrawBackground.IsEverybodySeated, "the party");
        ScreenHelper.Instance.Trigger(PanelStates.CharacterSheet);
        PopupQuestion.Show(new() { Title = "Sure?" });
        TestGame.Chat.ShowRandomChat(ChatCategory.LevelUp);
        game.Advance(0.5f);
        Assert.Null(TestGame.Said);
    }

    /// <summary>
    /// The times fit one second plus 0.03 for each letter, but at least 1.5: 50 letters give 2.5
    /// and 100 give 4, while 10 would give 1.3 and are raised to 1.5. The test allows a tenth of a
    /// second either way.
    /// </summary>
    [Theory]
    [InlineData(10, 1.5f)]
    [InlineData(50, 2.5f)]
    [InlineData(100, 4)]
    public void A_remark_stays_as_long_as_it_takes_to_read(int letters, float seconds)
    {
        using var game = new TestGame().WithLines($"Chat_LevelUp_1,{new string('a', letters)},");
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
        game.Advance(seconds - 0.1f);
        Assert.NotNull(TestGame.Said);
        game.Advance(0.2f);
        Assert.Null(TestGame.Said);
    }

    [Fact]
    public void A_long_remark_gives_way_to_the_story()
    {
        using var game = new TestGame().WithLines($"Chat_LevelUp_1,{new string('a', 90)},", "Chat_HPLow_1,b,");
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
        game.Advance(0.5f);
        TestGame.Chat.AddChat([new() { Key = "Chat_HPLow_1", Sheet = "Chat" }]);
        // The remark is now 1.4 seconds old and still stands; at 1.7 the story has taken over.
        // Left alone, 90 letters would stay for about 3.7 seconds.
        game.Advance(0.9f);
        Assert.StartsWith("aaa", TestGame.Said, StringComparison.Ordinal); // long enough to be read
        game.Advance(0.3f);
        Assert.Equal("b", TestGame.Said);
    }

    [Fact]
    public void Whoever_only_lacks_mana_complains_of_no_wounds()
    {
        using var game = new TestGame().WithLines("Chat_HPLow_1,a,Player").RollFreely();
        var member = game.Member();
        for (var i = 0; i < 20; i++) // one in two would be talked about
        {
            member.SetMana(member.MaxMP, instant: true);
            // Leaves one point of mana and touches no health, so a remark about wounds could only
            // come from mixing up the two.
            member.DamageMP(member.MaxMP - 1);
        }

        // The list of used lines also shows a remark from an earlier round that has already faded,
        // which Said would not.
        Assert.Empty(TestGame.Chat.UsedChatsInCurrentScene);
    }

    [Fact]
    public void Nobody_speaks_with_a_voice_that_is_not_at_the_table()
    {
        using var game = new TestGame().WithLines("Chat_HPLow_1,a,Goth", "Chat_HPLow_2,b,Surfer");
        TestGame.Chat.RandomChat(ChatCategory.HPLow, 1);
        Assert.Null(TestGame.Said);

        game.Member("Jock");
        var goth = game.Member("Goth");
        // The index ties the remark to one seat. Neither line belongs to the Jock, and the Goth
        // may not answer for him.
        TestGame.Chat.RandomChat(ChatCategory.HPLow, 1, index: 0); // it is the Jock who suffers
        Assert.Null(TestGame.Said);
        goth.IsDead = true;
        TestGame.Chat.RandomChat(ChatCategory.HPLow, 1);
        Assert.Null(TestGame.Said);
        goth.IsDead = false;
        TestGame.Chat.RandomChat(ChatCategory.HPLow, 1);
        Assert.Equal("a", TestGame.Said);
        // Speaking writes the speaker's seat into the line kept in ChatMap: the Goth joined
        // second, so it is 1.
        Assert.Equal(1, TestGame.Chat.ChatMap[ChatCategory.HPLow][0].Index);
    }

    [Fact]
    public void The_story_comes_before_remarks()
    {
        using var game = new TestGame().WithLines("Chat_LevelUp_1,a,", "Chat_HPLow_1,b,");
        Chat Line(string key) => new() { Key = key, Sheet = "Chat" };
        TestGame.Chat.AddChat([Line("Chat_HPLow_1"), Line("Chat_LevelUp_1")]);
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
        // A remark refused during a story must not be used up either. The "a" that follows is the
        // story's own second line, which happens to share its text.
        Assert.Empty(TestGame.Chat.UsedChatsInCurrentScene);
        game.ReadOn();
        Assert.Equal("a", TestGame.Said);
    }

    [Fact]
    public void An_occasion_begins_anew_elsewhere_once_all_was_heard()
    {
        // The fourth line needs a Goth, who isn't there, so three lines can be heard. The occasion
        // must start anew after those three instead of waiting for the fourth.
        using var game = new TestGame().WithLines("Chat_LevelUp_1,a,", "Chat_LevelUp_2,b,", "Chat_LevelUp_3,c,", "Chat_LevelUp_4,d,Goth");
        List<string?> heard = [];
        for (var place = 0; place < 20; place++)
        {
            TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
            heard.Add(TestGame.Said);
            game.Advance(2);
            TestGame.Chat.RenewRemarks();
        }

        Assert.DoesNotContain(null, heard);
        // Renewing after each place doesn't bring back a line while others are still unheard, so
        // the first three places give three different lines.
        Assert.Equal(["a", "b", "c"], heard.Take(3).Order());
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        // Twenty remarks over three lines make about seven each. Ten is the most one line can
        // reach without following itself.
        Assert.All(heard.GroupBy(text => text), text => Assert.InRange(text.Count(), 4, 10));
    }

    [Fact]
    public void The_game_master_can_speak_while_monsters_sit_in_his_place_but_not_when_the_story_sent_him_away()
    {
        using var game = new TestGame().StartCampaign();
        game.UseLines("Chat_LevelUp_1,a,", "Chat_LevelUp_2,b,");
        var (session, table) = (GameManager.Instance, SceneSubPanels.Instance!); // part of every game
        game.Until(static () => DrawBackground.IsEverybodySeated, "the party");
        // Takes away only his seat at the table. He may still speak, because that depends on
        // IsMasterEnabled.
        table.HasRoomForMaster = false;
        Assert.False(table.MasterPanel!.Active);
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
        Assert.NotNull(TestGame.Said);
        game.Advance(2);

        session.IsMasterEnabled = false;
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false, forceChange: true);
        game.Advance(3);
        Assert.Equal((false, false), (table.MasterPanel.Active, session.IsMasterEnabled));
        // One of the two lines is still unheard, so the silence comes from the master being sent
        // away, not from a lack of lines.
        TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
        Assert.Null(TestGame.Said);
    }

    [Fact]
    public void A_new_place_makes_remarks_fresh_again()
    {
        using var game = new TestGame().StartCampaign();
        game.UseLines("Chat_LevelUp_1,a,");
        GameManager.Instance.IsMasterEnabled = true;
        game.Until(static () => DrawBackground.IsEverybodySeated, "the party");
        Remark();
        Assert.Equal("a", TestGame.Said);
        game.Advance(2);
        // The change of place renews the remarks, so the only line can be heard again. The third
        // try, made without another change, stays silent.
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false, forceChange: true);
        game.Advance(3);
        Remark();
        Assert.Equal("a", TestGame.Said);
        game.Advance(2);
        Remark();
        Assert.Null(TestGame.Said);

        static void Remark() => TestGame.Chat.RandomChat(ChatCategory.LevelUp, 1);
    }
}
