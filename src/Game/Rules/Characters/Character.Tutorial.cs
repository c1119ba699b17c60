/*
 * Plays scripted turns and blows for the tutorial, where the caller supplies what chance would
 * otherwise decide. The turn of PlayCharacterTurn is split in two here: one coroutine ticks buffs
 * and conditions, the other acts or loses the turn to a stun. A scripted attack deals a given
 * damage and, if critical, adds conditions from trinkets, weapons and the character itself.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    /// <summary>A turn of the tutorial that only ticks; the script decides the saving throws.</summary>
    public IEnumerator<Wait> TutorialTakeActionRolls(bool playerRollSuccess)
    {
        BattleEvents.Current.TurnStarted.Tell(listener => listener(this));
        yield return Wait.For(UpdateCharacter(playerRollSuccess, doOnlyDamage: false));
        BattleEvents.Current.FightersChanged.Tell(static listener => listener());
    }

    public IEnumerator<Wait> TutorialTakeAction()
    {
        BattleEvents.Current.TurnStarted.Tell(listener => listener(this));
        // A stun costs this one action and is removed at once; the turn isn't counted in
        // _turnsLost, so it adds nothing to WarinessOf.
        if (HasCondition(Condition.ConditionType.Stun))
        {
            RemoveCondition(Condition.ConditionType.Stun);
        }
        else
        {
            MyTurn = true;
            yield return Wait.For(Action());
            MyTurn = false;
        }

        BattleEvents.Current.FightersChanged.Tell(static listener => listener());
    }

    /// <summary>An attack without chance: the script says how hard it hits.</summary>
    public IEnumerator<Wait> TutorialAttackTarget(Character targetChar, int dmg, bool crit, string effect, string audioEffect)
    {
        var delays = DelayManager.Instance;
        Target = targetChar;
        yield return Wait.For(targetChar.DelayedDamage(dmg, effect, audioEffect, crit));
        if (!crit)
            yield break;

        targetChar.ShowFloaterText("Battle_Floater_Critical");
        targetChar.CreateEffect("critical", caster: this);
        yield return Wait.Seconds(delays.CharacterCriticalEffectDelay);
        // Each critical condition of each trinket is applied, whereas the hands below yield to a
        // single draw.
        foreach (var condition in Trinkets.OfType<Item>().SelectMany(static trinket => trinket.CriticalConditions).ToList())
        {
            yield return Wait.Seconds(delays.CharacterConditionDelay);
            ApplyCriticalToTarget(targetChar, condition, 1);
        }

        // Only weapons that carry critical conditions enter the draw, so a plain sword beside a
        // poisoned dagger never wins it. With none in the list, a player falls back on
        // ConditionUnarmed, even with a plain weapon in hand.
        List<Item> weapons = [.. new[] { MainHand, OffHand }.OfType<Item>().Where(static weapon => weapon.CriticalConditions.Count > 0)];
        if (weapons.GetRandomItem() is { } drawn)
        {
            yield return Wait.For(ApplyWeaponCriticalEffects(drawn, targetChar));
        }
        else if (IsPlayer && ConditionUnarmed is not null)
        {
            yield return Wait.Seconds(delays.CharacterConditionDelay);
            ApplyCriticalToTarget(targetChar, ConditionUnarmed, 1);
        }

        // Comes on top of whatever the trinkets and hands inflicted.
        if (GetRandomCriticalCondition(CriticalConditions) is { } own)
        {
            yield return Wait.Seconds(delays.CharacterConditionDelay);
            ApplyCriticalToTarget(targetChar, own, 1);
        }
    }
}
