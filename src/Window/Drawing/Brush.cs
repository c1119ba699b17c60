using System.Numerics;
using FiveChairs.Stage;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace FiveChairs.Window;

/// <summary>Adds rectangles to the draw list, wherever their widget stands and however it is turned.</summary>
internal sealed class Brush(Pages pages)
{
    public DrawList List { get; set; } = new();

    /// <summary>From the widget's own coordinates to window pixels.</summary>
    public Matrix3x2 Place { get; set; }

    /// <summary>That of the panel.</summary>
    public float Alpha { get; set; }

    /// <summary>A colour as premultiplied textures need it.</summary>
    public Color Ink(Colour colour)
    {
        var alpha = colour.A * Alpha;
        return new(colour.R * alpha, colour.G * alpha, colour.B * alpha, alpha);
    }

    public Texture2D Texture(SpriteData sprite) => pages.Of(sprite.Page);

    /// <summary>Draws a part of a texture.</summary>
    /// <param name="place">In the widget's own coordinates.</param>
    /// <param name="tone">See <see cref="PictureEffect.Tone"/>.</param>
    /// <param name="slant">How far the upper edge is moved to the right.</param>
    /// <returns>The corners, clockwise from the upper left.</returns>
    public Span<VertexPositionColorTexture> Fill(Texture2D texture, Rect place, Part part, Color ink, float tone = 0, float slant = 0)
    {
        var corners = List.Add(texture, tone != 0);
        var (width, height) = ((float)texture.Width, (float)texture.Height);
        corners[0] = Corner(place.Left + slant, place.Top, part.Left, part.Top);
        corners[1] = Corner(place.Right + slant, place.Top, part.Right, part.Top);
        corners[2] = Corner(place.Right, place.Bottom, part.Right, part.Bottom);
        corners[3] = Corner(place.Left, place.Bottom, part.Left, part.Bottom);
        return corners;

        VertexPositionColorTexture Corner(float x, float y, float u, float v)
        {
            var pixel = Vector2.Transform(new(x, y), Place);
            return new(new(pixel.X, pixel.Y, tone), ink, new(u / width, v / height));
        }
    }
}
