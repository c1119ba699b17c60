/*
 * Show builds the popup and passes it to Open, while ExtraRows supplies the description, if it
 * isn't empty, and then the item's stats, if there is an item.
 */
namespace FiveChairs.Screens;

/// <summary>Shows what waits at the end of today's dungeon.</summary>
public sealed class DailyDungeonPopupReward : PopupReward
{
    private readonly DailyDungeonRewardOptions _options;

    /// <summary>
    /// The base constructor runs before _options is set, so ExtraRows must not be enumerated from
    /// there.
    /// </summary>
    private DailyDungeonPopupReward(DailyDungeonRewardOptions options)
        : base(options) => _options = options;

    public static DailyDungeonPopupReward Show(DailyDungeonRewardOptions options) => Open(new DailyDungeonPopupReward(options), "Panel-DailyReward");

    protected override IEnumerable<Widget> ExtraRows()
    {
        if (_options.Description.Length > 0)
            yield return Paragraph(_options.Description, TextWidth, Skin.SmallText);
        if (_options.Item is not { } item)
            yield break;
        var place = new Sprite(Sprite.Empty, new(TextWidth, 80)) { Name = "Item" };
        place.Add(new ItemStatsDisplay(place.Size)).ShowItem(item);
        yield return place;
    }
}
