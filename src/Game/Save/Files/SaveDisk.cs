namespace FiveChairs.Game;

/// <summary>Where saves lie: a handful of small files, each replaced as a whole.</summary>
public abstract class SaveDisk
{
    private Task _writing = Task.CompletedTask;

    /// <summary>Whether there is a folder yet; the first file makes it.</summary>
    public virtual bool IsThere => true;

    /// <summary>None when the saves lie in memory.</summary>
    public virtual string? Folder => null;

    /// <summary>Whether the saves of this folder are those here.</summary>
    public virtual bool IsSameFolder(string other) => false;

    /// <summary>The file's bytes, or null when there is no such file.</summary>
    public byte[]? Read(string name)
    {
        Finish();
        return Load(name);
    }

    public bool Exists(string name)
    {
        Finish();
        return Has(name);
    }

    /// <summary>The files whose names begin so, in their order.</summary>
    public List<string> Names(string beginning)
    {
        Finish();
        return List(beginning);
    }

    /// <summary>A folder of its own inside of this one.</summary>
    public abstract SaveDisk Below(string name);

    /// <summary>Does the work after all earlier work, without keeping the game waiting.</summary>
    public virtual Task RunLater(Action<SaveDisk> work) =>
        _writing = _writing.ContinueWith(_ => work(this), CancellationToken.None, TaskContinuationOptions.None, TaskScheduler.Default);

    /// <summary>Does the work after all earlier work, and waits for it.</summary>
    public void RunNow(Action<SaveDisk> work) => RunLater(work).GetAwaiter().GetResult();

    /// <summary>Puts new content in the file's place. At every moment the file is whole: the old or the new one.</summary>
    internal abstract void Replace(string name, byte[] bytes);

    internal abstract void Delete(string name);

    /// <summary>Gives a file another name, in place of any file that has it.</summary>
    internal abstract void Rename(string name, string newName);

    /// <summary>Has a file's bytes a second time under another name. False when there is no such file.</summary>
    internal bool Copy(string name, string newName)
    {
        if (Load(name) is not { } bytes)
            return false;
        Replace(newName, bytes);
        return true;
    }

    /// <summary>For work on the disk itself; everyone else asks <see cref="Exists"/>, which waits for that work.</summary>
    internal abstract bool Has(string name);

    internal abstract byte[]? Load(string name);

    /// <summary>As <see cref="Names"/>, for work on the disk itself.</summary>
    internal List<string> List(string beginning) =>
        [.. All().Where(name => name.StartsWith(beginning, StringComparison.Ordinal)).Order(StringComparer.Ordinal)];

    protected abstract IEnumerable<string> All();

    // WaitAny leaves the errors to whoever started the work.
    private void Finish() => Task.WaitAny(_writing);
}
