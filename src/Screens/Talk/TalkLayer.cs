namespace FiveChairs.Screens;

/// <summary>
/// Keeps talk in front of the table, and behind whatever the player opens meanwhile: otherwise words would lie over it
/// and take its keys and clicks, and half a sentence would look out from behind it. Afterwards the talk goes on.
/// </summary>
/// <param name="depth">Of its panel, at the table.</param>
internal sealed class TalkLayer(int depth) : Component
{
    private const int CoveredDepth = 9; // above the room

    // Before the screen that comes takes its place among the listeners.
    public override void LateFrame()
    {
        var wanted = IsCovered ? CoveredDepth : depth;
        if (Get<Panel>() is var panel && panel.Depth != wanted)
            panel.Depth = wanted;
        if (panel.Alpha != Opacity)
            panel.Alpha = Opacity;
    }

    /// <summary>The player reads something else, and the story waits.</summary>
    public static bool IsCovered => ScreenHelper.Current is { Held: HeldTalk.All };

    private static float Opacity => IsCovered || ScreenHelper.Current is { StateObject: { IsPopUp: true } or { Row.Depth: > ChatBalloon.Depth } } ? 0 : 1;
}
