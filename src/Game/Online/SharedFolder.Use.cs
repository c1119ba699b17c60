namespace FiveChairs.Game;

// How the game chooses the folder, and speaks with it without waiting.
public sealed partial class SharedFolder
{
    /// <summary>What became of a choice.</summary>
    public enum Choice
    {
        /// <summary>The folder is in use from now on.</summary>
        Taken,

        /// <summary>It must begin at a drive or at the root.</summary>
        NoFullPath,
        NotFound,
        NotWritable,
        NoAnswer,
    }

    private const int LongestAnswerSeconds = 10;

    private Task _last = Task.CompletedTask;
    private bool _isLate;

    /// <summary>Does something with the folder on another thread, after what was asked for before. The answer comes in a frame of the game.</summary>
    /// <param name="otherwise">The answer of a folder that says nothing for seconds, as a lost network drive does.</param>
    public async Task<T> Ask<T>(Func<SharedFolder, T> work, T otherwise)
    {
        if (_isLate && !_last.IsCompleted)
            return otherwise;
        var answer = _last.ContinueWith(_ => work(this), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);
        _last = answer;
        _isLate = await Task.WhenAny(answer, Task.Delay(TimeSpan.FromSeconds(LongestAnswerSeconds))) != answer;
        return _isLate ? otherwise : await answer;
    }

    /// <summary>Takes a folder that the player has typed or pasted, if it can be written to. Else the last one stays.</summary>
    public static async Task<Choice> Choose(string typed)
    {
        var path = Plain(typed);
        if (!System.IO.Path.IsPathFullyQualified(path))
            return Choice.NoFullPath;
        var choice = await new SharedFolder(path).Ask(static folder => folder.Prepare(), Choice.NoAnswer);
        if (choice == Choice.Taken)
            Preferences.Current.Set(Preference, path);
        return choice;
    }

    /// <summary>Shares nothing from now on. What lies in the folder stays there.</summary>
    public static void Leave() => Preferences.Current.Remove(Preference);

    // File managers copy paths in quotes or as addresses.
    private static string Plain(string typed)
    {
        var path = typed.Trim().Trim('"', '\'').Trim();
        if (path.StartsWith("file://", StringComparison.OrdinalIgnoreCase) && Uri.TryCreate(path, UriKind.Absolute, out var address))
            path = address.LocalPath;
        if (path == "~" || path.StartsWith("~/", StringComparison.Ordinal))
            path = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) + path[1..];
        if (path is [var drive, ':'] && char.IsAsciiLetter(drive))
            path += '\\'; // to Windows, "E:" alone is no full path
        return path;
    }

    private Choice Prepare()
    {
        try
        {
            if (!Directory.Exists(path))
                return Choice.NotFound;
            var own = Directory.CreateDirectory(System.IO.Path.Combine(path, OwnFolder)).FullName;
            if (!IsThere)
                throw new IOException($"{own} leads to another folder");
            var attempt = System.IO.Path.Combine(own, $"{Guid.NewGuid():N}");
            AtomicFile.Write(attempt, "Five Chairs"u8);
            BusyFile.Insist(() => File.Delete(attempt));
            return Choice.Taken;
        }
        catch (Exception error) when (IsExpected(error))
        {
            Log.Info($"{path} can't be shared: {error.Message}");
            return Choice.NotWritable;
        }
    }
}
