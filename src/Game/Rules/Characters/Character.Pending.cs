/*
 * Declares what callers can ask of characters, monsters, players and summons. The settable
 * properties merely store what they are given: they clamp nothing, raise no event and don't keep
 * each other in step. The computed properties and the methods throw NotImplementedException, so
 * code that uses them compiles but can't get past the call. Events is the exception, a lookup in
 * the current scene.
 */
namespace FiveChairs.Game;

// Signatures that others build on; the character's own files take them over one by one.
public abstract partial class Character
{
    /// <summary>
    /// The lookup runs at each access and so follows Scene.Current; a reference kept from an
    /// earlier scene doesn't. A new object is provided only when the scene has none.
    /// </summary>
    public static CharacterEvents Events => Scene.Current.Find<CharacterEvents>() ?? Scene.Current.Provide(new CharacterEvents());

    /// <summary>
    /// Starts with a handler that does nothing, so it can be raised without a null check.
    /// </summary>
    public event Action<bool> SavingThrowResult = _ => { };

    [Authored("sprite")]
    public string spriteName { get; set; } = "";

    /// <summary>
    /// Starts at 0 and is independent of hp and hpTarget: whoever lowers it has to lower those two
    /// as well.
    /// </summary>
    public int maxHP { get; set; }

    public int maxMP { get; set; }

    public int hp { get; set; }

    public int mp { get; set; }

    /// <summary>
    /// Stored apart from hp; writing one doesn't move the other.
    /// </summary>
    public int hpTarget { get; set; }

    public int mpTarget { get; set; }

    public int Level { get; set; }

    public int experience { get; set; }

    public bool levelUpNotice { get; set; }

    /// <summary>
    /// A subclass can override it; without an override even a read just for display throws.
    /// </summary>
    public virtual int bodytotal => throw new NotImplementedException();

    public virtual int sensestotal => throw new NotImplementedException();

    public virtual int mindtotal => throw new NotImplementedException();

    /// <summary>
    /// Set by hand and not derived from hp: with hp at 0 it stays false until somebody writes it.
    /// </summary>
    public bool isDead { get; set; }

    public bool DiedThisTurn { get; set; }

    public bool HasDeathMark { get; set; }

    public bool isFeared { get; set; }

    public int Fear { get; set; }

    public bool Marked { get; set; }

    public int acuDamage { get; set; }

    public int acuHeal { get; set; }

    public int acuRecoverMana { get; set; }

    public int LastDamageReceived { get; set; }

    public int DamageToMirror { get; set; }

    public Character? ReflectTarget { get; set; }

    /// <summary>
    /// True from the start, since a bool would otherwise begin as false; copies are set to true
    /// again as well.
    /// </summary>
    public bool AllowOffensivePassiveActivation { get; set; } = true;

    /// <summary>
    /// Readable everywhere, but only this class and its subclasses can change it.
    /// </summary>
    public bool Attacking { get; protected set; }

    public List<Skill> skills { get; set; } = [];

    public List<Buff> buffs { get; set; } = [];

    /// <summary>
    /// Begins empty instead of null, so loops need no check. The setter keeps the very list it is
    /// given, so two characters given the same list share its changes.
    /// </summary>
    public List<Condition> conditions { get; set; } = [];

    /// <summary>What each condition deals per turn.</summary>
    public Dictionary<Condition, int> ConditionDamages { get; set; } = [];

    public List<Condition> criticalConditions { get; set; } = [];

    /// <summary>
    /// Filled separately from criticalConditions: adding a condition there makes no entry here, and
    /// the indexer throws for a missing key, so look up with TryGetValue where that can happen.
    /// </summary>
    public Dictionary<Condition, int> CriticalConditionDamages { get; set; } = [];

    /// <summary>
    /// The getter itself throws, so a null-conditional access after it doesn't help.
    /// </summary>
    public CharacterInventory Equipment => throw new NotImplementedException();

    /// <summary>
    /// Others can't replace the list, but they can change its contents.
    /// </summary>
    public List<Item> EquippedItemsFilttered { get; private set; } = [];

