namespace FiveChairs.Screens;

/// <summary>
/// On a button: calls methods of a screen when the mouse comes over it and when it leaves.
/// What slides under a resting mouse isn't pointed at until that moves.
/// </summary>
public sealed class Hovers : Component
{
    private readonly NamedHandler? _entered;
    private readonly NamedHandler? _left;
    private bool _isResting;

    /// <param name="enter">By name; an empty one calls nothing.</param>
    /// <param name="index">Which of several buttons it is.</param>
    public Hovers(Component target, string enter, string leave, int index)
    {
        (_entered, _left) = (Handler(enter), Handler(leave));

        NamedHandler? Handler(string method) =>
            method.Length == 0 ? null : new(target, method, new DelegateDataHolder { IntParamValue = index });
    }

    public override void Wake() => Get<HitBox>().Hovered += Point;

    public override void EachFrame()
    {
        if (_isResting && Devices.Current.Pointer.HasMoved)
            Point(over: true);
    }

    private void Point(bool over)
    {
        _isResting = over && !Devices.Current.Pointer.HasMoved;
        if (!_isResting)
            (over ? _entered : _left)?.Run();
    }
}
