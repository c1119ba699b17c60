using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>A bar whose value the player sets: by a press anywhere on it, or by pulling its thumb.</summary>
public sealed class Slider : ProgressBar
{
    public Slider(Vector2 size, string background, string foreground, string thumb)
        : base(size, background, foreground)
    {
        Thumb = Add(new Sprite(thumb) { Name = "Thumb" });
        Box = Object.Attach(new HitBox(size + new Vector2(Thumb.Size.X, 8)));
        Box.Pressed += down =>
        {
            if (down)
                Follow();
        };
        Box.Dragged += _ => Follow();
        ForceUpdate();
    }

    public Sprite Thumb { get; }

    public HitBox Box { get; }

    public override void ForceUpdate()
    {
        base.ForceUpdate();
        if (Thumb is not null) // not yet while the bar below is being made
            Thumb.Position = new(Background.Bounds.Left + (Value * Background.Size.X), 0);
    }

    private void Follow()
    {
        var point = Object.FromScene(Devices.Current.Pointer.Position);
        Value = (point.X - Background.Bounds.Left) / Background.Size.X;
    }
}
