namespace FiveChairs.Game;

// What the player has to know about the files.
public sealed partial class SaveManager
{
    private const string SaveFailed = "Error_SaveFailed";

    private readonly HashSet<(string Key, int Slot)> _told = [];
    private readonly List<(string Key, int Slot)> _news = [];

    public override void EachFrame()
    {
        // One dialog at a time, and none before the main menu.
        if (_news.Count > 0 && IScreens.Current is { CanAsk: true })
            ShowNews();
    }

    private void ShowNews()
    {
        var texts = Texts.Current;
        var message = string.Join("\n", _news.Select(news => texts.Get(news.Key, parameters: news.Slot + 1)));
        _news.Clear();
        IDialogs.Current?.Tell(new(texts.Get("Error_Popup_Title"), message));
    }

    // Each thing once, however often it is noticed.
    private void AddNews(string key, int slot = 0)
    {
        if (_told.Add((key, slot)))
            _news.Add((key, slot));
    }

    private void FileWritten(string fileName)
    {
        _told.Remove((SaveFailed, 0)); // the next failure is news again
        SaveFileChanged?.Invoke(fileName);
    }

    /// <summary>For what the player asked for and what changes files. When it fails, everything is as it was.</summary>
    private bool TryOrTell(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Log.Error("The saves can't be changed", error);
            _news.Add(("Error_DiskRefuses", 0));
            return false;
        }
    }
}
