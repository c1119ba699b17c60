using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A small picture beside a figure says in what state it is, as long as that lasts: a glove that asks others to go first.</summary>
public sealed class SignCustomAnimationEffect : StayingEffect
{
    private const float Tilt = 8;

    private Prop? _sign;

    protected override void SetUp()
    {
        var place = Spot.Middle + (Spot.IsMember ? new Vector2(24, 14) : new Vector2(-24, 8) * Spot.Size);
        _sign = Spot.Put(Settings.Picture, place, size: 0.9f).Pop();
    }

    protected override void Beat() => _sign?.TurnTo(Tilt, 0.15f).After(0.15f).TurnTo(-Tilt / 2, 0.2f).After(0.2f).TurnTo(0, 0.2f);

    protected override float Leave()
    {
        _sign?.Shrink(0.2f);
        return 0.25f;
    }
}
