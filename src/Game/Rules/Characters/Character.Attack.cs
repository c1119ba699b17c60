/*
 * Runs one weapon attack as a coroutine that the caller has to step to its end. AttackTarget
 * settles the target, rolls the Blow and hands both to Strike, which adds mana and first-hit
 * damage, then lets a dodge or a block end the attack before any harm is done. A hit that gets
 * through passes a condition on, deals its damage and then sets off criticals, counters and
 * terrain. The order matters, because each stage reads the blow's number, the buffs or the
 * victim's life as the stage before left them.
 */
using System.Numerics;

namespace FiveChairs.Game;

public abstract partial class Character
{
    // Ordinary hits, then those that carry a wound, rage, weakness or poison.
    private static readonly string[] PunchEffects = ["punch", "hit", "cut", "slice"];

    /// <summary>An attack of this one is under way.</summary>
    public bool Attacking { get; private set; }

    /// <summary>One weapon attack, from the choice of the target to the last reaction.</summary>
    /// <param name="dodge">The skill with which the target escapes all of another one; a plain attack finds out by itself.</param>
    public IEnumerator<Wait> AttackTarget(
        Character? targetChar,
        float bonusDmg,
        int bonusCrit,
        string effect,
        string audioEffect,
        bool basicAttack,
        float weakSpot = 0,
        Skill? dodge = null)
    {
        Attacking = true;
        TableState.Current?.ShowPlayerSheet = false;
        if (basicAttack && HasCondition(Condition.ConditionType.Confusion))
        {
            // Kept so that the text shows only when confusion really changed the target; the
            // random choice may fall on the same one again.
            var aimedAt = targetChar;
            targetChar = Party.Current.GetRandomTarget(CanAttackBackRow);
            // Nobody saw whom a monster meant to hit; only a blow at its own side needs a reason.
            if (this is MonsterCharacter ? targetChar is MonsterCharacter : targetChar != aimedAt)
                ShowConfusion();
        }

        Target = targetChar;
        // The blow is rolled here, before Strike begins, so its dice are spent even when the
        // victim then dodges or blocks. With no target, or a dead one, nothing is rolled.
        if (targetChar is { IsDead: false })
            yield return Wait.For(Strike(targetChar, Blow.OfWeapon(this, targetChar, bonusDmg, weakSpot, bonusCrit), effect, audioEffect, basicAttack, dodge));

        // Strike's early ends after a dodge or a block come back here too, so the flag and the
        // player's sheet are reset in those cases as well.
        Attacking = false;
        TableState.Current?.ShowPlayerSheet = true;
    }

    /// <summary>The look of a hit that may inflict this condition.</summary>
    public string GetPunchEffect(Condition.ConditionType cond)
    {
        var cuts = cond is Condition.ConditionType.Wound or Condition.ConditionType.Rage or Condition.ConditionType.Weakness or Condition.ConditionType.Poison;
        // Adding 2 moves the choice from the "punch" and "hit" half of PunchEffects to "cut" and
        // "slice", so the order of that array must stay.
        return PunchEffects[Dice.Looks.Next(0, 2) + (cuts ? 2 : 0)];
    }

    /// <summary>Tells why it strikes somebody else than it was told to.</summary>
    protected void ShowConfusion() => ShowFloaterText($"Condition_{Condition.ConditionType.Confusion}_Name");

    /// <summary>
    /// Has to agree with the first half of PunchEffects: a new blunt effect must be named here, or
    /// it sounds like a slash.
    /// </summary>
    protected static string SoundOfHit(string effect) => effect is "punch" or "hit" ? "character-attack" : "hit-slash";

    private IEnumerator<Wait> Strike(Character victim, Blow blow, string effect, string audioEffect, bool basicAttack, Skill? dodge)
    {
        // Mana goes in before GainFromAttack, so that what is stolen counts it. Spending 0 leaves
        // no step in the blow.
        if (basicAttack)
            blow.AddMana(SpendManaOnDamage());
        if (AllowOffensivePassiveActivation)
        {
            // Takes the number as it stands before first-hit damage, dodge, block and armour.
            GainFromAttack(blow.Damage);
            foreach (var skill in PassiveTriggerOnAttack)
            {
                if (!blow.AddToFirst(skill))
                    continue;
                MediaLibrary.PlayAudioWithDelay(skill.AudioEffect, skill.TimeBeforeDamage);
                yield return Wait.For(skill.PlayEffectAt(victim, false));
            }
        }

        // A plain attack looks for the dodge itself and ignores the argument; an attack by a skill
        // keeps the one it was given.
        if (basicAttack)
            dodge = victim.DodgeSkillAgainst(this);
        if (dodge is not null)
        {
            yield return Wait.For(victim.Sidestep(dodge));
            yield break;
        }

        // Looked up before the counter buffs run, as those may change the victim's list of buffs.
        var block = victim.Buffs.Find(StopsWeapons);
        if (block is not null)
        {
            // Sets the number to 0 with its reason, so the hint over the victim can tell why
            // nothing was lost.
            blow.Stop(BlowReason.Blocked);
            victim.ShowNoLoss(blow);
        }

        if (effect.Length > 0)
        {
            victim.CreateEffect(effect, audioEffect: audioEffect);
            if (victim._delayedDamageDelayTime > 0)
                yield return Wait.Seconds(victim._delayedDamageDelayTime);
        }

        yield return Wait.For(victim.UseCounterBuffs(this));
        if (block is not null)
        {
            // The counter buffs may have removed the block already, hence the second look at the
            // list. A block that ends in some other way stays for the next hit.
            if (IsUsedUp(block) && victim.Buffs.Contains(block))
                block.Deactivate();
            yield break;
        }

        PassConditionTo(victim);
        DamageTarget(victim, blow);
        if (blow.IsCritical)
            yield return Wait.For(FollowCritical(victim));
        // The damage above may have killed the victim, and the dead neither react nor counter.
        if (!victim.IsDead && TableState.Current is not { IsFleeing: true })
        {
            yield return Wait.For(victim.WaitDamageTriggerEffects());
            yield return Wait.For(victim.CheckCounter(this));
            if (blow.IsCritical)
                yield return Wait.For(ApplyOnCriticalSkills(basicAttack));
        }

        // Stands outside the check above, so a critical hit stirs the terrain even when it killed
        // the victim.
        if (blow.IsCritical && BattleManager.Instance is { IsTerrainEffectInUse: true } battle
            && battle.TerrainEffects.Find(static terrain => terrain.ActivateOnCritical) is { } stirred)
            yield return Wait.For(battle.ApplyTerrainEffect(stirred, isTutor: true));
    }

