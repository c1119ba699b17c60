namespace FiveChairs.Game;

/// <summary>Notes what the party does, so that a crash report tells how it came to it. None of it leaves the computer.</summary>
public sealed class Telemetry
{
    public Telemetry()
    {
        var events = StatsCenter.Events;
        events.StartedQuestEvent += static quest => Log.Note($"quest {quest.Name} begins");
        events.EndedQuestEvent += static (quest, result, _) => Log.Note($"quest {quest.Name} ends: {result}");
        events.BattleTelemetryEvent += static battle => Log.Note($"{battle}");
        events.BattleOverEvent += static (rounds, isVictory) => Log.Note($"battle over after {rounds} rounds, {(isVictory ? "won" : "not won")}");
    }
}
