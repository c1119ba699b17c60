namespace FiveChairs.Game;

/// <summary>The rhythm of a battle: its pauses, in seconds of game time.</summary>
public sealed class DelayManager
{
    // Between two blows of a volley, so that each is seen.
    private const float BetweenBlows = 0.12f;
    private const float ThrowInVolley = 0.25f;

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
        PlayerAttackDelay = 0,
        PlayerNextTurnDelay = 0,
        MonsterAttackDelay = 0,
        CharacterPostActionDelay = 0,
        CharacterPreActionDelay = 0,
        RerollDelay = 0,
        LostTurnDelay = 0,
        EnemySkillDelay = 0,
        TerrainDelay = 0,
        AwaitsEffects = false,
    };

    private const float PatienceSeconds = 2.6f;
    private const float MoreHasteASecond = 1.6f;
    private const float MostMoreHaste = 4;

    /// <summary>How much faster than usual enemies act, from 1. It grows while they keep the party waiting: nobody foresees all their dice.</summary>
    public float Haste
    {
        get
        {
            var waited = EnemiesSince is { } since ? (float)(Clock.Current.Game - since) - PatienceSeconds : 0;
            return field * Math.Clamp(1 + (waited * MoreHasteASecond), 1, MostMoreHaste);
        }

        set;
    } = 1;

    /// <summary>Game time at which the first of the enemies who act in a row began; none in the party's turn.</summary>
    public double? EnemiesSince { get; set; }

    /// <summary>Another of its kind has just struck: there is nothing to get ready for.</summary>
    public bool IsInVolley { get; set; }

    /// <summary>The next of its kind strikes right after this one.</summary>
    public bool HasVolleyAfter { get; set; }

    /// <summary>Long enough for a text to make room for the next.</summary>
    public float FloaterDelay { get; set; } = 0.25f;

    public float SavingThrowDelay { get => Math.Min(HasVolleyAfter ? ThrowInVolley : field, field / Haste); set; } = 0.7f;

    public float SkillApplyEffectDelay { get => field / Haste; set; } = 0.15f;

    public float SkillWaitBeforeCBDelay { get => field / Haste; set; } = 0.15f;

    public float ConditionApplyDamageDelay { get => field / Haste; set; } = 0.3f;

    public float CharacterPassiveModifiersDelay { get; set; } = 0.3f;

    /// <summary>Short: the damage of a super effective skill waits for it, too. Its number follows the text within 0.1 s of the blow.</summary>
    public float CharacterCriticalEffectDelay { get; set; } = 0.15f;

    public float CharacterConditionDelay { get; set; } = 0.2f;

    public float CharacterCounterDelay { get; set; } = 0.25f;

    public float CharacterCounterAttackDelay { get; set; } = 0.3f;

    /// <summary>A party member draws back before its blow lands.</summary>
    public float PlayerAttackDelay { get; set; } = 0.12f;

    public float PlayerNextTurnDelay { get; set; } = 0.15f;

    public float MonsterAttackDelay { get => IsInVolley ? 0 : field / Haste; set; } = 0.2f;

    public float CharacterPostActionDelay { get => HasVolleyAfter ? Math.Min(field, BetweenBlows) : field / Haste; set; } = 0.15f;

    public float CharacterPreActionDelay { get => IsInVolley ? 0 : field / Haste; set; } = 0.1f;

    public float LocationNameDisplayDelay { get; set; } = 2;

    public float RerollDelay { get => field / Haste; set; } = 0.5f;

    /// <summary>For all to see that somebody is stunned and does nothing.</summary>
    public float LostTurnDelay { get => field / Haste; set; } = 0.6f;

    /// <summary>Damage waits until the effect that shows it makes contact.</summary>
    public bool AwaitsEffects { get; set; } = true;

    /// <summary>How long what an effect shows has to wait for it.</summary>
    public float SecondsTo(ShownEffect? effect) => AwaitsEffects && effect is { Contact: > 0 and var seconds } ? seconds / Haste : 0;

    /// <summary>Before an enemy's skill, and again after it. In a volley it is read once, and told at its end.</summary>
    public float EnemySkillDelay { get => field / Haste; set; } = 0.4f;

    /// <summary>For its name to be read before the terrain strikes again.</summary>
    public float TerrainDelay { get => field / Haste; set; } = 0.5f;
}
