namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float ExperienceSeconds = 2;

    private Tween? _xpTween;
    private int _xpTarget;

    /// <summary>It may have points for skills that nobody has heard of: it reached a level, or begins to play for itself.</summary>
    public bool LevelUpNotice { get; set; }

    /// <summary>Gathered within the current level.</summary>
    public int Experience { get; set; }

    public virtual int BodyTotal => AttributeTotal(CharacterClass.Body + BaseBody + Body + PassiveBody, CharacterRace?.Body);

    public virtual int SensesTotal => AttributeTotal(CharacterClass.Senses + BaseSenses + Senses + PassiveSenses, CharacterRace?.Senses);

    public virtual int MindTotal => AttributeTotal(CharacterClass.Mind + BaseMind + Mind + PassiveMind, CharacterRace?.Mind);

    /// <summary>The level in effect: some conditions lower it for a while.</summary>
    public int Level
    {
        get => Math.Max(1, BaseLevel - LevelOf(Condition.ConditionType.Delevel));
        set
        {
            if (value < BaseLevel)
                Experience = _xpTarget = 0;
            BaseLevel = value;
            UpdateStats();
            if (this is PlayerCharacter)
                FireEvent(CharacterEvents.Kind.Level);
        }
    }

    public int NGPlusMonsterLevel => GameManager.Instance.NewGamePlusLevelIncrease(Level);

    /// <summary>Experience that is still being counted up.</summary>
    public int GainedXP
    {
        get => _xpTarget;
        set
        {
            if (this is not PlayerCharacter)
                return;
            _xpTarget = Math.Max(0, value);
            CountUp(ref _xpTween, 0, _xpTarget, AddXp, ExperienceSeconds);
        }
    }

    /// <summary>The level it has once all experience is counted up.</summary>
    public int LevelToCome
    {
        get
        {
            var level = BaseLevel;
            for (var left = Experience + GainedXP; left >= Helper.ExpToNextLevel(level); level++)
                left -= Helper.ExpToNextLevel(level);
            return level;
        }
    }

    /// <summary>What it learns from so much experience: some learn more, and so does everybody in a good room.</summary>
    public int LearnsFrom(int amount) =>
        amount + Rounded((PassiveExtraXP + GoodieManager.GroupExperience + (GoodieManager.Instance?.FirstRoundBonus ?? 0)) * amount);

    public void GainExp(int amount)
    {
        GainedXP = _xpTarget + LearnsFrom(amount);
        FireEvent(CharacterEvents.Kind.XP);
    }

    public void AddXp(int value)
    {
        Experience += value;
        _xpTarget = Math.Max(0, _xpTarget - value);

        // A large gain on a hidden character comes in one go, so it may be worth several levels.
        while (Experience >= Helper.ExpToNextLevel(BaseLevel))
        {
            Experience -= Helper.ExpToNextLevel(BaseLevel);
            LevelUp();
        }
    }

    public void LevelUp()
    {
        Level = BaseLevel + 1; // the stored one: a condition's loss must not become lasting
        LevelUpNotice = true;
        ITalk.Current?.RandomChat(ChatCategory.LevelUp, 0.5f, SeatIndex);
        if (TableState.Current is { IsAvailable: true })
            CreateEffect("restorationXP");
        if (!IsDead) // who fell meanwhile learns all the same, on the floor
            FullHeal();
        MediaLibrary.PlayLevelUpSound();
        if (this is PlayerCharacter member)
            StatsCenter.CharacterLeveled(member);
    }

    private int AttributeTotal(int own, int? race) => race is null or 0 ? own : own + race.Value + (BonusToRacialAttribute * race.Value);

    private static int Rounded(float value) => (int)MathF.Round(value);
}
