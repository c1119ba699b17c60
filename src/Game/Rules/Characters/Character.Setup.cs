namespace FiveChairs.Game;

public abstract partial class Character
{
    private bool _initialized;

    public List<Skill> Skills { get; set; } = [];

    public List<Buff> Buffs { get; set; } = [];

    /// <summary>In order of arrival.</summary>
    public List<Condition> Conditions { get; set; } = [];

    /// <summary>What each of its conditions deals per turn by now.</summary>
    public Dictionary<Condition, int> ConditionDamages { get; set; } = [];

    /// <summary>What its critical hits may inflict.</summary>
    public List<Condition> CriticalConditions { get; set; } = [];

    public Dictionary<Condition, int> CriticalConditionDamages { get; set; } = [];

    /// <summary>A fresh one with the same authored values.</summary>
    public virtual Character Copy()
    {
        var copy = (Character)CopyObject();
        copy._initialized = false;
        copy.SavingThrowResult = static _ => { };
        copy.ForgetEvents();
        copy.ForgetLook();
        copy.StartAfresh();
        copy.PassiveSkill = copy.OwnSkill(PassiveSkill);
        copy.CharacterRace = CharacterRace;
        return copy;
    }

    /// <summary>One-time set-up; further calls change nothing.</summary>
    public void Initialize()
    {
        if (_initialized)
            return;
        _initialized = true; // a new one and a copy start afresh anyway
        UpdateStats();
    }

    // A copy shares nothing with its template that a battle changes.
    private void StartAfresh()
    {
        MaxHP = MaxMP = ShownHp = ShownMp = 1;
        _hpTarget = _mpTarget = 1;
        Conditions = [];
        CriticalConditions = [];
        Skills = [];
        Buffs = [];
        CriticalConditionDamages = [];
        ConditionDamages = [];
        _conditionsAtStartOfTurn = [];
        AllowOffensivePassiveActivation = true;
        HealedFromRegenSkill = false;
        ForgetEquipment();
    }
}
