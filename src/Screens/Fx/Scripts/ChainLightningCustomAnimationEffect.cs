/*
 * Play only subscribes to events and finishes; the effect then lives on them until FallApart calls
 * End. Each matching blow runs JumpTo, which draws a strip from _last to the victim and makes that
 * victim the next start. Finally takes both handlers off again.
 */
namespace FiveChairs.Screens;

/// <summary>One folded strip jumps from the caster to the first victim and on to the next, for as long as its skill strikes.</summary>
public sealed class ChainLightningCustomAnimationEffect : ScriptedEffect
{
    private const string RuleName = "Chain Lightning";

    private static readonly string[] EndingSkills = ["chain", "conditionstorm"];

    private Character? _last;
    private bool _isMirrored;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        _last = caster;
        Character.Events.DamageReceived += JumpTo;
        Skill.Events.SkillEnded += EndWithSkill;
        Finally(() =>
        {
            Character.Events.DamageReceived -= JumpTo;
            Skill.Events.SkillEnded -= EndWithSkill;
        });
        RoomLight.Lower(this);
        yield break;
    }

    private void JumpTo(Character victim, Skill? skill)
    {
        // Damage from another skill, or from none, leaves the chain untouched.
        if (skill?.RuleName != RuleName)
            return;
        KeepFromBlinking(victim);
        var spot = At(victim);
        // No strip comes from a dead figure, nor from a victim to itself when it is struck twice
        // running; the burst below is shown all the same.
        if (_last.IsAlive() && _last != victim)
        {
            var from = spot.Seen(_last.Object.ToScene(_last is PlayerCharacter ? new(0, 24) : new(0, 30)));
            spot.Put("fx-bolt-2", default).Span(from, spot.Middle, 0.8f).After(0.3f).Shrink();
        }

        _last = victim;
        _isMirrored = !_isMirrored;
        Hit(spot, EffectFamily.Lightning, 0.07f);
        var burst = spot.Put("fx-burst-gold", spot.Middle, Spot.Layer.Behind, 1.3f * spot.Size);
        burst.FlipX = _isMirrored;
        burst.After(0.08f).Shrink();
        spot.Burst(spot.Middle, "gold", 8);
    }

    private void EndWithSkill(Skill skill)
    {
        // Part of the name is enough, in upper or lower case.
        if (Array.Exists(EndingSkills, name => skill.Name.Contains(name, StringComparison.OrdinalIgnoreCase)))
            Run(FallApart());
    }

    // The last strip is still to be seen.
    private IEnumerator<Wait> FallApart()
    {
        RoomLight.Raise(this);
        yield return Pause(0.7f);
        End();
    }
}
