/*
 * Names the sounds that VictoryScreen chooses from in PlayVictoryMusic.
 */
namespace FiveChairs.Game;

public enum VictoryJingle
{
    None,
    Battle,
    Boss,
    Quest,
    Treasure,
}
