/*
 * Drives scripted talk through the chat manager: lists of lines are queued with AddChat, read on
 * or broken off, and the test looks at what is said and what each owner was told. The nested Owner
 * records those calls, and can fail or start a new talk in reply. Further tests cover who says a
 * line, signs in brackets that act instead of being spoken, and how a line of a script gets its
 * speaker, picture and mood.
 */
namespace FiveChairs.Game.Tests;

public class ChatTests
{
    /// <summary>
    /// Each row is key, text and speaker. The speaker is left empty, so these lines belong to
    /// nobody in particular.
    /// </summary>
    private static readonly string[] Sheet = ["1,one,", "2,two,", "3,three,"];

    [Fact]
    public void Each_owner_goes_on_after_its_own_lines()
    {
        using var game = new TestGame().WithLines(Sheet);
        var (first, second) = (new Owner(), new Owner());
        var talk = TestGame.Chat.AddChat(Lines("1", "2", "3"), first);
        TestGame.Chat.AddChat(Lines("1", "2"), second);
        Assert.True(TestGame.Chat.IsInChat);
        Assert.False(MasterManager.Instance!.IsAvailable);

        // Two reads bring up the third line, which is still showing, so the first owner has not
        // ended. Only the third read ends it and lets the second owner's lines begin.
        game.ReadOn();
        game.ReadOn();
        Assert.Equal((0, false), (first.Ends, talk.IsDone));
        game.ReadOn();
        Assert.Equal((1, true, 0), (first.Ends, talk.IsDone, second.Ends));
        game.ReadOn();
        game.ReadOn();
        Assert.Equal((1, 1), (first.Ends, second.Ends));
        // The count includes the line just being shown: three lines give 3, 2, 1, and an owner
        // never hears 0.
        Assert.Equal([3, 2, 1], first.Left);
        Assert.Equal([2, 1], second.Left);
        Assert.False(TestGame.Chat.IsInChat);
        Assert.Null(TestGame.Said);
    }

    [Fact]
    public void An_owner_can_talk_on_when_its_lines_are_over()
    {
        using var game = new TestGame().WithLines(Sheet);
        // The new line is added from within ChatEnded, so the queue must accept lines while it is
        // finishing a talk.
        TestGame.Chat.AddChat(Lines("1"), new Owner { Then = () => TestGame.Chat.AddChat(Lines("2")) });
        game.ReadOn();
        Assert.Equal("two", TestGame.Said);
        game.ReadOn();
        Assert.False(TestGame.Chat.IsInChat);
    }

    [Fact]
    public void Words_of_a_named_friend_come_from_that_friend()
    {
        using var game = new TestGame().WithLines(Sheet);
        game.AddSaves().CreateNewSave(0); // only in a campaign do they speak for themselves
        game.Member("Jock");
        var (goth, surfer) = (game.Member("Goth"), game.Member("Surfer"));
        // Three friends are present, so an even random choice would pass all five rounds only once
        // in 243 runs.
        for (var i = 0; i < 5; i++)
            Assert.Equal(surfer.Object, TestGame.Chat.GetChatBalloonOptions(new() { Key = "1", Sheet = "Chat", Speaker = Speaker.Surfer }).Speaker);
        // An index outranks the named speaker: the friends were added as Jock, Goth, Surfer, so
        // index 1 is Goth although Surfer is named.
        Assert.Equal(goth.Object, TestGame.Chat.GetChatBalloonOptions(new() { Speaker = Speaker.Surfer, Index = 1 }).Speaker);
    }

    [Fact]
    public void A_failing_owner_does_not_silence_the_others()
    {
        using var game = new TestGame().WithLines(Sheet);
        game.Expected.Add("when its line was said");
        // The owner throws from ChatUpdated. The exception must not reach this test, and the
        // second talk must still get its turn.
        TestGame.Chat.AddChat(Lines("1"), new Owner { Fails = true });
        TestGame.Chat.AddChat(Lines("2"));
        game.ReadOn();
        Assert.Equal("two", TestGame.Said);
    }

    [Fact]
    public void A_battle_goes_on_when_nobody_talks_any_more()
    {
        using var game = new TestGame().WithLines(Sheet);
        var ended = 0;
        // Without lines there is nothing to wait for, so the callback runs within AddChat itself.
        TestGame.Chat.AddChat([], () => ended++);
        Assert.Equal(1, ended);
        TestGame.Chat.AddChat(Lines("1"), () => ended++);
        Assert.Equal(1, ended);
        game.ReadOn();
        Assert.Equal(2, ended);
        TestGame.Chat.AddChat(Lines("1"), () => ended++);
        // A plain callback also runs when the talk is broken off, or a battle waiting for it would
        // stand still. An IChatOwner is treated differently: its ChatEnded is not run then.
        ChatManager.AbortTalk();
        Assert.Equal(3, ended);
    }

