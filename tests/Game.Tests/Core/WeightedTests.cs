/*
 * Checks the draw that picks items by weights derived from their price. The tests fix the rolls
 * given to TestGame, so each draw has one right result, and Draw wraps the items into a
 * WeightedRandomizer.
 */
namespace FiveChairs.Game.Tests;

public sealed class WeightedTests
{
    /// <summary>
    /// The cheap thing weighs 1 and the dear one 0.595. A roll of 0.62 falls at 0.989 of 1.595,
    /// still on the cheap thing, while 0.63 falls at 1.005, just past it. The order of the items
    /// matters for this.
    /// </summary>
    [Theory]
    [InlineData(0.62f, "cheap")] // 1 of 1.595
    [InlineData(0.63f, "dear")]
    public void Cheap_things_are_drawn_more_often(float roll, string drawn)
    {
        using var game = new TestGame(roll);
        Assert.Equal(drawn, Draw(game, false, Thing("cheap", 800), Thing("dear", 1600)).GetItem()?.Thing.ToString());
    }

    [Fact]
    public void Diamonds_favour_dear_things()
    {
        using var game = new TestGame();
        _ = game.Table;
        Assert.True(new WeightedRandomItem(Thing("dear", 1600), 800, hc: true).Weight > new WeightedRandomItem(Thing("dear", 1600), 800, hc: false).Weight);
    }

    [Fact]
    public void Free_things_crowd_nobody_out_and_an_empty_draw_gives_nothing()
    {
        // The highest roll lands at the very end of the weights, where the sword must still be
        // found.
        using var game = new TestGame(1);
        var draw = Draw(game, false, Thing("free", 0), Thing("Sword_1", 800));
        Assert.Equal("Sword_1", draw.GetItem()?.Thing.ToString());
        game.Dice.Add(0.5f);
        Assert.Equal("Sword_1", draw.GetGreenItem()?.Thing.ToString());
        Assert.Null(draw.GetLegendaryItem());
    }

    private static Item Thing(string name, int price) => new() { Name = name, BasePrice = price };

    private static WeightedRandomizer Draw(TestGame game, bool diamonds, params Item[] items)
    {
        // The value is dropped, so the table is read only for what reading it sets up, before the
        // weights are worked out.
        _ = game.Table;
        return new([.. items.Select(item => new WeightedRandomItem(item, 800, diamonds))]);
    }
}
