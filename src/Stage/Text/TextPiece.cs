namespace FiveChairs.Stage;

/// <summary>A run's part on one line, and where it stands: right and down from the layout's top left corner.</summary>
public readonly record struct TextPiece(TextRun Run, string Text, float X, float Y, float Width, float FontSize);
