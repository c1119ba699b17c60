namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>The daily challenges ask who was healed by this one.</summary>
    private const string RegeneratingSkill = "Regen";

    /// <summary>Ends the work on a target: cures, health and mana.</summary>
    public void ApplyHealingAndStatEffects(Character target)
    {
        if (_healedConditions.Remove(target, out var cured))
            cured.ForEach(target.RemoveCondition);
        if (target.isDead)
            return;

        // The swap goes by what the bars show now.
        var (hp, mp) = (target.hp, target.mp);
        if (Heal > 0 && hp < target.maxHP && skillName == RegeneratingSkill)
            target.HealedFromRegenSkill = true;
        target.Heal(Heal + GetHealPercentage(target));
        target.RecoverMana(RecoverMana);
        if (GetChildSkillValueInt(SkillsEnum.SwapHpMp, false, true) < 1 || target.maxHP == 0 || target.maxMP == 0)
            return;
        var health = (int)MathF.Round(mp / (float)target.maxMP * target.maxHP);
        target.SetHealth(Math.Max(1, health), true);
        target.SetMana((int)MathF.Round(hp / (float)target.maxHP * target.maxMP), true);
    }

    public void ApplyResurrection(Character target)
    {
        if (!resurect || !target.isDead || Character.TerrainKeepsTheDead())
            return;
        MediaLibrary.PlayAudio("resurrect");
        target.isDead = false;
        target.hpTarget = 1;
        target.HasDeathMark = true;
        HUD.Instance?.UpdatePlayerIndicators();
        HUD.Instance?.UpdateBattleHUDs(BattleManager.Instance?.ActiveCharacter);
        if (target is PlayerCharacter)
            HUD.Instance?.PlayInitiative(target.position, true);
    }
}
