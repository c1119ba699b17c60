/*
 * Times a figure's reaction to a hit by one clock, _hurt, which Struck sets to 0 and StepHurt
 * moves on. Below Hold the figure shows its bare print and HeldPose; during the next SwingSeconds
 * Yield lets it swing back. Damage arrives through GiveWay, and Await can name the family
 * beforehand, which then outranks the skill's own effect. ShowPrint changes the pictures:
 * brightness for members, animation and bones for monsters.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// How it takes a hit: bare card or bones for a moment, then it leans away and swings back.
public sealed partial class FigureMotion
{
    private const float HoldSeconds = 0.1f;
    private const float FrozenSeconds = 0.2f;
    private const float SwingSeconds = 0.34f;
    private const float HurtFramesPerSecond = 8;
    private const float BareBrightness = 0.6f;
    private const float AwaitedSeconds = 2;

    private EffectFamily _family;
    private EffectFamily? _awaited;
    private float _awaitedUntil;
    /// <summary>
    /// Starts far past any reaction, so a new figure is neither held nor swinging until Struck sets
    /// this to 0.
    /// </summary>
    private float _hurt = float.MaxValue;
    private Bones? _bones;
    private bool _isBare;
    private bool _isHurt;

    private float Hold => _family == EffectFamily.Ice ? FrozenSeconds : HoldSeconds;

    private bool IsHeld => _hurt < Hold;

    /// <summary>An effect of this kind comes at it. It ducks, and shows what the hit does when it lands.</summary>
    public void Await(EffectFamily family)
    {
        if (family is EffectFamily.Healing or EffectFamily.Help)
        {
            Struck(family);
            return;
        }

        (_awaited, _awaitedUntil) = (family, (float)Clock.Current.Game + AwaitedSeconds);
        // Zero starts the duck; Struck ends it by setting LongestDuckSeconds.
        _duck = 0;
    }

    /// <summary>It is hit now.</summary>
    public void Struck(EffectFamily family)
    {
        // Its effect may have made contact a moment before the damage counts.
        if (_hurt < Hold && family != EffectFamily.Healing)
            return;
        (_family, _hurt, _duck) = (family, 0, LongestDuckSeconds);
        if (family is not (EffectFamily.Healing or EffectFamily.Help))
            ShowPrint(isBare: true);
    }

    private void GiveWay(Character victim, Skill? skill)
    {
        if (victim != Figure)
            return;
        // An announced family counts for one hit within two seconds. Announced at 10, it still
        // colours damage at 12; at 12.5 the skill's effect decides, or Blow if there is none.
        var awaited = Clock.Current.Game <= _awaitedUntil ? _awaited : null;
        _awaited = null;
        Struck(awaited ?? (skill is not null && EffectTemplates.GetEffectByName(skill.EffectName) is { } effect ? HitFamilies.Of(effect) : EffectFamily.Blow));
    }

    private void StepHurt(float seconds)
    {
        // The clock runs past the longest reaction, 0.2 + 0.34 = 0.54 seconds, whatever struck. So
        // the code below still gets a frame at or after the end of the swing, which is 0.44 for
        // all but ice.
        if (_hurt > FrozenSeconds + SwingSeconds)
            return;
        _hurt += seconds;
        if (_isBare && !IsHeld)
            ShowPrint(isBare: false);
        if (!_isHurt || _hurt < Hold + SwingSeconds)
            return;
        _isHurt = false;
        // Idle returns only if the hurt or blank picture is still up and no attack is on, so that
        // another animation isn't cut off.
        if (_wasAttacking || Figure is not MonsterCharacter monster || !IsHurtPicture(monster))
            return;
        monster.RestoreIdle();
    }

    private void ShowPrint(bool isBare)
    {
        _isBare = isBare;
        if (IsMember)
        {
            var children = Figure.Object.Children;
            for (var i = 0; i < children.Count; i++)
                children[i].Find<Sprite>()?.Brightness = isBare ? BareBrightness : 0;
            return;
        }

        if (Figure is not MonsterCharacter { Sprite: { } sprite } monster)
            return;
        var shocked = isBare && _family == EffectFamily.Lightning;
        // Made at the first lightning hit and kept; calls for other families, and the one that
        // ends the hold, hide it again.
        if (shocked)
            _bones ??= new(sprite, monster.SpriteName + "-blank-1", monster.MonsterType is not (MonsterType.Ooze or MonsterType.Insect or MonsterType.Plant));
        _bones?.Show(shocked);
        if (sprite.Find<SpriteAnimation>() is not { } animation)
            return;
        // Only idle or an earlier hurt picture gives way. A monster in any other animation keeps
        // it, though its bones may still show.
        if (!animation.NamePrefix.EndsWith("-idle", StringComparison.Ordinal) && !IsHurtPicture(monster))
            return;
        _isHurt = true;
        (animation.NamePrefix, animation.FramesPerSecond, animation.Loop) = (monster.SpriteName + (isBare ? "-blank" : "-hurt"), HurtFramesPerSecond, false);
    }

    private static bool IsHurtPicture(MonsterCharacter monster) => monster.Sprite?.Find<SpriteAnimation>() is { } animation
        && (animation.NamePrefix.EndsWith("-hurt", StringComparison.Ordinal) || animation.NamePrefix.EndsWith("-blank", StringComparison.Ordinal));

    /// <summary>Width and height, and how far it leans, while it is held.</summary>
    private static (Vector2 Size, float Turn) HeldPose(EffectFamily family) => family switch
    {
        EffectFamily.Blow => (new(1.1f, 0.87f), 4),
        EffectFamily.Blade => (new(1, 1), 13),
        EffectFamily.Fire => (new(1.05f, 0.96f), -6),
        EffectFamily.Lightning => (new(1.04f, 1.07f), 0),
        EffectFamily.Poison => (new(1, 0.98f), 8),
        EffectFamily.Shadow => (new(0.78f, 1.1f), 0),
        EffectFamily.Healing or EffectFamily.Help => (new(0.98f, 1.07f), 0),
        _ => (Vector2.One, 0),
    };
}
