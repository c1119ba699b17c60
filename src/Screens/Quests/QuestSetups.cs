/*
 * Brings the game into chosen moments of quests and encounters, each under the name in its Setup
 * attribute; where that ends in a colon, the rest names the quest, choice or encounter. Most go
 * through Begin, which starts a new game and runs the given steps after a delay. Show makes a copy
 * of a quest the current one, as already started, and opens its panel. ShowConsequence and
 * ShowEncounter have the party seated by BattleSetups instead, at a level that fits the foe or the
 * encounter.
 */
namespace FiveChairs.Screens;

/// <summary>Pictures of quests on the way.</summary>
internal static class QuestSetups
{
    private static GameManager Session => GameManager.Instance;

    [Setup("quest-board")]
    private static void ShowBoard() => Begin(static () =>
    {
        QuestBook.Current.AddQuestCompleted("C1MQ01_Slay");
        // While the first quest does not count as completed, QuestCreateScreen.Activated would
        // take it at once instead of showing the board.
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
    });

    /// <summary>Where any quest is on offer, such as "board:C2MQ06_Battle".</summary>
    [Setup("board:")]
    private static void ShowBoard(string name) => Begin(() =>
    {
        var quest = Find(name);
        // The board is filled when the menu opens, so the completed prerequisites and the place
        // have to be set before that.
        quest.PreRequisites.ForEach(QuestBook.Current.AddQuestCompleted);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        Journey.Current.ChangePlace(quest.OriginPlaceName);
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
    });

    /// <summary>Somebody else tells the story.</summary>
    [Setup("quest-panel")]
    private static void ShowPanel() => Begin(static () => Show("C5SQ01_Slay", "Place_MountainsOfAccent"));

    /// <summary>Any quest on the way, such as "quest:C1SQ04_Bribe".</summary>
    [Setup("quest:")]
    private static void ShowQuest(string name) => Begin(() => Show(name, "Place_SpawnPointVillage"));

    /// <summary>There, with something to fight.</summary>
    [Setup("quest-collect")]
    private static void ShowCollect() => Begin(static () => Show("C1MQ03_Collect", "Place_Farm"));

    /// <summary>Something is to be made, and the parts are still missing.</summary>
    [Setup("quest-craft")]
    private static void ShowCraft() => Begin(static () =>
    {
        // Has to come before Show, which opens the panel at once.
        Journey.Current.AddRecipeUnlocked("Party Platter");
        Show("C5SQ04_Craft", "Place_BigTown");
    });

    /// <summary>Several fights wait elsewhere.</summary>
    [Setup("quest-waves")]
    private static void ShowWaves() => Begin(static () => Show("C4MQ03_Waves", "Place_AirDocks"));

    /// <summary>The first of them begins.</summary>
    [Setup("quest-waves-begin")]
    private static void ShowFirstWave() => Begin(static () => Show("C4MQ03_Waves", "Place_FlyingIsland"));

    /// <summary>Somebody wants nothing but gold, such as "pay:C3MQ02_Bribe".</summary>
    [Setup("pay:")]
    private static void ShowPayment(string name) => Begin(() =>
    {
        var quest = Find(name);
        // The purse gets the quest's HowMany before the panel opens and looks at what can be done.
        Purse.Current.GainGold(quest.HowMany);
        Show(name, quest.WherePlaceName);
    });

    [Setup("quest-reward")]
    private static void ShowReward() => Begin(static () =>
    {
        // A copy, as its state is changed below. Look finds it delivered and, unless gold or news
        // come first, goes on to the finish.
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("C1SQ03_Escort")?.Copy();
        QuestBook.Current.CurrentQuest?.QuestState = QuestState.Delivered;
        QuestBook.Current.CurrentQuest?.QuestAlert = false;
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
    });

    /// <summary>The trolls at the bridge want to know which rule the party believes.</summary>
    [Setup("quest-choice")]
    private static void ShowChoice() => ShowChoice("C1MQ10_Slay");

    /// <summary>Any question of a quest, such as "choice:C4MQ05_Travel".</summary>
    [Setup("choice:")]
    private static void ShowChoice(string name) => Begin(() =>
    {
        var quest = Find(name).Copy();
        Journey.Current.ChangePlace(quest.WherePlaceName);
        QuestBook.Current.CurrentQuest = quest;
        QuestBook.Current.CurrentQuest?.QuestState = QuestState.Completed;
        QuestBook.Current.CurrentQuest?.ShowChatAndUpdateQuestState();
        // Leafs through the talk, so that the question at its end is reached without a click.
        Session.Run(ReadAll());
    });

    /// <summary>The fight that changes after a choice, such as "because:C5MQ07_Page".</summary>
    [Setup("because:")]
    private static void ShowConsequence(string chosen)
    {
        // The first quest with a consequence for this choice is used. It is copied, as its state
        // changes below, and an unknown choice throws before anything is set up.
        var quest = GameLibrary.Instance.GetAllQuests().Find(quest => quest.Consequences.Exists(met => met.Chosen == chosen))?.Copy()
            ?? throw new ArgumentException($"No fight changes after \"{chosen}\"; see content/quests");
        var boss = quest.Consequences.Find(met => met.Chosen == chosen)?.Boss ?? "";
        // The party gets the level of the changed boss, or 1 if the library does not find one.
        BattleSetups.SeatParty(quest.WherePlaceName, GameLibrary.Instance.FindMonster(boss)?.Level ?? 1);
        // The choice has to count as completed before MeetConsequences is asked about it in Fight.
        SaveManager.Instance.CampaignSave?.CompletedQuests.Add(chosen);
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Started, true); // before anybody follows it, so that nobody talks
        QuestBook.Current.CurrentQuest = quest;
        var formation = MonsterManager.Current;
        // The wave with the boss in it goes first, then the quest's own fight, and if both give no
        // names, the boss stands alone.
        var foes = quest.Waves.Find(wave => wave.Monsters.Contains(boss))?.Monsters ?? quest.BattleNames;
        foreach (var monster in (foes.Count > 0 ? foes : [boss]).Select(GameLibrary.Instance.GetMonster).OfType<Character>())
            formation.AddMonster(monster);
        // Once for the whole group, after the last monster has joined.
        formation.UpdateAllPositions(sort: true);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Session.Run(Fight());

