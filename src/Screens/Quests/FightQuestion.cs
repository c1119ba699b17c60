namespace FiveChairs.Screens;

/// <summary>Nobody stumbles worn out, or without his friends, into a fight that begins by itself, wherever he sets out for it.</summary>
public static class FightQuestion
{
    /// <summary>Goes at once where everybody stands and nobody needs a rest.</summary>
    /// <param name="goKey">What the button said that was pressed.</param>
    public static void Before(Quest quest, string goKey, Action go, Action? stay = null)
    {
        if (quest.HasFightAhead || quest.FightWaits)
            AskAboutFallen(goKey, () => AskToRest(quest, goKey, go, stay), stay);
        else
            AskToRest(quest, goKey, go, stay);
    }

    /// <summary>Nobody is left on the floor by mistake.</summary>
    public static void AskAboutFallen(string goKey, Action go, Action? stay = null)
    {
        var fallen = Revival.OfTheDead;
        if (fallen.Count == 0)
        {
            go();
            return;
        }

        var toll = fallen[0].Ways[0];
        List<Popup.Way> ways = [new(Texts.Current.Get(goKey), ButtonLook.Blue, () =>
        {
            fallen.ForEach(static way => way.Member.IsLeftBehind = true);
            go();
        })];
        if (toll != Toll.Experience)
            ways.Insert(0, MasterManager.HelpUp(fallen[0], toll, then: () => AskAboutFallen(goKey, go, stay)));
        PopupWays.Show(new()
        {
            Title = Texts.Current.Get("Resurrect_Title"),
            Message = Texts.Current.Get("Quest_Fallen", Texts.DefaultSheet, Helper.Listed(fallen.Select(static way => way.Member.CharacterName(1)))),
            Ways = ways,
            Focused = toll < (PartyCare.IsEverybodyNeeded ? Toll.Experience : Toll.Thing) ? 0 : ways.Count - 1,
            Answered = isAgreed => (isAgreed ? null : stay)?.Invoke(),
        });
    }

    // "Not now" has the focus.
    private static void AskToRest(Quest quest, string goKey, Action go, Action? stay)
    {
        if (!quest.NeedsRest)
        {
            go();
            return;
        }

        PopupQuestion.Show(new()
        {
            Title = quest.QuestName,
            Message = WarningOf(quest),
            OkButtonText = Texts.Current.Get(goKey),
            CancelButtonText = Texts.Current.Get("GameOver_NotNow_Button"),
            IsCareful = true,
            IsOnlyWay = PartyCare.Bed is null,
            Answered = isAgreed => (isAgreed ? go : stay)?.Invoke(),
        });
    }

    /// <summary>When the fight begins, what to do before, and what to expect.</summary>
    public static string WarningOf(Quest quest)
    {
        var texts = Texts.Current;
        var warning = !quest.IsAtDestination ? quest.FightAhead
            : texts.Get(quest.BattleNames.Select(GameLibrary.Instance.FindMonster).OfType<Character>().Any(BattleManager.IsBoss) ? "Quest_Battle_BossAtOnce" : "Quest_Battle_AtOnce");
        if (quest.NeedsRest)
            warning = texts.Language.Sentences(warning, texts.Get("Map_RestFirst"));
        return quest.Danger is { } danger ? $"{warning}\n{BattleProspect.WordsFor(danger)}" : warning;
    }
}
