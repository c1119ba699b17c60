namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>The sound comes a little before the dice are put away.</summary>
    private const float SoundLead = 0.15f;

    /// <summary>Whoever watched one throw needs less time for the next of the same skill.</summary>
    private const float HasteOfEachThrow = 0.6f;

    internal static readonly Colour ResistedColour = new(1, 0.92156863f, 0.015686275f);

    private int _throwsShown;

    /// <summary>The highest face of the die with which this one withstands it; none when nothing is thrown.</summary>
    public int? HighestSaveOf(Character target)
    {
        if (AttributeRoll is not (AttributeRollType.Body or AttributeRollType.Senses or AttributeRollType.Mind))
            return null;
        if (CanPullFromBackRow && !(target is MonsterCharacter monster && MonsterManager.Current.CanPullToFrontRow(monster)))
            return null; // it stands where it should
        if (AttributeRollDamage || Condition is not { Type: var type })
            return target.HighestSave(AttributeRoll, RollBonus);
        return target.IsImmuneToCondition(type) || (IsNonStackableCondition(type) && target.HasCondition(type))
            ? null
            : target.HighestSave(AttributeRoll, RollBonus + target.BonusToConditionResistRoll(Condition));
    }

    /// <summary>Lets the target try to resist; tells whether it did. A skill without a throw can't be resisted and tells nothing.</summary>
    public IEnumerator<Wait> DoSavingThrow(Character target, Action<bool> callback, int bonus)
    {
        if (AttributeRoll == AttributeRollType.None)
            yield break;
        var resisted = target.SavingThrow(AttributeRoll, bonus);
        yield return Run(ShowSavingThrow(resisted, target));
        if (!resisted && target.HasReroll)
        {
            ShowFloater(target, "Floater_Reroll", Colour.White);
            yield return Pause(DelayManager.Instance.RerollDelay);
            resisted = target.SavingThrow(AttributeRoll, bonus);
            yield return Run(ShowSavingThrow(resisted, target));
        }

        callback(resisted);
        if (!resisted)
            yield break;
        ShowFloater(target, "Battle_Floater_Resisted", ResistedColour);
        if (CallbackSkills.Find(static skill => skill.TriggerType == SkillTriggerType.TriggerAfterResistedRoll) is { } consolation)
            yield return Run(CopyForUse(consolation, LearntLevel).UseSkill());
    }

    public IEnumerator<Wait> ShowSavingThrow(bool success, Character target)
    {
        if (AttributeRoll is not (AttributeRollType.Body or AttributeRollType.Senses or AttributeRollType.Mind))
            yield break;
        var seconds = DelayManager.Instance.SavingThrowDelay / (1 + (HasteOfEachThrow * (StrikesTogether ? 0 : _throwsShown++)));
        target.ShowThrow($"{AttributeRoll}", success, AttributeRollDamage || Condition is null ? this : Condition, Math.Max(0, seconds - SoundLead));
        if (!IgnoreDelays)
            yield return Pause(seconds);
    }
}
