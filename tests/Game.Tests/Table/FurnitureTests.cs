/*
 * Checks which piece of furniture a room shows in each slot, what bonuses the pieces give and what
 * the next level costs. Start builds a game with a save, fills the library with four pieces made
 * here, and hands out the room manager. Own then writes an unlock and a level straight into the
 * shared save, and Show does the same before it puts the piece in its slot. Own reaches the save
 * through SaveManager.Instance, so it has to come after Start.
 */
namespace FiveChairs.Game.Tests;

public sealed class FurnitureTests
{
    [Fact]
    public void Empty_slot_shows_its_usual_look()
    {
        using var game = Start(out var room);
        // Nobody unlocked or placed this piece. It stands there because the slot falls back on it.
        Assert.Equal("Bare Wall", room.GetActiveGoodieForSlot(GoodieSlot.Walls)?.Name);
        Assert.True(room.IsGoodieActive(room.GetGoodie("Bare Wall")!));
    }

    [Fact]
    public void Only_unlocked_pieces_can_be_shown()
    {
        using var game = Start(out var room);
        var throne = room.GetGoodie("Throne")!;
        // Refused while the name is missing from UnlockedGoodies; the same call succeeds once Own
        // has added it.
        Assert.False(room.SetGoodieActive(throne));
        Own("Throne", 1);
        Assert.True(room.SetGoodieActive(throne));
        Assert.Equal(throne, room.GetActiveGoodieForSlot(GoodieSlot.RightBack));
        room.DeactivateGoodieForSlot(GoodieSlot.RightBack);
        Assert.Null(room.GetActiveGoodieForSlot(GoodieSlot.RightBack));
    }

    [Fact]
    public void Bonuses_grow_with_the_level_and_add_up()
    {
        using var game = Start(out var room);
        Show(room, "Throne", 1);
        Show(room, "Piggy Bank", 3);
        // The throne gives 0.05 at level 1 and the bank 0.1 + 2 × 0.02 = 0.14 at level 3, so the
        // sum is 0.19 and the largest single share 0.14. Levels 1 and 3 don't count as level 2.
        Assert.Equal(0.19f, room.GetPassiveBonus(ItemAttributeType.GroupGoldBonus, forGroup: false), 5);
        Assert.Equal(0.14f, room.GetMaxPassiveBonus(ItemAttributeType.GroupGoldBonus, forGroup: false), 5);
        Assert.False(room.HasLevel2FurnitureOn(ItemAttributeType.GroupGoldBonus));
    }

    [Fact]
    public void What_helps_the_group_counts_for_nobody_alone()
    {
        using var game = Start(out var room);
        Show(room, "Gong", 2);
        Assert.Equal(0, room.GetPassiveBonus(ItemAttributeType.ExtraEnemyCount, forGroup: false));
        Assert.Equal(1, room.GetPassiveBonus(ItemAttributeType.ExtraEnemyCount, forGroup: true));
        Assert.True(room.HasLevel2FurnitureOn(ItemAttributeType.ExtraEnemyCount));
    }

    [Fact]
    public void Next_level_costs_more()
    {
        using var game = Start(out var room);
        var bank = room.GetGoodie("Piggy Bank")!;
        Assert.Equal((300, ""), (bank.Price, room.GetGoodieUpgradeID(bank)));
        Own("Piggy Bank", 2);
        // From level 2 the ID names the level to come, 3, which is also MaxLevel and so the last
        // one on offer.
        Assert.Equal((500, "Piggy Bank_3", true), (bank.NextLevelPrice, room.GetGoodieUpgradeID(bank), room.IsGoodieNextLevelAvailable(bank)));
    }

    private static void Own(string name, int level)
    {
        SaveManager.Instance.SharedSave.Goodies.UnlockedGoodies.Add(name);
        SaveManager.Instance.SharedSave.Goodies.GoodieLevels[name] = level;
    }

    private static void Show(GoodieManager room, string name, int level)
    {
        Own(name, level);
        Assert.True(room.SetGoodieActive(room.GetGoodie(name)!));
    }

    private static TestGame Start(out GoodieManager room)
    {
        var game = new TestGame();
        game.Scene.Root.Add(new SaveManager(new MemoryDisk()));
        _ = game.Table;
        game.Library.Goodies.AddRange(
        [
            new() { Name = "Bare Wall", Slot = GoodieSlot.Walls },
            Piece("Throne", GoodieSlot.RightBack, ItemAttributeType.GroupGoldBonus, share: 0.05f),
            Piece("Piggy Bank", GoodieSlot.LeftBack, ItemAttributeType.GroupGoldBonus, share: 0.1f),
            Piece("Gong", GoodieSlot.LeftFront, ItemAttributeType.ExtraEnemyCount, number: 1),
        ]);
        // Added last, when the save and the filled library are already there for it.
        room = game.Scene.Root.Add(new GoodieManager());
        return game;
    }

    /// <summary>
    /// Pieces with a share gain 0.02 for each level above the first. Pieces with a number gain
    /// nothing, so the gong still gives 1 at level 2.
    /// </summary>
    private static Goodie Piece(string name, GoodieSlot slot, ItemAttributeType type, int number = 0, float share = 0) => new()
    {
        Name = name,
        Slot = slot,
        Stats = new() { Type = type, IntValue = number, FloatValue = share },
        PerLevelValue = share > 0 ? 0.02f : 0,
        BasePrice = 300,
        MaxLevel = 3,
    };
}
