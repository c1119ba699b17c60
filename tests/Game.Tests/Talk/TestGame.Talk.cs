namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    public static ChatManager Chat => ChatManager.Instance!; // the table has one

    /// <summary>A table that talks with these lines, given as "key,en,speaker".</summary>
    public TestGame WithLines(params string[] rows)
    {
        UseLines(rows);
        _ = Table;
        Scene.Root.Add(new ChatManager());
        return this;
    }

    public void UseLines(params string[] rows) => UseTexts("Chat", ["key,en,speaker", .. rows]);

    /// <summary>What is said right now, or nothing.</summary>
    public static string? Said => ChatBalloon.Shown is { IsDestroyed: false } balloon ? balloon.ShownOptions.Text : null;

    /// <summary>Reads a line to its end, and on.</summary>
    public void ReadOn()
    {
        Frame();
        Chat.GoToNextChat();
        Chat.GoToNextChat();
        Frame();
        Frame();
    }
}
