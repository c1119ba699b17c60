/*
 * Offers four tabbed pages, with rule switches and a dice figure, deeds, monster kill counts and
 * quest marks, and writes changes straight into the game's own state. Wake builds tabs and pages
 * in the order of Pages, so one index stands for a tab and its page. Open picks a page and calls
 * Refresh, which gathers _monsters and _quests anew and then rebuilds the lists over them. Rows
 * carry an index or a name, and their clicks reach the public methods here by method name, so
 * renaming or reordering parameters affects the rows too.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Bends the rules and the adventure, to try things out. Only whoever has started the game for that finds the way here.</summary>
public sealed class CheatsScreen : GameScreen, IOnLanguageChange
{
    public static ScreenRow Row => new("Panel-Cheats", Depth, static () => [new CheatsScreen()], PanelStates.Cheats) { RunsOn = true };

    private const int Depth = ScreenList.ResultDepth + 4; // the word is asked for above
    private const int HighestRoll = 20;
    private const float Width = 420;
    private const float Height = 262;
    private const float RowWidth = 366;
    /// <summary>
    /// Rows are 22 high, which leaves a gap of 1.5 between them.
    /// </summary>
    private const float Step = 23.5f;
    private const float Top = 63;

    private static readonly string[] Pages = ["Rules", "Deeds", "Monsters", "Quests"];
    private static readonly Vector2 TabSize = new(93, 26);
    private static readonly Vector2 ListSize = new(RowWidth + 18, 186);

    private readonly List<SceneObject> _pages = [];
    private readonly List<SimpleTab> _tabs = [];
    private readonly List<CheckRow> _switches = [];
    /// <summary>
    /// Holds the Follow of the lists made by AddList; EachFrame calls them all.
    /// </summary>
    private readonly List<Action> _follow = [];
    private readonly List<MonsterCharacter> _monsters = [];
    private readonly List<Quest> _quests = [];
    private CountRow? _rolls;
    private LongList<ListRow>? _deedRows;
    private LongList<CountRow>? _monsterRows;
    private LongList<CheckRow>? _questRows;
    private int _page;

    // Monsters and quests belong to a campaign.
    private static int OpenPages => GameManager.Instance.IsCampaignLoaded ? Pages.Length : 2;

    // The tabs come last: LB and RB are there for them.
    protected override IReadOnlyList<SimpleButton> FocusButtons() => [.. base.FocusButtons().OrderBy(static button => button is SimpleTab)];

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("Cheats_Title", Width, Height, this, nameof(Close)) { Position = new(0, -10) });
        for (var i = 0; i < Pages.Length; i++)
        {
            // Tabs are 93 wide with gaps of 3 and centred on the window: four of them stand at
            // -144, -48, 48 and 144.
            var tab = window.Add(new SimpleTab($"Cheats_{Pages[i]}", this, nameof(Open), i)
            {
                SpritePrefix = SimpleTab.Card, Size = TabSize, KeepsColours = true,
                Position = new((i - ((Pages.Length - 1) / 2f)) * (TabSize.X + 3), 96),
            });
            _tabs.Add(tab);
            _pages.Add(window.Object.Add(new SceneObject(Pages[i]) { Active = false }));
        }

        KeyTag.AddForPad(_tabs[0], InputEvents.TabLeft);
        KeyTag.AddForPad(_tabs[^1], InputEvents.TabRight);
        AddSwitches(_pages[0]);
        // A deed gets its click in FillDeed, while monster and quest rows get theirs when they are
        // made, with the index of that moment. That index has to agree with the one the row is
        // filled for.
        _deedRows = AddList(_pages[1], i => new ListRow(RowWidth), FillDeed);
        _monsterRows = AddList(_pages[2], i => new CountRow(RowWidth, this, nameof(ChangeKills), i), FillMonster);
        _questRows = AddList(_pages[3], i => new CheckRow(new(), RowWidth, isRound: false, this, nameof(ToggleQuest), i), FillQuest);
    }

    public override void Activated()
    {
        base.Activated();
        // Opens the page shown last; Open moves to an earlier one if the campaign it needs is
        // gone.
        Open(_page);
    }

    public override void EachFrame() => _follow.ForEach(static follow => follow());

    public void OnLanguageChange()
    {
        // While hidden nothing has to be done, because Activated fills the texts again.
        if (IsActiveInScene)
            Open(_page);
    }

    public override void Close()
    {
        GoBack();
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
    }

    protected override bool PerformKey(string evt)
    {
        if (evt is not (InputEvents.TabLeft or InputEvents.TabRight))
            return base.PerformKey(evt);
        // Going left adds OpenPages - 1 instead of subtracting 1, since % would give a negative
        // result in C#. With four pages, left from 0 gives 3 % 4 = 3; with two, it gives 1.
        Open((_page + (evt == InputEvents.TabLeft ? OpenPages - 1 : 1)) % OpenPages);
        return true;
    }

    public void Open(int page)
    {
        // Without a campaign two pages are open, so a wish for page 3 ends at page 1.
        _page = Math.Min(page, OpenPages - 1);
        for (var i = 0; i < Pages.Length; i++)
        {
            _tabs[i].IsEnabled = true; // else it would stay selected
            _pages[i].Active = _tabs[i].IsSelected = i == _page;
            // Comes after the selection is settled, as the line before it has just enabled even
            // the tabs that cannot be opened.
            _tabs[i].IsEnabled = i < OpenPages;
        }

        Refresh();
        ControllerSelector.Instance.Reset();
    }

    public void Toggle(string name)
    {
        Cheats.Set(!Cheats.IsOn(name), name);
        // The row is not changed here: Refresh reads the switch back from Cheats.
        Refresh();
    }

    /// <summary>What all of the party's dice show from now on; 0 lets them roll.</summary>
    public void ChangeRolls(bool isMore)
    {
        // Stays between 0 and 20, so going down from 0 changes nothing. Without a MasterManager
        // there is nothing to set.
        if (MasterManager.Instance is { } master)
            master.CheatRolls = Math.Clamp(master.CheatRolls + (isMore ? 1 : -1), 0, HighestRoll);
        Refresh();
    }

    public void EnterCode() => ScreenHelper.Instance.Trigger(PanelStates.RedeemCode);

    public void RunCode(string word)
    {
        // Looks the code up and asks CanRun again at the click, since the row shows what held when
        // it was last filled.
        if (CheatCode.Find(word) is { CanRun: true } code)
            code.Run();
    }

    public void ChangeKills(int index, bool isMore)
    {
        if (isMore)
            MonsterManual.Current?.IncrementKillCountCheat(_monsters[index], 1);
        else
            MonsterManual.Current?.DecrementKillCountCheat(_monsters[index], 1);
        // Kills affect neither which monsters are listed nor their order, so filling this one row
        // again is enough.
        if (_monsterRows?.At(index) is { } row)
            FillMonster(row, index);
    }

    public void ToggleQuest(int index)
    {
        if (QuestBook.Current.IsQuestCompleted(_quests[index].Name))
            QuestBook.Current.RemoveQuestCompleted(_quests[index].Name);
        else
            QuestBook.Current.MarkAsDone(_quests[index]);
        _questRows?.Build(_quests.Count);
    }

    private void AddSwitches(SceneObject page)
    {
        var y = Top;
        foreach (var name in Cheats.Switches)
        {
            // Added in the order of Cheats.Switches, because Refresh pairs _switches[i] with
            // Cheats.Switches[i]. The rows go down from 63 to 39.5, 16 and so on, and the row for
            // the dice follows the last.
            _switches.Add(page.Add(new CheckRow(new($"Cheats_{name}"), RowWidth, isRound: false, this, nameof(Toggle), name) { Position = new(0, y) }));
            y -= Step;
        }

        _rolls = page.Add(new CountRow(RowWidth, this, nameof(ChangeRolls)) { Name = "Rolls", Position = new(0, y) });
    }

    private LongList<T> AddList<T>(SceneObject page, Func<int, T> make, Action<T, int> fill)
        where T : Component
    {
        // The view's centre is at 63 + 11.75 - 93 = -18.25, which puts its upper edge at 74.75,
        // half a step above Top. The first list row thus stands as high as the first switch.
        var view = page.Add(new ScrollView(ListSize) { Depth = Depth + 1, Position = new(5, Top + (Step / 2) - (ListSize.Y / 2)) });
        view.Add(new ScrollBar(view));
        var list = new LongList<T>(view, 1, new(0, Step), make, fill);
        _follow.Add(list.Follow);
        return list;
    }

    private void Refresh()
    {
        for (var i = 0; i < _switches.Count; i++)
            _switches[i].IsOn = Cheats.IsOn(Cheats.Switches[i]);
        _rolls?.Show(Texts.Current.Get("Cheats_Rolls"), MasterManager.Instance?.CheatRolls ?? 0, HighestRoll);
        // Emptied before the campaign is asked for, so that without one both lists are built with
        // no rows.
        _monsters.Clear();
        _quests.Clear();
        if (GameManager.Instance.IsCampaignLoaded)
        {
            // Monsters without an entry in the manual are left out, as their kills are kept there.
            // Names are sorted by the current culture, and a language change sorts them anew
            // through Open.
            _monsters.AddRange(GameLibrary.Instance.MonsterTypes.OfType<MonsterCharacter>()
                .Where(static monster => monster.ShowInMonsterManual && MonsterManual.Current?.GetMonsterInfo(monster.Name) is not null)
                .OrderBy(static monster => monster.Level).ThenBy(static monster => monster.CharacterName(1), StringComparer.CurrentCulture));
            _quests.AddRange(GameLibrary.Instance.GetAllQuests());
        }

        // One more than there are codes: row 0 is for entering a word, and row n shows code n - 1.
        _deedRows?.Build(1 + CheatCode.All.Count);
        _monsterRows?.Build(_monsters.Count);
        _questRows?.Build(_quests.Count);
    }

    // The first one leads to where words are handed in.
    private void FillDeed(ListRow row, int index)
    {
        if (index == 0)
        {
            row.Caption.Text = Texts.Current.Get("Cheats_Word");
            row.Button.SetClickDelegate(nameof(EnterCode), this);
            return;
        }

        var code = CheatCode.All[index - 1];
        (row.Caption.Text, row.Detail.Text) = (Texts.Current.Get($"Cheats_{code.Name}"), code.Name);
        row.Button.SetClickDelegate(nameof(RunCode), this, code.Name);
        row.Button.IsEnabled = code.CanRun;
    }

    private void FillMonster(CountRow row, int index)
    {
        row.ShowFigure(_monsters[index]);
        // Shows 0 when the manual has no entry for the monster.
        row.Show(_monsters[index].CharacterName(1), MonsterManual.Current?.GetMonsterInfo(_monsters[index].Name)?.KillCount ?? 0);
    }

    private void FillQuest(CheckRow row, int index)
    {
        row.Caption.Text = _quests[index].QuestName;
        row.IsOn = QuestBook.Current.IsQuestCompleted(_quests[index].Name);
    }

    [Setup("cheats")]
    private static void Show()
    {
        BattleSetups.SeatParty("Place_BigTown", level: 3);
        // The setting and the party come before the screen is asked for, so that its first Refresh
        // already finds them.
        Settings.Current.Set("cheats", "true");
        ScreenHelper.Instance.Trigger(PanelStates.Cheats);
    }

    [Setup("cheats-wishes")]
    private static void ShowWishes() => Show(1);

    [Setup("cheats-monsters")]
    private static void ShowMonsters() => Show(2);

    [Setup("cheats-quests")]
    private static void ShowQuests() => Show(3);

    private static void Show(int page)
    {
        Show();
        // Show opens the screen first, since GetScreen may have none to give before. Pages are
        // meant by their index: 1 is Deeds, 2 is Monsters and 3 is Quests.
        ScreenHelper.Instance.GetScreen<CheatsScreen>()?.Open(page);
    }
}
