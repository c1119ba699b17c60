namespace FiveChairs.Game;

/// <summary>Notes what the party does, so that a crash report tells how it came to it. None of it leaves the computer.</summary>
public sealed class Telemetry
{
    public Telemetry()
    {
        var events = StatsCenter.Events;
        events.StartedQuestEvent += static quest => Note($"quest {quest.Name} begins");
        events.EndedQuestEvent += static (quest, result, _) => Note($"quest {quest.Name} ends: {result}");
        events.BattleTelemetryEvent += static battle => Note($"{battle}");
        events.BattleOverEvent += static (rounds, isVictory) => Note($"battle over after {rounds} rounds, {(isVictory ? "won" : "not won")}");
    }

    private static void Note(string what)
    {
        Log.Note(what);
        StatsCenter.TelemetrySent(true);
    }
}
