using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Darkens everything below a dialog and keeps the pointer from it.</summary>
public sealed class Shade : Component
{
    // Wider than any window shows.
    private static readonly Vector2 Everything = new(4000, 4000);

    public Shade(bool isDark = true)
    {
        Object.Attach(new Sprite(isDark ? Sprite.Plain : "", Everything) { Colour = Skin.Shade, Depth = -100 });
        Object.Attach(new HitBox());
    }

    public override void Activated() => LookAnew();

    public override void Deactivated() => LookAnew();

    // While nobody can see it, it changes nothing that somebody looks at.
    private void LookAnew()
    {
        if (Get<Sprite>().Alpha > 0)
            Devices.Current.SeenSince = Clock.Current.Real;
    }
}
