namespace FiveChairs.Game;

public abstract partial class Character
{
    private const int SuddenDeathConditions = 7;
    private const int FewestSuddenDeathConditions = 5;

    // What a thing must give against each: ImmuneToBurn against Burn. Against some there may be nothing.
    private static readonly Dictionary<Condition.ConditionType, ItemAttributeType> Immunities = Enum.GetValues<Condition.ConditionType>()
        .Where(static type => Enum.TryParse<ItemAttributeType>($"ImmuneTo{type}", out _))
        .ToDictionary(static type => type, static type => Enum.Parse<ItemAttributeType>($"ImmuneTo{type}"));

    private List<Condition> _conditionsAtStartOfTurn = [];

    /// <summary>Some effects mark their victim: it can't shake off what hurts it.</summary>
    public bool Marked
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            FireEvent(CharacterEvents.Kind.Conditions);
        }
    }

    /// <summary>Its ordinary conditions, which can be cured and passed on.</summary>
    public List<Condition> Ailments => Conditions.FindAll(static condition => !condition.SpecialCondition);

    public bool HasAilment => Conditions.Exists(static condition => !condition.SpecialCondition);

    /// <summary>Always true for <see cref="Condition.ConditionType.None"/>.</summary>
    public bool HasCondition(Condition.ConditionType type) => type == Condition.ConditionType.None || FindCondition(type) is not null;

    /// <summary>As <see cref="HasCondition"/>, when its turn began.</summary>
    public bool HadConditionStartOfTurn(Condition.ConditionType con) =>
        con == Condition.ConditionType.None || _conditionsAtStartOfTurn.Exists(condition => condition.Type == con);

    /// <summary>
    /// Puts a condition on it; a magnitude of -1 stands for the condition's damage times its level.
    /// False when it was refused or added to a running one: the new object isn't needed then.
    /// </summary>
    public bool AddCondition(Condition newCondition, bool selfInflicted, int magnitude)
    {
        var type = newCondition.Type;
        if (magnitude == -1)
            magnitude = newCondition.BaseDamage * newCondition.Level;
        if (!selfInflicted && IsImmuneToCondition(type))
        {
            if (ICombatLabels.Current is not null)
                ShowFloater(newCondition.ImmunityText);
            return false;
        }

        var hurts = Condition.IsDamagingType(type);
        if (ICombatLabels.Current is not null)
            ShowFloater(Texts.Current.Get(newCondition.ConditionNameKey) + (hurts ? $" {ForecastAilment(newCondition, magnitude)}" : ""));

        var running = FindCondition(type);
        if (running is not null)
        {
            if (hurts)
            {
                ConditionDamages[running] = ConditionDamages.GetValueOrDefault(running) + magnitude;
                FireEvent(CharacterEvents.Kind.Conditions);
                return false;
            }

            running.Deactivate();
        }

        Conditions.Add(newCondition);
        ConditionDamages[newCondition] = magnitude;
        if (running is null)
            ReactToCondition(type);
        UpdateStats();
        if (Ailments.Count >= ConditionsToDieOf())
            DieSuddenly();
        FireEvent(CharacterEvents.Kind.Conditions);
        return true;
    }

    public bool IsImmuneToCondition(Condition.ConditionType type)
    {
        if (PassiveSkill?.ImmuneCondition == type || PassiveRaceSkill?.ImmuneCondition == type)
            return true;
        return Skills.Exists(skill => skill.LearntLevel > 0 && skill.ImmuneCondition == type)
            || (Immunities.TryGetValue(type, out var immunity) && GetItemFlag(immunity));
    }

    public void RemoveCondition(Condition.ConditionType con)
    {
        if (FindCondition(con) is null)
            return;
        foreach (var condition in Conditions.FindAll(condition => condition.Type == con))
            condition.Deactivate();
    }

    /// <summary>Takes it off the list; its own end calls this.</summary>
    public void RemoveSpecificCondition(Condition con)
    {
        if (!Conditions.Remove(con))
            return;
        ConditionDamages.Remove(con);
        if (Conditions.Count == 0)
            RemoveBuffs(Buff.DeactivateCondition.NoConditions);
        UpdateStats();
        FireEvent(CharacterEvents.Kind.Conditions);
    }

    public void RemoveAllConditions()
    {
        foreach (var condition in Ailments)
            condition.Deactivate();
    }

    private bool GetItemFlag(ItemAttributeType attribute) => EquippedItemsFiltered.Exists(item => item.GetBoolAttribute(attribute));

    private Condition? FindCondition(Condition.ConditionType type)
    {
        foreach (var condition in Conditions)
        {
            if (condition.Type == type)
                return condition;
        }

        return null;
    }

    private int LevelOf(Condition.ConditionType type) => FindCondition(type)?.Level ?? 0;

    private int ConditionsToDieOf() => this is MonsterCharacter { IsEndBoss: false }
        ? Math.Max(FewestSuddenDeathConditions, SuddenDeathConditions - Party.Current.GetSuddenDeathLessConditions())
        : SuddenDeathConditions;

    // Once the condition has taken hold: skills tied to one don't count as learnt without it.
    private void ReactToCondition(Condition.ConditionType type)
    {
        if (!IsActiveInScene)
            return;
        foreach (var skill in PassiveTriggerOnCondition)
        {
            if (skill.ActivationCondition == type)
                Run(skill.PassiveAction(this));
        }
    }

    private void DieSuddenly()
    {
        if (IsDead)
            return;
        ShowFloaterText("Battle_Floater_InstantDeath");
        CreateEffect("condition-fx/instantdeath", audioEffect: "sudden-death");
        StatsCenter.SuddenDeath(this);
        StartDying();
    }
}
