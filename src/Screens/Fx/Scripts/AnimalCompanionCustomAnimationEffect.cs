/*
 * Seats a looping animal behind its friend and moves it in two ways. Beat gives it small idle
 * moves, while Jump starts hops that EachFrame repeats on game time. Both work on the same prop,
 * so _isHopping keeps Beat out for as long as the hops go on.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>An animal sits on the edge of the table beside its friend. It looks about, and hops when there is more to do.</summary>
public sealed class AnimalCompanionCustomAnimationEffect : StayingEffect, ISkillCompanion
{
    private const string Picture = "good-dog";
    private const float HopSeconds = 0.36f;
    private const float HopHeight = 12;

    private static readonly Vector2 BesideFriend = new(52, 22);

    private Prop? _animal;
    private float _untilHop;
    private bool _isHopping;

    protected override float BeatSeconds => 2.7f;

    // Its friend's skill keeps it, and takes it away.
    protected override bool IsKeptOtherwise => true;

    private Vector2 Seat => Spot.Foot + BesideFriend;

    /// <summary>
    /// Clears the wait too, so the first hop comes with the next EachFrame.
    /// </summary>
    public void Jump() => (_isHopping, _untilHop) = (true, 0);

    protected override void SetUp() =>
        _animal = Spot.Put($"{Picture}-idle-1", Seat, Spot.Layer.Behind, 0.55f).OnFoot().Play($"{Picture}-idle", 4, loop: true).Pop();

    protected override void Beat()
    {
        if (_animal is null || _isHopping)
            return;
        var way = Dice.Looks.Next(0, 3);
        if (way == 2)
            _animal.GrowTo(new Vector2(0.6f, 0.5f), 0.12f).After(0.2f).GrowTo(0.55f, 0.15f);
        else
            _animal.FlipX = way == 1;
    }

    public override void EachFrame()
    {
        base.EachFrame();
        if (!_isHopping || _animal is null)
            return;
        // Hopping ends by itself once the battle is over or the turn passes on; it takes another
        // Jump to start again.
        if (MasterManager.Instance is not { IsInBattleMode: true } || BattleManager.Instance?.Initiative.CharWithTurn != Figure)
        {
            _isHopping = false;
            return;
        }

        _untilHop -= Clock.Current.GameDelta;
        if (_untilHop > 0)
            return;
        // 0.36 s in the air, then 0.1 s on the ground: just what the squash (0.04 s) and the
        // return to 0.55 (0.06 s) need.
        _untilHop = HopSeconds + 0.1f;
        _animal.Leap(Seat, HopHeight, HopSeconds).GrowTo(new Vector2(0.5f, 0.62f), 0.1f)
            .After(HopSeconds).GrowTo(new Vector2(0.62f, 0.48f), 0.04f)
            .After(0.04f).GrowTo(0.55f, 0.06f);
    }
}
