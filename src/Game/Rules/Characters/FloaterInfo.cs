namespace FiveChairs.Game;

/// <summary>A text that rises from a character. <paramref name="SizeModifier"/> goes from 0 to 1.</summary>
public sealed record FloaterInfo(string Text, Colour Color, float SizeModifier, bool UseHalfBold, bool EnableColorTween);
