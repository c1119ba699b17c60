using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>Follows the pointer while it is held.</summary>
public interface IDragged : IMortal
{
    void DragStart();

    /// <summary>By this much, in canvas units.</summary>
    void Drag(Vector2 way);

    /// <summary>Let go over a surface, or over nothing.</summary>
    void DragEnd(HitBox? surface);
}
