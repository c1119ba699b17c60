namespace FiveChairs.Screens;

/// <summary>Moves a slider's or a bar's value, in real time.</summary>
public static class TweenSliderValue
{
    public static Tween Begin(ProgressBar slider, float duration, float toValue)
    {
        Scene.Current.Tweens.StopAll(slider);
        var from = slider.Value;
        return Scene.Current.Tweens.Start(slider, duration, share => slider.Value = from + ((toValue - from) * share), realTime: true);
    }
}
