using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What the game master offers here and now, in a row in front of the board.</summary>
public sealed partial class MasterMainMenu : GameScreen
{
    public static ScreenRow Row => new("Panel-Master", ScreenList.ScreenDepth, static () => [new MasterMainMenu()], PanelStates.DungeonMasterMenu)
    {
        MayOpen = static () => MasterManager.Instance is { IsAvailable: true },
    };

    // A single member can't go anywhere.
    private const int SmallestParty = 2;

    public const float Gap = 3;

    private const float RowHeight = -48; // between the board and the party's hats

    /// <summary>
    /// Each offer has its own place, so that nothing ever moves. What most places have stands in the middle. Those that are never
    /// there at the same time can share one; from twelve places on, all are narrower.
    /// </summary>
    public static IReadOnlyList<MasterOffer[]> Columns { get; } =
    [
        [MasterOffer.Tavern],
        [MasterOffer.Crafting],
        [MasterOffer.Quests],
        [MasterOffer.Battle, MasterOffer.Dungeon],
        [MasterOffer.Map],
        [MasterOffer.Enchanter],
        [MasterOffer.Inn, MasterOffer.Rest],
        [MasterOffer.Search],
        [MasterOffer.Stash],
        [MasterOffer.WinterEvent],
    ];

    private readonly List<MasterMenuButton> _shown = [];
    private int _lastSelected = -1;
    private bool _owesFocus; // to show as soon as the scene is over

    // The chair that the tip speaks of, a friend who can be helped up, or what goes on with the quest; nobody begins at a fight without one.
    protected override int FirstFocus
    {
        get
        {
            if (_lastSelected >= 0)
                return _lastSelected;
            var seat = Enumerable.Range(0, Constants.MaxPlayerCharacters).FirstOrDefault(static seat => IsTold(seat) || CanHelpUp(seat), -1);
            if (seat >= 0)
                return _shown.Count + Party.Current.Chairs.Take(seat).Count(static before => before.IsActiveInScene);
            var marked = _shown.FindIndex(static button => button.Highlight);
            return marked >= 0 ? marked : Math.Max(0, _shown.FindIndex(static button => button.Offer != MasterOffer.Battle));
        }
    }

    private static bool CanHelpUp(int seat) =>
        Party.Current.Players[seat] is { IsDead: true } member && Purse.Current.CanAfford(Revival.CostOf(member));

    private static GameManager Session => GameManager.Instance;

    public override void Wake()
    {
        AddButtons();
        AddTip();
    }

    public override void Activated()
    {
        base.Activated();
        HideAll();
        if (Party.Current.Players.Count < SmallestParty || MasterManager.Instance is not { } master)
            return;
        if (!master.IsAvailable)
        {
            Active = false;
            return;
        }

        if (QuestBook.Current.CurrentQuest is null && QuestBook.Current.HasSecretEncounter())
        {
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            return;
        }

        var menu = new MasterMenu();
        foreach (var offer in menu.Offers)
            Show(_buttons[offer], offer == menu.Marked);
        if (!master.InSecretEncounter && Party.Current.PlayersAlive() == 0)
            HUD.Instance?.PunchPlayerHud();
        ShowRisk();
        AlignButtons();
        Punch();
    }

    /// <summary>How well those who stand now would keep watch over a camp.</summary>
    public void ShowRisk()
    {
        if (_buttons.TryGetValue(MasterOffer.Rest, out var rest)) // else it never was open, and will show it then
            rest.Risk = Night.AttackRisk;
    }

    public override void Deactivated()
    {
        base.Deactivated();
        foreach (var chair in Party.Current.Chairs.Select(static chair => chair.FindBelow<SimpleButton>(hiddenToo: true)).OfType<SimpleButton>())
        {
            var way = FocusWay.From(chair);
            way.Up = way.Left = way.Right = null; // elsewhere these buttons aren't there
        }

        ControllerSelector.Instance.Close(exit: false);
        if (Party.Current.PlayersAlive() == 0)
            HUD.Instance?.PunchPlayerHud(); // there lies what to do next
    }

