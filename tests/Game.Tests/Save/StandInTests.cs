/*
 * Checks what a save's Add takes over from another that stood in for it. One test lists the
 * properties that Add ignores: Left fills them one at a time with a value from Sample and compares
 * the results. The other follows the sums for two ledgers that share part of their past. When Add
 * starts or stops taking over a property, the expected list of names has to change with it.
 */
using System.Collections;

namespace FiveChairs.Game.Tests;

/// <summary>A save that nobody could open comes back, and takes over what was earned with the one that stood in for it.</summary>
public class StandInTests
{
    /// <summary>What isn't named here is taken over. A new member is one of the two.</summary>
    [Fact]
    public void Nothing_that_was_earned_is_forgotten()
    {
        using var game = new TestGame();
        Assert.Equal("PlayerId Created Migration IsStandIn Inherited FileName CompatibilityVersion", Left<LedgerState>(static (real, newer) => real.Add(newer)));
        Assert.Equal(
            "SaveGameNames LastPlayedSaveGameIndex LanguagePreference ObsoleteProp1 ObsoleteProp2 MusicVolume SoundVolume HasShownTutorial OrvantaAccount"
            + " SocialPlatformOptIn FirstBoot UseRezodAzov UseImmersionMode Hotkeys ShowHotkeys ToolTipDelay FTUEFunnelCompleted HardCurrency GivenHardCurrency"
            + " DailyChallengeRerollsAvailable GameVersion StandInId FileName CompatibilityVersion",
            Left<SaveData.General>(static (real, newer) => real.Add(newer)));
    }

    [Fact]
    public void What_both_ledgers_know_counts_once()
    {
        using var game = new TestGame();
        var today = new DateTime(2026, 5, 4);
        var ledger = new LedgerState
        {
            Diamonds = 70, VipTokens = 1, NGPlusLevel = 2, ViewsDay = today, Views = { ["wheel"] = 2 }, Rewards = [new() { Id = "a/0" }],
            Friends = { FriendCode = "SOUP-4417", Friends = [new() { Id = "BOB" }], Removed = ["EVE"], Rewarded = ["BOB"] },
        };
        // Inherited is the part of the newer ledger's diamonds that the older one already holds:
        // 70 + 20 - 70 leaves 20. EVE was removed in the older ledger but is a friend in the newer
        // one, so she ends up among the two friends and Removed is empty.
        ledger.Add(new()
        {
            Inherited = 70, Diamonds = 20, VipTokens = 13, NGPlusLevel = 3, ViewsDay = today, Views = { ["wheel"] = 1 }, Rewards = [new() { Id = "a/0" }, new() { Id = "b/0" }],
            Friends = { FriendCode = "GOAT-0001", Friends = [new() { Id = "EVE" }, new() { Id = "BOB" }], Rewarded = ["BOB"] },
        });
        Assert.Equal((20, 1 + 13 - 8, 3, 2), (ledger.Diamonds, ledger.VipTokens, ledger.Views["wheel"], ledger.Rewards.Count)); // the first two rounds had brought 4 tokens each
        Assert.Equal(
            ("SOUP-4417", 2, 0, 1),
            (ledger.Friends.FriendCode, ledger.Friends.Friends.Count, ledger.Friends.Removed.Count, ledger.Friends.Rewarded.Count));
    }

    private static string Left<T>(Action<T, T> add)
        where T : new() => string.Join(' ', typeof(T).GetProperties().Where(member =>
        {
            // "same" takes in an untouched "newer" and so shows what add does by itself. A
            // property is named when filling it in changes nothing against that.
            var (richer, same, newer) = (new T(), new T(), new T());
            add(same, newer);
            member.SetValue(newer, Sample(member.PropertyType));
            add(richer, newer);
            return RecordFormat.Encode(richer).AsSpan().SequenceEqual(RecordFormat.Encode(same));
        }).Select(static member => member.Name));

    /// <summary>
    /// Builds a value that differs from a blank one, down through nested records; strings, dates
    /// and primitives end the recursion, so a type that contains itself would never finish.
    /// Collections get one element, since an empty one couldn't show whether it was taken over.
    /// </summary>
    private static object Sample(Type type)
    {
        if (type == typeof(string))
            return "anything"; // also a mark of a copy, which has eight letters
        if (type == typeof(DateTime))
            return new DateTime(2030, 1, 1);
        if (type.IsPrimitive)
            return Convert.ChangeType(1, type);
        var sample = Activator.CreateInstance(type)!; // a record or a list
        if (sample is IDictionary pairs)
            pairs.Add(Sample(type.GenericTypeArguments[0]), Sample(type.GenericTypeArguments[1]));
        else if (sample is IList list)
            list.Add(Sample(type.GenericTypeArguments[0]));
        else if (!type.IsEnum)
            type.GetProperties().Where(static member => member.CanWrite).ToList().ForEach(member => member.SetValue(sample, Sample(member.PropertyType)));
        return sample;
    }
}
