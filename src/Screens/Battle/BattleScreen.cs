namespace FiveChairs.Screens;

/// <summary>
/// Puts a battle together: the monsters of the place on the left, what the battle would be like on the right, and the chosen
/// ones on the table between.
/// </summary>
public sealed partial class BattleScreen : GameScreen, IOnLanguageChange
{
    public static ScreenRow Row => new(
        "Panel-Battle", ScreenList.ScreenDepth, static () => [Scene.Current.Provide(new BattleScreen())], PanelStates.CreateBattleMenu)
    {
        HidesTimedBuffs = true,
    };

    private const int NoIndex = -1;

    /// <summary>Initialised copies of the place's monsters, for previews; in the same order as the templates.</summary>
    private readonly List<MonsterCharacter> _placeMonstersTempInitialized = [];

    /// <summary>Kinds of the monsters on the table, in the order in which they came.</summary>
    private readonly List<int> _addedMonsters = [];
    private List<Character> _placeMonstersReference = [];
    private (string Place, int Round) _copiesAreFor = ("", NoIndex);
    private int _monsterIndex;

    // The screen that lies over this one for a while, such as the bestiary.
    private PanelStates _leftFor;

    private static MonsterManager Formation => MonsterManager.Current;

    private MonsterCharacter? ShownMonster => _placeMonstersReference.ElementAtOrDefault(_monsterIndex) as MonsterCharacter;

    private bool CanAdd => Formation.CanAddMonster(ShownMonster, createBattle: true);

    /// <summary>The difficulty with one more of the browsed kind, which the colour around the bar shows.</summary>
    public float NextDifficulty { get; private set; }

    private static bool CanStart => Formation.MonstersAlive > 0 && Party.Current.PlayersAlive() > 0;

    public override void Wake()
    {
        BuildKindCard();
        BuildBattleCard();
    }

    public override void Activated()
    {
        base.Activated();
        Formation.Reset();
        if (Journey.Current.CurrentPlace is not { } place)
            return;
        _placeMonstersReference = [.. place.GetMonsters().OrderBy(static monster => monster.Level)];
        if (_placeMonstersReference.Count == 0)
        {
            Close();
            return;
        }

        MakeCopies(place);
        if (_leftFor == PanelStates.NullState || _leftFor != ScreenHelper.Instance.RealPreviousPanelState)
        {
            _addedMonsters.Clear();
            _monsterIndex = Math.Max(0, _placeMonstersReference.FindIndex(IsWantedByQuest));
        }

        _monsterIndex = Math.Min(_monsterIndex, _placeMonstersReference.Count - 1);
        foreach (var kind in _addedMonsters)
            Formation.AddMonster(_placeMonstersReference[Math.Min(kind, _placeMonstersReference.Count - 1)]);
        Formation.Table?.UpdateDepth(inBattle: true);
        SceneSubPanels.Instance?.HasRoomForMaster = false;
        UpdateStats();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        var screens = ScreenHelper.Instance;
        _leftFor = screens.HistoryStackIncludes(PanelStates.CreateBattleMenu) ? screens.CurrentPanelState : PanelStates.NullState;
        if (MasterManager.Instance is not { IsInBattleMode: true })
            ClearTable();
        HUD.Instance?.UpdateHUD();
        ControllerSelector.Instance.Close(exit: false);
        ControllerSelector.Instance.WaitingReset = true; // the next screen shows its focus, also when there was none here
    }

    public void NextMonster() => Browse(1);

    public void PreviousMonster() => Browse(-1);

    public void AddMonster()
    {
        if (ShownMonster is not { } template || !CanAdd)
            return;
        Formation.AddMonster(template);
        _addedMonsters.Add(_monsterIndex);
        UpdateStats();
    }

    /// <summary>A monster was pressed.</summary>
    public void SendAway(int index)
    {
        Formation.RemoveMonster(index, updateFillOrder: true);
        Formation.UpdateAllPositions(sort: true);
        RemoveMonster(index);
    }

    /// <summary>A monster was taken off the table; what is left there tells which one.</summary>
    public void RemoveMonster(int index)
    {
        _addedMonsters.Clear();
        foreach (var monster in Formation.GetAllMonsters(includingDead: true))
            _addedMonsters.Add(Math.Max(0, _placeMonstersReference.FindIndex(kind => kind.Name == monster.Name)));
        UpdateStats();
    }

    /// <summary>Takes one of the browsed kind off the table, else any.</summary>
    public void RemoveRandomMonster()
    {
        var monsters = Formation.GetAllMonsters(includingDead: true);
        if ((monsters.Find(monster => monster.Name == ShownMonster?.Name) ?? monsters.GetRandomItem()) is not { } removed)
            return;
        Formation.RemoveMonster(removed.SeatIndex, updateFillOrder: true);
        RemoveMonster(removed.SeatIndex);
    }

    /// <summary>Looks the browsed monster up.</summary>
    public void ShowMonsterManual()
    {
        if (ShownMonster is not { } monster || MonsterManual.Current is not { Unlocked: true })
            return;
        ScreenHelper.Instance.Trigger(PanelStates.Bestiary);
        ScreenHelper.Instance.GetScreen<MonsterManualScreen>()?.Init(monster.Name);
    }

    public void OnLanguageChange()
    {
        if (IsActiveInScene)
            UpdateStats();
    }

    public void StartBattle()
    {
        _addedMonsters.Clear();
        if (!CanStart)
            return;
        if (_expected == Outlook.NobodyFalls)
            ChatManager.Instance?.RandomChat(ChatCategory.BattlePeaceOfCake, 1);
        else if (_expected != Outlook.SomebodyMayFall || _difficulty > Even) // else it is neither easy nor hard
            ChatManager.Instance?.RandomChat(ChatCategory.BattleIsHard, 1);
        StatsCenter.CreatedBattle();
        BattleManager.Instance?.StartBattle(_difficultyDiamonds);
        if (QuestBook.Current.CurrentQuest is { Name: "C1MQ01_Slay" or "C1MQ02_Slay_FollowUp" })
            StatsCenter.StartProcess("quest_battle_started");
    }

    public override void Close()
    {
        ClearTable();
        _addedMonsters.Clear();
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.CreateBattleMenu)
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
    }

    // The monsters on the table, which a press removes.
    private static IEnumerable<SimpleButton> MonsterButtons => Formation.GetTargetableMonsterSlots().Buttons;

    private static bool IsWantedByQuest(Character kind) => QuestBook.Current.CurrentQuest is { IsUnderWay: true } quest
        && quest.IsHunted(kind);

    private void Browse(int step)
    {
        if (_placeMonstersReference.Count == 0)
            return;
        _monsterIndex = (_monsterIndex + step + _placeMonstersReference.Count) % _placeMonstersReference.Count;
        UpdateStats();
    }

    private static void ClearTable()
    {
        Formation.Table?.UpdateDepth(inBattle: false);
        Formation.Reset();
    }

    // Only an initialised monster knows its strength. The copies serve until the party is elsewhere.
    private void MakeCopies(Place place)
    {
        var wanted = (place.Name, GameManager.NewGamePlusRound);
        if (_copiesAreFor == wanted && _placeMonstersTempInitialized.Count == _placeMonstersReference.Count)
            return;
        _copiesAreFor = wanted;
        _placeMonstersTempInitialized.ForEach(static copy => copy.Destroy());
        _placeMonstersTempInitialized.Clear();
        foreach (var template in _placeMonstersReference)
        {
            var copy = (MonsterCharacter)template.Copy();
            copy.InitializeMonster();
            _placeMonstersTempInitialized.Add(copy);
        }
    }
}
