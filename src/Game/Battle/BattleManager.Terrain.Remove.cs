namespace FiveChairs.Game;

public sealed partial class BattleManager
{
    /// <summary>Ends one of the terrain's effects, whichever; false when there is none.</summary>
    public bool DisableEnviromentEffect()
    {
        if (terrainEffects.GetRandomItem() is not { } effect)
            return false;
        terrainEffects.Remove(effect);
        IBattleView.Current?.UpdateHUD();
        return true;
    }
}
