namespace FiveChairs.Game.Tests;

/// <summary>A shared folder that comes and goes, and whose files are cut.</summary>
internal static class Stick
{
    /// <summary>Goes on until both have answered that they have played.</summary>
    public static void BreakWhileTheyPlay(string shared, string area, OtherComputer one, OtherComputer other)
    {
        var ended = Task.WhenAll(Task.Run(one.Hear), Task.Run(other.Hear));
        for (var i = 0; !ended.IsCompleted; i++)
        {
            if (i % 2 == 0)
                Away(shared, () => Task.WaitAny([ended], 20));
            else
                CutAll(Path.Combine(shared, SharedFolder.OwnFolder, area));
            Task.WaitAny([ended], 30);
        }

        Assert.Equal(["played", "played"], ended.GetAwaiter().GetResult());
    }

    private static void Away(string shared, Action meanwhile)
    {
        Directory.Move(shared, shared + "-away");
        meanwhile();
        Directory.Move(shared + "-away", shared);
    }

    private static void CutAll(string area)
    {
        foreach (var file in Directory.GetFiles(area))
        {
            try
            {
                using var stream = new FileStream(file, FileMode.Open, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
                stream.SetLength(stream.Length / 2);
            }
            catch (IOException)
            {
                // It is being written, or gone.
            }
        }
    }
}
