namespace FiveChairs.Game;

/// <summary>An ailment. Content holds the templates; whoever suffers from one carries a copy.</summary>
public sealed partial class Condition : INamed
{
    public string Name { get; set; } = "";

    [Authored]
    public ConditionType Type { get; set; }

    /// <summary>The saving throw that ends it; with none it runs on its timer.</summary>
    [Authored]
    public AttributeRollType AttributeRoll { get; set; }

    /// <summary>Turns left. With a saving throw it isn't counted, but must be above 0.</summary>
    [Authored]
    public int Timer { get; set; }

    [Authored("damage")]
    public int BaseDamage { get; set; }

    [Authored]
    public int DamageIncreaseOverTime { get; set; }

    /// <summary>Kept apart from ordinary ailments: doesn't count towards sudden death, isn't cured.</summary>
    [Authored("special")]
    public bool SpecialCondition { get; set; }

    [Authored("sound"), Refers("audio")]
    public string AudioEffect { get; set; } = "";

    [Authored("effect"), Refers("effects")]
    public string EffectName { get; set; } = "";

    [Authored("skill"), Refers("skills")]
    public string SkillName { get; set; } = "";

    /// <summary>The skill that inflicts it.</summary>
    public Skill? Skill { get; set; }

    /// <summary>Levels drained, initiative lost, or the factor of the damage.</summary>
    public int Level { get; set; }

    public Character? Target { get; set; }

    public string ConditionNameKey => $"Condition_{Type}_Name";

    /// <summary>Says against what somebody is immune: the blow itself may have hurt.</summary>
    public string ImmunityText => Helper.Labelled(Texts.Current.Get(ConditionNameKey), Texts.Current.Get("Battle_Floater_Immune"));

    public string ConditionDescriptionKey => $"Condition_{Type}_Description";

    public string Sprite => $"condition_{Type.ToString().ToLowerInvariant()}";

    /// <summary>The same picture within a text.</summary>
    public string Icon => $"icon_{Type.ToString().ToLowerInvariant()}";

    /// <summary>What it costs in its first turn when it takes hold with this strength: it grows before it hurts.</summary>
    /// <param name="victim">Counts in what this one resists, and suffers from already.</param>
    public int PainOf(int strength, Character? victim = null) => !IsDamagingType(Type) ? 0
        : victim?.ForecastAilment(this, BaseDamage * strength) ?? ((BaseDamage * strength) + DamageIncreaseOverTime);

    /// <summary>"Poison 26"; those that don't hurt have no number.</summary>
    public string NameWithPain(int strength, Character? victim = null) => Texts.Current.Get(ConditionNameKey) + (PainOf(strength, victim) is > 0 and var pain ? $" {pain}" : "");

    /// <summary>"Poison: 26 a turn, until a Body saving throw", or "Stun, for 1 turn".</summary>
    public string InWords(int strength, Character? victim = null)
    {
        var (texts, name, pain) = (Texts.Current, Texts.Current.Get(ConditionNameKey), PainOf(strength, victim));
        return string.Join(
            texts.Language.Pause,
            pain > 0 ? texts.Get("Ailment_Pain", parameters: [name, pain]) : name,
            AttributeRoll == AttributeRollType.None
                ? texts.Get("Item_Lasts", parameters: Timer - 1) // it ends before the last one
                : texts.Get("Ailment_Until", parameters: texts.Get($"Battle_Throw_{AttributeRoll}")));
    }

    public static bool IsDamagingType(ConditionType type) => type is ConditionType.Wound or ConditionType.Burn or ConditionType.Poison;

    public Condition Copy() => (Condition)MemberwiseClone();

    public void RestoreReferences(GameLibrary library) => Skill = library.FindSkill(SkillName);

    public enum ConditionType
    {
        None = 0,
        Wound = 1,
        Stun = 2,
        Burn = 3,
        Rage = 4,
        Confusion = 5,
        Weakness = 6,
        Poison = 7,
        Freeze = 8,
        Nerf = 9,
        Delevel = 10,
        Exhaust = 11,
        Toothache = 12,
        Taunt = 13,
    }

    /// <summary>An attribute as the key of saving throws, buffs and items.</summary>
    public enum AttributeRollType
    {
        None = 0,
        Body = 1,
        Senses = 2,
        Mind = 3,
    }
}
