using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Warm light behind whoever acts, and a golden edge around the figure. It stands beside the figure and follows it.</summary>
public sealed class ActingLight : Component
{
    private const int Directions = 8;
    private const float EdgeWidth = 1.7f;
    private const float FadeSeconds = 0.15f;
    private const float LightAlpha = 0.85f;

    // Beside the size of the figure.
    private const float LightReach = 2.1f;

    private static readonly Colour Gold = new(1, 0.79f, 0.22f);

    private readonly Character _figure;
    private readonly List<(Sprite Part, Sprite Edge, Vector2 Shift)> _edges = [];
    private readonly Sprite _light = new("warm-light") { Name = "Light" };

    private ActingLight(Character figure) => _figure = figure;

    /// <summary>Null for somebody who has no picture.</summary>
    public static ActingLight? On(Character figure)
    {
        if (figure is not { Sprite: not null, Object.Parent: { } around })
            return null;
        return around.Add(new ActingLight(figure));
    }

    public override void Wake()
    {
        Add(_light);
        _light.Alpha = 0;
        _light.AlphaTo(LightAlpha, FadeSeconds);
        foreach (var part in Borders().ToList())
        {
            for (var i = 0; i < Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
                // The border of the card is all that shows of these.
                var edge = Add(new Sprite(part.Picture) { Name = "Edge", Pivot = part.Pivot, Colour = Gold });
                _edges.Add((part, edge, new Vector2(cos, sin) * EdgeWidth));
            }
        }

        LateFrame();
    }

    public override void LateFrame()
    {
        if (_figure.IsDestroyed || _figure.Sprite is not { } body)
        {
            Destroy();
            return;
        }

        (Position, Scale) = (_figure.Position, _figure.Scale);
        var isMember = _figure is PlayerCharacter;
        _light.Depth = body.Depth - (isMember ? 2 : 4);
        _light.Position = isMember ? default : body.Bounds.Centre;
        _light.Size = new(Math.Max(body.Size.X, body.Size.Y) * LightReach);
        foreach (var (part, edge, shift) in _edges)
        {
            (edge.Picture, edge.Depth, edge.Active) = (part.Picture, body.Depth - 1, part.Active && part.Alpha > 0);
            (edge.Position, edge.Scale, edge.Object.Rotation) = (part.Position + shift, part.Scale, part.Object.Rotation);
        }
    }

    private IEnumerable<Sprite> Borders()
    {
        if (_figure is not PlayerCharacter)
            return [_figure.Sprite!]; // it has one, or there would be no light
        var parts = _figure.Object.Children.Select(static child => child.Find<Sprite>()).OfType<Sprite>();
        return parts.Where(static part => part.Picture.EndsWith("-edge", StringComparison.Ordinal));
    }
}
