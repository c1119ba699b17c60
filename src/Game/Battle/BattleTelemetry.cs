namespace FiveChairs.Game;

/// <summary>One battle in a line, for whoever balances the game.</summary>
public sealed record BattleTelemetry(string Outcome, string Type, string Id, string Location, int PartySize, float LevelAvg);
