/*
 * Picks what the panel does for the state that the quest is in. Look goes through the cases from
 * top to bottom and the first that fits wins; all but the last leave the panel, and Show fills it
 * for that last one. A delivered quest goes to Finish, which starts ShowReward if the quest
 * returns a reward. Show binds the action button to Travel, BeginTask, Restart or
 * ReChooseFollowUp, and TellStory opens the balloon that Deactivated takes away again.
 */
namespace FiveChairs.Screens;

// What the panel offers in each state of the quest.
public sealed partial class QuestScreen
{
    private void Look(Quest quest)
    {
        var isDone = quest.QuestState == QuestState.Completed;
        if (quest.GoldInHand > 0)
        {
            Leave(); // it is about to be handed over
        }
        else if (quest.HasNewsHere)
        {
            // First the news, unless the table is about to tell them.
            Leave();
            if (ITalk.Current is not { IsStoryAhead: true })
                quest.ShowChatAndUpdateQuestState();
        }
        else if (isDone && quest.IsAtDeliveryPlace)
        {
            Leave();
            // Without an option the quest is completed and delivered before the talk; with one,
            // only the talk begins here.
            if (!quest.HasOption)
                quest.QuestCompleteAndDelivered();
            quest.ShowChatAndUpdateQuestState();
        }
        else if (quest.QuestState == QuestState.Delivered)
        {
            Leave();
            // The chairs come only if there is a table that cannot have five players yet and this
            // quest unlocks them. If a great moment is shown already, nothing starts and the quest
            // stays unfinished for now.
            if (TableState.Current is not { CanHave5Players: false } table || !table.IsQuestPartyUnlockQuest(quest.Name))
                Finish(quest);
            else if (!GreatMoment.IsShown)
                Session.Run(FinishWithChairs(quest));
        }
        else if (!GoesOnAlone(quest))
        {
            Show(quest);
        }
    }

    // They are what this quest was for; the next one begins at once.
    private static IEnumerator<Wait> FinishWithChairs(Quest quest)
    {
        yield return Wait.For(GreatMoment.NewChairs());
        Finish(quest);
    }

    private static void Finish(Quest quest)
    {
        // All three are read before quest.Finish() can move the story on; ShowReward compares the
        // chapter with the one afterwards. The first quest gives 0, so that chapter 1 counts as
        // new.
        var isEnd = quest.Name == Session.CurrentCampaign?.EndQuest;
        var chapter = quest.Name == Session.CurrentCampaign?.InitialQuest ? 0 : StoryProgress.Now?.Chapter; // with it all begins
        var pages = isEnd ? 0 : quest.Chain.Sum(static done => done.Pages);
        if (quest.Finish() is { } reward)
            Session.Run(ShowReward(reward, isEnd, chapter, pages));
    }

    /// <summary>All of it is the party's already.</summary>
    /// <param name="chapter">In which the story was before.</param>
    /// <param name="pages">Of the rule book, that came home with it.</param>
    internal static IEnumerator<Wait> ShowReward(Victory? reward, bool isEnd, int? chapter = null, int pages = 0)
    {
        yield return Wait.NextFrame; // the panel has to be gone
        yield return Wait.Until(static () => !Bag.Current.InventoryFullPopup.IsAlive());
        if (pages > 0)
            yield return Wait.For(GreatMoment.PagesFound(pages));
        if (reward is not null && IVictoryScreen.Current is { } screen)
            yield return Wait.For(screen.ShowAsync(reward));
        // From chapter 2 to 3 the moment is shown. A chapter of null makes the comparison false,
        // so a caller that leaves it out gets none.
        if (!isEnd && StoryProgress.Now is { Chapter: var next } && next > chapter)
            yield return Wait.For(GreatMoment.NewChapter(next));
        if (reward is not null && AdManager.Current is { } ads && ads.BeginsByItself(AdPlacementIds.Quest))
            yield return Wait.For(ads.Show(AdPlacementIds.Quest));
        Journey.Current.PlayMusicFromPlace(forceStart: true);
        if (isEnd)
            Screens.GetScreen(CampaignComplete.PanelName)?.Active = true;
        else
            Session.OpenMenuSoon();
    }

    // Where the party has to do nothing more than be there.
    private bool GoesOnAlone(Quest quest)
    {
        // More than a question: where the answer is yes, the panel has been left and LookAround
        // has run by the time it returns.
        if (!quest.IsUnderWay || quest.Kind.TaskOf(quest) is not null)
            return false;
        Leave();
        quest.Kind.LookAround(quest);
        return true;
    }

