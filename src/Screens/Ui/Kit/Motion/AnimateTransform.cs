/*
 * Play notes the object's present pose, and EachFrame then sets the pose from the curves, at the
 * share of the duration that has passed, until that reaches 1. Each frame reckons from the noted
 * pose and not from the frame before.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Moves, turns and scales its object along curves, in game time.</summary>
public sealed class AnimateTransform(AnimateTransformCurves animation, bool runOnStart = true) : Component
{
    private Vector2 _position;
    private Vector2 _scale;
    private float _rotation;
    /// <summary>
    /// Null from Play until the next frame played, which sets it, so that the curves begin at
    /// exactly 0.
    /// </summary>
    private double? _start;

    public bool IsPlaying { get; private set; }

    public override void Start()
    {
        if (runOnStart)
            Play();
    }

    /// <summary>Begins with the present pose; one that plays already starts over.</summary>
    public void Play()
    {
        IsPlaying = true;
        (_position, _rotation, _scale, _start) = (Object.Position, Object.Rotation, Object.Scale, null);
    }

    /// <summary>Leaves the object as it is.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>
    /// Nothing plays until the routine is first advanced. It waits for one duration, even when the
    /// animation loops or is stopped.
    /// </summary>
    public IEnumerator<Wait> AnimateWait()
    {
        Play();
        yield return Wait.Seconds(animation.Time);
    }

    public override void EachFrame()
    {
        if (!IsPlaying)
            return;
        var now = Clock.Current.Game;
        _start ??= now;
        var time = animation.Time > 0 ? (float)(now - _start) / animation.Time : 1;
        Pose(Math.Min(1, time));
        if (time < 1)
            return;
        // A new round starts from the pose just reached: a relative position curve that ends at 10
        // carries the object 10 further each time.
        if (animation.Loop)
            Play();
        else
            IsPlaying = false;
    }

    private void Pose(float time)
    {
        if (animation.Position is { } position)
            Object.Position = position.At(_position, time);
        if (animation.Rotation is { } rotation)
            Object.Rotation = rotation.At(new(_rotation, 0), time).X;
        if (animation.Scale is { } scale)
            Object.Scale = scale.At(_scale, time);
    }
}
