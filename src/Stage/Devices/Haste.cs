namespace FiveChairs.Stage;

/// <summary>
/// A hand that taps on, faster than the eye: what has come up since its last tap isn't meant. Whoever just keeps tapping gets on
/// after a moment.
/// </summary>
internal sealed class Haste
{
    private const float ReactionSeconds = 0.3f;
    private const float LookSeconds = 1.2f;

    private object? _what;
    private double _lastTap;
    private bool _wasBlind;

    /// <summary>A key, or the place of a click. Whoever does something else in between knows what he does.</summary>
    public void Tap(object what)
    {
        if (!what.Equals(_what))
            (_what, _lastTap, _wasBlind) = (what, double.NegativeInfinity, false);
    }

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
