using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>A drawn letter: where its pixels are, and how they lie around the pen on the baseline, in pixels right and down.</summary>
internal readonly record struct Glyph(Texture2D? Texture, Part Part, int Width, int Height, int Left, int Top);
