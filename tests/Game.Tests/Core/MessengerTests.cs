/*
 * Checks that a message reaches the listeners for its own type and no others. Three choosers
 * listen: one throws, one is destroyed without having stopped, and one works, so the last shows
 * that the others don't get in its way.
 */
namespace FiveChairs.Game.Tests;

public sealed class MessengerTests
{
    [Fact]
    public void Target_reaches_who_listens_for_its_kind()
    {
        using var game = new TestGame();
        game.Expected.Add("failed at");
        var (clumsy, gone, ready) = (game.Open<Chooser>(), game.Open<Chooser>(), game.Open<Chooser>());
        clumsy.Fails = true;
        // The clumsy one comes first, so its exception falls before the ready one's turn. The
        // ready one is added twice and must still hear each message once; one StopListen is enough
        // to end it.
        foreach (var chooser in new[] { clumsy, gone, ready, ready })
            Messenger.Listen<MessageChoosePlayer>(chooser);
        gone.Object.DestroyNow();

        Messenger.Send(new MessageChoosePlayer(-1));
        Messenger.Send(new MessageChooseMonster(3));
        Assert.Equal([-1], ready.Heard);
        Assert.Empty(gone.Heard);

        Messenger.StopListen<MessageChoosePlayer>(ready);
        Messenger.Send(new MessageChoosePlayer(1));
        Assert.Equal([-1], ready.Heard);
    }

    private sealed class Chooser : Component, IListener<MessageChoosePlayer>
    {
        public List<int> Heard { get; } = [];

        public bool Fails { get; set; }

        public void Hear(MessageChoosePlayer message)
        {
            if (Fails)
                throw new InvalidOperationException("clumsy");
            Heard.Add(message.Index);
        }
    }
}
