using static FiveChairs.Game.SaveData.DailyChallenge;

namespace FiveChairs.Game;

/// <summary>A few small tasks each day, for diamonds. They wait until they are done, and so does their reward.</summary>
public sealed class DailyChallengeService(TimerService timers, SeasonalEventsService seasons) : BackendService
{
    private readonly OpenRequests _requests = new();
    private readonly OpenRequests _rewards = new() { IsAwaited = true };
    private SaveData.DailyChallenge? _claiming;
    private bool _isAsking;
    private bool _isUnanswered; // there may be new ones, although the next are due tomorrow
    private BackendManager? _manager;

    /// <summary>A challenge came, moved on or was paid.</summary>
    public event Action? Changed;

    public static IReadOnlyList<SaveData.DailyChallenge> Active => SaveManager.Shared?.ActiveDailyChallenges ?? [];

    public static bool IsAnyDone => Active.Any(IsDone);

    /// <summary>Until new ones come.</summary>
    public TimeSpan TimeUntilNext => timers.DailyChallenge.TimeRemaining ?? TimeSpan.Zero;

    private static DailyChallengeConfig Config => GameConfiguration.Current.DailyChallenge;

    private static int Today => Config.DayOf(Clock.Current.UtcNow);

    public static bool IsDone(SaveData.DailyChallenge challenge) => challenge.CompletedSoFar >= challenge.TotalRequired;

    /// <summary>Whether the player may have another in its place: once for each fresh set.</summary>
    public static bool CanReroll(SaveData.DailyChallenge challenge) => SaveManager.Shared is { DailyChallengeRerollsAvailable: > 0 } && !IsDone(challenge);

    public override void Bind(BackendManager manager) => _manager = manager;

    public override void Begin() => _manager?.OnceLibraryIsRead("Daily Challenges", () => _ = FetchDailyChallenges());

    /// <summary>Done, and whoever gets its reward is there: things need a campaign.</summary>
    public static bool CanClaim(SaveData.DailyChallenge challenge) => IsDone(challenge)
        && (challenge.RewardItem is not { Length: > 0 } || GameManager.Instance.IsCampaignLoaded);

    /// <summary>Fetches new ones when their time has come. They wait for whoever still has a reward to take: there would be no room for all.</summary>
    public async Task FetchDailyChallenges()
    {
        DropLastSeason();
        if (_isAsking || IsAnyDone || SaveManager.Shared is not { } shared || (TimeUntilNext > TimeSpan.Zero && !_isUnanswered))
            return;
        _isAsking = true;
        var response = await _requests.Call("daily challenges", static (backend, id) => backend.GetDailyChallenges(id));
        (_isAsking, _isUnanswered) = (false, response.IsUndecided);
        if (response.IsError)
        {
            Logger.LogError($"There are no new daily challenges: {response.GetErrorReport()}");
            return;
        }

        timers.UpdateLocalTimers(response);
        var room = Math.Min(response.AddChallenges, Config.MaxChallenges - shared.ActiveDailyChallenges.Count);
        if (room <= 0)
            return;
        shared.ActiveDailyChallenges.AddRange(Draw(room, PossibleBeside(shared.ActiveDailyChallenges), Config.MinSeasonalEventChallenges));
        shared.DailyChallengeRerollsAvailable = 1;
        Changed?.Invoke();
    }

    /// <summary>Puts one of another kind in its place.</summary>
    public void Reroll(SaveData.DailyChallenge challenge)
    {
        if (SaveManager.Shared is not { ActiveDailyChallenges: var active } shared || !CanReroll(challenge) || !active.Contains(challenge))
            return;
        var others = PossibleBeside(active).FindAll(template => !active.Exists(known => known.Type == template.Type));
        if (Draw(1, others, seasonal: 0, "#again").FirstOrDefault() is not { } other)
            return;
        active[active.IndexOf(challenge)] = other;
        shared.DailyChallengeRerollsAvailable = 0;
        Changed?.Invoke();
    }

    /// <summary>The party did something that challenges may count.</summary>
    public void Count(ChallengeType type, string target, int amount)
    {
        var isChanged = false;
        foreach (var challenge in Active)
        {
            if (challenge.Type != type || IsDone(challenge) || (challenge.ChallengeTarget is { Length: > 0 } wanted && wanted != target))
                continue;
            challenge.CompletedSoFar = Math.Min(challenge.CompletedSoFar + amount, challenge.TotalRequired);
            isChanged = true;
        }

        if (isChanged)
            Changed?.Invoke();
    }

