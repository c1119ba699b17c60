using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Something of card that stands on the table's sheet.</summary>
public sealed class CutOut(Component figure, Vector2 feet, int depth) : Component
{
    private const float RiseSeconds = 0.22f;
    private const float FallSeconds = 0.16f;
    private const float DropSeconds = 0.3f;
    private const float DropHeight = 46;
    private const float HopHeight = 5;
    private const float HopSeconds = 0.3f;

    private static readonly Vector2 Flat = new(1, 0);

    public Component Figure => figure;

    public bool IsOfParty => figure is Miniature;

    public override void Wake()
    {
        Position = feet;
        Add(figure);
        WidgetTools.RaiseDepths(Object, depth);
    }

    /// <summary>Stands up.</summary>
    public void Rise(float delay = 0)
    {
        Home();
        Active = true;
        Scale = Flat;
        Object.ScaleTo(Vector2.One, RiseSeconds, Ease.BackOut, realTime: true, delay: delay); // a dialog that opens meanwhile leaves nobody half up
    }

    /// <summary>Is put down from above, and bounces once.</summary>
    public Tween Drop()
    {
        Home();
        Position = feet + new Vector2(0, DropHeight);
        return Object.MoveTo(feet, DropSeconds, Ease.BounceOut, realTime: true);
    }

    public void Hop()
    {
        Home();
        Scene.Current.Tweens.Start(Object, HopSeconds, share => Position = feet + new Vector2(0, HopHeight * MathF.Sin(share * MathF.PI)));
    }

    /// <summary>Starts back, and returns.</summary>
    public void Flinch(Vector2 way)
    {
        Home();
        Object.PunchPosition(way, HopSeconds);
    }

    /// <summary>Lies flat on the sheet until it rises again.</summary>
    public void Fall()
    {
        Home();
        Object.ScaleTo(Flat, FallSeconds, Ease.CubicIn, realTime: true).Landed = () => Active = false;
    }

    /// <summary>Falls, and is gone.</summary>
    public void Leave()
    {
        if (!IsActiveInScene)
        {
            Destroy();
            return;
        }

        Home();
        Object.ScaleTo(Flat, FallSeconds, Ease.CubicIn, realTime: true).Landed = Destroy;
    }

    private void Home()
    {
        Object.StopTweens();
        (Position, Scale, Object.Rotation) = (feet, Vector2.One, 0);
    }
}
