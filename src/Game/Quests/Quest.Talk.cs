namespace FiveChairs.Game;

// What is said at the table for a quest, and what follows when it was said.
public sealed partial class Quest : IChatOwner
{
    private const string FakeOption = "[fakeoption]";

    private List<Chat> _saying = [];

    /// <summary>The party has to answer before the quest can end.</summary>
    public bool HasOption => Texts.Current.Has($"{Name}_Option", Sheet);

    /// <summary>Its last words were said.</summary>
    public bool EndChatShown { get; private set; }

    /// <summary>What the game master tells of it now, or whoever tells it.</summary>
    public string Story => HasFailedByRunning ? Texts.Current.Get("Quest_Ran", Texts.DefaultSheet)
        : StoryKey is { } key ? Texts.Current.Get(key, Sheet)
        : "";

    /// <summary>The picture of whoever tells the story; empty for the game master.</summary>
    public string StorySpeaker => !HasFailedByRunning && StoryKey is { } key ? Chat.Note(key, Sheet, SpecialChatCode.Sprite) : "";

    /// <summary>How the game master sums it up: in a line of his own where somebody else has the last word. Empty when there is none.</summary>
    public string MastersEnd
    {
        get
        {
            if (Array.Find([$"{Name}_Recap", $"{Name}_End"], key => Texts.Current.Has(key, Sheet)) is not { } key
                || Chat.Note(key, Sheet, SpecialChatCode.Sprite).Length > 0)
                return "";
            return Texts.Current.Get(key, Sheet);
        }
    }

    private bool HasFailedByRunning => HasRun && QuestState == QuestState.Failed;

    private string? StoryKey => (QuestState switch
    {
        QuestState.Delivered => [$"{Name}_End"],
        QuestState.Completed => [$"{Name}_Middle", $"{Name}_Initial"],
        QuestState.Started => HalfwayOver ? [$"{Name}_Halfway", $"{Name}_Initial"] : [$"{Name}_Initial"],
        _ => new[] { $"{Name}_Failed" },
    }).FirstOrDefault(key => Texts.Current.Has(key, Sheet));

    /// <summary>Gold that the quest has had already, and that the player is still to hand over: until then it is seen in the purse.</summary>
    public int GoldInHand { get; private set; }

    private Routine? _payment;

    /// <summary>From the question until it was handed over.</summary>
    public bool IsPaying => _payment is { IsDone: false };

    /// <summary>How much more gold the party needs to bring, after it has paid for its way.</summary>
    /// <param name="fare">The usual one from here when null.</param>
    public int MissingGold(int? fare = null)
    {
        var price = Kind.PriceOf(this);
        return price > 0 ? Math.Max(0, price + (fare ?? WayThere) - (SaveManager.Shared?.Gold ?? 0)) : 0;
    }

    /// <summary>A line below what tells of its price; empty when the party can pay.</summary>
    public string MissingNote()
    {
        var missing = MissingGold();
        var key = WayThere > 0 ? "Quest_MissingAfterJourney" : "Shop_Missing";
        return missing > 0 ? $"\n[8D2A3B]{Texts.Current.Get(key, parameters: Helper.NumberToHuman(missing))}[-]" : "";
    }

    private int WayThere => IsAtDestination ? 0 : new Trip(RouteFinder.FindOptimalPath(Journey.Current.Place, WherePlaceName)).Price;

    /// <summary>The player hands over what was paid. Whoever gets it says something for it, without being asked.</summary>
    internal void HandOverSoon()
    {
        GoldInHand = Kind.PriceOf(this);
        _payment = Run(Tell());

        IEnumerator<Wait> Tell()
        {
            yield return Wait.Until(static () => IsTableSeen() && ITalk.Current is not { IsAnybodyTalking: true });
            IScreens.Current?.Trigger(PanelStates.Background); // the menu would lie under the answer
            if (ITalk.Current is { } talk)
            {
                yield return Wait.For(talk.Choose(
                    () => [Texts.Current.Get("Quest_Bribe_Pay", Texts.DefaultSheet, Helper.NumberToHuman(GoldInHand))],
                    WhatFor()));
            }

            GoldInHand = 0;
            if (ITable.Current is { } table)
                yield return Wait.For(table.HandOver(Kind.PriceOf(this)));
            else
                yield return Wait.Seconds(GameManager.MenuDelaySeconds);
            yield return Wait.Until(IsTableSeen);
            if (QuestAlert)
                IScreens.Current?.Trigger(PanelStates.QuestMenu);
        }

        Chat WhatFor()
        {
            // Whoever asks for the gold, else whoever tells the quest's story.
            var line = Script.Line(Texts.Current.Has($"{Name}_Due", Sheet) ? $"{Name}_Due" : $"{Name}_Initial", Sheet);
            if (line.NPCSprite.Length > 0)
                line.Speaker = Speaker.NPCLeft;
            return line;
        }

        static bool IsTableSeen() => !ITable.IsPlaceChanging && IScreens.Current is null or { ShowsTable: true, IsAsking: false };
    }

