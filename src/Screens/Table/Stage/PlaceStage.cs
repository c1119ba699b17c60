using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Sets the table for the place where the party is: its houses or graves, the party itself, and what the running quest is about.</summary>
public sealed class PlaceStage : Component
{
    private const float QuestScale = 0.72f;
    private const float SmallThing = 42; // what isn't higher keeps its size
    private const float FurnitureScale = 0.56f;
    private const float FurnitureWidth = 24;

    private static readonly Vector2 OutOfSight = new(3000, 0);
    private static readonly Vector2 CanvasCorner = new(-304, 171);
    private static readonly Vector2 QuestSize = new(48, 52);
    private static readonly Vector2 QuestPlace = new(428, 188);
    private static readonly Vector2 FlagPlace = new(452, 179);

    // Canvas units from the upper left corner: the places of one, two, three, four and five members.
    private static readonly Vector2[][] PartyPlaces =
    [
        [],
        [new(303, 180)],
        [new(283, 180), new(322, 181)],
        [new(266, 171), new(303, 178), new(340, 171)],
        [new(272, 161), new(332, 161), new(284, 187), new(322, 188)],
        [new(266, 161), new(302, 158), new(338, 161), new(284, 187), new(322, 188)],
    ];

    // What the players put on the table stands at its back corners.
    private static readonly (GoodieSlot Slot, Vector2 Place)[] Furniture =
        [(GoodieSlot.CenterTableItemLeft, new(165, 139)), (GoodieSlot.CenterTableItemRight, new(449, 139))];

    private readonly List<CutOut> _party = [];
    private StageSet? _set;
    private List<StageThing> _things = [];
    private SceneObject? _next;
    private CutOut? _prop;
    private CutOut? _flag;
    private Quest? _quest;
    private bool _isNight;
    private bool _wasOpening;

    private static PaperStage? Stage => PaperStage.Instance;

    // It needs the bare table, and its guest has no miniature.
    private static bool IsOpening => GameManager.Current is { IsInStartCutScene: true };

    /// <summary>The party or its quest stands there; from the upper left corner of the canvas.</summary>
    public static bool IsTaken(Vector2 place) => place.X is > 245 and < 360 || place is { X: > 400 and < 480, Y: > 160 };

    public override void Wake()
    {
        var session = SessionEvents.Current;
        session.BackgroundChanged += SetTable;
        session.CampaignOpened += SetTable;
        session.CampaignClosed += ClearTable;
        Party.Current.PartyChanged += SeatParty;
    }

    public override void Destroyed()
    {
        var session = SessionEvents.Current;
        session.BackgroundChanged -= SetTable;
        session.CampaignOpened -= SetTable;
        session.CampaignClosed -= ClearTable;
        Party.Current.PartyChanged -= SeatParty;
    }

    public override void EachFrame()
    {
        if (_wasOpening != IsOpening)
        {
            _wasOpening = IsOpening;
            if (IsOpening)
                ClearTable();
            else
                SetTable();
        }

        if (_set is null)
            return;
        SendToBed(ScreenHelper.Current is { CurrentPanelState: PanelStates.Rest });
        if (_quest != QuestBook.Current.CurrentQuest)
            PutQuest();
        else if (_quest is not null && _flag?.Figure is QuestFlag flag)
            flag.Follow(_quest);
    }

    /// <summary>Has the pictures of the next table read before it is set, beside the window.</summary>
    public void Prepare(Place place)
    {
        if (place.IsDungeon || SetOf(place) is not { } set)
            return;
        _next?.Destroy();
        _next = Object.Add(new SceneObject("Next") { Position = OutOfSight });
        foreach (var picture in set.Things.Select(static thing => thing.Picture).Concat([set.Sheet, set.Screen]).Distinct())
            _next.Add(new Sprite(picture));
    }

    private static StageSet? SetOf(Place place) => Scene.Current.Find<SceneryTemplates>()?.Stage(Place.PictureOf(place.BackgroundImage));

    private void SetTable(string background) => SetTable();

    private void SetTable()
    {
        _next?.Destroy();
        _next = null;
        // In dungeons each room sets its own.
        if (GameManager.Current is not { IsCampaignLoaded: true } || IsOpening || Stage is not { } stage
            || Journey.Current.CurrentPlace is not { IsDungeon: false } place)
        {
            _set = null;
            return;
        }

        var set = SetOf(place);
        var things = set?.Things.FindAll(static thing => thing.IsThere) ?? [];
        if (set == _set && things.SequenceEqual(_things) && !stage.IsRolledUp)
            return;
        if (set is null)
        {
            ClearTable();
            return;
        }

        (_set, _things) = (set, things);
        stage.Lay(set.Sheet, set.Screen);
        stage.Clear();
        stage.IsDark = false;
        var furniture = StandFurniture(stage);
        foreach (var thing in things.Where(thing => !furniture.Exists(place => Vector2.Distance(place, thing.At) < FurnitureWidth)))
            stage.Stand(thing.Figure(), OnStage(thing.At));
        SeatParty();
        StandQuest();
        stage.RiseInTurn();
    }

