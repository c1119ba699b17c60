namespace FiveChairs.Game;

/// <summary>What a place does to a battle.</summary>
public sealed class TerrainEffect : INamed
{
    public string Name { get; set; } = "";

    /// <summary>Percent per round, for one that comes every round.</summary>
    [Authored("chance")]
    public float change { get; set; }

    [Authored, Refers("effects")]
    public string effect { get; set; } = "";

    [Authored, Refers("effects")]
    public string effect2 { get; set; } = "";

    [Authored("sound"), Refers("sounds")]
    public string audioEffect { get; set; } = "";

    [Authored("condition"), Refers("conditions")]
    public string ConditionName { get; set; } = "";

    public Condition? condition { get; set; }

    [Authored]
    public int conditionLevel { get; set; }

    [Authored]
    public Buff? enemiesBuff { get; set; }

    [Authored, Refers("effects")]
    public string buffEffectNameEnemies { get; set; } = "";

    [Authored]
    public Buff? playersBuff { get; set; }

    [Authored, Refers("effects")]
    public string buffEffectNamePlayers { get; set; } = "";

    [Authored("summon"), Refers("monsters")]
    public string SummonName { get; set; } = "";

    public Character? summon { get; set; }

    [Authored]
    public bool resurrectDeadEnemy { get; set; }

    [Authored]
    public bool activateOnCritical { get; set; }

    [Authored]
    public int damageAll { get; set; }

    [Authored]
    public bool transformCondition { get; set; }

    [Authored]
    public bool disableResurrection { get; set; }

    [Authored]
    public Condition.AttributeRollType rollType { get; set; }

    [Authored]
    public int bonusToRoll { get; set; }

    [Authored]
    public bool inflictRandomCondition { get; set; }

    [Authored]
    public bool limitAttackRange { get; set; }

    [Authored]
    public bool disableThreat { get; set; }

    [Authored]
    public bool everyRound { get; set; }

    [Authored("sparesEnemies")]
    public bool DoNotAffectEnemies { get; set; }

    [Authored("sparesParty")]
    public bool DoNotAffectCharacters { get; set; }

    [Authored]
    public bool overrideAllOtherTerrainEffects { get; set; }

    public string EffectName => Texts.Current.Get($"TerrainEffect_Name_{Name}", "Places");

    public string EffectDescription => Texts.Current.Get($"TerrainEffect_Description_{Name}", "Places");

    public string IconName => $"battle_terrain_{Name.Replace(" ", "", StringComparison.Ordinal).ToLowerInvariant()}";

    public TerrainEffect Copy() => (TerrainEffect)MemberwiseClone();

    public void RestoreReferences(GameLibrary library)
    {
        condition = library.FindCondition(ConditionName);
        summon = library.FindMonster(SummonName);
    }
}
