namespace FiveChairs.Game;

public sealed partial class Skill
{
    [Authored, Refers("art")]
    public string Image { get; set; } = "";

    [Authored("hasEffect")]
    public bool HasEffect { get; set; } = true;

    /// <summary>Its effect stays on its owner for as long as the owner has it.</summary>
    [Authored("permanentEffect")]
    public bool PermanentEffect { get; set; }

    [Authored("effect"), Refers("effects")]
    public string EffectName { get; set; } = "";

    [Authored("sound"), Refers("audio")]
    public string AudioEffect { get; set; } = "";

    [Authored("buffSound"), Refers("audio")]
    public string BuffAudioEffect { get; set; } = "";

    [Authored("showWhenAttacking")]
    public bool ShowWhenAttacking { get; set; }

    [Authored("showEffectOnEveryTarget")]
    public bool ShowEffectOnEveryTarget { get; set; }

    [Authored("playEffectOnlyOnce")]
    public bool PlayEffectOnlyOnce { get; set; }

    [Authored("forceEffectOnCaster")]
    public bool ForceEffectOnCaster { get; set; }

    /// <summary>Ending of the caster's animation while it uses the skill.</summary>
    [Authored]
    public string OverrideCasterAnimation { get; set; } = "";

    /// <summary>Seconds between the effect and what it does.</summary>
    [Authored]
    public float TimeBeforeDamage { get; set; }

    /// <summary>Seconds between several attacks on one target.</summary>
    [Authored]
    public float TimeBetweenAttack { get; set; }

    /// <summary>Skips the battle's pauses.</summary>
    [Authored]
    public bool IgnoreDelays { get; set; }

    /// <summary>Seconds that a scripted effect asks for before each hit of the current use.</summary>
    public float CallbackDamageDelay { get; set; }

    /// <summary>The latest effect that it showed.</summary>
    public ShownEffect? LatestEffect { get; set; }
}
