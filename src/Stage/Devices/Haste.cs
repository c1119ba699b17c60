namespace FiveChairs.Stage;

/// <summary>
/// A hand that taps on, faster than the eye: what has come up since its last tap isn't meant. Whoever just keeps tapping gets on
/// after a moment.
/// </summary>
internal sealed class Haste
{
    private const float ReactionSeconds = 0.3f;
    private const float LookSeconds = 1.2f;
    private const float ReadSeconds = 0.7f;
    private const float RowSeconds = 0.5f;

    private object? _what;
    private double _lastDown = double.NegativeInfinity;
    private double _otherDown = double.NegativeInfinity; // before the taps of the same kind
    private double _pause = double.PositiveInfinity; // between the last two of them
    private double _lastTap;
    private bool _wasBlind;

    /// <summary>A key, or the place of a click. Whoever does something else in between knows what he does.</summary>
    public void Tap(object what)
    {
        var now = Scene.Current.Clock.Real;
        if (what.Equals(_what))
            _pause = now - _lastDown;
        else
            (_what, _lastTap, _wasBlind, _pause, _otherDown) = (what, double.NegativeInfinity, false, double.PositiveInfinity, _lastDown);
        _lastDown = now;
    }

    /// <summary>Whether the last tap can be meant for a thing that shouldn't happen by accident: it could be read, and nobody just taps on.</summary>
    /// <param name="shownSince">When that thing came up. Whoever has done something else since then knows it.</param>
    /// <param name="seenSince">When the screen in sight came up.</param>
    public bool IsCalm(double shownSince, double seenSince) =>
        _otherDown > shownSince || (_pause >= RowSeconds && Scene.Current.Clock.Real - Math.Max(shownSince, seenSince) >= ReadSeconds);

    /// <summary>Asked once for each tap that counts: whether it was meant for what isn't there any more.</summary>
    /// <param name="seenSince">When the screen in sight came up.</param>
    public bool IsBlind(double seenSince)
    {
        var (now, pause) = (Scene.Current.Clock.Real, Scene.Current.Clock.Real - _lastTap);
        var (look, isSame) = (now - seenSince, double.IsFinite(pause));
        _wasBlind = _wasBlind && pause < ReactionSeconds ? look < LookSeconds : isSame && _lastTap <= seenSince && look < ReactionSeconds;
        _lastTap = now;
        return _wasBlind;
    }
}
