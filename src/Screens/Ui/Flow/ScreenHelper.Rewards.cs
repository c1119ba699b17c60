/*
 * Shows what the party got, in popups that come one after the other. The chain methods turn each
 * reward into an action that fills in a popup's options, and put it into one shared queue. A
 * single coroutine empties that queue, waiting for each answer before the next popup. Single items
 * and the test setup with many rewards skip the queue and show their popup directly.
 */
namespace FiveChairs.Screens;

public sealed partial class ScreenHelper
{
    private readonly Queue<Action<Popup.BundleOptions>> _bundlePopupQueue = [];
    private bool _showsBundlePopups;

    /// <summary>Shows one item that the party got.</summary>
    public void ShowItemPopupSingle(Item item, int amount) => PopupChestItem.Show(new()
    {
        Title = item.ItemName(1),
        ItemList = [(item, amount)],
        OkButtonText = Texts.Current.Get("Alert_Ok"),
        CancelButton = false,
    });

    /// <summary>Shows items one after the other, after those that wait already.</summary>
    public void ShowItemPopupChain(IEnumerable<KeyValuePair<Item, int>> items) =>
        ShowPopupChain(items.Select(static entry => (Action<Popup.BundleOptions>)(options =>
        {
            options.ItemList = [(entry.Key, entry.Value)];
            // Without a notice the general message stays.
            if (Bag.Current.NoticeOfStash([entry.Key]) is { Length: > 0 } notice)
                options.Message = notice;
        })));

    /// <summary>The same for furniture; of each piece there is one, whatever its count.</summary>
    public void ShowGoodiePopupChain(IEnumerable<KeyValuePair<Goodie, int>> goodies) =>
        ShowPopupChain(goodies.Select(static entry => (Action<Popup.BundleOptions>)(options =>
        {
            // The entry's count is dropped: a piece with count 3 still gets one popup.
            options.FurnitureList = [entry.Key];
            options.Title = Texts.Current.Get("Mall_Furniture_Button");
            options.Message = Texts.Current.Get("Reward_Popup_Furniture");
        })));

    /// <summary>The same for gold and diamonds.</summary>
    public void ShowMoneyPopup(string title, string money) =>
        ShowPopupChain([options => (options.Title, options.Message) = (title, $"{options.Message}\n{money}")]);

    private void ShowPopupChain(IEnumerable<Action<Popup.BundleOptions>> contents)
    {
        foreach (var content in contents)
            _bundlePopupQueue.Enqueue(content);
        // A running coroutine finds the new entries by itself; a second one would lay its popups
        // over the first's.
        if (!_showsBundlePopups)
            Run(ShowBundlePopUps());
    }

    private IEnumerator<Wait> ShowBundlePopUps()
    {
        _showsBundlePopups = true;
        while (_bundlePopupQueue.TryDequeue(out var fill))
        {
            // Counted after the dequeue: of three rewards, the first two see 2 and 1 left and
            // offer Next and Skip, the third sees 0 and offers only Ok.
            var isLast = _bundlePopupQueue.Count == 0;
            var options = new Popup.BundleOptions
            {
                Title = Texts.Current.Get("Mall_Items_Button"),
                Message = Texts.Current.Get("Gacha_Chest_PopupText"),
                OkButtonText = Texts.Current.Get(isLast ? "Alert_Ok" : "Gacha_chest_Next"),
                CancelButton = !isLast,
                CancelButtonText = Texts.Current.Get("Gacha_Chest_Skip"),
            };
            // Runs after the defaults are set, since a reward may replace them or, like money, add
            // a line to the message.
            fill(options);
            var popup = PopupChestItem.Show(options);
            yield return Wait.For(popup.Result);
            // A refusal drops all that still waits, also what other calls have added meanwhile.
            if (!popup.Result.Data)
                _bundlePopupQueue.Clear();
        }

        _showsBundlePopups = false;
    }

    [Setup("rewards-many")]
    private static void ShowManyRewards() => PopupChestItem.Show(new()
    {
        Title = Texts.Current.Get("Mall_Items_Button"),
        Message = Texts.Current.Get("Gacha_Chest_PopupText"),
        ItemList = [.. GameLibrary.Instance.Items.Take(9).Select(static item => (item, 2))],
        Buffs = [.. GameLibrary.Instance.GlobalBuffs.Take(1)],
        CancelButton = false,
    });

    [Setup("rewards")]
    private static void ShowRewards()
    {
        var library = GameLibrary.Instance;
        // Both calls feed the same queue, so the furniture comes before the two items.
        Instance.ShowGoodiePopupChain(library.Goodies.Where(static piece => !piece.IsPlaceholder).Take(1).ToDictionary(static piece => piece, static _ => 1));
        Instance.ShowItemPopupChain(library.Items.Take(2).ToDictionary(static item => item, static _ => 3));
    }
}
