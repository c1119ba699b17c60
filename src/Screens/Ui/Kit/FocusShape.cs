namespace FiveChairs.Screens;

/// <summary>Beside a button whose frame of focus should hug something other than where it is touched, such as a figure.</summary>
public sealed class FocusShape(Func<Rect?> bounds) : Component
{
    public Rect? Bounds => bounds();
}
