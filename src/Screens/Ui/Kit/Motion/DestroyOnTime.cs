namespace FiveChairs.Screens;

/// <summary>Ends its object a while after it began, hidden or not. Changing the time later has no effect.</summary>
public sealed class DestroyOnTime(float time) : Component
{
    public float Time { get; set; } = time;

    // A tween, since routines end when their object is hidden.
    public override void Start() => Scene.Current.Tweens.Start(this, Time, static _ => { }).Landed = Destroy;
}
