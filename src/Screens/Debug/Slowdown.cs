namespace FiveChairs.Screens;

/// <summary>Holds each frame back, to see how the game feels on a slow machine.</summary>
public sealed class Slowdown(int milliseconds) : Component
{
    public override void EachFrame() => Task.Delay(milliseconds).Wait();

    [Setup("slow")]
    private static void Show()
    {
        Setups.Open("battle-hit");
        Scene.Current.Root.Attach(new Slowdown(50));
    }
}
