/*
 * Lets two game processes become friends through one folder, then has them play on while Stick
 * moves that folder away and halves its files. The constructor gives each process a directory of
 * its own and both the same shared path, and the test talks to them in text commands. Begin sends
 * a command whose answer Stick collects, so no Tell may come between the two.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Two players, each with a game in a process of its own, meet in one folder.</summary>
public sealed class TwoPlayersTests : IDisposable
{
    private readonly string _all = Directory.CreateTempSubdirectory("five-chairs-players-").FullName;
    private readonly OtherComputer _marga;
    private readonly OtherComputer _greg;

    public TwoPlayersTests()
    {
        Directory.CreateDirectory(Shared);
        (_marga, _greg) = (Start("marga"), Start("greg"));
    }

    private string Shared => Path.Combine(_all, "shared");

    public void Dispose()
    {
        // Both are let go before the directory is deleted, since they work with files in it.
        _marga.Dispose();
        _greg.Dispose();
        Directory.Delete(_all, recursive: true);
    }

    [Fact]
    public void Whatever_happens_to_the_folder_they_find_each_other_and_have_all_that_was_sent_once()
    {
        var code = _marga.Tell("friends name Marga");
        _greg.Tell("friends name Greg");
        Assert.Equal("None", _greg.Tell($"friends join {code}"));
        Assert.Equal("None", _marga.Tell("friends accept"));
        _marga.Begin("friends days 40");
        _greg.Begin("friends days 60");
        Stick.BreakWhileTheyPlay(Shared, SharedFriends.Area, _marga, _greg);

        _greg.Tell("friends see"); // his page is whole again
        // The day shown is one past the last day played: 60 gives 61, and 40 gives 41.
        Assert.Equal("Greg 61", _marga.Tell("friends see"));
        Assert.Equal("Marga 41", _greg.Tell("friends see"));
        // Each pair asks twice, and the second answer of 0 shows that a reward is paid out once.
        Assert.Equal(["250", "0"], [_marga.Tell("friends reward"), _marga.Tell("friends reward")]);
        Assert.Equal(["250", "0"], [_greg.Tell("friends reward"), _greg.Tell("friends reward")]);
        Assert.Equal(["True", "False"], [_greg.Tell("friends send"), _greg.Tell("friends send")]);
        _greg.Tell("friends see");
        Assert.Equal(["Greg", "Greg"], [_marga.Tell("friends take"), _marga.Tell("friends take")]);
    }

    private OtherComputer Start(string name) => new(Directory.CreateDirectory(Path.Combine(_all, name)).FullName, Shared);
}
