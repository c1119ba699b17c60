/*
 * Plays one turn of a fight as a chain of coroutines. PlayTurn moves the initiative on, lets
 * terrain, furniture and friends act when a round has ended, then hands over to
 * PlayActiveCharacter and finally to AfterTurn. Each step is awaited, so the next one sees its
 * results.
 */
namespace FiveChairs.Game;

public sealed partial class BattleManager
{
    // In all battles so far.
    private int _turn;

    private static bool IsMonsterDying => Formation.GetAllDeadMonsters().Exists(static monster => monster.ResolvingDeath);

    private IEnumerator<Wait> PlayTurn(Fight fight)
    {
        // ReseedDice adds this to its seed, so two turns within the same second of game time still
        // roll differently.
        _turn++;
        Scene.Current.Find<Devices>()?.Pointer.Select(null);
        Initiative.NextTurn();
        if (Initiative.RoundOver)
        {
            fight.Rounds++;
            yield return Wait.For(ApplyFearRecover());
            yield return Wait.For(ApplyAllTerrainEffects());
            // IsOver is asked again before each step, as the one before may have ended the battle.
            if (!IsOver)
                yield return Wait.For(FurnitureRoundStart());
            if (!IsOver)
                yield return Wait.For(FriendsRoundStart());
        }

        // The terrain may have ended the battle, or felled the one whose turn it is.
        if (!IsOver && ActiveCharacter is { IsDead: false, IsFeared: false })
        {
            Pace.Begin(Initiative);
            yield return Wait.Seconds(DelayManager.Instance.CharacterPreActionDelay);
            if (ActiveCharacter is MonsterCharacter { Shapes.Count: > 0 } shifter && shifter.Shapes.GetRandomItem() is { } shape)
                yield return Wait.For(ShapeChange(shifter, shape));
            yield return Wait.For(PlayActiveCharacter());
        }

        // Also runs after a skipped turn, and Pace.End then comes without a Pace.Begin.
        yield return Wait.For(AfterTurn(fight));
    }

    private IEnumerator<Wait> PlayActiveCharacter()
    {
        if (ActiveCharacter is not { } active)
            yield break;
        var turn = active.Run(active.PlayCharacterTurn());
        // The turn runs on the character itself, so ending this wait doesn't end the turn; StopAll
        // does.
        yield return Wait.Until(() => turn.IsDone || PlayerWentElsewhere);
        if (!turn.IsDone)
            active.StopAll(); // nobody is there to command it
    }

    private IEnumerator<Wait> AfterTurn(Fight fight)
    {
        if (ResolvingSummons > 0)
        {
            yield return Wait.For(WaitWithTimeout(() => ResolvingSummons <= 0, "a summoned monster"));
            // After a timeout the count may still be above zero, and the next turn would wait for
            // it again.
            ResolvingSummons = 0;
        }

        Formation.ResizeColliders();
        yield return Wait.Seconds(DelayManager.Instance.CharacterPostActionDelay);
        Pace.End();
        if (IsMonsterDying)
            yield return Wait.For(WaitWithTimeout(static () => !IsMonsterDying, "the last words of a monster"));
        foreach (var monster in Formation.GetAllDeadMonsters())
            monster.DiedThisTurn = false;
        yield return Wait.For(ShowWoundedBoss());
        yield return Wait.For(TalkBetweenTurns(fight));
    }
}