    private void Show(Quest quest)
    {
        TellStory(quest);
        _progress.Renew();
        _window?.Title.Text = quest.QuestName;
        _window?.Activated(); // the ribbon fits the title
        _typeIcon?.Show(quest.TypeIcon, isMoving: true);
        // The order counts: a started quest with a task here must come before the plain way there,
        // and the last case takes what is left, such as a failed quest at its own place without a
        // new choice. A task that leads nowhere gives no action, which hides the button.
        var (text, action, caption) = quest.QuestState switch
        {
            QuestState.Started when quest.IsAtDestination && quest.Kind.TaskOf(quest) is { } task =>
                (TextOf(quest, task), task.Leads is null ? "" : nameof(BeginTask), task.Button),
            QuestState.Started => WayTo(quest.WherePlaceName),
            QuestState.Completed => WayTo(quest.DeliveryPlaceName),
            QuestState.Failed when quest.CanChooseAgain => (Restarting, nameof(ReChooseFollowUp), "Quest_Continue_Button"),
            QuestState.Failed when !quest.IsAtDestination && !quest.IsAtDeliveryPlace => (Restarting, nameof(Travel), "Quest_Travel_Button"),
            _ => (Restarting, nameof(Restart), "Quest_Continue_Button"),
        };
        _descriptionLabel?.Text = quest.Kind.NoteOf(quest) is { } note ? $"{text}\n{note}" : text;
        _acceptButton?.Active = action.Length > 0;
        if (action.Length > 0)
        {
            _acceptButton?.SetClickDelegate(action, this);
            _acceptButton?.Text = Texts.Current.Get(caption);
        }

        _abandonButton?.Active = CanBeAbandoned(quest);
        ControllerSelector.Instance.WaitingReset = true;
        // Going from 5 left to 3 gives a pulse. Another quest, or the first look, gives none. The
        // last values may be replaced only after this comparison.
        if (_lastSeen.Quest == quest.Name && _lastSeen.Left != quest.RemainingObjectives)
            _descriptionLabel?.Object.PunchScale(new(0.08f), 0.4f);
        _lastSeen = (quest.Name, quest.RemainingObjectives);
    }

    private static string Restarting => Texts.Current.Get("Quest_Description_Restart");

    private static (string Text, string Action, string Caption) WayTo(string place)
    {
        // Not only text comes from here: Journey is told of the place as well.
        Journey.Current.HearOf(place);
        var name = Marked(Texts.Current.Get(place, "Places").Replace(' ', '\u00A0')); // stays on one line
        var text = Texts.Current.Get("Quest_Description_Deliver_Details").Replace("[place]", name, StringComparison.Ordinal);
        return (text, nameof(Travel), "Quest_Travel_Button");
    }

    internal static string TextOf(Quest quest, QuestTask task)
    {
        // The task's own word goes before that of the quest, and fills whichever of [item] and
        // [monster] the text has.
        var what = Marked(task.What ?? quest.WhatTranslated);
        return Texts.Current.Get(task.TextKey).Replace("[X]", Marked($"{quest.RemainingObjectives}"), StringComparison.Ordinal)
            .Replace("[item]", what, StringComparison.Ordinal).Replace("[monster]", what, StringComparison.Ordinal);
    }

    // Nobody could come back to where such a quest was offered, and the first one has to be done.
    private static bool CanBeAbandoned(Quest quest) => quest.Name != Session.CurrentCampaign?.InitialQuest
        && (quest.PreviousQuest is not null || GameLibrary.Instance.GetPlace(quest.OriginPlaceName, returnDefaultIfNull: false) is not { ShowOnMap: false });

    private void TellStory(Quest quest)
    {
        if (quest.Story is not { Length: > 0 })
            return;
        var options = new ChatBalloon.Options { GetText = () => quest.Story ?? "" };
        if (quest.StorySpeaker is { Length: > 0 } speaker && NPCScreen.Instance is { } guests)
        {
            // Has to come before LastShown is read, which is to be this guest.
            var target = guests.ShowNpc(isLeft: true, speaker, !speaker.Contains("npc", StringComparison.Ordinal));
            guests.Get<Panel>().Depth = ScreenList.ScreenDepth + 1; // in the light, in front of the shade
            options = options with { Target = target, Speaker = guests.LastShown };
        }
        else
        {
            options = ChatManager.FromMaster(options);
        }

        NPCScreen.Instance?.KeepOnly(options.Speaker);
        // Kept so that Deactivated can destroy it and send the guests away.
        _chatBalloon = ChatBalloon.Create(options);
    }
}
