using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Brings a card figure to life: it breathes, leans forward when its turn comes, strikes, gives way and falls. It moves the
/// pictures only; where the figure stands is the rules' business.
/// </summary>
public sealed partial class FigureMotion : Component
{
    private const float BreathSeconds = 3.2f;
    private const float BreathDepth = 0.014f;
    private const float LeanSpeed = 7; // shares a second
    private const float CastSeconds = 0.12f;
    private const float DuckSeconds = 0.06f;
    private const float LongestDuckSeconds = 0.35f;
    private const float SidestepSeconds = 0.4f;
    private const float FallSeconds = 0.4f;

    private readonly float _phase = Dice.Looks.Range(0, BreathSeconds);
    private Swing _swing = new();
    private Vector2 _reach;
    private float _duck = LongestDuckSeconds;
    private float _sidestep = SidestepSeconds;
    private float _fall;
    private float _fold;
    private float _lean;
    private bool _wasAttacking;
    private Pose _shown = Pose.Still;

    private Character Figure => field ??= Get<Character>();

    private bool IsMember => Figure is PlayerCharacter;

    /// <summary>Gives a figure at the table its movements, once.</summary>
    public static void AddTo(Character figure)
    {
        if (figure.Find<FigureMotion>() is null && figure.Sprite is not null)
            figure.Object.Attach(new FigureMotion());
    }

    public static FigureMotion? Of(Character figure) => figure.Find<FigureMotion>();

    public override void Wake()
    {
        _fall = Figure.IsDead ? 1 : 0; // one who fell long ago doesn't do so again
        Character.Events.BlowBegun += WindUp;
        Character.Events.DamageReceived += GiveWay;
        Character.Events.HitAvoided += StepAside;
        Skill.Events.SkillUsed += StrikeWithSkill;
        BattleEvents.Current.BossMoved += MakeItselfSeen;
    }

    public override void Destroyed()
    {
        Character.Events.BlowBegun -= WindUp;
        Character.Events.DamageReceived -= GiveWay;
        Character.Events.HitAvoided -= StepAside;
        Skill.Events.SkillUsed -= StrikeWithSkill;
        BattleEvents.Current.BossMoved -= MakeItselfSeen;
    }

    public override void EachFrame()
    {
        var seconds = Clock.Current.GameDelta;
        if (Figure.Attacking && !_wasAttacking && _swing.IsOver)
            Strike(Figure.Target, 0);
        _wasAttacking = Figure.Attacking;
        _swing.Step(seconds);
        _duck = Math.Min(_duck + seconds, LongestDuckSeconds);
        _sidestep = Math.Min(_sidestep + seconds, SidestepSeconds);
        _lean = Approach(_lean, Figure.MyTurn ? 1 : 0, LeanSpeed * seconds);
        StepHurt(seconds);
        StepBoss(seconds);
        if (!IsMember && !Figure.IsDead)
            _fall = 0; // whoever comes back stands
        else if (!IsHeld)
            _fall = Approach(_fall, Figure.IsDead ? 1 : 0, seconds / FallSeconds);
        _fold = Figure is MonsterCharacter { IsFolding: true } ? Math.Min(1, _fold + (seconds / MonsterCharacter.FoldSeconds)) : 0;
        TakeAway();
        var pose = PoseNow();
        if (pose == _shown)
            return;
        _shown = pose;
        Apply(pose);
    }

    private static float Approach(float value, float goal, float step) => value < goal ? Math.Min(goal, value + step) : Math.Max(goal, value - step);

    private void WindUp(Character attacker, Character? victim, float secondsToContact)
    {
        if (attacker == Figure)
            Strike(victim, secondsToContact);
        else if (victim == Figure)
            _duck = 0;
    }

    private void Strike(Character? victim, float secondsToContact)
    {
        _swing.Begin(secondsToContact);
        var way = victim is null || victim == Figure ? default : victim.Object.ScenePosition - Figure.Object.ScenePosition;
        // Those at the table hardly turn; the monsters bend down to them.
        _reach = way.LengthSquared() < 1 ? new(0, IsMember ? Reach : -Reach) : Vector2.Normalize(way) * Reach;
    }

    private void StepAside(Character missed)
    {
        if (missed == Figure)
            _sidestep = 0;
    }

    private void StrikeWithSkill(Skill skill)
    {
        if (skill.Caster == Figure && !skill.IsPassive)
            Strike(Figure.Target, CastSeconds);
    }

    // Once a fallen monster was taken away, nothing that tints the table brings it back to sight. A member makes way for its stone.
    private void TakeAway()
    {
        if (IsMember)
        {
            var children = Figure.Object.Children;
            for (var i = 0; i < children.Count; i++)
            {
                if (children[i].Active != _fall < 1 && children[i].Find<Sprite>() is not null)
                    children[i].Active = _fall < 1;
            }

            return;
        }

        if (Figure is not MonsterCharacter { Sprite: { } sprite } monster)
            return;
        var isGone = _fall >= 1 && !monster.ResolvingDeath
            && BattleManager.Instance?.MonsterDeathsDelayedForDialog.Contains(monster) != true;
        if (sprite.Active == isGone)
            sprite.Active = !isGone;
    }
}
