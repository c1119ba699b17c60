/*
 * Passes a click on the hit box and the pad's confirm to one optional handler, through the same
 * method.
 */
namespace FiveChairs.Screens;

/// <summary>Tells one listener which object was clicked.</summary>
public sealed class ClickListener : Component, IControllerClick
{
    public Action<SceneObject>? OnClick { get; set; }

    public override void Wake() => (Find<HitBox>() ?? Object.Attach(new HitBox())).Clicked += ControllerClick;

    public void ControllerClick() => OnClick?.Invoke(Object);
}
