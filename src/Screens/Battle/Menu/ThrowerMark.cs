/*
 * Rolls a die above a monster from the event ThrowShown until shortly after the result. Show picks
 * the throws that get one, Throw runs as a coroutine for each of these, and LateFrame keeps the
 * dice above their throwers. They share _dice, which holds the current die of each thrower and
 * tells a coroutine whether its own is still wanted.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A small die over the enemy who throws: several may have the same name, and those behind stand far from the strip that tells it.</summary>
public sealed class ThrowerMark : Component
{
    private const float DieSize = 17;
    private const float OverHead = 10;
    private const float StaySeconds = 1.1f;
    private const float FramesPerSecond = 14;

    private readonly Dictionary<Character, Sprite> _dice = [];

    public override void Activated() => BattleEvents.Current.ThrowShown += Show;

    public override void Deactivated()
    {
        BattleEvents.Current.ThrowShown -= Show;
        foreach (var die in _dice.Values)
            die.Destroy();
        // Emptied as well, so that a coroutine still waiting no longer finds its die and ends.
        _dice.Clear();
    }

    public override void LateFrame()
    {
        foreach (var (thrower, die) in _dice)
        {
            if (thrower.IsAlive())
                die.Position = PlaceOver(thrower);
        }
    }

    private void Show(Character thrower, SavedThrow thrown)
    {
        // Else no die would help, or everybody knows who it is: his name stands above him.
        if (thrower is MonsterCharacter && thrown.Target > 0 && !BattleManager.IsBoss(thrower))
            Run(Throw(thrower, thrown));
    }

    private IEnumerator<Wait> Throw(Character thrower, SavedThrow thrown)
    {
        // A new throw replaces the die of the last one. The earlier coroutine then finds another
        // die under its thrower, and IsShown makes it stop before it touches anything.
        if (_dice.Remove(thrower, out var last))
            last.Destroy();
        var look = DieLook.Of(thrown.Type);
        var die = _dice[thrower] = Add(new Sprite($"{look.Face}-1", new(DieSize)) { Name = "Throws", Position = PlaceOver(thrower) });
        var spinning = die.Object.Attach(new SpriteAnimation($"{look.Face}-", FramesPerSecond));
        yield return Wait.Seconds(thrown.RollSeconds);
        if (!IsShown())
            yield break;
        spinning.Pause();
        die.Picture = look.After(thrown.Succeeded).Face;
        yield return Wait.Seconds(StaySeconds);
        if (!IsShown())
            yield break;
        _dice.Remove(thrower);
        die.Destroy();

        bool IsShown() => _dice.GetValueOrDefault(thrower) == die;
    }

    private Vector2 PlaceOver(Character thrower)
    {
        var head = HUD.Instance?.TopOf(thrower) ?? thrower.Object.ScenePosition;
        return Object.FromScene(Spot.InSight(head + new Vector2(0, OverHead)));
    }
}
