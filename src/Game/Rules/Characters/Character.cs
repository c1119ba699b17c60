namespace FiveChairs.Game;

/// <summary>Anyone who can stand in a battle. Templates come from content; a battle or the party plays with copies.</summary>
/// <remarks>What nobody calls is there for whoever counts, reports or adds content.</remarks>
public abstract partial class Character : Component, INamed
{
    [Authored("class"), Refers("classes")]
    public string ClassName { get; set; } = "";

    /// <summary>Everyone who plays has one.</summary>
    public CharacterClass CharacterClass { get; set; } = new();

    /// <summary>Monsters usually have none.</summary>
    public CharacterRace? CharacterRace
    {
        get;
        set
        {
            field = value;
            PassiveRaceSkill = OwnSkill(value?.PassiveSkill);
        }
    }

    public Skill? PassiveRaceSkill { get; private set; }

    [Authored("elite")]
    public bool IsElite { get; set; }

    [Authored]
    public EnemySize Size { get; set; }

    [Authored("passiveSkill"), Refers("skills")]
    public string PassiveSkillName { get; set; } = "";

    public Skill? PassiveSkill { get; set; }

    /// <summary>The stored level; <see cref="Level"/> is the one in effect.</summary>
    [Authored("level")]
    public int BaseLevel { get; set; } = 1;

    [Authored]
    public int Body { get; set; }

    [Authored]
    public int Senses { get; set; }

    [Authored]
    public int Mind { get; set; }

    [Authored("resistDamage")]
    public int BaseResistDamage { get; set; }

    /// <summary>How far an attack's damage strays, as a share.</summary>
    [Authored("damageRange"), MinMaxRange(0, 1)]
    public float BaseDmgRange { get; set; } = 0.25f;

    [Authored("criticalMultiplier")]
    public int CriticalChanceMultiplier { get; set; } = 1;

    [Authored("conditionUnarmed"), Refers("conditions")]
    public string ConditionUnarmedName { get; set; } = "";

    /// <summary>What a critical hit with bare hands inflicts.</summary>
    public Condition? ConditionUnarmed { get; set; }

    /// <summary>Quests to complete before the new-player screen offers this one.</summary>
    [Authored("needsQuests"), Refers("quests")]
    public List<string> QuestPreRequisite { get; set; } = [];

    [Authored("needsArticle")]
    public string MagazineArticlePreRequisite { get; set; } = "";

    [Authored("inBestiary")]
    public bool ShowInMonsterManual { get; set; }

    public int OriginalBody { get; protected set; }

    public int OriginalSenses { get; protected set; }

    public int OriginalMind { get; protected set; }

    public int BaseBody { get; protected set; } = 2;

    public int BaseSenses { get; protected set; } = 2;

    public int BaseMind { get; protected set; } = 2;

    /// <summary>A party member; only those gain from equipment, passive skills and furniture.</summary>
    public bool IsPlayer { get; set; }

    /// <summary>Its action and the skills after it are running.</summary>
    public bool MyTurn { get; set; }

    public bool UnderCover { get; set; }

    public Character? Target { get; set; }

    public Skill? SelectedSkill { get; set; }

    /// <summary>The rolled total that orders the turns of a battle.</summary>
    public int RolledInitiative { get; set; }

    /// <summary>A regenerating skill healed it; for the daily challenges.</summary>
    public bool HealedFromRegenSkill { get; set; }

    public virtual bool IsDragon => false;

    public virtual bool IsKingCookie => false;

    public virtual bool CanTriggerExtraAction => true;

    public virtual bool DisableSorting => false;

    public bool IsImmuneToPullToFrontRow => IsKingCookie;

    /// <summary>Its chair, or its slot in the enemy formation.</summary>
    public virtual int SeatIndex { get; set; }

    public abstract string CharacterName(int howMany);

    public override void Start() => Initialize();

    public virtual void StopCover()
    {
    }

    public virtual void RestoreReferences(GameLibrary library)
    {
        CharacterClass = library.FindClass(ClassName) ?? CharacterClass;
        PassiveSkill = library.FindSkill(PassiveSkillName);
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
