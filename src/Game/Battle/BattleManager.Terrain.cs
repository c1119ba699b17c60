namespace FiveChairs.Game;

public sealed partial class BattleManager
{
    /// <summary>Whether this battle uses them at all.</summary>
    public bool UseTerrainEffects { get; set; }

    /// <summary>In use, and nobody at the table is protected from it.</summary>
    public bool IsTerrainEffectInUse =>
        UseTerrainEffects && !GameManager.Instance.players.Values.Any(static member => member.ProtectedFromTerrainEffects);

    public bool DisableResurrection => HasTerrain(static effect => effect.disableResurrection);

    public bool DisableThreat => HasTerrain(static effect => effect.disableThreat);

    public bool InflictRandomCondition => HasTerrain(static effect => effect.inflictRandomCondition);

    public bool LimitAttackRange => HasTerrain(static effect => effect.limitAttackRange);

    private bool HasTerrain(Predicate<TerrainEffect> flag) => UseTerrainEffects && terrainEffects.Exists(flag);
}
