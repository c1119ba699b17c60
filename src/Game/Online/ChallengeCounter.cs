/*
 * Translates game events into progress on the daily challenges. The constructor subscribes to the
 * events, and its handlers filter them and pass a type, target and amount through Count to the
 * service. Most events count at once, but explosions and the mark of an own battle are gathered
 * until BattleOver, which counts them only after a victory and then clears both. A second counter
 * on the same events and service would count everything twice.
 */
using static FiveChairs.Game.SaveData.DailyChallenge;

namespace FiveChairs.Game;

/// <summary>Hears what the party does, and lets the daily challenges count it.</summary>
public sealed class ChallengeCounter
{
    private readonly DailyChallengeService _challenges;
    /// <summary>
    /// Set by CreatedBattleEvent and cleared when a battle ends, so a battle that began without
    /// that event doesn't count as a QuickBattle.
    /// </summary>
    private bool _isOwnBattle;
    private int _explosions;

    public ChallengeCounter(DailyChallengeService challenges)
    {
        _challenges = challenges;
        var events = StatsCenter.Events;
        events.KilledMonsterEvent += Killed;
        events.KillerCharacterEvent += KilledBy;
        events.KillerConsumableEvent += item => Count(ChallengeType.KillingConsumable, item.Name);
        events.UsedConsumableEvent += item => Count(ChallengeType.UseConsumable, item.Name);
        events.UsedSkillEvent += UsedUp;
        // A condition recovered from and one resisted count alike, as one saving roll each.
        events.ConditionRecoveredEvent += (_, isPlayer) => Saved(isPlayer);
        events.ConditionResistedEvent += (_, isPlayer) => Saved(isPlayer);
        events.CreatedBattleEvent += () => _isOwnBattle = true;
        events.BattleOverEvent += BattleOver;
        events.CraftItemSucceededEvent += (_, _, _, _) => Count(ChallengeType.Craft);
        events.TauntedMonsterEvent += (_, _) => Count(ChallengeType.Special, SpecialDailyChallengeTargetIds.TauntMonsters);
        events.GoldGainedEvent += Gold;
    }

    private void Count(ChallengeType type, string target = "", int amount = 1) => _challenges.Count(type, target, amount);

    private void KilledBy(Character killer)
    {
        if (killer is PlayerCharacter member)
            Count(ChallengeType.KillingClass, member.CharacterClass.ClassName);
    }

    private void Killed(MonsterCharacter monster)
    {
        Count(ChallengeType.KillMonster, monster.Name);
        // Only noted here, because surviving is known when the battle is won. One monster may
        // count for this, for its name and for the regeneration challenge together.
        if (Has(SpecialDailyChallengeTargetIds.VolatileSkill))
            _explosions++;
        if (!monster.HealedFromRegenSkill && Has(SpecialDailyChallengeTargetIds.RegeneratingSkill))
            Count(ChallengeType.Special, SpecialDailyChallengeTargetIds.KillCookiesBeforeRegeneration); // dough that never rose

        bool Has(string name) => monster.AllSkills.Exists(skill => skill.RuleName == name);
    }

    private void UsedUp(Skill skill)
    {
        if (skill.RuleName == SpecialDailyChallengeTargetIds.SplittingSkill)
            Count(ChallengeType.Special, SpecialDailyChallengeTargetIds.SplitMonster);
        // Out of mana means that no learned active skill is affordable any more. With MpTarget 3
        // and skills costing 4 and 6 it counts; one costing 3 prevents it. Skills without a mana
        // cost don't trigger the check.
        if (skill is { ManaCost: > 0, Caster: PlayerCharacter member }
            && !member.Skills.Exists(other => other is { IsPassive: false, Level: > 0 } && other.ManaCostWithCb <= member.MpTarget))
            Count(ChallengeType.OutOfMana); // hardly anybody hits zero
    }

    private void Saved(bool isPlayer)
    {
        if (isPlayer)
            Count(ChallengeType.SavingRoll);
    }

    private void BattleOver(int rounds, bool isVictory)
    {
        if (_isOwnBattle && isVictory)
            Count(ChallengeType.QuickBattle);
        // Three volatile monsters killed in a won battle count as 3 at once.
        if (_explosions > 0 && isVictory)
            Count(ChallengeType.Special, SpecialDailyChallengeTargetIds.SurviveVolatileSkill, _explosions);
        (_isOwnBattle, _explosions) = (false, 0);
    }

    // Found, won or earned; whoever buys or sells has nothing new.
    private void Gold(CurrencyEventData data)
    {
        // Losses have a negative amount and are left out, as are the three trade sources. The
        // whole amount counts: 25 gold found adds 25.
        if (data.Amount > 0 && data.SourceType is not ("currency_exchange" or "mall_bundle" or "sold_item"))
            Count(ChallengeType.CollectGold, amount: data.Amount);
    }
}
