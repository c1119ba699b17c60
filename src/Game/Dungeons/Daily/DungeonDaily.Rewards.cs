/*
 * Lists the prizes behind the boss, puts them into the last room and hands them out.
 * CreateEndEvents runs at the start of Dungeon.Begin, before a saved dungeon is loaded or floors
 * are made, and FurnishLastRoom later picks the prizes out by position. GiveReward reports the
 * victory through SetVictory, waits for the answer in _completedResponse and only then gives the
 * prize. That answer also says how many diamonds there are.
 */
namespace FiveChairs.Game;

// What lies behind the boss: gold, things, perhaps diamonds, and the way out.
public sealed partial class DungeonDaily
{
    private const string DiamondSource = "dailydungeon";

    protected override void CreateEndEvents()
    {
        base.CreateEndEvents();
        // Saves find these by their numbers; how many things there are changes with the party, so they come last.
        AddReward(DungeonRewardType.Gold, $"{Size.GoldAmount}");
        // The amount stays open here, because only the service's answer decides it.
        AddReward(DungeonRewardType.Diamond, "0");
        AddReward(DungeonRewardType.ExitDungeon, "");
        var equipment = GameLibrary.Instance.GreenItems
            .FindAll(static item => item.ItemType is ItemType.Trinket or ItemType.Weapon or ItemType.Shield or ItemType.Armor);
        for (var i = 0; i < Size.ItemAmount; i++)
        {
            // The announced thing comes first; if there is none, this place too is filled by
            // chance.
            if ((i == 0 ? RewardItem : null) is { } promised)
                AddReward(DungeonRewardType.Item, promised.Name);
            else if (equipment.GetRandomItem() is { } item)
                AddReward(DungeonRewardType.Item, item.Name);
        }
    }

    protected override void FurnishLastRoom(DungeonRoom room)
    {
        // Prizes start at index FloorCount, and this pattern must match the order in
        // CreateEndEvents. Gold, diamonds, exit, A, B becomes gold, A, B, diamonds, exit.
        if (EndEvents[FloorCount..].OfType<DungeonEvent>().ToList() is [var gold, var diamonds, var exit, .. var items])
            room.DungeonEvents.AddRange([gold, .. items, diamonds, exit]);
    }

    protected override IEnumerator<Wait> GiveReward(DungeonSubEvent outcome)
    {
        if (outcome.Type != DungeonSubEventType.EndRoom)
        {
            yield return Wait.For(base.GiveReward(outcome));
            yield break;
        }

        if (outcome.Reward == DungeonRewardType.ExitDungeon)
        {
            yield return Wait.For(TellAll());
            base.SetVictory(); // it was reported with the first prize, perhaps yesterday: today's dungeon stays open
        }
        else
        {
            // Several prizes lead here, but SetVictory starts the report only if none is held yet,
            // so they share one answer.
            SetVictory();
        }

        if (_completedResponse is { } response)
        {
            yield return Wait.For(response);
            if (response.Exception is { } error)
            {
                Log.Error("Daily Dungeon completion error", error);
                yield break;
            }
        }

        if (outcome.Reward == DungeonRewardType.ExitDungeon)
            Helper.RandomDungeonItemReward(forceNew: true); // tomorrow something else lies here
        // Without a service, or with 0 granted, the diamond prize passes without a word.
        if (outcome.Reward != DungeonRewardType.Diamond)
            yield return Wait.For(base.GiveReward(outcome));
        else if (_completedResponse is { Result: > 0 and var diamonds })
            yield return Wait.For(GiveDiamonds(diamonds));
    }

    /// <summary>
    /// Not an iterator itself: the purse is filled as soon as this is called, before the telling is
    /// waited for.
    /// </summary>
    private IEnumerator<Wait> GiveDiamonds(int diamonds)
    {
        Purse.Current.GainHardCurrency(diamonds);
        StatsCenter.PartyGainedDiamonds(new(diamonds, DiamondSource));
        CountEvent();
        return TellOf(new(VictoryType.Treasure, VictoryJingle.Treasure) { Diamonds = diamonds });
    }

    /// <summary>
    /// DECID is read before the event is added, so it equals the event's index. Begin recognises
    /// the boss room by this Source.
    /// </summary>
    private void AddReward(DungeonRewardType reward, string what) => EndEvents.Add(new(DungeonEventType.None)
    {
        DECID = EndEvents.Count,
        Source = DRESource.EndEvents,
        SubEvents = [new(DungeonSubEventType.EndRoom) { Reward = reward, Attribute1 = what, Attribute2 = reward == DungeonRewardType.Item ? "1" : "" }],
    });
}
