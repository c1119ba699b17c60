/*
 * Checks how saves are packed into a SaveCopy, written to bytes and read back. Copy builds a small
 * set of saves, SaveCopy.Of gives it a mark that depends on its content, Write makes the bytes,
 * and Read answers with a status and, if it succeeds, a copy. The tests cover what the mark takes
 * into account, what is left out of the bytes, and what Read puts right or refuses when the
 * content has been tampered with.
 */
using System.Security.Cryptography;
using static FiveChairs.Game.CloudSaveConflict;

namespace FiveChairs.Game.Tests;

/// <summary>Whoever shares the folder can write copies, too.</summary>
public sealed class SaveCopyTests
{
    /// <summary>
    /// Builds everything anew from fixed values, so two calls give equal marks, and a test may
    /// change its saves without touching another's.
    /// </summary>
    private static SaveCopy Copy(string player = "A1B2", int slot = 1) => SaveCopy.Of(new(
        new() { FileName = SaveManager.SharedFileName, Gold = 7, LastPlayedTime = new(2024, 5, 6, 7, 8, 9) },
        [SampleSaves.Campaign(slot)],
        new() { FileName = LedgerState.LedgerFileName, Diamonds = 5, PlayerId = player }));

    [Fact]
    public void A_copy_holds_all_and_no_two_files_share_a_key()
    {
        var copy = Copy();
        var (first, second) = (copy.Write(), copy.Write());
        var read = SaveCopy.Read(first).Copy!; // written just now
        Assert.Equal((7, 5, "A1B2", copy.Mark), (read.Saves.General.Gold, read.Saves.Ledger!.Diamonds, read.PlayerId, read.Mark));
        // Copy sets no names, so the key 1 was filled in from the campaign's slot.
        Assert.Equal([1], read.Saves.General.SaveGameNames.Keys);
        // The same copy written twice differs in these bytes. Only the mark can tell whether two
        // copies hold the same.
        Assert.NotEqual(first[20..60], second[20..60]);
        Assert.Equal(copy.Mark, Copy().Mark);
        Assert.NotEqual(copy.Mark, Copy(slot: 2).Mark);
    }

    /// <summary>A copy with the same mark isn't made anew, so the last one would lack it.</summary>
    [Fact]
    public void All_that_a_player_would_miss_makes_it_another_copy()
    {
        // Each entry changes one thing in a fresh set of saves, and the first changes nothing.
        // Nine entries must give nine marks; a field that the mark overlooked would repeat the
        // first one. A new field that players would miss belongs here too.
        Action<SaveData.General, LedgerState>[] evenings =
        [
            static (_, _) => { },
            static (general, _) => general.Gold++,
            static (general, _) => general.OwedByMerchant["Journey"] = 1,
            static (_, ledger) => ledger.Diamonds++,
            static (_, ledger) => ledger.VipTokens++,
            static (_, ledger) => ledger.Friends.FriendCode = "SOUP-4417",
            static (_, ledger) => ledger.Friends.DisplayName = "Marga",
            static (_, ledger) => ledger.Friends.Friends.Add(new() { Id = "BOB" }),
            static (_, ledger) => ledger.Friends.Removed.Add("EVE"),
        ];
        // Evaluated lazily, so Distinct and First each run it again. That works because each run
        // starts from a new Copy.
        var marks = evenings.Select(static evening =>
        {
            var saves = Copy().Saves;
            evening(saves.General, saves.Ledger!); // Copy has made one
            return SaveCopy.Of(saves).Mark;
        });
        Assert.Equal(evenings.Length, marks.Distinct().Count());
        Assert.Equal(Copy().Mark, marks.First());
    }

