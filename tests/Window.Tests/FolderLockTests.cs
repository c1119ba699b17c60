/*
 * Checks that a folder can be taken by one FolderLock at a time and is free again after Dispose,
 * and that a folder which can't be created still lets the game start.
 */
namespace FiveChairs.Window.Tests;

public class FolderLockTests
{
    [Fact]
    public void Only_one_game_has_a_folder()
    {
        var folder = Directory.CreateTempSubdirectory("five-chairs-").FullName;
        using (var first = new FolderLock(folder))
        {
            Assert.True(first.TryTake());
            using var second = new FolderLock(folder);
            Assert.False(second.TryTake());
        }

        using var next = new FolderLock(folder);
        Assert.True(next.TryTake());
        // Let go before the folder is deleted. The using disposes it once more at the end, so
        // Dispose has to bear a second call.
        next.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_folder_that_can_not_be_made_does_not_keep_anybody_from_playing()
    {
        // This creates the file, so no folder can be made below its path.
        var file = Path.GetTempFileName();
        using var game = new FolderLock(Path.Combine(file, "below a file"));
        Assert.True(game.TryTake());
        File.Delete(file);
    }
}
