/*
 * Merges a second General into this one, choosing for each member how the two combine: amounts are
 * summed, lists of names are united, levels and progress take the higher value. Sums and appended
 * items would count double if the same record were added again, so a record may be added only
 * once.
 */
namespace FiveChairs.Game;

public static partial class SaveData
{
    public sealed partial class General
    {
        /// <summary>Takes over what was earned with the one that stood in for this one. Settings stay as they are here.</summary>
        public void Add(General newer)
        {
            // Time and slot move together, so that the index belongs to the later session.
            if (newer.LastPlayedTime > LastPlayedTime) // else nobody has opened a campaign with it
                (LastPlayedTime, LastPlayedSaveGameIndex) = (newer.LastPlayedTime, newer.LastPlayedSaveGameIndex);
            CloudSaveHash = SaveCopy.JoinMarks(this, newer);
            LifeTimePlayed += newer.LifeTimePlayed;
            // Added as long and capped: 2,000,000,000 and 500,000,000 give 2,147,483,647 instead
            // of wrapping to a negative number.
            Gold = (int)Math.Min(int.MaxValue, (long)Gold + newer.Gold);
            foreach (var (thing, count) in newer.OwedByMerchant)
                OwedByMerchant.AddOrIncrement(thing, count);
            RewardedItems.AddRange(newer.RewardedItems);
            // Union drops duplicates and keeps this record's entries first, here and in the lists
            // treated alike.
            ReceivedRewards = [.. ReceivedRewards.Union(newer.ReceivedRewards)];
            ItemBundles = [.. ItemBundles.Union(newer.ItemBundles)];
            Mounts = [.. Mounts.Union(newer.Mounts)];
            UnlockedRaces = [.. UnlockedRaces.Union(newer.UnlockedRaces)];
            MagazineContentUnlocked = [.. MagazineContentUnlocked.Union(newer.MagazineContentUnlocked)];
            Goodies.UnlockedGoodies = [.. Goodies.UnlockedGoodies.Union(newer.Goodies.UnlockedGoodies)];
            // The higher level wins, and a missing one counts as 0: 3 and 5 make 5, not 8.
            foreach (var (piece, level) in newer.Goodies.GoodieLevels)
                Goodies.GoodieLevels[piece] = Math.Max(level, Goodies.GoodieLevels.GetValueOrDefault(piece));
            foreach (var (id, progress) in newer.Achievements.Progress)
                Achievements.Progress[id] = Math.Max(progress, Achievements.Progress.GetValueOrDefault(id));
            AllTimeCompletedQuests = [.. AllTimeCompletedQuests.Union(newer.AllTimeCompletedQuests)];
            // Challenges aren't mixed: the newer ones come in only where there are none, and both
            // records then share one list.
            if (ActiveDailyChallenges.Count == 0)
                ActiveDailyChallenges = newer.ActiveDailyChallenges;
            Limits = [.. Limits.Union(newer.Limits)];
            SeenNotices = [.. SeenNotices.Union(newer.SeenNotices)];
        }
    }
}
