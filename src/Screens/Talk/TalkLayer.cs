namespace FiveChairs.Screens;

/// <summary>
/// Keeps talk in front of the table, and behind whatever the player opens meanwhile: otherwise words would lie over it
/// and take its keys and clicks. Afterwards the talk goes on.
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
    }

    private static bool IsCovered => ScreenHelper.Current is { ScreenInUse.Holds: HeldTalk.All };
}
