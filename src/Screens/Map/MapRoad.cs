using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The dotted line between two neighbours on the map.</summary>
public sealed class MapRoad
{
    private const float DotDistance = 8;
    private const string Filled = "_filled";

    private static readonly Vector2 BelowPlace = new(0, -6);

    private readonly List<Sprite> _dots = [];
    private readonly string _picture;
    private readonly bool _isFlight;

    public MapRoad(SceneObject land, Place origin, Place destination, TravelMethod method)
    {
        (Origin, Destination) = (origin.Name, destination.Name);
        _isFlight = method == TravelMethod.ByAir;
        _picture = _isFlight ? "map_airdot" : "map_dot";
        var way = destination.Position - origin.Position;
        var count = (int)(way.Length() / DotDistance);
        for (var i = 1; i <= count; i++)
        {
            var dot = land.Add(new Sprite(_picture) { Name = "Dot", Depth = MapScreen.RoadDepth });
            dot.Position = origin.Position + BelowPlace + (way * i / count);
            if (_isFlight)
                dot.Object.Rotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
            _dots.Add(dot);
        }
    }

    public string Origin { get; }

    public string Destination { get; }

    /// <summary>Nothing of it is chosen. All flights at once would be a tangle: those are seen that begin or end at the chosen place.</summary>
    public void Clear(string chosen) => _dots.ForEach(dot =>
    {
        dot.Picture = _picture;
        dot.Object.Active = !_isFlight || chosen == Origin || chosen == Destination;
    });

    /// <summary>Its dots as the party passes them.</summary>
    public IEnumerable<Sprite> From(string place) => place == Origin ? _dots : _dots.AsEnumerable().Reverse();

    /// <summary>Marks a dot as part of the chosen way; it can be told apart without its colour, too.</summary>
    public void Fill(Sprite dot)
    {
        dot.Picture = _picture + Filled;
        dot.Object.Active = true;
    }
}
