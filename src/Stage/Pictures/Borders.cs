namespace FiveChairs.Stage;

/// <summary>Distances from the four sides of a picture, in canvas units.</summary>
public readonly record struct Borders(float Left, float Top, float Right, float Bottom);
