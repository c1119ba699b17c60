/*
 * Whirls the living monsters round an ellipse and then lands them one after the other, while
 * giants only shake. The effect assigns no places itself: SnapToSlot gives the one a monster has
 * at that moment, so slots may change during the circling. SeatAll goes to Finally before anything
 * moves; it seats the living and brings back the portraits hidden here.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The figures leave their places, circle as if on a turntable, and drop into the places that are theirs by then. Giants only tremble.</summary>
public sealed class DisplacementCustomAnimationEffect : ScriptedEffect
{
    private const float GatherSeconds = 0.2f;
    private const float CircleSeconds = 0.7f;
    private const float RoundSeconds = 0.45f;
    private const float LandSeconds = 0.18f;
    private const float BetweenLandings = 0.1f;
    private const float LandingHeight = 26;

    private static readonly Vector2 Centre = new(0, 45);
    private static readonly Vector2 Circle = new(70, 22);

    private static MonsterManager Formation => MonsterManager.Current;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        var monsters = Formation.GetAllMonsters(includingDead: false);
        var giants = monsters.FindAll(static monster => monster.IsDragon || monster.IsKingCookie || monster.Size == Character.EnemySize.XXL);
        monsters.RemoveAll(giants.Contains);
        IBattleView.Current?.ShowMonsterPortraits(false);
        Finally(SeatAll);
        foreach (var giant in giants)
            giant.Object.Shake(new(0.05f * Units.World, 0), CircleSeconds);

        // Their places change meanwhile, so each frame says anew where they are seen.
        var starts = monsters.ConvertAll(static monster => monster.Position);
        var length = GatherSeconds + CircleSeconds;
        for (var passed = 0f; passed < length; passed += Clock.Current.GameDelta)
        {
            // Vector2.Lerp does not clamp, so this relies on the ease staying at 1 after the first
            // 0.2 s. From then on the monster simply follows its point on the circle.
            for (var i = 0; i < monsters.Count; i++)
                Place(monsters[i], Vector2.Lerp(starts[i], OnCircle(i, monsters.Count, passed), Ease.CubicInOut.At(passed / GatherSeconds)));
            yield return Wait.NextFrame;
        }

        starts = monsters.ConvertAll(static monster => monster.Position);
        // Three monsters get 0.48 s, though the last is down after 0.38 s. The spare 0.1 s leaves
        // time for a frame in which its share reaches 1 and it is seated exactly.
        length = LandSeconds + (BetweenLandings * monsters.Count);
        for (var passed = 0f; passed < length; passed += Clock.Current.GameDelta)
        {
            for (var i = 0; i < monsters.Count; i++)
            {
                var share = Math.Clamp((passed - (i * BetweenLandings)) / LandSeconds, 0, 1);
                if (share >= 1)
                {
                    monsters[i].SnapToSlot();
                    continue;
                }

                // Snapping first makes Position the current slot, which the next line reads as its
                // goal before it moves the monster back onto its way. The added height is 0 at
                // both ends and 26 halfway.
                monsters[i].SnapToSlot();
                Place(monsters[i], Vector2.Lerp(starts[i], monsters[i].Position, share) + new Vector2(0, 4 * LandingHeight * share * (1 - share)));
            }

            yield return Wait.NextFrame;
        }

        End();
    }

    private static Vector2 OnCircle(int index, int count, float passed)
    {
        // Spaces them evenly: the second of four is a quarter turn ahead of the first. The 0.9 s
        // of circling make two rounds.
        var (sin, cos) = MathF.SinCos(((index / (float)Math.Max(1, count)) + (passed / RoundSeconds)) * MathF.Tau);
        return Centre + (Circle * new Vector2(cos, sin));
    }

    private static void Place(MonsterCharacter monster, Vector2 place)
    {
        // The list was made at the start; somebody may have died or vanished since.
        if (monster.IsDestroyed || monster.IsDead)
            return;
        // A tween still running would pull the monster away from the place set here.
        monster.Object.StopTweens();
        monster.Position = place;
    }

    private static void SeatAll()
    {
        foreach (var monster in Formation.GetAllMonsters(includingDead: false))
            monster.Object.StopTweens();
        Formation.UpdateAllPositions(sort: false);
        IBattleView.Current?.ShowMonsterPortraits(true);
    }
}
