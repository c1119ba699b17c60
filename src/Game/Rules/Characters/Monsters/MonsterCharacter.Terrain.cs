/*
 * Keeps terrain by name and looks the effects up in the library on each enumeration, dropping
 * names that yield null.
 */
namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    [Authored("terrain"), Refers("terrain")]
    public List<string> TerrainEffectNames { get; set; } = [];

    /// <summary>What it brings into every battle.</summary>
    public IEnumerable<TerrainEffect> CausesTerrainEffects => TerrainEffectNames.Select(GameLibrary.Instance.GetTerrainEffect).OfType<TerrainEffect>();
}