    public int AttackMin => throw new NotImplementedException();

    public int AttackMax => throw new NotImplementedException();

    public int CriticalChance => throw new NotImplementedException();

    public int aggro => throw new NotImplementedException();

    public int initiative => throw new NotImplementedException();

    public int ResistDamage => throw new NotImplementedException();

    public float ReducedManacostPercent => throw new NotImplementedException();

    public List<Skill> SkillsTriggerOnBeingAttacked => throw new NotImplementedException();

    public List<Skill> AllSkills => throw new NotImplementedException();

    public void Initialize() => throw new NotImplementedException();

    /// <summary>
    /// Decides much elsewhere in the class: whether a skill with an activation condition counts as
    /// learned, whether Stun turns a saving throw's die to 0, and whether Exhaust makes skills cost
    /// HP too.
    /// </summary>
    public bool HasCondition(Condition.ConditionType type) => throw new NotImplementedException();

    public bool HadConditionStartOfTurn(Condition.ConditionType con) => throw new NotImplementedException();

    public int AttackBonusToCondition(Condition condition) => throw new NotImplementedException();

    public int BonusToConditionResistRoll(Condition? condition) => throw new NotImplementedException();

    public int PassiveIncreaseOneSkill(string skillName) => throw new NotImplementedException();

    /// <summary>
    /// The default values are compiled into each call that leaves the arguments out, so changing
    /// one here affects a caller only once it is rebuilt.
    /// </summary>
    public float GetAllPassiveBonuses(SkillsEnum skill, ItemAttributeType attribute, bool isFloat = true, Condition.AttributeRollType roll = Condition.AttributeRollType.None, GlobalBuffType globalBuffType = GlobalBuffType.Invalid) => throw new NotImplementedException();

    public int GetAllPassiveBonusesInt(SkillsEnum skill, ItemAttributeType attribute, Condition.AttributeRollType roll = Condition.AttributeRollType.None, GlobalBuffType globalBuffType = GlobalBuffType.Invalid) => throw new NotImplementedException();

    public float GetMaxPassiveBonus(SkillsEnum skill, ItemAttributeType attribute, Condition.AttributeRollType roll = Condition.AttributeRollType.None, GlobalBuffType globalBuffType = GlobalBuffType.Invalid) => throw new NotImplementedException();

    public float GetPassiveSkillBonuses(SkillsEnum skill) => throw new NotImplementedException();

    public int GetPassiveSkillBonusesInt(SkillsEnum skill) => throw new NotImplementedException();

    public int GetItemBonusesInt(ItemAttributeType attribute) => throw new NotImplementedException();

    public bool GetItemBonusesBool(ItemAttributeType attribute) => throw new NotImplementedException();

    public void UpdateMaxHP() => throw new NotImplementedException();

    public void UpdateMaxMP() => throw new NotImplementedException();

    /// <summary>The furniture changed: everyone at the table gains or loses.</summary>
    public static void FurnitureChanged() => throw new NotImplementedException();

    /// <summary>
    /// The number of arguments picks the overload: Heal(1) is an amount of 1, while Heal(1, true)
    /// turns the 1 into a share of 1.0. RecoverMana works alike.
    /// </summary>
    public void Heal(float share, bool floaters) => throw new NotImplementedException();

    public void Heal(int amount) => throw new NotImplementedException();

    public void RecoverMana(float share, bool floaters) => throw new NotImplementedException();

    public void RecoverMana(int amount) => throw new NotImplementedException();

    public void SetHealth(int amount, bool instant) => throw new NotImplementedException();

    public void SetMana(int amount, bool instant) => throw new NotImplementedException();

    public void SpendMana(int amount) => throw new NotImplementedException();

    /// <summary>
    /// LevelUp calls it after raising the level, which has updated the maxima by then, and leaves
    /// it out for the dead.
    /// </summary>
    public void FullHeal() => throw new NotImplementedException();

    public void GainExp(int amount) => throw new NotImplementedException();

    public bool UpgradeSkill(Skill skill) => throw new NotImplementedException();

