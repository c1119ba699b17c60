/*
 * Chooses a fight's music; Boss and Dragon open with an intro.
 */
namespace FiveChairs.Game;

public enum BattleMusic
{
    Easy,
    Hard,
    Boss,
    Dragon,
}
