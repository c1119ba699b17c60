/*
 * Floats a short-lived signed amount beside the gold or diamond counter when the purse reports a
 * change; both handlers, subscribed while the bar is activated, meet in ShowChange.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// What comes in rises towards its counter, what goes out falls from it.
public sealed partial class StatusBar
{
    private static readonly Colour GoldIn = new(1, 0.9f, 0.4f);
    private static readonly Colour GoldOut = new(0.8f, 0.7f, 0.2f);
    private static readonly Colour Diamond = new(0.576f, 0.882f, 0.98f);

    private void ShowGold(int change) => ShowChange(GoldLabel, change, "[icon_gold]", change > 0 ? GoldIn : GoldOut);

    private void ShowDiamonds(int change) => ShowChange(HardCurrencyLabel, change, "[icon_diamond]", Diamond);

    private void ShowChange(Label counter, int change, string icon, Colour colour)
    {
        if (change == 0 || !counter.IsActiveInScene)
            return;
        // A gain of 50 starts 0.3 of Units.World below its counter and climbs; a loss starts only
        // 0.05 below and sinks.
        var (sign, start, way) = change > 0 ? ('+', -0.3f, 0.5f) : ('-', -0.05f, -0.5f);
        var place = Object.FromScene(counter.Object.ScenePosition) + (Units.World * new Vector2(-0.05f, start));
        // Widened to long because Math.Abs throws on int.MinValue.
        Helper.LabelEffect($"{sign}{icon}{Math.Abs((long)change)}", place, parent: Object, velocity: new(0, way), colour: colour, lifeTime: 1)
            .Object.Attach(new Panel { Depth = ScreenList.StatusBarDepth + 5 }); // over the merchant's tabs
    }
}