    /// <summary>Folds it away. Until the first quest is done there is nothing to see without it.</summary>
    public override void Close()
    {
        _lastSelected = -1;
        if (QuestBook.Current.IsInitialQuestCompleted())
            MasterManager.Instance?.ToggleMenu();
        else
            ScreenHelper.Instance.AskToLeave();
    }

    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.CharacterSheet)
        {
            _lastSelected = -1;
            return base.PerformKey(evt);
        }

        _lastSelected = ControllerSelector.Instance.CurrentIndex;
        return MasterManager.Instance?.OpenSheet() == true;
    }

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        _owesFocus = Session.IsInCutScene;
        if (!_owesFocus)
            base.OnAxisMovement(evt, movement);
    }

    /// <summary>The menu's buttons, then the chairs.</summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _shown,
        .. Chairs,
    ];

    private static IEnumerable<SimpleButton> Chairs => Party.Current.Chairs.Where(static chair => chair.IsActiveInScene)
        .Select(static chair => chair.FindBelow<SimpleButton>(hiddenToo: false)).OfType<SimpleButton>().Where(static chair => chair.IsEnabled);

    // Only a sheet leaves everything as it was.
    protected override bool KeepsPlace(SimpleButton left) => ScreenHelper.Instance.RealPreviousPanelState == Helper.SheetState;

    private void Punch()
    {
        Object.StopTweens();
        Scale = Vector2.One;
        Object.PunchScale(new(0.1f), 0.6f);
    }

    private void HideAll()
    {
        foreach (var button in _shown)
            button.Active = button.Highlight = false;
        _shown.Clear();
    }

    private void Show(MasterMenuButton button, bool isMarked)
    {
        button.Highlight = isMarked;
        button.Active = true;
        _shown.Add(button);
    }

    // What there isn't, here or yet, leaves its place empty.
    private void AlignButtons()
    {
        // In dungeons and encounters there are two or three, and none comes later.
        var isShort = Journey.Current.CurrentPlace is { IsDungeon: true } || _buttons[MasterOffer.SecretEncounter].Active;
        for (var i = 0; i < _shown.Count; i++)
            _shown[i].Position = PlaceOf(isShort ? i : ColumnOf(_shown[i]), isShort ? _shown.Count : Columns.Count);

        // Whoever holds an arrow key stops at the row's end, instead of on the chair below; in the row of chairs it is the same.
        var row = LeadAlong(_shown);
        // The row may be short: up leads to its nearest end also from the chairs beside it.
        foreach (var chair in LeadAlong(Chairs))
            FocusWay.From(chair).Up = row.MinBy(button => MathF.Abs(button.Object.ScenePosition.X - chair.Object.ScenePosition.X));
    }

    private static List<SimpleButton> LeadAlong(IEnumerable<SimpleButton> buttons)
    {
        List<SimpleButton> row = [.. buttons.OrderBy(static button => button.Object.ScenePosition.X)];
        for (var i = 0; i < row.Count; i++)
        {
            var way = FocusWay.From(row[i]);
            (way.Left, way.Right) = (row[Math.Max(i - 1, 0)], row[Math.Min(i + 1, row.Count - 1)]);
        }

        return row;
    }

    private static Vector2 PlaceOf(int column, int columns) =>
        new(CenteringLayoutGroup.PlaceOf(column, columns, MasterMenuButton.TokenSize.X + Gap), RowHeight);

    private static int ColumnOf(MasterMenuButton button) => Columns.TakeWhile(column => !column.Contains(button.Offer)).Count();

    /// <summary>A new campaign with its first party.</summary>
    [Setup("village")]
    private static void ShowVillage() => GameManager.Instance.CreateNewGame(0);

    /// <summary>It is winter.</summary>
    [Setup("menu-winter")]
    private static void ShowWinter()
    {
        WinterEventScreen.LetItSnow();
        BattleSetups.SeatParty("Place_BigTown", level: 8);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        BackendManager.Current?.SeasonalEvents.TryClaimChristmasItems(); // or its letter would lie over the menu
        Session.AfterFrames(static () => ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu), 2);
    }

    /// <summary>Nobody is left standing, and the purse pays for some.</summary>
    [Setup("menu-graves")]
    private static void ShowGraves()
    {
        BattleSetups.SeatParty("Place_Meadows", level: 8);
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        Purse.Current.GainGold(600);
        var level = 8;
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = level--;
            member.ApplyDamage(9999, armorPiercing: true);
        }

        Session.AfterFrames(static () => ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu), 2);
    }
}
