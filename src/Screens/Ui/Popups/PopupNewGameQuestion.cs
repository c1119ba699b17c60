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
        var lines = GreatQuests.Select((quest, i) =>
        {
            var sign = completed.Contains(quest) ? "[icon_symbol_tick]" : $"[icon_symbol_x] ({WayTo(quest, completed)})";
            return Texts.Current.Get($"GamePlus_Upgrade_Message_New_List{i + 1}", parameters: sign);
        });
        yield return Paragraph(Texts.Current.Get("GamePlus_Upgrade_Message_New_Part2"), width, Skin.HeadingText);
        yield return Paragraph(string.Join('\n', lines), width);
    }

    /// <summary>Where whoever wants to finish it first goes on: an adventure's next quest, or the one fight.</summary>
    private static string WayTo(string great, List<string> completed)
    {
        var isAdventure = great[0] == 'E' && char.IsDigit(great[1]); // then its quests begin alike
        var quests = GameLibrary.Instance.GetAllQuests().FindAll(quest => quest.OriginPlaceName.Length > 0 && LeadsThere(quest));
        var next = quests.Find(quest => !completed.Contains(quest.Name)) ?? quests[^1];
        return Texts.Current.Get(next.OriginPlaceName, "Places").Replace(' ', '\u00A0'); // stays on one line

        bool LeadsThere(Quest quest) => quest.Name == great
            || (isAdventure && quest.IsCampaignQuest && quest.Name.StartsWith(great[..2], StringComparison.Ordinal));
    }
}
