namespace FiveChairs.Game;

/// <summary>The campaign's record of running buffs.</summary>
public sealed partial class TimedGlobalBuffs
{
    private static List<SaveData.TimedBuffSave>? Entries => SaveManager.Current?.CampaignSave?.TimedBuffs;

    /// <summary>Goes on with the buffs of a campaign; those that ran out meanwhile are struck off.</summary>
    public static void ReadBuffsFromSave(List<SaveData.TimedBuffSave> entries)
    {
        entries.RemoveAll(static entry => entry.StartTime.AddMinutes(entry.Duration) < Clock.Current.UtcNow);
        foreach (var entry in entries)
            AddBuff(entry.GlobalBuffType, entry.StartTime, entry.Duration, entry.BuffId);
    }

    private static void Record(TimedGlobalBuff buff)
    {
        if (!AllowMultiple(buff.BuffType) && EntryOf(buff) is { } entry)
            entry.Duration += (int)buff.Duration;
        else
            Entries?.Add(new(buff.BuffType, buff.StartDateTime, (int)buff.Duration) { BuffId = buff.BuffId });
    }

    /// <summary>One that has run out, but wasn't found yet, begins anew.</summary>
    private static void Extend(TimedGlobalBuff running, float minutes)
    {
        var entry = EntryOf(running);
        if (running.IsExpired)
        {
            running.StartDateTime = Clock.Current.UtcNow;
            running.Duration = 0;
            entry?.StartTime = running.StartDateTime;
            entry?.Duration = 0;
        }

        running.Duration += minutes;
        entry?.Duration += (int)minutes;
    }

    /// <summary>One that began while the clock was ahead begins now: it never lasts longer than it should.</summary>
    private static void KeepLength(TimedGlobalBuff buff)
    {
        var now = Clock.Current.UtcNow;
        if (buff.StartDateTime <= now)
            return;
        EntryOf(buff)?.StartTime = now;
        buff.StartDateTime = now;
    }

    private static void Strike(TimedGlobalBuff buff)
    {
        if (EntryOf(buff) is { } entry)
            Entries?.Remove(entry);
        else
            Log.Warning($"No Buff to remove: {buff.BuffType}");
    }

    private static SaveData.TimedBuffSave? EntryOf(TimedGlobalBuff buff) => Entries?.Find(entry =>
        entry.GlobalBuffType == buff.BuffType && (!AllowMultiple(buff.BuffType) || entry.StartTime == buff.StartDateTime));
}
