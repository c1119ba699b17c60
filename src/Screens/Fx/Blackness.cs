using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Black over the whole window, for the moments between two scenes.</summary>
public sealed class Blackness : Component
{
    private static readonly Vector2 Everything = new(Units.Width * 4, Units.Height * 4);

    private readonly Sprite _sprite = new(Sprite.Plain, Everything) { Colour = Colour.Black.WithAlpha(0) };
    private readonly HitBox _ground = new() { IsEnabled = false };
    private Tween? _fade;
    private float _goal;

    public static Blackness Current => Scene.Current.Find<Blackness>() ?? Scene.Current.Root.Add(new Blackness());

    public float Alpha => _sprite.Active ? _sprite.Alpha : 0;

    /// <summary>Nobody can see what he would press, or soon nobody will.</summary>
    public static bool HidesAll => Scene.Current.Find<Blackness>() is { Alpha: > 0.5f } or { _goal: > 0.5f };

    public override void Wake()
    {
        Scene.Current.Provide(this);
        Object.Attach(new Panel { Depth = ScreenList.LoadingDepth - 1 });
        Add(_sprite).Object.Attach(_ground);
        _sprite.Active = false;
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>A new fade replaces the old one. What opens meanwhile may hold the game, and has to be seen all the same.</summary>
    public void FadeTo(float alpha, float seconds)
    {
        _fade?.Stop();
        _goal = alpha;
        _sprite.Active = true;
        var from = _sprite.Alpha;
        _fade = Scene.Current.Tweens.Start(_sprite, seconds, Step, realTime: true);

        void Step(float share)
        {
            _sprite.Alpha = from + ((alpha - from) * share);
            _sprite.Active = share < 1 || alpha > 0;
            _ground.IsEnabled = HidesAll;
        }
    }
}
