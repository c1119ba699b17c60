namespace FiveChairs.Stage;

/// <summary>Changes of colour and opacity, in real time: widgets fade while the game is paused.</summary>
public static class Fades
{
    extension(Widget widget)
    {
        /// <summary>Its own tweens can be stopped or finished with <see cref="TweenList.StopAll"/> for the widget.</summary>
        public Tween ColourTo(Colour colour, float seconds, Ease ease = Ease.Linear, float delay = 0)
        {
            Colour? from = null;
            return Scene.Current.Tweens.Start(widget, seconds, Step, ease, realTime: true, delay);

            void Step(float share)
            {
                from ??= widget.Colour;
                widget.Colour = share >= 1 ? colour : Colour.Lerp(from.Value, colour, share);
            }
        }

        public Tween AlphaTo(float alpha, float seconds, Ease ease = Ease.Linear, float delay = 0)
        {
            float? from = null;
            return Scene.Current.Tweens.Start(widget, seconds, Step, ease, realTime: true, delay);

            void Step(float share)
            {
                from ??= widget.Alpha;
                widget.Alpha = share >= 1 ? alpha : from.Value + ((alpha - from.Value) * share);
            }
        }
    }

    extension(Panel panel)
    {
        public Tween AlphaTo(float alpha, float seconds, Ease ease = Ease.Linear, float delay = 0)
        {
            float? from = null;
            return Scene.Current.Tweens.Start(panel, seconds, Step, ease, realTime: true, delay);

            void Step(float share)
            {
                from ??= panel.Alpha;
                panel.Alpha = share >= 1 ? alpha : from.Value + ((alpha - from.Value) * share);
            }
        }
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
