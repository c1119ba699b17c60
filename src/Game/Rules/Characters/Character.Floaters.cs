namespace FiveChairs.Game;

public abstract partial class Character
{
    private Queue<FloaterInfo> _floaterQueue = [];
    private Queue<(Colour Colour, float Seconds)> _blinkQueue = [];
    // Pure colours would leave a dark shape.
    private const float BlinkStrength = 0.45f;

    private bool _showingFloaters;
    private bool _blinking;

    /// <summary>Lets a text rise, after those that still wait.</summary>
    public void ShowFloater(string text, float sizeModifier, Colour color, bool useHalfBold, bool enableColorTween)
    {
        if (!IsActiveInScene || ICombatLabels.Current is null)
            return;
        _floaterQueue.Enqueue(new(Texts.Current.Language.Capitals(text), color, Math.Clamp(sizeModifier, 0, 1), useHalfBold, enableColorTween));
        if (!_showingFloaters)
            Run(ShowFloaters());
    }

    public void ShowFloater(string text, float sizeModifier = 0, bool useHalfBold = false) =>
        ShowFloater(text, sizeModifier, Colour.White, useHalfBold, enableColorTween: false);

    /// <summary>Turns its sprites to a colour and back, after the blinks that still wait.</summary>
    public void BlinkWithColor(Colour color, float duration)
    {
        if (!IsActiveInScene || !HasFigure)
            return;
        _blinkQueue.Enqueue((color, duration));
        if (!_blinking)
            Run(Blinks());
    }

    /// <summary>A text of the screens' sheet; not even looked up where nobody reads it.</summary>
    private void ShowFloaterText(string key, bool enableColorTween = false)
    {
        if (ICombatLabels.Current is not null)
            ShowFloater(Texts.Current.Get(key), 0, Colour.White, useHalfBold: false, enableColorTween);
    }

    private IEnumerator<Wait> ShowFloaters()
    {
        _showingFloaters = true;
        while (_floaterQueue.TryDequeue(out var next))
        {
            ICombatLabels.Current?.Show(this, next);
            yield return Wait.Seconds(DelayManager.Instance.FloaterDelay);
        }

        _showingFloaters = false;
    }

    private IEnumerator<Wait> Blinks()
    {
        _blinking = true;
        while (_blinkQueue.TryDequeue(out var blink))
        {
            // Icons of buffs keep their colour. Something may tint the figure at this moment: it gets back its own colours.
            var figure = FigureParts.Of(this).ToList();
            List<(Widget Widget, Colour Colour)> widgets =
            [
                .. from sprite in Object.AllBelow<Sprite>(hiddenToo: false)
                   where !sprite.Name.Contains("buff", StringComparison.Ordinal)
                   select ((Widget)sprite, figure.Contains(sprite) ? Colour.White.WithAlpha(sprite.Alpha) : sprite.Colour),
            ];
            widgets.ForEach(w => w.Widget.ColourTo(Colour.Lerp(w.Colour, blink.Colour.WithAlpha(w.Colour.A), BlinkStrength), blink.Seconds));
            yield return Wait.Seconds(blink.Seconds);
            widgets.ForEach(w => w.Widget.ColourTo(w.Colour, blink.Seconds));
            yield return Wait.Seconds(blink.Seconds);
        }

        _blinking = false;
    }

    // Its routines have ended with its figure; nothing may wait for them.
    private void StopShowing()
    {
        _floaterQueue.Clear();
        _blinkQueue.Clear();
        _showingFloaters = _blinking = false;
    }

    private void ForgetLook()
    {
        _floaterQueue = [];
        _blinkQueue = [];
        _showingFloaters = _blinking = false;
        _hpTween = _mpTween = _xpTween = null;
    }
}