    [Fact]
    public void Talk_that_is_broken_off_leaves_nothing_behind()
    {
        using var game = new TestGame().WithLines(Sheet);
        var owner = new Owner();
        var lines = Lines("1", "2");
        var talk = TestGame.Chat.AddChat(lines, owner);
        Assert.True(TestGame.Chat.HasChat(lines));
        ChatManager.AbortTalk();
        game.Advance(1);
        Assert.Null(TestGame.Said);
        // IsDone turns true although the owner was never told of an end, so IsDone alone doesn't
        // prove that the lines were heard.
        Assert.Equal((false, true, 0), (TestGame.Chat.IsInChat, talk.IsDone, owner.Ends));
        TestGame.Chat.AddChat(Lines("3"));
        Assert.Equal("three", TestGame.Said);
    }

    [Fact]
    public void A_click_completes_the_line_and_the_next_goes_on()
    {
        // 200 letters are too many to be written within a single frame, so the first click finds
        // the balloon still writing and only completes the text. The second click moves on.
        using var game = new TestGame().WithLines($"1,{new string('x', 200)},", "2,two,");
        TestGame.Chat.AddChat(Lines("1", "2"));
        game.Frame();
        Assert.True(ChatBalloon.Shown!.IsWriting);
        TestGame.Chat.GoToNextChat();
        game.Advance(0.1f);
        Assert.Equal(new string('x', 200), TestGame.Said);
        Assert.False(ChatBalloon.Shown!.IsWriting);
        TestGame.Chat.GoToNextChat();
        game.Advance(0.1f);
        Assert.Equal("two", TestGame.Said);
    }

    [Fact]
    public void Signs_are_carried_out_not_said()
    {
        using var game = new TestGame().StartCampaign();
        game.UseLines("dead,[ResurrectAll],", "shake,[Shake],", "1,one,");
        var dead = Party.Current.Players.Values[0];
        dead.IsDead = true;
        var owner = new Owner();
        TestGame.Chat.AddChat(Lines("dead", "shake", "1"), owner);
        // The first sign works at once, before any time has passed. The shake takes its time and
        // holds up the line behind it, so half a second later still nobody speaks.
        Assert.False(dead.IsDead);
        game.Advance(0.5f);
        Assert.Null(TestGame.Said);
        game.Until(() => TestGame.Said == "one", "the shake to end", 1);
        game.ReadOn();
        // Signs count as lines here, though they are never said.
        Assert.Equal([3, 2, 1], owner.Left);
    }

    [Fact]
    public void Lines_of_a_script_know_who_says_them_and_how()
    {
        using var game = new TestGame();
        game.UseTexts("Story", "key,en,sprite,mood", "1,Halt!,npc_guard,Angry", "2,Hm,,");
        var halt = Chat.GetChatEntry("1", "Story", Speaker.NPCLeft, useNpcSprite: true);
        Assert.Equal(("Halt!", "npc_guard", DungeonMasterAnimationController.DmMood.Angry), (halt.Text, halt.NPCSprite, halt.Mood));
        // Each case is speaker, given index, expected group and expected index. Without an index
        // (-1) the number in the speaker's name counts from one: Player3 becomes Player with 2,
        // Monster7 becomes Monster with 6. A given index wins, so Player3 with 4 stays 4. The
        // empty mood cell gives null.
        foreach (var (speaker, chatIndex, group, index) in new[]
            { (Speaker.Player3, -1, Speaker.Player, 2), (Speaker.Player3, 4, Speaker.Player, 4), (Speaker.Monster7, -1, Speaker.Monster, 6), (Speaker.Master, -1, Speaker.Master, 0) })
        {
            var line = Chat.GetChatEntry("2", "Story", speaker, chatIndex: chatIndex);
            Assert.Equal((group, index, null), (line.Speaker, line.Index, line.Mood));
        }
    }

    private static List<Chat> Lines(params string[] keys) => [.. keys.Select(key => new Chat { Key = key, Sheet = "Chat" })];

    private sealed class Owner : IChatOwner
    {
        public int Ends { get; private set; }

        public List<int> Left { get; } = [];

        public Action? Then { get; init; }

        public bool Fails { get; init; }

        public void ChatUpdated(int left)
        {
            if (Fails)
                throw new InvalidOperationException("on purpose");
            Left.Add(left);
        }

        /// <summary>
        /// As an iterator its body runs only when somebody steps through it, so Ends counts endings
        /// that were carried out, not mere calls.
        /// </summary>
        public IEnumerator<Wait> ChatEnded()
        {
            Ends++;
            Then?.Invoke();
            yield break;
        }
    }
}
