namespace FiveChairs.Screens;

/// <summary>Nobody stumbles worn out, or without his friends, into a fight that begins by itself, wherever he sets out for it.</summary>
public static class FightQuestion
{
    /// <summary>Goes at once where everybody stands and nobody needs a rest.</summary>
    /// <param name="goKey">What the button said that was pressed.</param>
    public static void Before(Quest quest, string goKey, Action go, Action? stay = null)
    {
        var fallen = HelpUp.Fallen;
        if (fallen.Count == 0 || !(quest.HasFightAhead || quest.FightWaits))
        {
            AskToRest(quest, goKey, go, stay);
            return;
        }

        var help = new HelpUp(fallen);
        List<Popup.Way> ways = [new(Texts.Current.Get(goKey), ButtonLook.Blue, () => AskToRest(quest, goKey, go, stay))];
        if (help.IsPossible)
        {
            ways.Insert(0, new(help.Caption, ButtonLook.Green, () =>
            {
                help.Give();
                Before(quest, goKey, go, stay); // it may not have been enough for all
            }));
        }

        PopupWays.Show(new() { Title = Texts.Current.Get("Resurrect_Title"), Message = HelpUp.Question(fallen), Ways = ways, Focused = help.IsFree ? 0 : ways.Count - 1 });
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
        var warning = !quest.IsAtDestination ? texts.Language.Sentences(quest.FightAhead, texts.Get("Map_RestFirst"))
            : texts.Get(quest.BattleNames.Select(GameLibrary.Instance.FindMonster).OfType<Character>().Any(BattleManager.IsBoss) ? "Quest_Battle_BossAtOnce" : "Quest_Battle_AtOnce");
        return quest.Danger is { } danger ? $"{warning}\n{BattleProspect.WordsFor(danger)}" : warning;
    }
}
