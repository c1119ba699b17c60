/*
 * Checks which lines get past the topic filter: errors, lines without a topic, and chosen topics.
 * Log.Written is static, so Dispose must take the listener off again, or it would go on
 * collecting.
 */
namespace FiveChairs.Stage.Tests;

public sealed class LogTests : IDisposable
{
    private readonly List<string> _lines = [];

    public LogTests() => Log.Written += Listen;

    [Fact]
    public void Only_chosen_topics_are_written_and_errors_always()
    {
        Log.IdsToLog = ["battle"];
        Log.Info("a blow", "battle");
        Log.Info("a door", "dungeon");
        Log.Warning("a draught", "dungeon");
        Log.Info("anything");
        Log.Error("a hole");
        Log.IdsToLog = null;
        Log.Info("{a door}", "dungeon");
        Assert.Equal(["a blow", "anything", "a hole", "{a door}"], _lines);
    }

    public void Dispose() => Log.Written -= Listen;

    private void Listen(LogLevel level, string line) => _lines.Add(line);
}
