namespace FiveChairs.Game;

/// <summary>The rhythm of a battle: its pauses, in seconds of game time.</summary>
public sealed class DelayManager
{
    public static DelayManager Instance => Scene.Current.Find<DelayManager>() ?? Scene.Current.Provide(new DelayManager());

    /// <summary>For simulations: nobody watches.</summary>
    public static DelayManager None => new()
    {
        FloaterDelay = 0,
        SavingThrowDelay = 0,
        SkillApplyEffectDelay = 0,
        SkillWaitBeforeCBDelay = 0,
        ConditionApplyDamageDelay = 0,
        CharacterPassiveModifiersDelay = 0,
        CharacterCriticalEffectDelay = 0,
        CharacterConditionDelay = 0,
        CharacterCounterDelay = 0,
        CharacterCounterAttackDelay = 0,
        PlayerNextTurnDelay = 0,
        MonsterAttackDelay = 0,
        CharacterPostActionDelay = 0,
        CharacterPreActionDelay = 0,
        RerollDelay = 0,
    };

    public float FloaterDelay { get; set; } = 0.25f;

    public float SavingThrowDelay { get; set; } = 0.9f;

    public float SkillApplyEffectDelay { get; set; } = 0.2f;

    public float SkillWaitBeforeCBDelay { get; set; } = 0.3f;

    public float ConditionApplyDamageDelay { get; set; } = 0.6f;

    public float CharacterPassiveModifiersDelay { get; set; } = 0.5f;

    public float CharacterCriticalEffectDelay { get; set; } = 0.5f;

    public float CharacterConditionDelay { get; set; } = 0.3f;

    public float CharacterCounterDelay { get; set; } = 0.3f;

    public float CharacterCounterAttackDelay { get; set; } = 0.4f;

    public float PlayerNextTurnDelay { get; set; } = 0.3f;

    public float MonsterAttackDelay { get; set; } = 0.4f;

    public float CharacterPostActionDelay { get; set; } = 0.3f;

    public float CharacterPreActionDelay { get; set; } = 0.2f;

    public float LocationNameDisplayDelay { get; set; } = 2;

    public float RerollDelay { get; set; } = 0.5f;
}
