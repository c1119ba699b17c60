/*
 * Gives signatures for a skill's level, damage, targeting, cost and use, so that callers can be
 * compiled against them. Each body only throws NotImplementedException, so no member here returns
 * a value or changes any state.
 */
namespace FiveChairs.Game;

// Signatures that others build on; the skills' own files take them over one by one.
public sealed partial class Skill
{
    /// <summary>
    /// Throws when read, not when the skill is created, so building a Skill doesn't touch it.
    /// </summary>
    public int Level => throw new NotImplementedException();

    public int MaxLevel => throw new NotImplementedException();

    public int Damage => throw new NotImplementedException();

    /// <summary>
    /// C# tells upper and lower case apart: this is another member than the MinDamage that
    /// ForecastHit reads.
    /// </summary>
    public int minDamage => throw new NotImplementedException();

    public int maxDamage => throw new NotImplementedException();

    public int DamageMultiplyByRelfected => throw new NotImplementedException();

    public bool HasSummon => throw new NotImplementedException();

    public int SummonDamage => throw new NotImplementedException();

    public int SummonDamageThreshold => throw new NotImplementedException();

    public bool IsPassive => throw new NotImplementedException();

    public bool IsActivable => throw new NotImplementedException();

    public bool TargetsAll => throw new NotImplementedException();

    public bool IsTargetable => throw new NotImplementedException();

    public bool TargetsSelf => throw new NotImplementedException();

    public bool TargetsEnemies => throw new NotImplementedException();

    public bool TargetsParty => throw new NotImplementedException();

    public bool TargetsAny => throw new NotImplementedException();

    public bool CanTargetDead => throw new NotImplementedException();

    public int ManaCost => throw new NotImplementedException();

    public float GetSkillValue(SkillsEnum type) => throw new NotImplementedException();

    /// <summary>
    /// All three arguments are required here, so a call with one or two binds to the overload whose
    /// getForNextLevel is optional.
    /// </summary>
    public float GetChildSkillValue(SkillsEnum type, bool getForNextLevel, bool really) => throw new NotImplementedException();

    public int GetChildSkillValueInt(SkillsEnum type, bool getForNextLevel, bool really) => throw new NotImplementedException();

    public bool GetChildSkillValueBool(SkillsEnum type) => throw new NotImplementedException();

    public float PerLevel(ChildSkill cs) => throw new NotImplementedException();

    /// <summary>
    /// There is no yield in the body, so this isn't an iterator: it throws at the call itself,
    /// before a runner gets anything to step through.
    /// </summary>
    public IEnumerator<Wait> UseSkill() => throw new NotImplementedException();

    public IEnumerator<Wait> PassiveAction(Character target) => throw new NotImplementedException();

    public IEnumerator<Wait> PlayEffectAt(Character target, bool showOnlyAfterSaveThrow) => throw new NotImplementedException();

    /// <summary>
    /// A caller gets the exception rather than false, so it can't take this for a refusal.
    /// </summary>
    public bool IsAllowedToTrigger() => throw new NotImplementedException();

    public void CreatePermanentVisualEffect() => throw new NotImplementedException();
}
