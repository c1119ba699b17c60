using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Moves its object once, as soon as it is there.</summary>
public sealed class MoveBy(Vector2 amount, float seconds, Ease ease = Ease.Linear) : Component
{
    public override void Start() => Object.MoveBy(amount, seconds, ease);
}
