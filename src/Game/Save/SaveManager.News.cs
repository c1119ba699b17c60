namespace FiveChairs.Game;

// What the player has to know about the files.
public sealed partial class SaveManager
{
    private readonly HashSet<(string Key, int Slot)> _told = [];
    private readonly List<(string Key, int Slot)> _news = [];
    private PopupAlert? _failureAlert;

    // Each thing once, however often the slots are looked at.
    private void Note(string key, int slot = 0)
    {
        if (_told.Add((key, slot)))
            _news.Add((key, slot));
    }

    private void TellNews()
    {
        if (_news.Count == 0 || Scene.Current.Find<ScreenHelper>() is null)
            return;
        var texts = Texts.Current;
        var message = string.Join("\n", _news.Select(news => texts.Get(news.Key, parameters: news.Slot + 1)));
        _news.Clear();
        PopupAlert.Show(new() { Title = texts.Get("Error_Popup_Title"), Message = message });
    }

    // Usually both files fail, for the same reason.
    private void TellOfFailure()
    {
        if (!_failureAlert.IsAlive())
            _failureAlert = Tell("Error_Popup_Title", "Error_SaveFailed");
    }

    // Something that the player asked for and that changes files. When it fails, everything is as it was.
    private static bool TryOrTell(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception error) when (FileFunctions.IsExpected(error))
        {
            Log.Error("The saves can't be changed", error);
            Tell("Error_Popup_Title", "Error_DiskRefuses");
            return false;
        }
    }
}
