namespace FiveChairs.Players;

/// <summary>A player came to a place from which nothing leads on.</summary>
public sealed class RobotStuckException(string message) : Exception(message);
