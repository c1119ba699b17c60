namespace FiveChairs.Screens;

/// <summary>Nobody stumbles worn out into a fight that begins by itself, wherever he sets out for it: "not now" has the focus.</summary>
public static class FightQuestion
{
    /// <summary>Goes at once where nobody needs a rest.</summary>
    /// <param name="goKey">What the button said that was pressed.</param>
    public static void Before(Quest quest, string goKey, Action go, Action? stay = null)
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
            Answered = isAgreed => (isAgreed ? go : stay)?.Invoke(),
        });
    }

    /// <summary>When the fight begins, what to do before, and what to expect.</summary>
    public static string WarningOf(Quest quest)
    {
        var texts = Texts.Current;
        var warning = !quest.IsAtDestination ? texts.Language.Sentences(quest.FightAhead, texts.Get("Map_RestFirst"))
            : texts.Get(quest.BattleNames.Select(GameLibrary.Instance.FindMonster).OfType<Character>().Any(BattleManager.IsBoss) ? "Quest_Battle_BossAtOnce" : "Quest_Battle_AtOnce");
        return quest.Danger is { } danger ? $"{warning}\n{BattleProspect.WordsFor(danger)}" : warning;
    }
}
