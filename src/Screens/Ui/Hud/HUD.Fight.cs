/*
 * Ties the events of a battle to the methods that redraw portraits, lights and terrain. Subscribe
 * calls FollowFight and Unsubscribe calls LeaveFight. In between, each event either goes straight
 * to a method of the other parts or passes through a small adapter here, which turns a character
 * into seat and side or picks whom to mark as acting.
 */
namespace FiveChairs.Screens;

// Follows the fight as it is told.
public sealed partial class HUD
{
    private void FollowFight()
    {
        var battle = BattleEvents.Current;
        battle.PhaseChanged += UpdateHUD;
        battle.Closed += HideBattleHUD;
        battle.StatesCleared += ClearBattleStates;
        battle.TurnPassed += UpdateBattleHUDs;
        battle.TurnStarted += ShowTurn;
        battle.TurnEnded += EndTurn;
        battle.FightersChanged += UpdateFighters;
        battle.PresenceChanged += UpdatePresence;
        battle.Raised += WelcomeBack;
        battle.MonsterPlaced += InitSpecificMonsterHUD;
        battle.FormationChanged += InitMonsterHUDs;
        battle.BossMoved += FollowBoss;
        battle.TerrainAdded += AddTerrainEffect;
        battle.TerrainRemoved += RemoveTerrainEffect;
        battle.TerrainActs += TerrainEffectHud.ShowActing;
    }

    /// <summary>
    /// Must mirror FollowFight entry for entry: a handler left out here would still be called after
    /// the HUD is destroyed.
    /// </summary>
    private void LeaveFight()
    {
        var battle = BattleEvents.Current;
        battle.PhaseChanged -= UpdateHUD;
        battle.Closed -= HideBattleHUD;
        battle.StatesCleared -= ClearBattleStates;
        battle.TurnPassed -= UpdateBattleHUDs;
        battle.TurnStarted -= ShowTurn;
        battle.TurnEnded -= EndTurn;
        battle.FightersChanged -= UpdateFighters;
        battle.PresenceChanged -= UpdatePresence;
        battle.Raised -= WelcomeBack;
        battle.MonsterPlaced -= InitSpecificMonsterHUD;
        battle.FormationChanged -= InitMonsterHUDs;
        battle.BossMoved -= FollowBoss;
        battle.TerrainAdded -= AddTerrainEffect;
        battle.TerrainRemoved -= RemoveTerrainEffect;
        battle.TerrainActs -= TerrainEffectHud.ShowActing;
    }

    private void ShowTurn(Character character) => PlayInitiative(character.SeatIndex, character.IsPlayer);

    private void EndTurn(Character character) => HideInitiative(character.SeatIndex, character.IsPlayer);

    /// <summary>
    /// Null doesn't clear the acting portrait: UpdateBattleHUDs then keeps the one it has, so a
    /// recount in mid-turn leaves the mark in place.
    /// </summary>
    private void UpdateFighters() => UpdateBattleHUDs(null);

    /// <summary>
    /// Unlike UpdateFighters this names the active character, so the acting portrait is looked up
    /// again.
    /// </summary>
    private void UpdatePresence()
    {
        UpdatePlayerIndicators();
        UpdateBattleHUDs(BattleManager.Instance?.ActiveCharacter);
    }

    // Whoever raised somebody is still the one who acts.
    private void WelcomeBack(Character character) => UpdatePresence();

    /// <summary>
    /// Conditions go from the party's portraits only. Turn numbers and lights stay until
    /// HideBattleHUD.
    /// </summary>
    private void ClearBattleStates()
    {
        ClearConditions();
        UpdatePlayerIndicators();
        ClearTerrainEffects();
    }
}
