namespace FiveChairs.Screens;

/// <summary>The bestiary of a party that has fought a lot.</summary>
internal static class BestiarySetups
{
    /// <summary>A page that is half full.</summary>
    [Setup("bestiary")]
    private static void ShowPage() => Open("Ghost", 21);

    /// <summary>One that is complete, of the largest kind of monster.</summary>
    [Setup("bestiary-full")]
    private static void ShowFullPage() => Open("Red Dragon", MonsterManual.TopLimit);

    /// <summary>A monster that was met once.</summary>
    [Setup("bestiary-new")]
    private static void ShowNewPage() => Open("Deno Fevil", 1);

    /// <summary>Somebody has drawn on this one.</summary>
    [Setup("bestiary-owlbear")]
    private static void ShowOwlbear() => Open("Owlbear", 15);

    /// <summary>Any of them, complete: <c>--scene bestiary:Bouncer</c>.</summary>
    [Setup("bestiary:")]
    private static void ShowAny(string monster) => Open(monster, MonsterManual.TopLimit);

    [Setup("bestiary-index")]
    private static void ShowIndex() => Open("", 0);

    /// <summary>In a campaign that was begun again.</summary>
    [Setup("bestiary-again")]
    private static void ShowAgain()
    {
        Open("", 0);
        SaveManager.Campaign?.NewGamePlus = 1;
    }

    /// <summary>Nothing was beaten yet.</summary>
    [Setup("bestiary-empty")]
    private static void ShowEmpty()
    {
        BattleSetups.SeatParty("Place_Forest", level: 1);
        ScreenHelper.Instance.Trigger(PanelStates.Bestiary);
    }

    private static void Open(string monster, int kills)
    {
        BattleSetups.SeatParty("Place_Forest", level: 12);
        foreach (var (i, entry) in MonsterManual.Current!.Entries.Index()) // the game has one
            entry.KillCount = entry.SimpleName == monster ? kills : i % 30;
        GameManager.Instance.AfterFrames(
            () =>
            {
                ScreenHelper.Instance.Trigger(PanelStates.Bestiary);
                ScreenHelper.Instance.GetScreen<MonsterManualScreen>()?.Init(monster);
            },
            1);
    }
}
