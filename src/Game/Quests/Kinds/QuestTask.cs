namespace FiveChairs.Game;

/// <summary>What there is to do at a quest's place.</summary>
/// <param name="TextKey">Says it; "[X]" stands for how many are left, "[item]" or "[monster]" for <paramref name="What"/>.</param>
/// <param name="What">None: the quest's own word for it.</param>
/// <param name="Leads">Where it is done; none when the place doesn't offer that.</param>
/// <param name="Button">What the way there is called.</param>
public sealed record QuestTask(string TextKey, string? What, PanelStates? Leads, string Button = "Quest_Continue_Button");
