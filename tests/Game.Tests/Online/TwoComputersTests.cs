namespace FiveChairs.Game.Tests;

/// <summary>Two games, each in its own process with its own saves, and one folder between them.</summary>
public sealed class TwoComputersTests : IDisposable
{
    private readonly string _all = Directory.CreateTempSubdirectory("five-chairs-two-").FullName;
    private OtherComputer _attic;
    private OtherComputer _cellar;

    public TwoComputersTests()
    {
        Directory.CreateDirectory(Shared);
        _attic = Start("attic");
        Assert.Equal("copied", _attic.Tell("day 1"));
        _cellar = Start("cellar");
        Assert.Equal("True", _cellar.Tell("move"));
        Assert.Equal("copied", _cellar.Tell("copy"));
    }

    private string Shared => Path.Combine(_all, "shared");

    public void Dispose()
    {
        _attic.Dispose();
        _cellar.Dispose();
        Directory.Delete(_all, recursive: true);
    }

    [Fact]
    public void An_evening_that_was_left_in_the_middle_goes_on_on_the_other()
    {
        Assert.Equal("copied", _attic.Tell("day 5"));
        _attic.Kill();
        _cellar.Tell("copy");
        Assert.Equal("1 5", _cellar.Tell("see"));
        _cellar.Tell("yes");
        Assert.Equal("5 ", _cellar.Tell("see"));
        _cellar.Tell("day 6");
        Assert.Equal("left", _cellar.Tell("leave")); // the last copy is made on the way out

        _attic = Start("attic");
        _attic.Tell("copy");
        Assert.Equal("5 6", _attic.Tell("see"));
        _attic.Tell("yes");
        Assert.Equal("6 ", _attic.Tell("see"));
    }

    /// <summary>Both play and copy at once; the stick is pulled out now and then, and files are cut.</summary>
    [Fact]
    public void Whatever_happens_to_the_folder_each_keeps_its_own_and_can_have_the_others()
    {
        _attic.Begin("days 11 40");
        _cellar.Begin("days 51 80");
        Stick.BreakWhileTheyPlay(Shared, "copies", _attic, _cellar);
        Assert.StartsWith("40 ", _attic.Tell("see"), StringComparison.Ordinal);
        Assert.StartsWith("80 ", _cellar.Tell("see"), StringComparison.Ordinal);
        foreach (var computer in (OtherComputer[])[_attic, _cellar, _attic])
            Assert.Equal("copied", computer.Tell("copy"));

        _attic.Tell("no");
        _cellar.Tell("copy");
        _cellar.Tell("yes"); // it was asked long ago, and gets the latest
        Assert.Equal("40 ", _attic.Tell("see"));
        Assert.Equal("40 ", _cellar.Tell("see"));
    }

    private OtherComputer Start(string name) => new(Directory.CreateDirectory(Path.Combine(_all, name)).FullName, Shared);
}
