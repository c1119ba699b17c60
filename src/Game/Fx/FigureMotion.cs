/*
 * Events and the figure's state set timers here, and EachFrame advances them, asks PoseNow for the
 * resulting pose and applies it if it differs from the last one. Strike, flinch and sidestep run
 * from 0 up to their length and rest there; lean and fall glide between 0 and 1 and can turn back.
 * Flash, Recover and TakeAway read the same timers, so they come after the advance. Monsters and
 * party members share the timers but differ in distances and in which pictures are moved.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>
/// Brings a card figure to life: it breathes, leans forward when its turn comes, strikes, flinches and falls. It moves the
/// pictures only; where the figure stands is the rules' business.
/// </summary>
public sealed partial class FigureMotion : Component
{
    private const float BreathSeconds = 3.2f;
    private const float BreathDepth = 0.014f;

    // Card moves in steps, all figures at once: a resting table then needs few pictures.
    private const float StepsASecond = 8;
    private const float LeanSpeed = 7; // shares a second
    private const float StrikeSeconds = 0.34f;
    private const float FlinchSeconds = 0.38f;
    private const float FlashSeconds = 0.05f;
    private const float SidestepSeconds = 0.4f;
    private const float FallSeconds = 0.45f;
    private const float HurtFramesPerSecond = 8;

    private static readonly Vector2 LungeOfMembers = new(0, 7);
    private static readonly Vector2 LungeOfMonsters = new(0, -9);

    /// <summary>
    /// Its own start within the breath, so that figures don't breathe in unison.
    /// </summary>
    private readonly float _phase = Dice.Looks.Range(0, BreathSeconds);
    /// <summary>
    /// The three timers start at their end; at 0 a new figure would strike, flinch and step aside
    /// at once.
    /// </summary>
    private float _strike = StrikeSeconds;
    private float _flinch = FlinchSeconds;
    private float _sidestep = SidestepSeconds;
    private float _fall;
    private float _lean;
    private bool _wasAttacking;
    private bool _isFlashing;
    private bool _isHurt;
    private Pose _shown = Pose.Still;

    private Character Figure => field ??= Get<Character>();

    private bool IsMember => Figure is PlayerCharacter;

    /// <summary>Gives a figure at the table its movements, once.</summary>
    public static void AddTo(Character figure)
    {
        // Does nothing for a figure that has its movements already or has no sprite.
        if (figure.Find<FigureMotion>() is null && figure.Sprite is not null)
            figure.Object.Attach(new FigureMotion());
    }

    public override void Wake()
    {
        _fall = Figure.IsDead ? 1 : 0; // one who fell long ago doesn't do so again
        Character.Events.DamageReceived += FlinchWhenHit;
        Character.Events.HitAvoided += StepAside;
        Skill.Events.SkillUsed += StrikeWithSkill;
    }

    /// <summary>
    /// Takes back what Wake subscribed; otherwise the events would keep this component and go on
    /// calling it.
    /// </summary>
    public override void Destroyed()
    {
        Character.Events.DamageReceived -= FlinchWhenHit;
        Character.Events.HitAvoided -= StepAside;
        Skill.Events.SkillUsed -= StrikeWithSkill;
    }

    public void Strike() => _strike = 0;

    public void Flinch() => _flinch = 0;

    public override void EachFrame()
    {
        var seconds = Clock.Current.GameDelta;
        // Only the change to attacking starts a strike; without the memory of the last frame the
        // timer would be set to 0 for as long as the attack lasts.
        if (Figure.Attacking && !_wasAttacking)
            Strike();
        _wasAttacking = Figure.Attacking;
        _strike = Math.Min(_strike + seconds, StrikeSeconds);
        _flinch = Math.Min(_flinch + seconds, FlinchSeconds);
        _sidestep = Math.Min(_sidestep + seconds, SidestepSeconds);
        _lean = Approach(_lean, Figure.MyTurn ? 1 : 0, LeanSpeed * seconds);
        // A full fall takes 0.45 seconds, and so does rising again if the figure is no longer
        // dead.
        _fall = Approach(_fall, Figure.IsDead ? 1 : 0, seconds / FallSeconds);
        Flash();
        Recover();
        TakeAway();
        var pose = PoseNow();
        // Compared by value: a resting figure's pictures are left untouched until the next step of
        // the breath.
        if (pose == _shown)
            return;
        _shown = pose;
        Apply(pose);
    }

    /// <summary>
    /// Stops exactly at the goal: 0.95 with a step of 0.1 gives 1. TakeAway relies on that when it
    /// compares the fall with 1.
    /// </summary>
    private static float Approach(float value, float goal, float step) => value < goal ? Math.Min(goal, value + step) : Math.Max(goal, value - step);

    private void FlinchWhenHit(Character victim, Skill? skill)
    {
        if (victim != Figure)
            return;
        Flinch();
        // Only idle pictures are exchanged for hurt ones. At a second hit the prefix already ends
        // in "-hurt", so just the flinch begins anew and the hurt pictures stay longer.
        if (Figure is not MonsterCharacter { Sprite: { } sprite } monster || sprite.Find<SpriteAnimation>() is not { } animation
            || !animation.NamePrefix.EndsWith("-idle", StringComparison.Ordinal))
            return;
        _isHurt = true;
        (animation.NamePrefix, animation.FramesPerSecond, animation.Loop) = ($"{monster.SpriteName}-hurt", HurtFramesPerSecond, false);
    }

    private void StepAside(Character missed)
    {
        // The event tells of every figure that is missed, so each picks out its own.
        if (missed == Figure)
            _sidestep = 0;
    }

    private void Recover()
    {
        // Waits for the whole flinch, which is longer than the flash.
        if (!_isHurt || _flinch < FlinchSeconds)
            return;
        _isHurt = false;
        (Figure as MonsterCharacter)?.RestoreIdle();
    }

    private void StrikeWithSkill(Skill skill)
    {
        if (skill.Caster == Figure && !skill.IsPassive)
            Strike();
    }

    private void Flash()
    {
        var flashes = _flinch < FlashSeconds;
        // Brightness is written at the start and end of the flash only, not in each frame.
        if (flashes == _isFlashing)
            return;
        _isFlashing = flashes;
        foreach (var part in Parts())
            part.Brightness = flashes ? 0.75f : 0;
    }

    // Once a fallen monster has blinked away, nothing that tints the table brings it back to sight. A member makes way for its stone.
    private void TakeAway()
    {
        if (IsMember)
        {
            var children = Figure.Object.Children;
            for (var i = 0; i < children.Count; i++)
            {
                // Reads as Active != (_fall < 1). Children without a sprite are left alone, and
                // the others return if the member rises again.
                if (children[i].Active != _fall < 1 && children[i].Find<Sprite>() is not null)
                    children[i].Active = _fall < 1;
            }

            return;
        }

        if (Figure is not MonsterCharacter { Sprite: { } sprite } monster)
            return;
        // Hidden only when the fall is complete, its death is resolved and no dialogue holds it
        // back; without a battle manager the last condition counts as met.
        var isGone = _fall >= 1 && !monster.ResolvingDeath
            && BattleManager.Instance?.MonsterDeathsDelayedForDialog.Contains(monster) != true;
        // Checked in each frame, so a sprite that something else switched on again is hidden anew.
        if (sprite.Active == isGone)
            sprite.Active = !isGone;
    }

    private IEnumerable<Sprite> Parts() => IsMember
        ? Figure.Object.Children.Select(static child => child.Find<Sprite>()).OfType<Sprite>()
        : Figure.Sprite is { } sprite ? [sprite] : [];
}
