namespace FiveChairs.Players;

/// <summary>How somebody plays.</summary>
/// <param name="Classes">Whom to seat, in this order, as far as they are on offer; then anybody.</param>
/// <param name="IsCareful">
/// Rests, learns and aims with thought, and does all that is asked. Else it fights tired, with a favourite skill at whoever stands nearest,
/// and takes no step aside from the main road.
/// </param>
/// <param name="Listens">Takes whatever the travelling merchant gives for it.</param>
/// <param name="IsRestless">Keeps pressing things that have nothing to do with what goes on, as the curious do. Nothing may get stuck by it.</param>
/// <param name="SkipsErrands">Leaves every other side quest alone, as most people do.</param>
/// <param name="IsAbsentMinded">Means well, and commands from habit in one turn of three.</param>
/// <param name="Interrupts">Turns to the settings, a book or the main menu at any moment, and comes back. That may change nothing.</param>
public sealed record RobotHabits(
    IReadOnlyList<string> Classes,
    bool IsCareful = true,
    bool Listens = false,
    bool IsRestless = false,
    bool SkipsErrands = false,
    bool IsAbsentMinded = false,
    bool Interrupts = false);
