/*
 * Puts two tinted copies on every player in GameManager, whatever the target. Each copy slides by
 * its own tween, while one loop sets the alpha of them all.
 */
namespace FiveChairs.Game;

/// <summary>A green and a rose misprint of every friend slide apart.</summary>
public sealed class HallucinationsCustomAnimationEffect : ScriptedEffect
{
    private const float MoveSeconds = 1;
    private const float FadeSeconds = 0.1f;
    private const float MostAlpha = 0.75f;
    private const float Way = 34;

    private static readonly Colour Green = new(0.35f, 1, 0.35f);
    private static readonly Colour Rose = new(1, 0.4f, 1);

    private bool _hasPlayed;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        if (_hasPlayed)
            yield break;
        // Set before the first wait, so a second call adds no further copies and ends without
        // calling End.
        _hasPlayed = true;
        var misprints = new List<Prop>();
        foreach (var member in GameManager.Instance.Players.Values)
        {
            // Side takes just -1 and 1: rose goes to -34, green to 34.
            for (var side = -1; side <= 1; side += 2)
            {
                var misprint = At(member).PutCopy(member, default);
                misprint.Colour = side > 0 ? Green : Rose;
                misprint.Alpha = 0;
                misprint.MoveTo(new(side * Way, 0), MoveSeconds, Ease.Linear);
                misprints.Add(misprint);
            }
        }

        for (var passed = 0f; passed < MoveSeconds; passed += Clock.Current.GameDelta)
        {
            // Rises and falls within 0.1 seconds at either end: 0.375 at 0.05, 0.75 at 0.5, 0.375
            // again at 0.95.
            var alpha = MostAlpha * Math.Clamp(Math.Min(passed, MoveSeconds - passed) / FadeSeconds, 0, 1);
            for (var i = 0; i < misprints.Count; i++)
                misprints[i].Alpha = alpha;
            yield return Wait.NextFrame;
        }

        End();
    }
}