    /// <summary>
    /// A colour as third argument leads here; ShowFloater(text, 0, false) takes the shorter
    /// overload.
    /// </summary>
    public void ShowFloater(string text, float sizeModifier, Colour color, bool useHalfBold, bool enableColorTween) => throw new NotImplementedException();

    public void ShowFloater(string text, float sizeModifier = 0, bool useHalfBold = false) => throw new NotImplementedException();

    public void BlinkWithColor(Colour color, float duration) => throw new NotImplementedException();

    /// <summary>
    /// The result may be null, so callers go on with a null-conditional call, as ShowThrow does.
    /// </summary>
    public Effect? CreateEffect(string name, bool loop = false, string audioEffect = "", bool ignoreIfExists = false, bool dontSetDelay = false, Character? caster = null) => throw new NotImplementedException();

    public void DamageTarget(Character target, int damage, string effect, Skill? skill) => throw new NotImplementedException();

    public void PureDamageTarget(Character target, int damage, string effect, Skill? skill) => throw new NotImplementedException();

    public void ApplyDamage(int dmg, string effect, bool realDamage, bool armorPiercing, Character? caster, Skill? skill) => throw new NotImplementedException();

    public void DamageMP(int dmg) => throw new NotImplementedException();

    public void AddCondition(Condition newCondition, bool selfInflicted, int magnitude) => throw new NotImplementedException();

    public void RemoveCondition(Condition.ConditionType con) => throw new NotImplementedException();

    public void RemoveSpecificCondition(Condition con) => throw new NotImplementedException();

    public void AddBuff(Buff newBuff, bool canStack) => throw new NotImplementedException();

    public void RemoveBuff(Buff buff) => throw new NotImplementedException();

    public void RemoveBuffs(Buff.DeactivateCondition deactivateCondition) => throw new NotImplementedException();

    /// <summary>
    /// The enum type of the first argument picks the overload; a literal 0 would fit both and not
    /// compile. Where the class casts this enum to the other it goes by number, so equal names need
    /// equal values in both.
    /// </summary>
    public bool SavingThrow(Condition.AttributeRollType type, int bonus) => throw new NotImplementedException();

    public bool SavingThrow(AttributeRollType type, int bonus) => throw new NotImplementedException();

    /// <summary>
    /// Without a yield in the body the exception comes at the call itself; a real iterator would
    /// run nothing before its first MoveNext.
    /// </summary>
    public IEnumerator<Wait> PlayCharacterTurn() => throw new NotImplementedException();

    /// <summary>
    /// An override may be an iterator with yield, and then its body starts only when somebody steps
    /// through it.
    /// </summary>
    public virtual IEnumerator<Wait> Action() => throw new NotImplementedException();

    public IEnumerator<Wait> WaitDamageTriggerEffects() => throw new NotImplementedException();

    /// <summary>
    /// The target may be null by its signature, so an implementation has to deal with having none.
    /// </summary>
    public IEnumerator<Wait> AttackTarget(Character? targetChar, float bonusDmg, int bonusCrit, string effect, string audioEffect, bool basicAttack) => throw new NotImplementedException();

    public void Resurrect(float hpPercentage) => throw new NotImplementedException();
}

public partial class MonsterCharacter
{
    /// <summary>
    /// Virtual, so a kind of monster can bring its own set-up; the two methods below can't be
    /// overridden.
    /// </summary>
    public virtual void InitializeMonster() => throw new NotImplementedException();

    public void SnapToSlot(MonsterManager.Place slot) => throw new NotImplementedException();

    public void SetSpriteDark(bool dark) => throw new NotImplementedException();
}

public sealed partial class PlayerCharacter
{
    /// <summary>Takes cover; from a skill it doesn't end the turn.</summary>
    public void StartCover(bool endturn) => throw new NotImplementedException();
}

public sealed partial class PlayerSummon
{
    /// <summary>
    /// The class is sealed, so its behaviour can change only here and not in a subclass.
    /// </summary>
    public void Setup(Skill summonSkill) => throw new NotImplementedException();

    public IEnumerator<Wait> AttackRandomTarget() => throw new NotImplementedException();
}
