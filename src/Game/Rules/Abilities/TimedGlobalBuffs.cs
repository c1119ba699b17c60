namespace FiveChairs.Game;

/// <summary>
/// Keeps the party's running timed buffs. They run on the real clock, also while the game is closed; the campaign's record has an
/// entry for each.
/// </summary>
public sealed partial class TimedGlobalBuffs : Component
{
    private const float CheckSeconds = 5;

    private static readonly List<TimedGlobalBuff> None = [];

    private readonly List<TimedGlobalBuff> _buffs = [];
    private Routine? _checker;

    /// <summary>In the order in which they came.</summary>
    public static IReadOnlyList<TimedGlobalBuff> Running => All;

    private static List<TimedGlobalBuff> All => Scene.Current.Find<TimedGlobalBuffs>()?._buffs ?? None;

    // Made when first needed, so that rules can be tried without a table.
    private static TimedGlobalBuffs Instance => Scene.Current.Find<TimedGlobalBuffs>() ?? Scene.Current.Root.Add(new TimedGlobalBuffs());

    public override void Wake() => Scene.Current.Provide(this);

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>The template of this id.</summary>
    public static TimedGlobalBuff? Find(string id) => Scene.Current.Find<GameLibrary>()?.GlobalBuffs.Find(buff => buff.BuffId == id);

    /// <summary>One of those that friends may send.</summary>
    public static TimedGlobalBuff? FindFriendRandom() => GameLibrary.Instance.GlobalBuffs.FindRandomItem(static buff => buff.IsForFriends);

    /// <summary>Whether several of a kind run side by side; of all others a second one adds its time.</summary>
    public static bool AllowMultiple(GlobalBuffType buffType) => buffType == GlobalBuffType.ExtraXpStackable;

    /// <summary>The first running one of the kind; without <paramref name="ignoreTime"/> it must not have expired.</summary>
    public static TimedGlobalBuff? GetBuff(GlobalBuffType buffType, bool ignoreTime)
    {
        foreach (var buff in All)
        {
            if (buff.BuffType == buffType && (ignoreTime || !buff.IsExpired))
                return buff;
        }

        return null;
    }

    public static float GetBuffValue(GlobalBuffType buffType, bool ignoreTime) =>
        AllowMultiple(buffType) ? SumOf(buffType, static buff => buff.Value) : GetBuff(buffType, ignoreTime)?.Value ?? 0;

    public static int GetBuffValueInt(GlobalBuffType buffType, bool ignoreTime) =>
        AllowMultiple(buffType) ? (int)SumOf(buffType, static buff => buff.ValueInt) : GetBuff(buffType, ignoreTime)?.ValueInt ?? 0;

    /// <summary>Starts a buff, or adds its time to one that runs.</summary>
    /// <param name="overrideDuration">Minutes, instead of the template's.</param>
    public static void AddBuff(TimedGlobalBuff? newBuff, string senderName = "", float? overrideDuration = null)
    {
        if (newBuff is null)
        {
            Log.Error("Invalid buff");
            return;
        }

        var minutes = overrideDuration ?? newBuff.Duration;
        if (!AllowMultiple(newBuff.BuffType) && GetBuff(newBuff.BuffType, ignoreTime: true) is { } running)
        {
            Extend(running, minutes);
            // A feast on top of a breakfast only is more breakfast.
            ITimedBuffView.Current?.ExtendEffect(running.Start(running.StartDateTime, minutes, senderName));
            return;
        }

        var started = newBuff.Start(Clock.Current.UtcNow, minutes, senderName);
        Instance.Begin(started);
        Record(started);
    }

    public static void AddBuff(IEnumerable<string> ids) => AddBuff(ids.Select(Find));

    public static void AddBuff(IEnumerable<TimedGlobalBuff?> newBuffs)
    {
        foreach (var buff in newBuffs.ToList())
            AddBuff(buff);
    }

    /// <summary>Goes on with a saved one.</summary>
    /// <param name="id">None for the first of its type.</param>
    public static void AddBuff(GlobalBuffType buffType, DateTime startTime, int duration, string? id = null)
    {
        var ofType = GameLibrary.Instance.GlobalBuffs.FindAll(buff => buff.BuffType == buffType);
        if ((ofType.Find(buff => buff.BuffId == id) ?? ofType.FirstOrDefault()) is not { } template)
            Log.Error($"Invalid buffType: {buffType}");
        else if (!AllowMultiple(buffType) && GetBuff(buffType, ignoreTime: true) is { } running)
            running.Duration += template.Duration;
        else
            Instance.Begin(template.Start(startTime, duration));
    }

    /// <summary>Ends all without touching the record: the party leaves the campaign.</summary>
    public static void ClearBuffs()
    {
        ITimedBuffView.Current?.ClearAndHide();
        Scene.Current.Find<TimedGlobalBuffs>()?._buffs.Clear();
    }

    /// <summary>Ends those whose time has run out.</summary>
    public static void CheckBuffs()
    {
        foreach (var buff in All)
            KeepLength(buff);
        var expired = All.FindAll(static buff => buff.IsExpired);
        foreach (var buff in expired)
        {
            Log.Info($"Buff Expired: {buff.BuffType}");
            Strike(buff);
            Instance._buffs.Remove(buff);
            ITimedBuffView.Current?.RemoveIcon(buff);
        }

        if (expired.Count == 0)
            return;
        ITimedBuffView.Current?.RefreshIcons();
        UpdateParty();
    }

    // Some make healthier, from their first moment to their last.
    private static void UpdateParty()
    {
        foreach (var member in Party.Current.Players.Values)
            member.UpdateStats();
    }

    private static float SumOf(GlobalBuffType buffType, Func<TimedGlobalBuff, float> value)
    {
        var sum = 0f;
        foreach (var buff in All)
            sum += buff.BuffType == buffType ? value(buff) : 0;
        return sum;
    }

    private void Begin(TimedGlobalBuff buff)
    {
        _buffs.Add(buff);
        UpdateParty();
        ITimedBuffView.Current?.AddEffect(buff);
        if (_checker is null or { IsDone: true })
            _checker = Run(CheckBuffExpiration());
    }

    private IEnumerator<Wait> CheckBuffExpiration()
    {
        while (_buffs.Count > 0)
        {
            CheckBuffs();
            yield return Wait.Seconds(CheckSeconds);
        }
    }
}