    /// <summary>Pays for one that is done.</summary>
    public async Task Claim(SaveData.DailyChallenge challenge)
    {
        if (SaveManager.Shared is not { } shared || !CanClaim(challenge) || _claiming is not null)
            return;
        _claiming = challenge;
        var name = challenge.Id ?? "";
        var response = await _rewards.Call(name, (backend, id) => backend.ClaimDailyChallenge(name, challenge.RewardGems, id));
        _claiming = null;
        if (response.IsUndecided || !shared.ActiveDailyChallenges.Remove(challenge))
            return; // another time
        if (response.CurrencyReport is { DiamondsChange: > 0 and var diamonds })
        {
            Purse.Current.GainHardCurrency(diamonds);
            StatsCenter.PartyGainedDiamonds(new(diamonds, "daily_challenge", name));
        }

        if (challenge.RewardGold > 0)
        {
            Purse.Current.GainGold(challenge.RewardGold);
            StatsCenter.PartyGainedGold(new(challenge.RewardGold, "daily_challenge", name));
        }

        if (SaveManager.StringToItem(challenge.RewardItem, out var count) is { } item)
        {
            Bag.Current.AddItemToInventory(item, count);
            StatsCenter.PartyGainedNewItem(item, count);
            StatsCenter.PartyGainedItem(item, $"daily_challenge_{name}", count);
        }

        Changed?.Invoke();
        await FetchDailyChallenges(); // some may have waited for this
    }

    // What can only be done while it snows would hold a place until next winter.
    private void DropLastSeason()
    {
        if (seasons.HasData && SaveManager.Shared?.ActiveDailyChallenges.RemoveAll(challenge =>
            challenge.SeasonalEvent is { Length: > 0 } season && season != seasons.ActiveSeasonalEventId && !IsDone(challenge)) > 0)
            Changed?.Invoke();
    }

    // The same for everybody on the same day, and no roll of the game's dice.
    private static IEnumerable<SaveData.DailyChallenge> Draw(
        int count, List<DailyChallengeConfig.DailyChallengeSingleConfig> templates, int seasonal, string mark = "")
    {
        var dice = new Dice(Today);
        for (var i = 0; i < count && templates.Count > 0; i++)
        {
            var ofSeason = i < seasonal ? templates.FindAll(static template => template.SeasonalEvent.Length > 0) : [];
            var pool = ofSeason.Count > 0 ? ofSeason : templates;
            var template = pool[dice.Next(0, pool.Count)];
            templates.RemoveAll(other => other.Type == template.Type); // four times the same would be dull
            yield return Make(template, dice, mark);
        }
    }

    private static List<DailyChallengeConfig.DailyChallengeSingleConfig> PossibleBeside(List<SaveData.DailyChallenge> known)
    {
        var season = ISeasonalEvents.Current?.ActiveSeasonalEventId ?? "";
        return
        [
            .. Config.Challenges.Where(template =>
                (template.SeasonalEvent.Length == 0 || template.SeasonalEvent == season)
                && IsPossible(template)
                && !known.Exists(challenge => Config.Find(challenge.Id ?? "") == template)),
        ];
    }

    // Nobody is asked for people who don't sit at the table, nor for monsters he hasn't met. Before a campaign is open, the last evening counts.
    private static bool IsPossible(DailyChallengeConfig.DailyChallengeSingleConfig template)
    {
        if (template.Type == ChallengeType.Special && !SpecialDailyChallengeTargetIds.All.Contains(template.Target))
            return false; // a slip in the player's own numbers
        var skill = template.Type == ChallengeType.Special ? SpecialDailyChallengeTargetIds.SkillFor(template.Target) : null;
        if (template.Type != ChallengeType.KillingClass && skill is null)
            return true;
        var campaign = SaveManager.Current is { IsReady: true } saves ? saves.CampaignSave ?? LastEvening.Current?.Campaign : null;
        if (skill is not null)
        {
            var met = campaign?.MonsterManualEntries.Select(static entry => GameLibrary.Instance.FindMonster(entry.Name ?? "")) ?? [];
            return met.OfType<MonsterCharacter>().Any(monster => monster.SkillList.Exists(known => known.Skill == skill));
        }

        return campaign?.TableCharacters.Exists(member => GameLibrary.Instance.FindClass(member.ClassName ?? "")?.ClassName == template.Target) == true;
    }

    /// <param name="mark">Tells it from one that was paid today already.</param>
    private static SaveData.DailyChallenge Make(DailyChallengeConfig.DailyChallengeSingleConfig template, Dice dice, string mark)
    {
        var steps = (template.MaxAmount - template.MinAmount) / template.RoundAmount;
        var amount = template.MinAmount + (dice.Next(0, steps + 1) * template.RoundAmount);
        List<Item> rewards = template.ItemLevel(amount) is > 0 and var level
            ? Drops.Current.PossibleRewards(DropType.All, level, includeUnique: false)
            : [];
        return new()
        {
            Id = $"{template.Id}{mark}#{Today}",
            Type = template.Type,
            ChallengeTarget = template.Target,
            TotalRequired = amount,
            RewardGems = template.Diamonds(amount),
            RewardGold = template.Gold(amount),
            RewardItem = rewards.Count > 0 ? SaveManager.ItemToString(rewards[dice.Next(0, rewards.Count)], 1) : null,
            SeasonalEvent = template.SeasonalEvent,
        };
    }
}