    [Fact]
    public void Whoever_only_looks_at_his_friends_has_changed_nothing()
    {
        var copy = Copy();
        copy.Saves.Ledger!.Friends.Friends.Add(new() { Id = "BOB" }); // as above
        // Taken after the friend was added, since a new friend does change the mark. When he was
        // last seen, his day and his name must not, or each look at the friends would call for
        // another copy.
        var mark = SaveCopy.Of(copy.Saves).Mark;
        var friends = copy.Saves.Ledger.Friends;
        (friends.LastSeen, friends.Friends[0].Party.Day, friends.Friends[0].DisplayName) = (new(2024, 5, 6), 7, "Bob");
        Assert.Equal(mark, SaveCopy.Of(copy.Saves).Mark);
    }

    [Fact]
    public void What_the_player_signs_in_with_stays_with_him()
    {
        var copy = Copy();
        copy.Saves.General.OrvantaAccount.Email = "marga@example.org";
        copy.Saves.Ledger!.CustomIds.Add("this computer"); // Copy has made one
        var read = SaveCopy.Read(copy.Write()).Copy!.Saves; // written just now
        Assert.Null(read.General.OrvantaAccount.Email);
        Assert.Empty(read.Ledger!.CustomIds);
        // Write leaves the address and the ids out of the bytes only; the saves in memory must
        // keep them, or copying would sign the player out.
        Assert.Equal(("marga@example.org", 1), (copy.Saves.General.OrvantaAccount.Email, copy.Saves.Ledger.CustomIds.Count));
    }

    [Fact]
    public void What_is_written_in_a_copy_chooses_no_path()
    {
        Assert.Equal("", SaveCopy.Read(Copy("../../outside").Write()).Copy!.PlayerId);
        var moved = Copy();
        moved.Saves.Campaigns[0].SlotNumber = 1;
        moved.Saves.Campaigns.Add(SampleSaves.Campaign(2));
        // Now two campaigns claim slot 1, one of them under the file name of slot 2. Whatever Read
        // keeps must have the name that belongs to its slot.
        moved.Saves.Campaigns[1].SlotNumber = 1; // in the file of another slot
        moved.Saves.General.CloudSaveHash = "/../../a"; // copies are put away under their marks
        var read = SaveCopy.Read(moved.Write());
        Assert.True(SharedFolder.IsName(read.Copy?.Mark ?? ""));
        Assert.All(read.Copy?.Saves.Campaigns ?? [], static campaign => Assert.Equal(SaveManager.FileOf(campaign.SlotNumber), campaign.FileName));
    }

    [Fact]
    public void No_more_heroes_sit_at_the_table_than_it_has_chairs()
    {
        var copy = Copy();
        copy.Saves.Campaigns[0].TableCharacters = [.. Enumerable.Range(0, 40).Select(static _ => new SaveData.Character())];
        var read = SaveCopy.Read(copy.Write()).Copy!.Saves.Campaigns[0]; // written just now
        // Nobody is lost: of 40 heroes 5 keep their chairs and the other 35 go to the tavern.
        Assert.Equal((5, 35), (read.TableCharacters.Count, read.TavernCharacters.Count));
    }

    [Fact]
    public void Forged_files_are_refused_or_read_and_never_break_the_game()
    {
        using var game = new TestGame { Expected = { "is corrupt", "End of stream expected" } };
        var whole = Copy().Write();
        // A fixed seed, so a failing round can be repeated.
        var dice = new Dice(1);
        var outcomes = new HashSet<GetSaveStatus>();
        for (var i = 0; i < 60; i++)
        {
            // Cuts off the checksum at the end. A new one is computed below after the changes,
            // because with a wrong sum the damaged content behind it would hardly be put to the
            // test.
            var forged = whole[..^SHA256.HashSizeInBytes];
            // About half of the changes go into the first 80 bytes, which purely random places in
            // a longer file would seldom hit.
            for (var changes = dice.Next(1, 4); changes > 0; changes--)
                forged[dice.Next(0, dice.Next(0, 2) == 0 ? 80 : forged.Length)] = (byte)dice.Next(0, 256);
            outcomes.Add(SaveCopy.Read([.. forged, .. SHA256.HashData(forged)]).Status); // with the right sum
        }

        Assert.Contains(GetSaveStatus.Corrupt, outcomes);
    }
}
