namespace FiveChairs.Screens;

/// <summary>A party with some of everything, for looking at the screens of things.</summary>
public static class BagSetups
{
    private static readonly (string Name, int Count)[] Packed =
    [
        ("Star Wand", 1), ("Stop Sign_1", 1), ("Loaded Die", 1), ("Quiet Boots", 1), ("Copper Ring_1", 1), ("Travel Lute", 1),
        ("Healing Broth", 12), ("Bottled Moonlight", 4), ("Bread Roll", 3), ("Carrot", 9), ("Pepper Bomb", 2), ("Fortune Cookie", 5),
        ("Boar Bristle", 7), ("First Verse of Enchantment", 3), ("Goblin Thread", 2), ("Greatsword", 1),
    ];

    /// <summary>Begins a campaign, fills the bag, and opens a screen.</summary>
    public static void Show(PanelStates screen, Action? then = null)
    {
        var session = GameManager.Instance;
        session.CreateNewGame(0);
        session.DelayedAction(
            () =>
            {
                Fill();
                ScreenHelper.Instance.Trigger(screen);
                then?.Invoke();
            },
            1.5f);
    }

    public static void Fill()
    {
        var library = GameLibrary.Instance;
        SaveManager.Instance.SharedSave.Gold = 1240;
        foreach (var (name, count) in Packed)
        {
            if (library.FindItem(name) is { } item)
                Bag.Current.AddItemToInventory(item, count);
        }

        foreach (var item in library.Items.Where(static item => item.ItemLevel is > 3 and < 9))
            Bag.Current.AddItemToStash(item, 1 + (item.BasePrice % 3));
        if (library.FindItem("Loaded Die") is { } seen)
            StatsCenter.PartyGainedNewItem(seen, 1);
        MasterManager.Instance?.LastSelectedChair = Helper.GetNextPlayer(-1, isNext: true);
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 12;
            foreach (var name in (string[])["Practice Wand", "Pot Lid", "Bathrobe", "Reading Glasses", "Copper Ring"])
            {
                if (library.FindItem(name) is { } worn)
                    member.Equipment.EquipItem(worn, -1, load: false, fromInventory: false);
            }
        }
    }

    /// <summary>A stash of 400 kinds that scrolls up and down, to measure it.</summary>
    [Setup("stash-crowd")]
    private static void ShowCrowd()
    {
        const int kinds = 400;
        var session = GameManager.Instance;
        session.CreateNewGame(0);
        session.DelayedAction(
            () =>
            {
                Fill();
                for (var level = 50; Bag.Current.ItemStash.Count < kinds; level++)
                {
                    foreach (var item in GameLibrary.Instance.Items.Take(kinds - Bag.Current.ItemStash.Count))
                    {
                        var other = item.Copy();
                        other.ItemLevel = level;
                        Bag.Current.AddItemToStash(other, 2);
                    }
                }

                var watch = System.Diagnostics.Stopwatch.StartNew();
                ScreenHelper.Instance.Trigger(PanelStates.Stash);
                Log.Info($"{kinds} kinds opened in {watch.ElapsedMilliseconds} ms");
                if (ScreenHelper.Instance.GetScreen("Panel-NewShop")?.FindBelow<ScrollView>() is { } view)
                    Scene.Current.Tweens.Start(view, 4, share => view.Share = new(0, share), realTime: true).PingPong = true;
            },
            1.5f);
    }
}
