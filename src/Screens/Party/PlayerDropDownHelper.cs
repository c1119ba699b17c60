namespace FiveChairs.Screens;

/// <summary>An entry of a drop-down menu: its caption and the attributes it brings, 0 for none.</summary>
/// <param name="Id">What the menu's handlers get; without it the caption.</param>
public sealed record PlayerDropDownHelper(string Text, int Body = 0, int Senses = 0, int Mind = 0, string Id = "", bool IsChosen = false)
{
    public string Value => Id.Length > 0 ? Id : Text;
}
