namespace FiveChairs.Game;

/// <summary>One hop of a journey, from a place to its neighbour.</summary>
public readonly record struct TravelPath(Place From, Place To, TravelMethod TravelMethod);
