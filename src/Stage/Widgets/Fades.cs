namespace FiveChairs.Stage;

/// <summary>Changes of colour and opacity, in real time: widgets fade while the game is paused.</summary>
public static class Fades
{
    extension(Widget widget)
    {
        /// <summary>Its own tweens can be stopped or finished with <see cref="TweenList.StopAll"/> for the widget.</summary>
        public Tween ColourTo(Colour colour, float seconds, Ease ease = Ease.Linear, float delay = 0) =>
            Scene.Current.Tweens.To(widget, colour, () => widget.Colour, now => widget.Colour = now, Colour.Lerp, seconds, ease, realTime: true, delay);

        public Tween AlphaTo(float alpha, float seconds, Ease ease = Ease.Linear, float delay = 0) =>
            Scene.Current.Tweens.To(widget, alpha, () => widget.Alpha, now => widget.Alpha = now, float.Lerp, seconds, ease, realTime: true, delay);
    }

    extension(Panel panel)
    {
        public Tween AlphaTo(float alpha, float seconds, Ease ease = Ease.Linear, float delay = 0) =>
            Scene.Current.Tweens.To(panel, alpha, () => panel.Alpha, now => panel.Alpha = now, float.Lerp, seconds, ease, realTime: true, delay);
    }

    extension(SceneObject thing)
    {
        /// <summary>Fades a whole figure, all widgets on and below the object.</summary>
        public Tween FadeTo(float alpha, float seconds, Ease ease = Ease.Linear, bool realTime = true, float delay = 0)
        {
            List<(Widget Widget, float From)>? widgets = null;
            return Scene.Current.Tweens.Start(thing, seconds, Step, ease, realTime, delay);

            void Step(float share)
            {
                widgets ??= [.. thing.AllBelow<Widget>().Select(widget => (widget, widget.Alpha))];
                foreach (var (widget, from) in widgets)
                    widget.Alpha = share >= 1 ? alpha : from + ((alpha - from) * share);
            }
        }
    }
}
