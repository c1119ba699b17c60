namespace FiveChairs.Screens;

// Where two rule books say different things about somebody, nobody is there in the end.
public sealed partial class CutsceneManager
{
    private const float BetweenClashes = 1.5f;

    /// <summary>Two editions collide over the monsters, and they are gone.</summary>
    private IEnumerator<Wait> ClashAway(TerrainEffect? clash, float secondsToSmoke)
    {
        var formation = MonsterManager.Current;
        if (clash is not null && BattleManager.Instance is { } battle)
        {
            var second = Clock.Current.Game + BetweenClashes;
            BattleEvents.Current.TerrainAdded.Tell(listener => listener(clash));
            yield return Wait.For(battle.ApplyTerrainEffect(clash, isTutor: true));
            if (second - Clock.Current.Game is > 0 and var left)
                yield return Wait.Seconds((float)left);
            Run(battle.ApplyTerrainEffect(clash, isTutor: true));
            yield return Wait.Seconds(secondsToSmoke);
        }

        foreach (var monster in formation.GetAllMonsters(includingDead: false))
            monster.CreateEffect("skill-fx/smokebomb");
        yield return Wait.Seconds(0.25f);
        formation.Reset();
        yield return Wait.NextFrame; // they leave with the end of this one
        BattleEvents.Current.FightersChanged.Tell(static listener => listener());
    }

    private static TerrainEffect? FindClash() => GameLibrary.Instance.GetTerrainEffect("Clash Of Editions");
}
