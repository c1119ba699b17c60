/*
 * Keeps an object's place relative to its parent and derives its scene matrix from that. World is
 * worked out when asked for and cached, pulling in the parent's, so a cached matrix implies cached
 * ones all the way up. The setters and SetParent go through MovedTree, which drops the caches from
 * here down and tells the components.
 */
using System.Numerics;

namespace FiveChairs.Stage;

public sealed partial class SceneObject
{
    private Matrix3x2 _world;
    private bool _worldKnown;

    /// <summary>Relative to the parent, in canvas units.</summary>
    public Vector2 Position
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MovedTree();
        }
    }

    /// <summary>Degrees, counterclockwise.</summary>
    public float Rotation
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MovedTree();
        }
    }

    public Vector2 Scale
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            MovedTree();
        }
    }

    = Vector2.One;

    /// <summary>From its own to the scene's coordinates.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (_worldKnown)
                return _world;
            // Points are row vectors, so the leftmost step comes first: with scale 2, rotation 90
            // and position (10, 0), the point (1, 0) becomes (2, 0), then (0, 2), then (10, 2).
            _world = Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Rotation * MathF.PI / 180) * Matrix3x2.CreateTranslation(Position);
            if (Parent is not null)
                _world *= Parent.World;
            _worldKnown = true;
            return _world;
        }
    }

    /// <summary>Where it is in the scene, in canvas units.</summary>
    public Vector2 ScenePosition
    {
        get => World.Translation;
        set => Position = Parent is null ? value : Parent.FromScene(value);
    }

    /// <summary>A point of the scene as this object sees it.</summary>
    public Vector2 FromScene(Vector2 point) =>
        Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(point, inverse) : point - ScenePosition;

    /// <summary>A point of this object as the scene sees it.</summary>
    public Vector2 ToScene(Vector2 point) => Vector2.Transform(point, World);

    private void TakePlace(Matrix3x2 seen)
    {
        if (Parent is not null && Matrix3x2.Invert(Parent.World, out var inverse))
            seen *= inverse;
        Position = seen.Translation;
        Rotation = MathF.Atan2(seen.M12, seen.M11) * 180 / MathF.PI;
        // The x axis alone gave the rotation, so mirroring goes to y: a scale of (-1, 1) comes
        // back as a half turn with (1, -1).
        var mirrored = seen.GetDeterminant() < 0 ? -1 : 1;
        Scale = new(new Vector2(seen.M11, seen.M12).Length(), mirrored * new Vector2(seen.M21, seen.M22).Length());
    }

    private void MovedTree()
    {
        // Without a cache here none below has one either, but components there must still hear of
        // the move, so only a bare object ends the walk.
        if (!_worldKnown && _components.Count == 0 && _children.Count == 0)
            return;
        // Dropped before the hooks run, so that Moved can read the new World.
        _worldKnown = false;
        foreach (var component in _components)
            component.Moved();
        foreach (var child in _children)
            child.MovedTree();
    }
}
