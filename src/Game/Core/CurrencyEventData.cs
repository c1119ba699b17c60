namespace FiveChairs.Game;

/// <summary>Gold or diamonds that came in, or went out as a negative amount.</summary>
/// <param name="Amount">How much; negative for spending.</param>
/// <param name="SourceType">Where it came from or went: "quest_reward", "travel" ...</param>
/// <param name="SourceId">The quest, place, item or product; may be empty.</param>
/// <param name="Count">Units bought or sold at once.</param>
public sealed record CurrencyEventData(int Amount, string SourceType, string SourceId = "", int Count = 1);
