/*
 * Checks SharedFolder on real directories that TestGame provides. Files are addressed by an area
 * and a name below SharedFolder.OwnFolder, and what can't be done is answered with an empty list,
 * null or false instead of an exception. The tests put odd names, stray files, links and pipes in
 * its way, take the folder away and bring it back. Choose and Ask answer through tasks, which
 * _game.Await sees through.
 */
namespace FiveChairs.Game.Tests;

public sealed class SharedFolderTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_one_game_writes_another_reads_and_deletes()
    {
        var here = _game.Share();
        // A second object for the same path plays the other game; the two have only the disk in
        // common.
        var there = new SharedFolder(here.Path);
        Assert.Empty(there.List("friends"));
        Assert.True(here.Write("friends", "Mira-7", [1, 2, 3]));
        Assert.True(here.Write("friends", "Mira-7", [4, 5]));
        Assert.Equal(["Mira-7"], there.List("friends"));
        Assert.Equal([4, 5], there.Read("friends", "Mira-7", 2));
        // The last argument is the most bytes that may be read. The file has 2, so a limit of 1
        // gives null and not a shortened file.
        Assert.Null(there.Read("friends", "Mira-7", 1));
        Assert.Null(there.Read("copies", "Mira-7", 2));
        Assert.True(there.Delete("friends", "Mira-7"));
        Assert.Empty(here.List("friends"));
    }

    /// <summary>
    /// Each of these is tried both as a name and as an area. "nul" and "COM1" are device names on
    /// Windows and are refused on other systems as well, since the folder may be shared between
    /// them.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("..")]
    [InlineData("../outside")]
    [InlineData("/outside")]
    [InlineData("a.txt")]
    [InlineData("a b")]
    [InlineData("ä")]
    [InlineData("nul")]
    [InlineData("COM1")]
    [InlineData("a\0")]
    public void Other_names_lead_nowhere(string name)
    {
        var folder = _game.Share();
        // Lies beside the game's own folder, just where the area ".." with the name "outside"
        // would lead.
        File.WriteAllText(Path.Combine(folder.Path, "outside"), "secret");
        Assert.True(folder.Write("friends", "a", [1]));
        Assert.False(folder.Write("friends", name, [1]));
        Assert.False(folder.Write(name, "a", [1]));
        Assert.Null(folder.Read("friends", name, 99));
        Assert.Null(folder.Read(name, "outside", 99));
        Assert.False(folder.Delete("friends", name));
        Assert.Equal("secret", File.ReadAllText(Path.Combine(folder.Path, "outside")));
    }

    [Fact]
    public void What_others_leave_in_an_area_is_passed_over()
    {
        var folder = _game.Share();
        folder.Write("friends", "a", [1]);
        var area = Path.Combine(folder.Path, SharedFolder.OwnFolder, "friends");
        File.WriteAllText(Path.Combine(area, "a (conflicted copy)"), "x");
        File.WriteAllText(Path.Combine(area, "b.new"), "x");
        File.WriteAllText(Path.Combine(area, "empty"), "");
        Directory.CreateDirectory(Path.Combine(area, "folder"));
        // The list goes by name and kind, not by content: the empty file is in it, though reading
        // it gives null. Names with a space or a dot and directories are left out.
        Assert.Equal(["a", "empty"], folder.List("friends"));
        Assert.Null(folder.Read("friends", "empty", 9));
        Assert.Null(folder.Read("friends", "folder", 9));
        _game.Expected.Add("can't be used");
        Assert.False(folder.Write("friends", "folder", [1]));
        for (var i = 0; i < SharedFolder.MostFiles; i++)
            File.WriteAllText(Path.Combine(area, $"z{i}"), "x");
        // There are two more fitting files than the limit by now, so the list has to stop there.
        Assert.Equal(SharedFolder.MostFiles, folder.List("friends").Count);
    }

    /// <summary>Whoever shares the folder can also put links and pipes there.</summary>
    [Theory]
    [InlineData("a")]
    [InlineData("a.new")] // where the file is drafted
    public void No_link_and_no_pipe_leads_a_file_elsewhere(string name)
    {
        var folder = _game.Share();
        // Makes sure that the area exists, because the traps are laid in it by hand.
        folder.Write("friends", "b", [1]);
        var (letter, pipe, place) = (Path.Combine(folder.Path, "letter"), Path.Combine(folder.Path, "pipe"), Path.Combine(folder.Path, SharedFolder.OwnFolder, "friends", name));
        File.WriteAllText(letter, "Dear Mira");
        MakePipe(pipe);
        // Three traps in turn: a link to a file, a link to a pipe, and a pipe itself. Write must
        // replace each with a real file, and Delete clears the place for the next one, which
        // couldn't be made otherwise.
        foreach (var put in (Action[])[() => File.CreateSymbolicLink(place, letter), () => File.CreateSymbolicLink(place, pipe), () => MakePipe(place)])
        {
            put();
            Assert.Null(Soon(() => folder.Read("friends", "a", 99)));
            Assert.True(Soon(() => folder.Write("friends", "a", [7])));
            Assert.Equal([7], folder.Read("friends", "a", 99)!);
            Assert.True(folder.Delete("friends", "a"));
        }

        // Had a write followed the link, the letter would now hold the byte 7.
        Assert.Equal("Dear Mira", File.ReadAllText(letter));

        // Opening a pipe that nobody writes to can block forever. WaitAny gives -1 after five
        // seconds, so the test fails instead of hanging.
        static T Soon<T>(Func<T> work)
        {
            var answer = Task.Run(work);
            Assert.Equal(0, Task.WaitAny([answer], TimeSpan.FromSeconds(5)));
            return answer.Result;
        }

        static void MakePipe(string at)
        {
            using var program = System.Diagnostics.Process.Start("mkfifo", at);
            program.WaitForExit();
        }
    }

    [Fact]
    public void No_link_leads_a_whole_folder_elsewhere()
    {
        var folder = _game.Share();
        var (own, outside) = (Path.Combine(folder.Path, SharedFolder.OwnFolder), _game.NewFolder());
        File.WriteAllText(Path.Combine(outside, "a"), "Dear Mira");
        // First only the area is a link, later the whole folder of the game. Both have to be
        // noticed.
        Directory.CreateSymbolicLink(Path.Combine(own, "friends"), outside);
        _game.Expected.Add("can't be used");
        AssertUntouched();

        // Removes the link inside but not what it points to, so the letter outside is still there
        // to be moved.
        Directory.Delete(own, recursive: true);
        Directory.CreateDirectory(Path.Combine(outside, "friends"));
        File.Move(Path.Combine(outside, "a"), Path.Combine(outside, "friends", "a"));
        Directory.CreateSymbolicLink(own, outside);
        AssertUntouched();
        Assert.Equal(SharedFolder.Choice.NotWritable, Choose(folder.Path));

        void AssertUntouched()
        {
            Assert.Empty(folder.List("friends"));
            Assert.Null(folder.Read("friends", "a", 99));
            Assert.False(folder.Write("friends", "b", [1]));
            Assert.False(folder.Delete("friends", "a"));
            // Exactly one file, still called "a": nothing was written through the link and nothing
            // deleted.
            Assert.Equal("a", Path.GetFileName(Assert.Single(Directory.GetFiles(outside, "*", SearchOption.AllDirectories))));
        }
    }

    [Fact]
    public void A_folder_that_went_is_not_made_anew_and_works_again_once_it_is_back()
    {
        var folder = _game.Share();
        folder.Write("friends", "a", [1]);
        var (own, away) = (Path.Combine(folder.Path, SharedFolder.OwnFolder), Path.Combine(folder.Path, "away"));
        Directory.Move(own, away); // the stick is out; its place may stay as an empty folder
        _game.Expected.Add("can't be used");
        Assert.Empty(folder.List("friends"));
        Assert.Null(folder.Read("friends", "a", 9));
        Assert.False(folder.Write("friends", "b", [1]));
        Assert.False(folder.Delete("friends", "a"));
        // A write must not create the folder again. It would then go to the empty place, and the
        // real one couldn't be moved back below.
        Assert.False(Directory.Exists(own));
        Directory.Move(away, own);
        // The same object works again, without the player choosing the folder anew.
        Assert.Equal([1], folder.Read("friends", "a", 9)!);
    }

    [Fact]
    public void Players_choose_by_hand_or_by_paste_and_learn_what_is_wrong()
    {
        var folder = _game.Share();
        Assert.Equal(SharedFolder.Choice.NoFullPath, Choose("Dropbox"));
        Assert.Equal(SharedFolder.Choice.NoFullPath, Choose(""));
        Assert.Equal(SharedFolder.Choice.NotFound, Choose(Path.Combine(folder.Path, "nowhere")));
        var file = Path.Combine(folder.Path, "file");
        File.WriteAllText(file, "");
        Assert.Equal(SharedFolder.Choice.NotFound, Choose(file));
        // None of the refused choices has replaced the folder in use.
        Assert.Same(folder, SharedFolder.Current);

        var other = _game.NewFolder();
        File.WriteAllText(Path.Combine(other, SharedFolder.OwnFolder), "in the way");
        Assert.Equal(SharedFolder.Choice.NotWritable, Choose(other));
        File.Delete(Path.Combine(other, SharedFolder.OwnFolder));
        // Blanks and quotation marks around a pasted path are taken off; a file URI is understood
        // too, as seen below.
        Assert.Equal(SharedFolder.Choice.Taken, Choose($"  \"{other}\" "));
        Assert.Equal(other, SharedFolder.Current?.Path);
        Assert.Equal(SharedFolder.Choice.Taken, Choose(new Uri(folder.Path).AbsoluteUri));
        Assert.Equal(folder.Path, SharedFolder.Current?.Path);
        // Taking a folder creates the game's own folder in it and leaves nothing inside.
        Assert.Empty(Directory.GetFileSystemEntries(Path.Combine(other, SharedFolder.OwnFolder)));

        SharedFolder.Leave();
        Assert.Null(SharedFolder.Current);
    }

    [Fact]
    public void Answers_come_in_order_and_in_the_games_own_frames()
    {
        var folder = _game.Share();
        var first = folder.Ask(static f => f.Write("friends", "a", [1]), false);
        var second = folder.Ask(static f => f.List("friends").Count, -1);
        // Not complete before a frame has run, even if the disk was quick: answers are handed over
        // only as the game goes on.
        Assert.False(first.IsCompleted);
        // The count of 1 shows that the write, which was asked for first, was done before the list
        // was taken.
        Assert.Equal(1, _game.Await(second));
        Assert.True(_game.Await(first));
    }

    private SharedFolder.Choice Choose(string typed) => _game.Await(SharedFolder.Choose(typed));
}
