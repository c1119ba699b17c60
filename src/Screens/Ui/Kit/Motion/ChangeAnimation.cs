namespace FiveChairs.Screens;

/// <summary>Goes over to another frame animation after a time.</summary>
public sealed class ChangeAnimation(float seconds, string newAnimation, bool loop) : Component
{
    public override void Start() => this.DelayedAction(Change, seconds);

    public void Change()
    {
        var animation = Get<SpriteAnimation>();
        (animation.Loop, animation.NamePrefix) = (loop, newAnimation);
    }
}
