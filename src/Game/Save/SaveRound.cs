namespace FiveChairs.Game;

/// <summary>
/// Writes the saves that have changed, once at the end of the frame, while the game goes on, and again later when that
/// failed. What changed in the same frame is written as one: gold that was paid and the thing it bought lie in different files.
/// </summary>
internal sealed class SaveRound(FileFunctions files, Action<string> written, Action failed)
{
    /// <summary>A full disk stays full for a while; trying each frame would only slow the game down.</summary>
    private const double RetrySeconds = 5;

    private static readonly Dictionary<string, Exception> NoProblems = [];

    private readonly List<PendingWrite> _inWork = [];
    private Task<Dictionary<string, Exception>>? _writing;
    private double _notBefore;
    private bool _isReported;

    public List<PendingWrite> Saves { get; } = [];

    public void EndOfFrame()
    {
        Collect();
        if (_writing is not null || Clock.Current.Real < _notBefore || !Saves.Exists(static save => save.IsDirty))
            return;
        Begin(static save => save.IsDirty);
        Collect();
    }

    /// <summary>Writes these now. Answers what went wrong; it is tried again later.</summary>
    public Dictionary<string, Exception> WriteNow(Predicate<PendingWrite> which)
    {
        Finish();
        Begin(which);
        return Finish();
    }

    private void Begin(Predicate<PendingWrite> which)
    {
        // What somebody deleted meanwhile comes back along with the others.
        _inWork.AddRange(Saves.Where(save => save.Save is { FileName: { } name } && (which(save) || !files.Exists(name))));
        _inWork.ForEach(static save => save.IsDirty = false);
        _writing = files.SaveTogetherLater(_inWork.ConvertAll(static save => save.Save!)); // just asked for
    }

    private Dictionary<string, Exception> Finish()
    {
        if (_writing is not null)
            Task.WaitAny(_writing);
        return Collect();
    }

    private Dictionary<string, Exception> Collect()
    {
        if (_writing is not { IsCompleted: true } ended)
            return NoProblems;
        _writing = null;
        var problems = ended.GetAwaiter().GetResult();
        foreach (var save in _inWork)
        {
            if (save.Save?.FileName is not { } name)
                continue;
            if (problems.ContainsKey(name))
                save.IsDirty = true;
            else
                written(name);
        }

        _inWork.Clear();
        if (problems.Count == 0)
        {
            _isReported = false;
            return problems;
        }

        _notBefore = Clock.Current.Real + RetrySeconds;
        if (!_isReported)
        {
            foreach (var (name, error) in problems)
                Log.Error($"{name} can't be saved: {error.Message} The game keeps trying.");
            failed();
        }

        _isReported = true;
        return problems;
    }
}
