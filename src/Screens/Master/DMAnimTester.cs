/*
 * Runs an endless coroutine that waits three seconds, logs a mood and passes it to the game
 * master's controller, if there is one.
 */
namespace FiveChairs.Screens;

/// <summary>Shows the game master's moods in turn.</summary>
public sealed class DMAnimTester : Component
{
    private const float MoodSeconds = 3;

    public override void Start() => Run(ShowAll());

    private static IEnumerator<Wait> ShowAll()
    {
        // The remainder sets i back to 0 when it reaches Puzzled.
        for (var i = 0; ; i = (i + 1) % (int)DungeonMasterAnimationController.DmMood.Puzzled)
        {
            yield return Wait.Seconds(MoodSeconds);
            var mood = (DungeonMasterAnimationController.DmMood)i;
            Log.Info($"Playing animation: {mood}");
            DungeonMasterAnimationController.Instance?.ChangeMood(mood);
        }
    }
}
