namespace FiveChairs.Game.Tests;

// A player who does what a quest asks for.
public sealed partial class TestGame
{
    private int _answers;

    /// <summary>Always gives this one; none tries them all in turn.</summary>
    public int? OnlyAnswer { get; set; }

    /// <summary>A campaign whose party wins every fight with the first blow, and which knows these quests too.</summary>
    public TestGame StartAdventure(params IEnumerable<Quest> quests)
    {
        StrikeDownAll();
        StartCampaign();
        Cheats.PlayersAlwaysGoFirst = true;
        Know(quests);
        return this;
    }

    public void StrikeDownAll() => Command(static member =>
    {
        var formation = MonsterManager.Current;
        formation.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(99999, armorPiercing: true));
        if (formation.MonstersAlive > 0)
            member.StartCover(endTurn: true); // some come back in another shape
    });

    public static void Know(params IEnumerable<Quest> quests)
    {
        var known = quests.ToList();
        GameLibrary.Instance.Add(known);
        GameLibrary.Instance.Campaigns[0].QuestNames.AddRange(known.Select(static quest => quest.Name));
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
    }

    /// <summary>Plays on until something holds: reads, answers, travels, fights, looks into the quest panel.</summary>
    /// <param name="watch">Called several times a second.</param>
    public void PlayUntil(Func<bool> isDone, string what, float atMostSeconds = 600, Action? watch = null)
    {
        var end = Scene.Clock.Game + atMostSeconds;
        while (!isDone())
        {
            var quest = QuestBook.Current.CurrentQuest;
            Assert.True(Scene.Clock.Game < end, $"After {atMostSeconds} s there is still no {what}: {ScreenHelper.Instance.CurrentPanelState}, {quest} {quest?.QuestState} {quest?.CurrentHowMany} at {Journey.Current.Place}");
            PlayOn();
            Advance(0.25f);
            watch?.Invoke();
        }
    }

    /// <summary>Plays as <see cref="PlayUntil"/> does, but closes the window several times a second: all that is on the disk then.</summary>
    public List<MemoryDisk> PlayAndClose(MemoryDisk disk, Func<bool> isDone)
    {
        var saves = new List<MemoryDisk>();
        PlayUntil(isDone, "end", watch: () => saves.Add(Close(disk)));
        Assert.InRange(saves.Count, 20, 400);
        return saves;
    }

    /// <summary>What is on the disk when the window is closed now. The game goes on all the same.</summary>
    public static MemoryDisk Close(MemoryDisk disk)
    {
        Devices.Current.Window.Close();
        var copy = new MemoryDisk();
        foreach (var (name, bytes) in disk.Files)
            copy.Files.Add(name, bytes);
        return copy;
    }

    private void PlayOn()
    {
        var screens = ScreenHelper.Instance;
        if (Scene.Root.FindBelow<Popup>(hiddenToo: false) is { } popup)
            popup.ButtonPressed(true);
        else if (Scene.Root.Child(ChatBalloonOption.ObjectName)?.Find<ChatBalloonOption>() is { Selection: < 0 } answers)
            answers.SelectOption((OnlyAnswer ?? _answers++) % Math.Max(1, answers.Rows.Count)); // one of them is right
        else if (Chat.IsInChat && !screens.IsPanelActive("Panel-Quest")) // there the balloon stands as long as the panel
            Chat.GoToNextChat();
        else if (screens.CurrentPanelState == PanelStates.Victory)
            screens.GetScreen<VictoryScreen>()?.Close();
        else if (screens.CurrentPanelState == PanelStates.Map)
            Travel(QuestBook.Current.CurrentQuest!); // only a quest leads here
        else if (screens.CurrentPanelState == PanelStates.CreateBattleMenu)
            Hunt(QuestBook.Current.CurrentQuest!);
        else if (screens.CurrentPanelState == PanelStates.Crafting)
            Make(QuestBook.Current.CurrentQuest!);
        else if (screens.CurrentPanelState == PanelStates.QuestMenu && screens.IsPanelActive("Panel-Quest"))
            screens.GetScreen("Panel-Quest")?.FindNamed("Action", hiddenToo: false)?.Find<SimpleButton>()?.Click();
        else if (screens.CurrentPanelState is PanelStates.Defeat or PanelStates.GameOver)
            screens.Trigger(PanelStates.Background);
        else if (BattleManager.Instance is { InBattle: false } && Party.Current.PlayersAlive() == 0)
            Party.Current.AllPlayers.ForEach(static member => member.Resurrect(100));
        else if (QuestBook.Current.CurrentSecretEncounter is not null && screens.CurrentPanelState == PanelStates.Background)
            screens.Trigger(PanelStates.SecretEncounter);
        else if (MasterManager.Instance is { IsAvailable: true } && QuestBook.Current.CurrentQuest is not null && screens.CurrentPanelState is PanelStates.Background or PanelStates.DungeonMasterMenu)
            screens.Trigger(PanelStates.QuestMenu);
    }

    private static void Travel(Quest quest)
    {
        var goal = quest.QuestState == QuestState.Completed ? quest.DeliveryPlaceName : quest.WherePlaceName;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace(goal);
        quest.ArrivingAt(goal);
    }

    private static void Make(Quest quest)
    {
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Bag.Current.AddItemToInventory(quest.Item!, quest.HowMany); // content names it
    }

    private static void Hunt(Quest quest)
    {
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        var formation = MonsterManager.Current;
        formation.Reset();
        formation.AddMonster(GameLibrary.Instance.GetMonster(quest.MonstersThatDrop.FirstOrDefault(quest.What))!); // content names them
        formation.UpdateAllPositions(sort: true);
        BattleManager.Instance?.StartBattle(0);
    }
}
