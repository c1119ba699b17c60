/*
 * The backend's last answer about the season is kept here, with its end worked out on the game's
 * clock, so that the time left can be read at any moment without asking again. Levels and claimed
 * gifts are held by campaign slot. A change goes into the kept answer first and then to the
 * backend, whose reply nobody waits for.
 */
namespace FiveChairs.Game;

/// <summary>The season with guests of its own: their level follows the party, and there are gifts for each campaign.</summary>
public sealed class SeasonalEventsService : DataService<GetSeasonalEventResponse>, ISeasonalEvents
{
    private const int UsualMonsterLevel = 12;

    private GetSeasonalEventResponse _event = new();
    /// <summary>
    /// Until the first answer this lies in the past, so no season is active.
    /// </summary>
    private DateTime _end;

    public TimeSpan TimeLeft => _end > Clock.Current.UtcNow ? _end - Clock.Current.UtcNow : TimeSpan.Zero;

    public string ActiveSeasonalEventId => _end > Clock.Current.UtcNow ? _event.ActiveSeasonalEvent : "";

    /// <summary>
    /// Without a campaign or a stored level, the usual 12 shifts no monster.
    /// </summary>
    public int ChristmasMonsterLevel => Slot is { } slot && _event.MonsterLevels.TryGetValue(slot, out var level) ? level : UsualMonsterLevel;

    private static int? Slot => SaveManager.Current?.CampaignSave?.SlotNumber;

    /// <summary>
    /// Guests keep their distance from the usual level: with a base of 14 and a party level of 5,
    /// it is 14 + 5 - 12 = 7. Other monsters get null.
    /// </summary>
    public int? MonsterLevelOverride(MonsterCharacter monster) =>
        monster.SeasonalEvent == ISeasonalEvents.Christmas ? monster.BaseLevel + ChristmasMonsterLevel - UsualMonsterLevel : null;

    public void SetLevelToParty()
    {
        if (Slot is not { } slot)
            return;
        var level = DailyDungeonSize.Current.Level;
        _event.MonsterLevels[slot] = level;
        _ = BackendManager.Call(backend => backend.SetChristmasMonsterLevel(level, slot));
    }

    /// <summary>Gives the campaign in play the season's gifts, once.</summary>
    /// <returns>Whether it got them just now.</returns>
    public bool TryClaimChristmasItems()
    {
        if (!ISeasonalEvents.ChristmasActive || Slot is not { } slot || !GameManager.Instance.AllowCampaignPopups || _event.SlotsClaimed.Contains(slot))
            return false;
        // Marked before anything is given, so a second call finds the slot and stops.
        _event.SlotsClaimed.Add(slot);
        var gifts = new List<Item>();
        foreach (var (name, count) in _event.FreeItems)
        {
            if (GameLibrary.Instance.FindItem(name) is not { } item)
                continue;
            Bag.Current.AddItemToInventory(item, count, ignoreNotice: true);
            StatsCenter.PartyGainedNewItem(item, count);
            StatsCenter.PartyGainedItem(item, "SeasonalEvent", count);
            gifts.Add(item);
        }

        BackendManager.Current?.Inventory.TellOfStash(gifts);
        _ = BackendManager.Call(backend => backend.ClaimChristmasItems(slot));
        return true;
    }

    protected override Task<GetSeasonalEventResponse> Ask(IBackend backend) => backend.GetSeasonalEvent();

    protected override void Take(GetSeasonalEventResponse answer) => (_event, _end) = (answer, Clock.Current.UtcNow + answer.TimeLeft);
}
