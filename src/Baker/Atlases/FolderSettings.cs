namespace FiveChairs.Baker.Atlases;

/// <param name="Density">Pixels a canvas unit.</param>
/// <param name="Apart">Each picture has pages of its own, so that the game loads only those it shows.</param>
/// <param name="Layers">The pictures are stacked by the game, so each is drawn as an edge and a fill.</param>
/// <param name="Small">Each picture is also drawn coarsely, as "name-small", for where it is shown at less than half its size.</param>
public sealed record FolderSettings(string Name, float Density, bool Apart, bool Layers, bool Small);
