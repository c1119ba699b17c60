namespace FiveChairs.Game;

/// <summary>Notes for a crash report what the party does, and with whose numbers it plays. None of it leaves the computer.</summary>
public sealed class TelemetryService(ConfigurationService configuration) : DataService<GetExperimentsResponse>
{
    /// <summary>The groups of players that this one belongs to.</summary>
    public IReadOnlyList<string> Experiments { get; private set; } = [];

    /// <summary>The player's first start of the game is number 1.</summary>
    public int Session { get; private set; }

    public override void Bind(BackendManager manager)
    {
        var events = StatsCenter.Events;
        events.StartedQuestEvent += static quest => Note($"quest {quest.Name} begins");
        events.EndedQuestEvent += static (quest, result, _) => Note($"quest {quest.Name} ends: {result}");
        events.BattleTelemetryEvent += static battle => Note($"{battle}");
        events.BattleOverEvent += static (rounds, isVictory) => Note($"battle over after {rounds} rounds, {(isVictory ? "won" : "not won")}");
    }

    protected override Task<GetExperimentsResponse> Ask(IBackend backend) => backend.GetExperiments();

    protected override void Take(GetExperimentsResponse answer)
    {
        (Experiments, Session) = (answer.Experiments, answer.Session);
        configuration.Join(Experiments);
        var groups = Experiments.Count > 0 ? string.Join(", ", Experiments) : "none";
        CrashReport.SetCustomKey(nameof(Session), $"{Session}");
        CrashReport.SetCustomKey(nameof(Experiments), groups);
        Log.Note($"session {Session}, experiments: {groups}"); // the journal alone may be copied, too
    }

    private static void Note(string what)
    {
        Log.Note(what);
        StatsCenter.TelemetrySent(true);
    }
}
