namespace FiveChairs.Stage;

/// <summary>A stretch of text that looks the same throughout, or a single inline icon.</summary>
public sealed record TextRun(string Text)
{
    /// <summary>Null for the label's own colour.</summary>
    public Colour? Colour { get; init; }

    /// <summary>Comes on top of the opacity of the colour and of the label.</summary>
    public float Alpha { get; init; } = 1;

    public TextStyle Style { get; init; }

    /// <summary>The address that a click on this text opens.</summary>
    public string? Url { get; init; }

    /// <summary>Name of the sprite that stands here in place of text.</summary>
    public string? Icon { get; init; }
}
