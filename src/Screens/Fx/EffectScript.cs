namespace FiveChairs.Screens;

/// <summary>What an effect does besides being seen, and the settings of those scripts that have some.</summary>
public sealed class EffectScript
{
    public enum Script
    {
        PlayAtCaster = 0,
        NaPalm = 1,
        SpeechBubble = 2,
        AlphaFadeInOut = 3,
        StopAnimationAndFade = 4,

        // Played by a class of this name, such as FireballCustomAnimationEffect.
        Displacement = 10,
        DragonAura = 11,
        Fear = 12,
        GrapplingHook = 13,
        ChainLightning = 14,
        Decoy = 15,
        FeralMauling = 16,
        GrapplingVines = 17,
        AnimalCompanion = 18,
        Backstab = 19,
        Cleave = 20,
        Charge = 21,
        Fireball = 22,
        FlamingSkullBomb = 23,
        HailOfArrows = 24,
        BrokenBalance = 25,
        Density = 26,
        Greenery = 27,
        Judgement = 28,
        ShadowChain = 29,
        Splitting = 30,
        SummonDough = 31,
        Undying = 32,
        Mob = 33,
        Hallucinations = 34,
        HardSurfaces = 35,
        HolidaySpirit = 36,
        SubsurfaceHazards = 37,
        Misdirection = 38,
        Overcharge = 39,
        RenewingCarapace = 40,
        Vanish = 41,
        Wrath = 42,
        JesterBomb = 43,
        Snowball = 44,
        Sign = 45,
        BreathIn = 46,
    }

    [Authored]
    public Script Does { get; set; }

    /// <summary>A speech bubble says one of these lines.</summary>
    [Authored]
    public ChatCategory Category { get; set; } = ChatCategory.Critical;

    /// <summary>Or one of these, where there are none.</summary>
    [Authored]
    public List<string> Lines { get; set; } = [];

    /// <summary>Seconds until the animation stops.</summary>
    [Authored]
    public float StopsAfter { get; set; }

    /// <summary>It stops on this one, or this face frightens, or this sign stays.</summary>
    [Authored, Refers("art")]
    public string Picture { get; set; } = "";

    [Authored]
    public float FadesAfter { get; set; }

    [Authored]
    public float FadeSeconds { get; set; }

    [Authored]
    public bool FadesToBlack { get; set; }

    /// <summary>Boulders, snowflakes, breaths, puffs or flashes.</summary>
    [Authored]
    public int HowMany { get; set; }

    public string? Problem => HowMany < 1 && Does is (Script.HardSurfaces or Script.HolidaySpirit or Script.Greenery or Script.BreathIn or Script.Wrath)
        ? $"{Does} needs howMany" : null;

    public Component Make() => Does switch
    {
        Script.PlayAtCaster => new PlayAtCasterCustomAnimationEffect(),
        Script.NaPalm => new NapalmCustomAnimationEffect(),
        Script.SpeechBubble => new SpeechBubbleCustomAnimationEffect { Category = Category, FallbackLines = Lines },
        Script.AlphaFadeInOut => new AlphaFadeInOutCustomAnimationEffect(),
        Script.StopAnimationAndFade => new StopAnimationSetSpriteAndFadeCustomAnimationEffect
        {
            StopAnimationTime = StopsAfter, SpriteToSet = Picture, DelayBeforeFade = FadesAfter, FadeTime = FadeSeconds, FadeSpriteToBlack = FadesToBlack,
        },
        _ => MakeScripted(),
    };

    private ScriptedEffect MakeScripted()
    {
        var kind = typeof(EffectScript).Assembly.GetType($"{typeof(EffectScript).Namespace}.{Does}CustomAnimationEffect")
            ?? throw new InvalidOperationException($"Nobody plays {Does}; write {Does}CustomAnimationEffect in src/Screens/Fx/Scripts");
        var made = (ScriptedEffect)Activator.CreateInstance(kind)!; // null is for Nullable<T> only
        made.Settings = this;
        return made;
    }
}
