/*
 * Tells which seasonal event is running and remembers, for each save slot, the monster's level and
 * whether the gifts were taken. GetSeasonalEvent starts a new season by emptying the claims; the
 * two setters just write to the state. The levels outlast the season.
 */
namespace FiveChairs.Game;

public sealed partial class LocalBackend
{
    public Task<GetSeasonalEventResponse> GetSeasonalEvent()
    {
        var season = Config.SeasonalEvents;
        // Its quest may be open for longer, even until the next one.
        if (season.Running(Now) is not { } start)
            return Answer(new GetSeasonalEventResponse { MonsterLevels = new(state.SeasonalMonsterLevels) });
        if (state.Season != start.Year)
        {
            // Without the new year noted, each call would empty the claims again.
            state.Season = start.Year;
            state.SeasonalGiftsClaimed.Clear();
        }

        return Answer(new GetSeasonalEventResponse
        {
            ActiveSeasonalEvent = season.SeasonalEvent,
            TimeLeft = start + season.Length - Now,
            FreeItems = season.FreeItems.GroupBy(static gift => gift.ItemId)
                .ToDictionary(static gifts => gifts.Key, static gifts => gifts.Sum(static gift => gift.Amount)),
            MonsterLevels = new(state.SeasonalMonsterLevels),
            SlotsClaimed = [.. state.SeasonalGiftsClaimed],
        });
    }

    public Task<FunctionResponse> SetChristmasMonsterLevel(int level, int saveSlot)
    {
        // The last level told counts, even a lower one.
        state.SeasonalMonsterLevels[saveSlot] = level;
        return Answer(new FunctionResponse());
    }

    public Task<FunctionResponse> ClaimChristmasItems(int saveSlot)
    {
        if (!state.SeasonalGiftsClaimed.Contains(saveSlot))
            state.SeasonalGiftsClaimed.Add(saveSlot);
        return Answer(new FunctionResponse());
    }
}
