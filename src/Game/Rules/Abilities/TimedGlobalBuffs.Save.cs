namespace FiveChairs.Game;

/// <summary>The campaign's record of running buffs; whoever changes them sees to it that it is written.</summary>
public sealed partial class TimedGlobalBuffs
{
    private static List<SaveData.TimedBuffSave>? Entries => SaveManager.Current?.CampaignSave?.TimedBuffs;

    /// <summary>Goes on with the buffs of a campaign; those that ran out meanwhile are struck off.</summary>
    public static void ReadBuffsFromSave(List<SaveData.TimedBuffSave> entries)
    {
        entries.RemoveAll(static entry => entry.startTime.AddMinutes(entry.duration) < Clock.Current.UtcNow);
        foreach (var entry in entries)
            AddBuff(entry.globalBuffType, entry.startTime, entry.duration);
    }

    private static void Record(TimedGlobalBuff buff)
    {
        if (!AllowMultiple(buff.buffType) && EntryOf(buff) is { } entry)
            entry.duration += (int)buff.duration;
        else
            Entries?.Add(new(buff.buffType, buff.startDateTime, (int)buff.duration));
    }

    /// <summary>One that has run out, but wasn't found yet, begins anew.</summary>
    private static void Extend(TimedGlobalBuff running, float minutes)
    {
        var entry = EntryOf(running);
        if (running.IsExpired)
        {
            running.startDateTime = Clock.Current.UtcNow;
            running.duration = 0;
            entry?.startTime = running.startDateTime;
            entry?.duration = 0;
        }

        running.duration += minutes;
        entry?.duration += (int)minutes;
    }

    private static void Strike(TimedGlobalBuff buff)
    {
        if (EntryOf(buff) is { } entry)
            Entries?.Remove(entry);
        else
            Log.Warning($"No Buff to remove: {buff.buffType}");
    }

    private static SaveData.TimedBuffSave? EntryOf(TimedGlobalBuff buff) => Entries?.Find(entry =>
        entry.globalBuffType == buff.buffType && (!AllowMultiple(buff.buffType) || entry.startTime == buff.startDateTime));
}
