namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float ExperienceSeconds = 2;

    private Tween? _xpTween;
    private int _xpTarget;

    /// <summary>Gathered within the current level.</summary>
    public int experience { get; set; }

    /// <summary>The screens still have to tell of a level gained.</summary>
    public bool levelUpNotice { get; set; }

    public virtual int bodytotal => AttributeTotal(characterClass.body + basebody + body + PassiveBody, characterRace?.body);

    public virtual int sensestotal => AttributeTotal(characterClass.senses + basesenses + senses + PassiveSenses, characterRace?.senses);

    public virtual int mindtotal => AttributeTotal(characterClass.mind + basemind + mind + PassiveMind, characterRace?.mind);

    /// <summary>The level in effect: some conditions lower it for a while.</summary>
    public int Level
    {
        get => Math.Max(1, level - LevelOf(Condition.ConditionType.Delevel));
        set
        {
            if (value < level)
                experience = _xpTarget = 0;
            level = value;
            UpdateStats();
            if (this is PlayerCharacter)
                FireEvent(CharacterEvents.Kind.Level);
        }
    }

    public int NGPlusMonsterLevel => GameManager.Instance.NewGamePlusLevelIncreace(Level);

    /// <summary>Experience that is still being counted up.</summary>
    public int gainedXP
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

    public void GainExp(int amount)
    {
        var furniture = GoodieManager.Instance;
        var share = PassiveExtraXP + (furniture?.GetPassiveBonus(ItemAttributeType.GroupXPBonus, forGroup: false) ?? 0);
        share += furniture?.FirstRoundBonus ?? 0;
        gainedXP = amount + _xpTarget + Rounded(share * amount);
        FireEvent(CharacterEvents.Kind.XP);
    }

    public void AddXp(int value)
    {
        experience += value;
        _xpTarget = Math.Max(0, _xpTarget - value);

        // A large gain on a hidden character comes in one go, so it may be worth several levels.
        while (experience >= Helper.ExpToNextLevel(level))
        {
            experience -= Helper.ExpToNextLevel(level);
            LevelUp();
        }
    }

    public void LevelUp()
    {
        Level = level + 1; // the stored one: a condition's loss must not become lasting
        levelUpNotice = true;
        ChatManager.Instance?.RandomChat(ChatCategory.LevelUp, 0.5f, position);
        if (MasterManager.Instance is { IsAvailable: true })
            CreateEffect("restorationXP");
        FullHeal();
        MediaLibrary.PlayLevelUpSound();
        SaveManager.Current?.SaveCharacters();
        HUD.Instance?.UpdateSpecificPlayerIndicators(this);
        if (this is PlayerCharacter member)
            StatsCenter.CharacterLeveled(member);
    }

    private int AttributeTotal(int own, int? race) => race is null or 0 ? own : own + race.Value + (BonusToRacialAttribute * race.Value);

    private static int Rounded(float value) => (int)MathF.Round(value);
}
