namespace FiveChairs.Game;

/// <summary>Anyone who can stand in a battle. Templates come from content; a battle or the party plays with copies.</summary>
public abstract partial class Character : Component, INamed
{
    [Authored("class"), Refers("classes")]
    public string ClassName { get; set; } = "";

    /// <summary>Everyone who plays has one.</summary>
    public CharacterClass characterClass { get; set; } = new();

    /// <summary>Monsters usually have none.</summary>
    public CharacterRace? characterRace
    {
        get;
        set
        {
            field = value;
            passiveRaceSkill = OwnSkill(value?.passiveSkill);
        }
    }

    public Skill? passiveRaceSkill { get; private set; }

    [Authored("elite")]
    public bool isElite { get; set; }

    [Authored("size")]
    public EnemySize enemySize { get; set; }

    [Authored("passiveSkill"), Refers("skills")]
    public string PassiveSkillName { get; set; } = "";

    public Skill? passiveSkill { get; set; }

    /// <summary>The stored level; <see cref="Level"/> is the one in effect.</summary>
    [Authored]
    public int level { get; set; } = 1;

    [Authored]
    public int body { get; set; }

    [Authored]
    public int senses { get; set; }

    [Authored]
    public int mind { get; set; }

    [Authored]
    public int resistDamage { get; set; }

    /// <summary>How far an attack's damage strays, as a share.</summary>
    [Authored("damageRange")]
    public float dmgRange { get; set; } = 0.25f;

    [Authored("criticalMultiplier")]
    public int _criticalChanceMultiplier { get; set; } = 1;

    [Authored("conditionUnarmed"), Refers("conditions")]
    public string ConditionUnarmedName { get; set; } = "";

    /// <summary>What a critical hit with bare hands inflicts.</summary>
    public Condition? ConditionUnarmed { get; set; }

    /// <summary>Quests to complete before the new-player screen offers this one.</summary>
    [Authored("needsQuests"), Refers("quests")]
    public List<string> questPreRequesite { get; set; } = [];

    [Authored("needsArticle")]
    public string magazineArticlePreRequisite { get; set; } = "";

    [Authored("inBestiary")]
    public bool showInMonsterManual { get; set; }

    public int originalBody { get; protected set; }

    public int originalSenses { get; protected set; }

    public int originalMind { get; protected set; }

    public int basebody { get; protected set; } = 2;

    public int basesenses { get; protected set; } = 2;

    public int basemind { get; protected set; } = 2;

    public int BaseResistDamage => resistDamage;

    /// <summary>A party member; only those gain from equipment, passive skills and furniture.</summary>
    public bool isPlayer { get; set; }

    /// <summary>Its action and the skills after it are running.</summary>
    public bool myTurn { get; set; }

    public bool underCover { get; set; }

    public Character? target { get; set; }

    public Skill? SelectedSkill { get; set; }

    /// <summary>The rolled total that orders the turns of a battle.</summary>
    public int auxInitiative { get; set; }

    /// <summary>A regenerating skill healed it; for the daily challenges.</summary>
    public bool HealedFromRegenSkill { get; set; }

    public virtual bool isDragon => false;

    public virtual bool isKingCookie => false;

    public virtual bool CanTriggerExtraAction => true;

    public virtual bool DisableSorting => false;

    public bool IsImmuneToPullToFrontRow => isKingCookie;

    /// <summary>Its chair, or its slot in the enemy formation.</summary>
    public virtual int position { get; set; }

    public abstract string CharacterName(int howMany);

    public override void Start() => Initialize();

    public virtual void StopCover()
    {
    }

    public virtual void RestoreReferences(GameLibrary library)
    {
        characterClass = library.FindClass(ClassName) ?? characterClass;
        passiveSkill = library.FindSkill(PassiveSkillName);
        ConditionUnarmed = library.FindCondition(ConditionUnarmedName);
    }

    /// <summary>How much room a monster needs in its formation.</summary>
    public enum EnemySize
    {
        M = 0,
        L = 1,
        XL = 2,
        XXL = 3,
    }
}
