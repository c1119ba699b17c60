/*
 * Writes campaigns with impossible contents to a disk in memory and lets a new game read them.
 * Begin creates two campaigns there and applies the test's change to the first just before it is
 * written for the last time. Changed numbers must still let the campaign open, with sensible
 * values at the table and in the bag. Oversized names and lists must have the save reported as
 * corrupted, within a limit on memory, while the second campaign stays readable.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Numbers, names and lists that no evening brings about: the game opens all the same, or says that this one save is damaged.</summary>
public class AbsurdSavesTests
{
    private readonly MemoryDisk _disk = new();

    /// <summary>
    /// Each entry is a test case of its own. The carrots come in three entries of one name whose
    /// quantities add up to more than an int can hold.
    /// </summary>
    public static TheoryData<Action<SaveData.Campaign>> Numbers => new(
    [
        save => save.NewGamePlus = int.MaxValue,
        save => save.TableCharacters.ForEach(member => (member.Level, member.XP, member.Health, member.Energy, member.Position) = (int.MaxValue, int.MaxValue, int.MaxValue, int.MinValue, int.MinValue)),
        save => save.TableCharacters.ForEach(member => member.SkillLevels = [int.MaxValue, int.MaxValue, int.MinValue]),
        save => save.Inventory = [new() { Name = "Carrot", Quantity = int.MaxValue, EnchantmentLevel = int.MaxValue }, new() { Name = "Carrot", Quantity = int.MaxValue }, new() { Name = "Carrot", Quantity = 5 }],
        save => save.TableCharacters[0].Weapons = [new() { Name = "Greatsword", Quantity = 1, EnchantmentLevel = int.MaxValue }],
        save => save.CurrentSecretEncounter = new() { Name = "SE05_Duel", SubEncounterIndex = -7 }, // it runs, and hasn't begun
        save => save.TimedBuffs = [new(GlobalBuffType.ExtraXp, DateTime.MaxValue, int.MaxValue), new(GlobalBuffType.ExtraXp, DateTime.MinValue, int.MinValue)],
        save => save.DungeonReward = new() { ItemName = "Carrot", TimeDrawn = DateTime.MaxValue },
    ]);

    [Theory]
    [MemberData(nameof(Numbers))]
    public void An_absurd_number_keeps_no_campaign_from_opening(Action<SaveData.Campaign> change)
    {
        Begin(change);
        using var game = new TestGame().RollFreely().StartGame(_disk);
        ScreenHelper.Instance.Trigger(PanelStates.LoadGame);
        game.Frame();
        ScreenHelper.Instance.GetScreen<LoadGameScreen>()?.ChooseButton(0);
        game.Advance(2);
        // These screens are opened because they have to show the absurd values, which loading
        // alone doesn't.
        foreach (var screen in new[] { PanelStates.CharacterSheet, PanelStates.Inventory, PanelStates.Map })
        {
            ScreenHelper.Instance.Trigger(screen);
            game.Advance(0.5f);
        }

        Assert.True(GameManager.Instance.IsCampaignLoaded);
        Assert.NotEmpty(Party.Current.AllPlayers);
        // A sum that overflowed would be negative and so fall below 1.
        Assert.DoesNotContain(Bag.Current.ItemInventory, pair => pair.Value < 1);
        Assert.All(Party.Current.AllPlayers.SelectMany(static member => member.EquippedItemsFiltered), static item => Assert.InRange(item.RawEnchantmentLevel, 0, 999));
        // Having no encounter passes too, as null differs from None; only one that is there
        // without having begun fails.
        Assert.NotEqual(SecretEncounterState.None, QuestBook.Current.CurrentSecretEncounter?.QuestState);
    }

    public static TheoryData<Action<SaveData.Campaign>> Masses => new(
    [
        save => save.Place = new('W', 5_000_000),
        save => save.TableCharacters[0].CharacterName = new('W', 5_000_000),
        save => save.TavernCharacters = Many(100_000, save.TableCharacters[0]),
        save => save.CurrentDungeon = new() { Floors = Many(1_000, new SaveData.DungeonFloor { Rooms = Many(60, new SaveData.DungeonRoom()) }) }, // no list is long
    ]);

    [Theory]
    [MemberData(nameof(Masses))]
    public void A_save_that_would_fill_the_memory_counts_as_damaged_and_the_others_are_as_they_were(Action<SaveData.Campaign> change)
    {
        Begin(change);
        using var game = new TestGame { Expected = { "corrupted", "Reading from file failed" } };
        var saves = game.AddSaves(_disk);
        // Counts what this thread allocates while the saves are read, whether or not it is
        // collected again.
        var before = GC.GetAllocatedBytesForCurrentThread();
        // The changed campaign, the sample beside it, and a slot that was never written.
        Assert.Equal([FileState.Corrupted, FileState.Ok, FileState.Missing], saves.GetCampaignSaves().Select(static save => save.FileState));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000_000);
    }

    /// <summary>
    /// Repeats one and the same object, so a long list costs the test little until it is written
    /// out.
    /// </summary>
    private static List<T> Many<T>(int count, T thing) => [.. Enumerable.Repeat(thing, count)];

    /// <summary>Two campaigns, the first of them changed.</summary>
    private void Begin(Action<SaveData.Campaign> change)
    {
        using var game = new TestGame().RollFreely().StartGame(_disk);
        GameManager.Instance.CreateNewGame(0);
        game.Advance(2);
        // Closing comes before the change, so that the game's own saving can't write over it.
        Devices.Current.Window.Close();
        var save = SaveManager.Instance.CampaignSave!; // just created
        FileFunctions.Current.SaveToDisk(SampleSaves.Campaign(1));
        change(save);
        // Written straight to the disk, so the running game gets no chance to put the values
        // right.
        FileFunctions.Current.SaveToDisk(save);
    }
}
