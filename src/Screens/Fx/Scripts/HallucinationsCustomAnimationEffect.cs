/*
 * Puts two tinted copies behind each party member, slides them apart and back, then ends. Target
 * and caster aren't read: the whole party is shown whoever was hit.
 */
namespace FiveChairs.Screens;

/// <summary>A green and a rose misprint of every friend slide out from behind, and back.</summary>
public sealed class HallucinationsCustomAnimationEffect : ScriptedEffect
{
    private const float MoveSeconds = 0.4f;
    private const float StaySeconds = 0.2f;
    private const float Way = 26;

    private static readonly Colour Green = Colour.Hex("B9DF8C");
    private static readonly Colour Rose = Colour.Hex("F2A3B3");

    private bool _hasPlayed;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        // A repeated call leaves without End, because the first run still has its copies out and
        // ends the effect itself.
        if (_hasPlayed)
            yield break;
        _hasPlayed = true;
        foreach (var member in Party.Current.Players.Values)
        {
            // Side is -1, then 1: rose goes left, green goes right.
            for (var side = -1; side <= 1; side += 2)
            {
                var misprint = At(member).PutCopy(member, default, Spot.Layer.Behind);
                misprint.Colour = side > 0 ? Green : Rose;
                misprint.MoveTo(new(side * Way, 0), MoveSeconds)
                    .After(MoveSeconds + StaySeconds).MoveTo(default, MoveSeconds, Ease.CubicIn)
                    .After(MoveSeconds).Leave();
            }
        }

        // Out, stay and back take 0.4 + 0.2 + 0.4 = 1 s.
        yield return Wait.Seconds((2 * MoveSeconds) + StaySeconds);
        End();
    }
}