        IEnumerator<Wait> Fight()
        {
            if (BattleManager.Instance is not { } battle)
                yield break;
            // The consequences are met and talked about before the battle runs; the other way
            // round, the fight would begin without them.
            yield return Wait.For(battle.ShowBattleChat(quest.MeetConsequences()));
            yield return battle.Run(battle.BattleMode(isQuestBattle: true, 0));
        }
    }

    /// <summary>Takes a quest where it is offered; the talk begins.</summary>
    [Setup("quest-talk")]
    private static void ShowTalk() => ShowTalk("C1MQ02_Slay");

    /// <summary>Any quest's first words, such as "talk:C2SQ06_Battle".</summary>
    [Setup("talk:")]
    private static void ShowTalk(string name) => Begin(() => QuestBook.Current.TakeQuest(Find(name)));

    /// <summary>What happens halfway through a long hunt, such as "halfway:C2SQ02_Slay".</summary>
    [Setup("halfway:")]
    private static void ShowHalfway(string name) => Begin(() =>
    {
        var quest = Find(name).Copy();
        // Place and progress are set before the talk is asked for, as it depends on how far the
        // quest is. Half is rounded down: 7 gives 3.
        Journey.Current.ChangePlace(quest.WherePlaceName);
        (quest.QuestState, quest.InitialChatOver, quest.CurrentHowMany) = (QuestState.Started, true, quest.HowMany / 2);
        QuestBook.Current.CurrentQuest = quest;
        quest.ShowChatAndUpdateQuestState();
    });

    /// <summary>An encounter from its first words, such as "encounter:SE05_Duel", with a party that could just meet it.</summary>
    [Setup("encounter:")]
    private static void ShowEncounter(string name)
    {
        var encounter = GameLibrary.Instance.GetSecretEncounter(name)
            ?? throw new ArgumentException($"There is no encounter \"{name}\"; see content/encounters");
        // One level above the least that the encounter asks for; one without a place of its own
        // happens in the meadows.
        BattleSetups.SeatParty(encounter.Place.Length > 0 ? encounter.Place : "Place_Meadows", encounter.MinLevel + 1);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        foreach (var member in Party.Current.Players.Values)
        {
            foreach (var type in (ItemType[])[ItemType.Weapon, ItemType.Armor])
            {
                // The highest item level among what can be loot for this type at the member's
                // level. Each member gets a copy of its own; if nothing fits, the old equipment
                // stays.
                if (GameLibrary.Instance.Items.FindAll(item => item.CanBeLoot([type], member.Level, false)).MaxBy(static item => item.ItemLevel) is { } thing)
                    member.Equip(thing.Copy(), -1);
            }
        }

        // What triggers the encounter lies in the bag, in the full amount, before the encounter is
        // created.
        if (GameLibrary.Instance.FindItem(encounter.SecretTrigger.What) is { } item)
            Bag.Current.AddItemToInventory(item, encounter.SecretTrigger.Amount, ignoreNotice: true);
        QuestBook.Current.CreateSecretEncounter(name);
    }

    /// <summary>A story that brought nothing but itself is over.</summary>
    [Setup("encounter-end")]
    private static void ShowEncounterEnd() => Begin(static () =>
    {
        var story = GameLibrary.Instance.GetSecretEncounter("SE03_Well")?.Title ?? "";
        if (IVictoryScreen.Current is { } screen)
            Session.Run(screen.ShowAsync(new(VictoryType.SecretEncounter, VictoryJingle.Quest) { Note = story }));
    });

    /// <summary>
    /// Returns the library's own entry, so the setups that set a state on it copy it first. An
    /// unknown name throws, so a typing error doesn't show up as an empty screen.
    /// </summary>
    private static Quest Find(string name) => GameLibrary.Instance.GetQuest(name)
        ?? throw new ArgumentException($"There is no quest \"{name}\"; see content/quests");

    private static IEnumerator<Wait> ReadAll()
    {
        // One step in each frame, until the talk is over; without a ChatManager it ends at once.
        while (ChatManager.Instance is { IsInChat: true } table)
        {
            table.GoToNextChat();
            yield return Wait.NextFrame;
        }
    }

    /// <summary>
    /// The quest has to be the current one before the menu opens, as this is what picks QuestScreen
    /// and not the board. With InitialChatOver set, the first talk counts as held, and the place
    /// decides whether Look finds a task here or a way to go.
    /// </summary>
    internal static void Show(string name, string place)
    {
        var quest = Find(name).Copy();
        (quest.QuestState, quest.InitialChatOver) = (QuestState.Started, true);
        QuestBook.Current.CurrentQuest = quest;
        Journey.Current.ChangePlace(place);
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
    }

    internal static void Begin(Action show)
    {
        // Begin returns before the steps have run: they follow 1.5 seconds after the new game is
        // created. An error in them, such as an unknown quest name, therefore comes up later and
        // not in the call.
        Session.CreateNewGame(0);
        Session.DelayedAction(
            () =>
            {
                ScreenHelper.Instance.Trigger(PanelStates.Background);
                show();
            },
            1.5f);
    }
}
