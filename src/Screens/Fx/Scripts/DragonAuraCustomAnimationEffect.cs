/*
 * Lets a paper dragon carry an ailment's token from giver to receiver. Who they are comes from the
 * battle manager, not from the arguments of Play. The picture also times the change itself: Take
 * is called once the dragon has reached the giver, and Bring when it lands.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A folded dragon takes an ailment off a monster and carries it to somebody in the party.</summary>
public sealed class DragonAuraCustomAnimationEffect : ScriptedEffect
{
    private const string Sound = "skill-fx/terrain-dragon-aura";
    private const float CatchSeconds = 0.3f;
    private const float FlightSeconds = 1.2f;
    private const float ArcHeight = 50;
    private const int PropDepth = 100;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        // Without a battle or a passed ailment there is nothing to carry, so the effect ends at
        // once.
        if (BattleManager.Instance?.PassedAilment is not { } passed)
        {
            End();
            yield break;
        }

        // Both places are read before Take and Bring change who has the ailment.
        var (from, to) = (PlaceOf(passed.Giver, passed.Ailment.Type), PlaceOf(passed.Receiver, passed.Ailment.Type));
        var token = Add(new Prop(passed.Ailment.Sprite) { Position = from, Depth = PropDepth + 1 });
        var dragon = Add(new Prop("fx-kite-1") { Position = from + new Vector2(150, 110), Depth = PropDepth }).Play("fx-kite", 5, loop: true);
        token.Pop();
        dragon.MoveTo(from + new Vector2(0, 22), CatchSeconds, Ease.SineInOut);
        yield return Pause(CatchSeconds + 0.1f);

        passed.Take();
        var flight = MediaLibrary.PlayAudioUntilStopped(Sound, fadeMusic: false);
        // The sound plays until it is stopped, so its stop goes to Finally.
        Finally(() => flight.Action());
        dragon.FlipX = to.X > from.X;
        dragon.Leap(to + new Vector2(0, 22), ArcHeight, FlightSeconds);
        // Same arc and duration as the dragon, 22 units lower, so the token seems to hang from it.
        // It is largest halfway and back to 1 on landing.
        token.Leap(to, ArcHeight, FlightSeconds).GrowTo(1.6f, FlightSeconds / 2, Ease.SineInOut)
            .After(FlightSeconds / 2).GrowTo(1, FlightSeconds / 2, Ease.CubicIn);
        yield return Pause(FlightSeconds);

        passed.Bring();
        var burst = Add(new Prop("fx-burst-teal") { Position = to, Scale = new(0.55f), Depth = PropDepth - 1 });
        burst.Pop().After(0.2f).Shrink();
        Add(new Scraps("sky", 10, 110, -40) { Position = to + new Vector2(0, 20), Depth = PropDepth });
        dragon.Leave();
        token.After(0.15f).Leave();
        yield return Pause(0.8f);
        End();
    }

    /// <summary>
    /// Falls back on the figure's own place when there is no view or no icon position.
    /// </summary>
    private Vector2 PlaceOf(Character figure, Condition.ConditionType ailment) =>
        Object.FromScene(IBattleView.Current?.GetIconPosition(figure, ailment) ?? figure.Object.ScenePosition);
}
