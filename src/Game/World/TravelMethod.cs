/*
 * Names the ways to travel; an unset value means ByRoad.
 */
namespace FiveChairs.Game;

public enum TravelMethod
{
    ByRoad,
    ByAir,
    ByTeleport,
}
