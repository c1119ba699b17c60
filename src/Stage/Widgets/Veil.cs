using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>A sheet of shade in its colour, with soft round holes where light falls in.</summary>
public sealed class Veil : Widget
{
    // Inside this share of its reach a light is full.
    private const float FullShare = 0.45f;

    /// <param name="Place">In the veil's own coordinates.</param>
    public readonly record struct Light(Vector2 Place, float Reach);

    public IReadOnlyList<Light> Lights { get; set => Change(ref field, value); } = [];

    /// <summary>How much of the shade is left at a point: 0 in full light, 1 where none comes.</summary>
    public float ShadeAt(Vector2 point)
    {
        var shade = 1f;
        for (var i = 0; i < Lights.Count; i++) // asked for thousands of points a picture: nothing may be allocated
        {
            var light = Lights[i];
            if (light.Reach <= 0)
                continue;
            var edge = Math.Clamp(((Vector2.Distance(point, light.Place) / light.Reach) - FullShare) / (1 - FullShare), 0, 1);
            shade *= edge * edge * (3 - (2 * edge));
        }

        return shade;
    }
}
