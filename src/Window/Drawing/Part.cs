namespace FiveChairs.Window;

/// <summary>Where in a texture a rectangle's edges lie, in pixels right and down. Opposite edges change places for a mirrored picture.</summary>
internal readonly record struct Part(float Left, float Top, float Right, float Bottom);
