namespace FiveChairs.Screens;

/// <summary>Asks whether a finished campaign begins again, and lists which of the great quests were completed in it.</summary>
public sealed class PopupNewGameQuestion : PopupQuestion
{
    private static readonly string[] GreatQuests = ["C6MQ01_Battle_FollowUp2", "E1C7MQ01_Follow", "EndGameQ09_Fight", "E2C9MQ09", "E3C3MQ01"];

    private readonly NewGameQuestionOptions _options;

    private PopupNewGameQuestion(NewGameQuestionOptions options)
        : base(options) => _options = options;

    public static PopupNewGameQuestion Show(NewGameQuestionOptions options) =>
        Open(new PopupNewGameQuestion(options), "Panel-NewGameQuestion");

    protected override IEnumerable<Widget> ExtraRows(float width)
    {
        var completed = SaveManager.Instance.GetCampaignSave(_options.SelectedSave)?.CompletedQuests ?? [];
        var lines = GreatQuests.Select((quest, i) => Texts.Current.Get(
            $"GamePlus_Upgrade_Message_New_List{i + 1}", parameters: completed.Contains(quest) ? "[icon_symbol_tick]" : "[icon_symbol_x]"));
        yield return Paragraph(Texts.Current.Get("GamePlus_Upgrade_Message_New_Part2"), width, Skin.HeadingText);
        yield return Paragraph(string.Join('\n', lines), width);
    }
}
