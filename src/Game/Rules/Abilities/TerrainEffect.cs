/*
 * Holds the settings with which content describes a place's influence on a battle, and derives its
 * texts and icon from Name. Content gives the condition and the summoned monster only by name;
 * RestoreReferences must look them up in the library before Condition or Summon is read.
 */
namespace FiveChairs.Game;

/// <summary>What a place does to a battle.</summary>
public sealed class TerrainEffect : INamed
{
    /// <summary>
    /// Also part of the text keys and the icon name, so renaming a place calls for new texts and a
    /// matching icon.
    /// </summary>
    public string Name { get; set; } = "";

    /// <summary>Percent per round, for one that comes every round.</summary>
    [Authored, MinMaxRange(0, 100)]
    public float Chance { get; set; }

    [Authored, Refers("effects")]
    public string Effect { get; set; } = "";

    [Authored, Refers("effects")]
    public string Effect2 { get; set; } = "";

    [Authored("sound"), Refers("audio")]
    public string AudioEffect { get; set; } = "";

    [Authored("condition"), Refers("conditions")]
    public string ConditionName { get; set; } = "";

    /// <summary>
    /// Not authored: it stays null until RestoreReferences fills it from ConditionName, and a later
    /// change of that name needs another call.
    /// </summary>
    public Condition? Condition { get; set; }

    [Authored]
    public int ConditionLevel { get; set; }

    /// <summary>
    /// Authored as a whole buff rather than by name, so RestoreReferences has nothing to look up
    /// for it.
    /// </summary>
    [Authored]
    public Buff? EnemiesBuff { get; set; }

    [Authored, Refers("effects")]
    public string BuffEffectNameEnemies { get; set; } = "";

    [Authored]
    public Buff? PlayersBuff { get; set; }

    [Authored, Refers("effects")]
    public string BuffEffectNamePlayers { get; set; } = "";

    [Authored("summon"), Refers("monsters")]
    public string SummonName { get; set; } = "";

    public Character? Summon { get; set; }

    [Authored]
    public bool ResurrectDeadEnemy { get; set; }

    [Authored]
    public bool ActivateOnCritical { get; set; }

    [Authored]
    public int DamageAll { get; set; }

    [Authored]
    public bool TransformCondition { get; set; }

    [Authored]
    public bool DisableResurrection { get; set; }

    [Authored]
    public Condition.AttributeRollType RollType { get; set; }

    [Authored]
    public int BonusToRoll { get; set; }

    [Authored]
    public bool InflictRandomCondition { get; set; }

    [Authored]
    public bool LimitAttackRange { get; set; }

    [Authored]
    public bool DisableThreat { get; set; }

    [Authored]
    public bool EveryRound { get; set; }

    [Authored("sparesEnemies")]
    public bool DoNotAffectEnemies { get; set; }

    [Authored("sparesParty")]
    public bool DoNotAffectCharacters { get; set; }

    [Authored]
    public bool OverrideAllOtherTerrainEffects { get; set; }

    public string EffectName => Texts.Current.Get($"TerrainEffect_Name_{Name}", "Places");

    public string EffectDescription => Texts.Current.Get($"TerrainEffect_Description_{Name}", "Places");

    /// <summary>
    /// Drops spaces and lowers the case, the same way in every system language: "Dark Cave" gives
    /// battle_terrain_darkcave. The text keys above keep the name as it is.
    /// </summary>
    public string IconName => $"battle_terrain_{Name.Replace(" ", "", StringComparison.Ordinal).ToLowerInvariant()}";

    /// <summary>
    /// A shallow copy: Condition, Summon and both buffs are the same objects as in the source, so a
    /// change inside one of them shows in both.
    /// </summary>
    public TerrainEffect Copy() => (TerrainEffect)MemberwiseClone();

    public void RestoreReferences(GameLibrary library)
    {
        Condition = library.FindCondition(ConditionName);
        Summon = library.FindMonster(SummonName);
    }
}
