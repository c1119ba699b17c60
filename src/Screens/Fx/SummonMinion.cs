/*
 * Swaps a skull between its attack and idle animations in an endless coroutine: after the first
 * half second, each round takes 0.25 + 4 = 4.25 s.
 */
namespace FiveChairs.Screens;

/// <summary>The summoned skull: it snaps, then hovers for a while.</summary>
public sealed class SummonMinion : Component
{
    private const string Attack = "dmg-skull_attack";
    private const string Idle = "dmg-skull_idle";
    private const float FirstSeconds = 0.5f;
    private const float AttackSeconds = 0.25f;
    private const float IdleSeconds = 4;

    public override void Start() => Run(Animate());

    private IEnumerator<Wait> Animate()
    {
        yield return Wait.Seconds(FirstSeconds);
        while (true)
        {
            // The attack's prefix is itself the name of a picture, while the idle one needs its
            // frame number added.
            Show(Attack, Attack);
            yield return Wait.Seconds(AttackSeconds);
            Show(Idle, Idle + "01");
            yield return Wait.Seconds(IdleSeconds);
        }
    }

    private void Show(string prefix, string picture)
    {
        var sprite = Get<Sprite>();
        sprite.Picture = picture;
        // Must follow the change of picture, as the size is taken from the one now set.
        sprite.TakeNaturalSize();
        var animation = Get<SpriteAnimation>();
        (animation.Loop, animation.NamePrefix) = (true, prefix);
    }
}
