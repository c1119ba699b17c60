namespace FiveChairs.Game;

/// <summary>All battle effects by name.</summary>
public sealed class EffectTemplates : Dictionary<string, Effect>;
