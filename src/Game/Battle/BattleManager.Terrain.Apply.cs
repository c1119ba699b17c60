namespace FiveChairs.Game;

public sealed partial class BattleManager
{
    /// <summary>Lets one effect act on the combatants. Each round its chance decides, unless it acts for a reason.</summary>
    public IEnumerator<Wait> ApplyTerrainEffect(TerrainEffect effect, bool isTutor)
    {
        if (GameManager.Instance.players.Values.Any(static member => member.ProtectedFromTerrainEffects))
            yield break;
        if (!isTutor && effect.everyRound && Dice.Rules.Range(0, 100) > effect.change)
            yield break;

        var failed = new List<Character>();
        foreach (var character in Initiative.initiative.ToList())
        {
            var isMember = character is PlayerCharacter;
            if (character.isDead || character.isFeared || (isMember ? effect.DoNotAffectCharacters : effect.DoNotAffectEnemies))
                continue;
            if (effect.damageAll >= 1)
                character.ApplyDamage(effect.damageAll, "", false, false, null, null);
            (isMember ? effect.playersBuff : effect.enemiesBuff)?.Copy().Activate(character, null);
            if (effect.condition is { } condition && !Resists(character, effect, condition))
                failed.Add(character);
        }

        if (failed.Count == 0)
            yield break;
        yield return Wait.Seconds(DelayManager.Instance.SavingThrowDelay);
        foreach (var character in failed)
            Condition.Create(character, effect.condition, effect.conditionLevel);
    }

    private static bool Resists(Character character, TerrainEffect effect, Condition condition)
    {
        if (effect.rollType == Condition.AttributeRollType.None)
            return true;
        var bonus = effect.bonusToRoll + character.BonusToConditionResistRoll(condition);
        var resisted = character.SavingThrow(effect.rollType, bonus) || (character.HasReroll && character.SavingThrow(effect.rollType, bonus));
        if (resisted)
            StatsCenter.ConditionResisted(condition.condition, character is PlayerCharacter);
        return resisted;
    }
}
