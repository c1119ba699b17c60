/*
 * Only shows a payment; the purse itself is not touched. Show puts a layer of its own over the
 * screens, starts all movements on it and returns at once, so a caller who wants to go on after
 * the last coin must wait the returned seconds. The layer removes itself later, with everything on
 * it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Coins fly from the purse to somebody on the table; above him stands how many.</summary>
public static class Payment
{
    private const int Coins = 5;
    private const float CoinSide = 15;
    private const float FlightSeconds = 0.4f;
    private const float StepSeconds = 0.03f;
    private const float ReadingSeconds = 1.2f;

    private static readonly Vector2 AboveHead = new(0, 26);
    private static readonly Vector2 Rise = new(0, 14);

    /// <returns>After how many seconds the last coin has landed.</returns>
    public static float Show(int gold, Vector2 place)
    {
        // The last coin starts 4 * 0.03 = 0.12 seconds late and lands after 0.52; the layer stays
        // until 1.72, so that the sum can be read.
        const float seconds = FlightSeconds + ((Coins - 1) * StepSeconds);
        var panel = new Panel { Depth = ScreenList.EffectsDepth };
        var layer = ScreenHelper.Instance.Object.Add(new SceneObject("Payment", panel, new DestroyOnTime(seconds + ReadingSeconds)));
        var goal = layer.FromScene(place);
        for (var i = 0; i < Coins; i++)
        {
            // Earlier coins lie above later ones, with depths from 5 down to 1, and the sum at 6
            // above them all.
            var coin = layer.Add(new Sprite("icon_gold", new(CoinSide)) { Name = "Coin", Depth = Coins - i, Position = layer.FromScene(StatusBar.PursePlace) });
            coin.Object.MoveTo(goal, FlightSeconds, Ease.SineInOut, delay: i * StepSeconds).Landed = () => coin.Active = false;
        }

        var sum = layer.Add(new Line
        {
            Name = "Sum", Text = $"−{NumberText.Of(gold)} [icon_gold]", FontSize = Skin.TitleText,
            Position = goal + AboveHead, Depth = Coins + 1,
        }.OnPicture());
        sum.Alpha = 0;
        sum.Object.FadeTo(1, FlightSeconds / 2, realTime: false);
        sum.Object.MoveTo(goal + AboveHead + Rise, seconds + ReadingSeconds, Ease.CubicOut);
        MediaLibrary.PlayGainGoldSound();
        return seconds;
    }
}
