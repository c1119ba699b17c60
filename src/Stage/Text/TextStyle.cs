namespace FiveChairs.Stage;

[Flags]
public enum TextStyle
{
    None = 0,
    Bold = 1,
    Italic = 2,
    Underline = 4,
    Strike = 8,

    /// <summary>Keeps its own colour when the label around it is tinted or greyed.</summary>
    Untinted = 16,
    Sub = 32,
    Sup = 64,
}
