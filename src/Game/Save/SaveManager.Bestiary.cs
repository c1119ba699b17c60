/*
 * Copies the monster manual's entries into the campaign's records, reusing those already there in
 * order through NextOf and dropping the leftover ones with Cut; without a current manual the
 * records stay untouched.
 */
namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    // What nothing is known of needs no record.
    private static void SaveBestiary(SaveData.Campaign campaign)
    {
        if (MonsterManual.Current is not { } manual)
            return;
        var count = 0;
        foreach (var entry in manual.Entries)
        {
            if (entry.KillCount == 0 && entry.Experience == 0)
                continue;
            var record = NextOf(campaign.MonsterManualEntries, ref count);
            (record.Name, record.KillCount, record.Experience) = (entry.SimpleName, entry.KillCount, entry.Experience);
        }

        Cut(campaign.MonsterManualEntries, count);
    }
}
