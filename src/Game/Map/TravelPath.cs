namespace FiveChairs.Game;

/// <summary>One hop of a journey, from a place to its neighbour.</summary>
public readonly record struct TravelPath(Place From, Place To, TravelMethod TravelMethod)
{
    /// <summary>Whether it joins these two, in either direction.</summary>
    public bool Joins(string one, string other) => (From.Name == one && To.Name == other) || (From.Name == other && To.Name == one);
}