    public bool IsCritical(int bonusCrit)
    {
        var chance = ChanceOfCritical(bonusCrit);
        // The test for more than 0 comes first, so weakness, which makes the chance 0, wins over
        // the cheat.
        return chance > 0 && (Cheats.AlwaysDealCriticals || Dice.Rules.Next(1, 100) <= chance);
    }

    /// <summary>Percent; never for the weak.</summary>
    public int ChanceOfCritical(int bonusCrit) => HasCondition(Condition.ConditionType.Weakness) ? 0
        : Cheats.AlwaysDealCriticals ? 100
        : CriticalChance + bonusCrit;

    private static bool StopsWeapons(Buff buff) => buff.Skill is { BlockPhysicalDamage: true } or { BlockAllDamage: true };

    private static bool IsUsedUp(Buff block) => block.EndsOn is Buff.DeactivateCondition.WaitForPhysicalDamage or Buff.DeactivateCondition.WaitForAnyDamage;

    private int ManaForDamage
    {
        get
        {
            // The fixed part is paid in full or not at all; the share is then taken from what is
            // left and rounded down. With 50 mana, a fixed 10 and a share of 0.25 it is 10 + 10 =
            // 20; with 8 mana the fixed part falls away and 2 are spent.
            var spent = UseMpForBasicAttackDamage;
            if (spent <= 0 || _mpTarget < spent)
                spent = 0;
            if (UseMpForBasicAttackDamagePercentage is > 0 and var share)
                spent += (int)(share * (_mpTarget - spent));
            return spent;
        }
    }

    private int SpendManaOnDamage()
    {
        // Worked out once and kept, because the result depends on the mana that is about to be
        // taken.
        var spent = ManaForDamage;
        if (spent > 0)
            ChangeMana(-spent);
        return spent;
    }

    private void GainFromAttack(int total)
    {
        Heal(HpRecoveryOnAttack);
        RecoverMana(MpRecoveryOnAttack);
        // Rounded up, so even a small share of a hit gives at least 1: 0.1 of 24 gives 3.
        if (HpStealPercent is > 0 and var health)
            Heal((int)MathF.Ceiling(health * total));
        if (MpStealPercent is > 0 and var mana)
            RecoverMana((int)MathF.Ceiling(mana * total));
    }

    /// <summary>The skill with which it dodges attackers that suffer from something.</summary>
    public Skill? DodgeSkillAgainst(Character attacker) => attacker.HasAilment
        ? SkillsTriggerOnBeingAttacked.Find(static skill => skill.DodgeDamageFromEnemiesWithConditions >= 1)
        : null;

    public IEnumerator<Wait> Sidestep(Skill dodge)
    {
        ShowMiss();
        const float dip = 0.05f * Units.World;
        const float bounce = 0.01f * Units.World;
        // Kept for the way back and for the last line, which puts it exactly where it stood
        // whatever the tweens left.
        var place = Position;
        if (dodge.AudioEffect.Length > 0)
            MediaLibrary.PlayAudioWithDelay(dodge.AudioEffect, 0);
        else
            MediaLibrary.PlayMissSound();
        // Started without waiting, so the effect plays along with the movement. Each wait below is
        // a little longer than the move before it, so the moves don't overlap.
        Run(dodge.PlayEffectAt(this, false));
        Object.MoveTo(place - new Vector2(0, dip), 0.1f);
        yield return Wait.Seconds(0.15f);
        Object.PunchPosition(new(0, bounce), 0.3f);
        yield return Wait.Seconds(0.35f);
        Object.MoveTo(place, 0.1f);
        yield return Wait.Seconds(0.3f);
        Position = place;
    }

    /// <summary>A sponge for conditions hands one of its own on.</summary>
    private void PassConditionTo(Character victim)
    {
        if (!HasAilment || !SoaksConditions || Ailments.GetRandomItem() is not { } passed)
            return;
        var template = GameLibrary.Instance.FindCondition(passed.Type);
        // The victim gets the same type at the same level, but at least level 1. The level is read
        // before the attacker's own condition ends.
        Condition.Create(victim, template, Math.Max(1, passed.Level));
        passed.Deactivate();
        ShowFloaterText("Floater_Transfer");
    }
}