    /// <summary>Has the table talk about how the quest stands; afterwards it goes on by itself.</summary>
    public void ShowChatAndUpdateQuestState()
    {
        switch (QuestState)
        {
            case QuestState.Started when !AllowQuestProceed:
                if (PreviousQuest is not null)
                    Run(GoOnAfterTalk());
                break;
            case QuestState.Started when !InitialChatOver:
                // Whoever has come back to where it went wrong stays there, and so does whoever has travelled on since the game was left.
                if (!_wasLeft && (!_isRetry || !IsAtDestination || Kind.IsInDungeon))
                    Kind.GoToBeginning(this);
                Say("Initial", isKnown: _isRetry);
                break;
            case QuestState.Started when IsHalfway:
                Say("Halfway");
                break;
            case QuestState.Completed:
                Say("Middle");
                break;
            case QuestState.Delivered:
                EndChatShown = true;
                Say("End");
                break;
            case QuestState.Failed when !HasRun && !Kind.IsMadeGood(this):
                Say("Failed");
                break;
            default:
                Run(ChatEnded());
                break;
        }
    }

    // The table still talks about the quest before: the next scene of the story follows by itself.
    private IEnumerator<Wait> GoOnAfterTalk()
    {
        yield return Wait.Until(() => AllowQuestProceed || !IsCurrent);
        if (IsCurrent && QuestState == QuestState.Started && !InitialChatOver && !GameManager.Instance.IsInCutScene)
            ShowChatAndUpdateQuestState();
    }

    /// <summary>Somebody has finished a line, and may have led the party elsewhere: not twice, when the game was left meanwhile.</summary>
    public void ChatUpdated(int left)
    {
        if (!IsCurrent || (_wasLeft && !IsAtDestination) || left > _saying.Count)
            return;
        if (_saying[^left].Teleport is { Length: > 0 } place && GameLibrary.Instance.PlaceIsValid(place))
            Journey.Current.ChangePlace(place);
    }

    /// <summary>Everything was said: the party answers, fights at once, or looks at what there is to do.</summary>
    public IEnumerator<Wait> ChatEnded()
    {
        if (!IsCurrent)
            yield break;
        var wasExplained = InitialChatOver || QuestState != QuestState.Started; // whoever has done it unheard needn't do it again
        if (IsHalfway)
        {
            HalfwayOver = true;
            Kind.ComesByItself(this);
        }

        (QuestAlert, InitialChatOver) = (false, true);
        if (QuestState == QuestState.Completed && AskForAnswer())
            yield break;

        var isDone = QuestState == QuestState.Completed && TableState.Current is { IsInBattleMode: true } && CantWinFight;
        if (isDone)
            MonsterManager.Current.Reset();
        isDone |= QuestState == QuestState.Completed && Kind.EndsWithTalk(this);
        if (isDone)
            QuestCompleteAndDelivered();
        if (!wasExplained && ForceBattleAfterInitialChat && BattleNames.Count > 0)
        {
            Run(QuestBattle(WherePlaceName));
            yield break;
        }

        CheckCount(); // whoever has it all in the bag is sent nowhere
        IScreens.Current?.Trigger(PanelStates.QuestMenu);
    }

    /// <summary>The lines of a script. Without a text for the script itself there are none.</summary>
    private List<Chat> Lines(string script)
    {
        var header = $"{Name}_{script}";
        if (!Texts.Current.Has(header, Sheet))
            return [];
        var lines = Script.Read(header, Sheet);
        foreach (var more in AdditionalDialogues)
        {
            if (more.LocalizationKey.StartsWith(header + "_", StringComparison.Ordinal) && more.UseAdditionalDialogue)
                more.AddAdditionalDialogue(lines, Sheet);
        }

        return lines;
    }

    // Whoever tries again has read it: only what the table does happens. The other lines would answer what nobody asked.
    private static List<Chat> InShort(List<Chat> lines, Chat? said = null) =>
        lines.FindAll(line => line == said || line.Teleport.Length > 0 || Chat.IsSign(line.Sign));

    private void Say(string script, bool isKnown = false)
    {
        _saying = isKnown ? InShort(Lines(script)) : Lines(script);
        if (_saying.Count > 0 && ITalk.Current is { } table)
            table.AddChat(_saying, this);
        else
            Run(ChatEnded());
    }

    private bool AskForAnswer()
    {
        if (!HasOption)
            return false;
        var answers = 0;
        while (Texts.Current.Has($"{Name}_Option_{answers + 1}", Sheet))
            answers++;
        if (answers == 0)
            return false;
        var isFake = Texts.Current.Neutral($"{Name}_Option", Sheet).Contains(FakeOption, StringComparison.Ordinal);
        ITalk.Current?.AskForQuest(
            () => [.. Enumerable.Range(1, answers).Select(answer => Texts.Current.Get($"{Name}_Option_{answer}", Sheet))],
            isFake,
            _saying);
        return true;
    }
}