    /// <summary>At night the party is in bed.</summary>
    private void SendToBed(bool isNight)
    {
        if (isNight == _isNight)
            return;
        _isNight = isNight;
        foreach (var member in _party)
        {
            if (isNight)
                member.Fall();
            else if (Stage is { IsCleared: false }) // after a fight all rise together
                member.Rise();
        }
    }

    private void ClearTable()
    {
        _set = null;
        Stage?.PutAway();
    }

    // Where that is, nothing else stands.
    private static List<Vector2> StandFurniture(PaperStage stage)
    {
        List<Vector2> taken = [];
        foreach (var (slot, place) in Furniture)
        {
            if (GoodieManager.Instance?.GetActiveGoodieForSlot(slot) is not { SpriteName.Length: > 0 } piece)
                continue;
            stage.Stand(piece.SpriteName, OnStage(place), FurnitureScale);
            taken.Add(place);
        }

        return taken;
    }

    private void SeatParty()
    {
        if (_set is null || IsOpening || Stage is not { } stage)
            return;
        _party.ForEach(stage.Remove);
        _party.Clear();
        var members = Party.Current.Players.Values;
        foreach (var (member, place) in members.Zip(PartyPlaces[members.Count]))
            _party.Add(stage.Stand(new Miniature(member), OnStage(place)));
    }

    private void PutQuest()
    {
        StandQuest();
        if (Stage is { IsCleared: true })
            return;
        _flag?.Rise();
        _prop?.Drop();
        SetTable(); // the party may have changed this place
    }

    // At the front right, where nobody overlooks it.
    private void StandQuest()
    {
        if (Stage is not { } stage)
            return;
        foreach (var thing in new[] { _prop, _flag }.OfType<CutOut>())
            stage.Remove(thing);
        (_prop, _flag, _quest) = (null, null, QuestBook.Current.CurrentQuest);
        if (_quest is not { } quest)
            return;
        var picture = new Sprite(quest.Picture) { Pivot = new(0.5f, 0) };
        var natural = Vector2.Max(picture.NaturalSize, Vector2.One);
        picture.Scale = new(Math.Min(natural.Y > SmallThing ? QuestScale : 1, Math.Min(QuestSize.X / natural.X, QuestSize.Y / natural.Y)));
        picture.Object.Attach(new HitBox()).Clicked += AskForQuest;
        picture.Object.Attach(new Hint(() => ("", quest.QuestName)));
        var flag = new QuestFlag();
        flag.Follow(quest);
        (_flag, _prop) = (stage.Stand(flag, OnStage(FlagPlace)), stage.Stand(picture, OnStage(QuestPlace)));
    }

    // Whoever sees somebody with a flag presses him, not a button.
    private static void AskForQuest()
    {
        if (MasterManager.Instance is not { IsAvailable: true } master || Party.Current.PlayersAlive() == 0)
            return;
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.Background)
            master.ToggleMenu();
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu)
            master.Quest();
    }

    /// <summary>
    /// A full party at a place, such as "place:Place_Graveyard", with a quest that it has there; or after a choice, as
    /// "place:Place_StoneAge+C2MQ07_Teach".
    /// </summary>
    [Setup("place:")]
    private static void ShowPlace(string name)
    {
        var (place, choices) = name.Split('+') is [var first, .. var others] ? (first, others) : (name, []);
        BattleSetups.SeatParty(place, level: 7);
        if (SaveManager.Instance.CampaignSave is { } campaign)
        {
            campaign.InitialQuestCompleted = true;
            campaign.CompletedQuests.AddRange(["C1MQ01_Slay", "C1MQ02_Slay", "C1MQ02_Slay_FollowUp", .. choices]);
        }

        if (GameLibrary.Instance.GetAllQuests().Find(quest => quest.WherePlaceName == place && quest.Kind is not CreditsKind)?.Copy() is { } errand)
        {
            (errand.QuestState, errand.InitialChatOver) = (QuestState.Started, true); // before anybody follows it, so that nobody talks
            QuestBook.Current.CurrentQuest = errand;
        }

        GameManager.Instance.DelayedAction(static () => ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu), 1.5f);
    }

    private static Vector2 OnStage(Vector2 place) => CanvasCorner + new Vector2(place.X, -place.Y);
}
