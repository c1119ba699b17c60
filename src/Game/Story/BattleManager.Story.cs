namespace FiveChairs.Game;

// Fights that the story ends, not the dice.
public sealed partial class BattleManager
{
    /// <summary>Fights the monsters on the table until one side has fallen or the story breaks it off. Nobody can flee, and nobody is paid.</summary>
    /// <param name="beforeTurn">What is said before somebody's turn.</param>
    /// <param name="isBrokenOff">Asked after each turn.</param>
    public IEnumerator<Wait> StoryBattle(Func<Character, IEnumerator<Wait>> beforeTurn, Func<bool> isBrokenOff)
    {
        ForgetLastBattle();
        (_halfHealthTalk, _quarterHealthTalk) = ([], []);
        MediaLibrary.PlayMusic("music-battle-boss");
        Initiative.Reset();
        Initiative.AddCharacters(Party.Current.Players.Values);
        Initiative.AddCharacters(Formation.GetAllMonsters(includingDead: false));
        RollInitiative();
        Formation.UpdateDepths();
        BattleEvents.Current.Begun.Tell(static listener => listener());
        BattleEvents.Current.PhaseChanged.Tell(static listener => listener());
        yield return Wait.For(InitTerrainEffects(forceEnable: false));
        Formation.Table?.UpdateDepth(inBattle: true);
        yield return Wait.EndOfFrame;
        if (IBattleView.Current is { } view)
            yield return Wait.For(view.InitHUDs());

        while (!IsOver && !PlayerWentElsewhere && !isBrokenOff())
        {
            Initiative.NextTurn();
            if (Initiative.RoundOver)
                yield return Wait.For(ApplyAllTerrainEffects());
            if (ActiveCharacter is { } active)
                yield return Wait.For(beforeTurn(active));
            yield return Wait.Seconds(DelayManager.Instance.CharacterPreActionDelay);
            yield return Wait.For(PlayActiveCharacter());
            Formation.ResizeColliders();
            yield return Wait.Seconds(DelayManager.Instance.CharacterPostActionDelay);
            TableState.Current?.RunFromBattle = false;
        }
    }

    /// <summary>The table is as it was before.</summary>
    public void EndStoryBattle()
    {
        ClearCharHudAndStates();
        BattleEvents.Current.Closed.Tell(static listener => listener());
        EndBattle();
    }
}
