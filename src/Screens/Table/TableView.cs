/*
 * Carries events of the session, the battle and the exploration over to the room's panels,
 * background, paper stage and effects. Follow subscribes the handlers and Leave takes the same
 * ones off again, so the two must be called in pairs and changed together. Most handlers look up
 * their target when the event comes and do nothing if it isn't there. Callers also ask directly
 * for chairs, places and the handing over of gold.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Has each part of the room show what the rules tell.</summary>
public sealed class TableView : ITable
{
    private const float HitSeconds = 1.28f;
    private const float FadeSeconds = 0.25f;

    private static readonly Vector2 HitStrength = new(0.1f * Units.World, 0);

    private TrapSign? _trap;

    public bool IsChanging => DrawBackground.ChangingBackground;

    /// <summary>
    /// An empty result isn't kept: as long as the room has no chairs, each call searches again. The
    /// first list with chairs stays, so that they get their helpers just once.
    /// </summary>
    public IReadOnlyList<SceneObject> Chairs => field is { Count: > 0 } ? field : field = FindChairs();

    public IEnumerator<Wait> Reveal(int chair) => Chairs[chair].Get<ChairHelper>().Reveal();

    public IEnumerator<Wait> HandOver(int gold)
    {
        // The coroutine lasts as long as the payment says it takes. Without gold, or with no flag
        // in sight to pay from, it ends without waiting.
        if (gold > 0 && Scene.Current.Root.FindBelow<QuestFlag>(hiddenToo: false) is { } flag)
            yield return Wait.Seconds(Payment.Show(gold, flag.Object.ScenePosition));
    }

    /// <summary>
    /// Gives (0, 0) when there is no room or no selector has the piece's slot.
    /// </summary>
    public Vector2 PlaceOf(Goodie piece) =>
        TableLayers.Room?.Find<Room>()?.Selectors.Find(selector => selector.Slot == piece.Slot)?.SceneMiddle ?? default;

    public IMonsterTable LayMonsterTable() => Scene.Current.Root.Add(new MonsterTable { Name = "Monsters" });

    /// <summary>
    /// A second call without Leave between would run each handler twice for one event.
    /// </summary>
    public void Follow()
    {
        var (session, battle, exploration) = (SessionEvents.Current, BattleEvents.Current, ExplorationEvents.Current);
        session.CampaignOpened += ShowTrophy;
        session.CampaignClosed += ShowTrophy; // none in the menu
        session.CampaignClosed += LetThereBeLight;
        session.SceneEnded += RemoveHints;
        session.MasterCameOrWent += ShowMaster;
        session.PlaceLooksDifferent += RefreshPlace;
        session.SceneryChanged += Scenery.Show;
        battle.Begun += MakeRoom; // an ambush stands in the game master's place already
        battle.TalkBegan += MakeRoom;
        battle.TalkBegan += ClearTable;
        battle.WorldChanged += ShowWorld;
        battle.TableHit += Shake;
        battle.Abandoned += ClearEffects;
        exploration.FloorChanged += ShowPlaceName;
        exploration.TrapActs += ShowTrap;
    }

    public void Leave()
    {
        var (session, battle, exploration) = (SessionEvents.Current, BattleEvents.Current, ExplorationEvents.Current);
        session.CampaignOpened -= ShowTrophy;
        session.CampaignClosed -= ShowTrophy;
        session.CampaignClosed -= LetThereBeLight;
        session.SceneEnded -= RemoveHints;
        session.MasterCameOrWent -= ShowMaster;
        session.PlaceLooksDifferent -= RefreshPlace;
        session.SceneryChanged -= Scenery.Show;
        battle.Begun -= MakeRoom;
        battle.TalkBegan -= MakeRoom;
        battle.TalkBegan -= ClearTable;
        battle.WorldChanged -= ShowWorld;
        battle.TableHit -= Shake;
        battle.Abandoned -= ClearEffects;
        exploration.FloorChanged -= ShowPlaceName;
        exploration.TrapActs -= ShowTrap;
    }

    private static void ShowTrophy() => SceneSubPanels.Instance?.ShowNewGameTrophy(GameManager.NewGamePlusRound);

    // A scene may have been left while it was dark.
    private static void LetThereBeLight() => Scene.Current.Find<Blackness>()?.FadeTo(0, FadeSeconds);

    private static void RemoveHints() => ButtonHints.Current.Remove();

    private static void ShowMaster() => SceneSubPanels.Instance?.ShowMaster();

    /// <summary>
    /// Just the master's room is given up here; only a talk clears the paper stage as well.
    /// </summary>
    private static void MakeRoom() => SceneSubPanels.Instance?.HasRoomForMaster = false;

    // The monsters stand there already, and not among the party's figures.
    private static void ClearTable() => PaperStage.Instance?.IsCleared = true;

    private static void RefreshPlace() => DrawBackground.Instance?.ForceBackgroundRefresh();

    private static void ShowPlaceName(string text) => SceneSubPanels.Instance?.ShowPlaceName(text);

    // One that nobody has drawn yet would leave a hole behind the table.
    private static void ShowWorld(string background)
    {
        // Looks the picture up first, and leaves the present background when the atlas has none.
        if (Scene.Current.Find<Atlas>()?.Find(Place.PictureOf(background)) is not null)
            DrawBackground.Instance?.DoBackgroundSwapString(background);
    }

    private static void Shake()
    {
        foreach (var layer in TableLayers.Shaken)
            TableLayers.Find(layer)?.Shake(HitStrength, HitSeconds);
    }

    private static void ClearEffects() => TableLayers.Effects?.DestroyAllChildren();

    private void ShowTrap(Condition.ConditionType? type)
    {
        // A type puts up a sign, which is kept so that a later null can send it away; null before
        // any sign does nothing.
        if (type is { } trap)
            _trap = TrapSign.Show(trap);
        else
            _trap?.Leave();
    }

    private static List<SceneObject> FindChairs()
    {
        // The order of the room's children decides the numbers: the first whose name contains
        // "chair", in upper or lower case, is chair 0, and Reveal counts the same way.
        List<SceneObject> chairs = [.. (TableLayers.Room?.Children ?? [])
            .Where(static thing => thing.Name.Contains("chair", StringComparison.OrdinalIgnoreCase))];
        for (var i = 0; i < chairs.Count; i++)
            chairs[i].Attach(new ChairHelper(i));
        return chairs;
    }
}
