namespace FiveChairs.Screens;

/// <summary>The way of a figure that strikes: back to gather strength, out at once, a stop where it lands, and home.</summary>
internal struct Swing()
{
    private const float OutSeconds = 0.05f;
    private const float HoldSeconds = 0.09f;
    private const float HomeSeconds = 0.2f;
    private const float Back = -0.45f;

    private float _time = float.MaxValue;
    private float _contact;

    public readonly bool IsOver => _time >= _contact + HoldSeconds + HomeSeconds;

    /// <param name="secondsToContact">Of a blow that lands at once only the end is seen.</param>
    public void Begin(float secondsToContact) => (_time, _contact) = (0, secondsToContact);

    public void Step(float seconds) => _time = Math.Min(_time + seconds, _contact + HoldSeconds + HomeSeconds);

    /// <summary>Share of the way to the victim; below 0 it leans back.</summary>
    public readonly float Reach
    {
        get
        {
            if (IsOver)
                return 0;
            var windUp = _contact - OutSeconds;
            if (_time < windUp)
                return Back * Ease.CubicOut.At(_time / windUp);
            if (_time < _contact)
                return Back + ((1 - Back) * Ease.CubicIn.At((_time - windUp) / OutSeconds));
            return 1 - Ease.SineInOut.At((_time - _contact - HoldSeconds) / HomeSeconds);
        }
    }

    /// <summary>Paper stretches while it is fast.</summary>
    public readonly bool IsFast => _time < _contact && _time >= _contact - OutSeconds;
}
