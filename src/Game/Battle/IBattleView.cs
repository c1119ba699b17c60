namespace FiveChairs.Game;

/// <summary>What the table HUD shows of a battle. Without one, as in simulations, nobody looks.</summary>
public interface IBattleView
{
    static IBattleView? Current => Scene.Current.Find<IBattleView>();

    /// <summary>Marks whose turn it is; <paramref name="position"/> is a chair or a slot.</summary>
    void PlayInitiative(int position, bool isPlayer);

    void HideInitiative(int position, bool isPlayer);

    void UpdateBattleHUDs(Character? activeCharacter);

    void UpdateHUD();

    void UpdatePlayerIndicators();

    void UpdateSpecificPlayerIndicators(Character player);

    /// <summary>Sets one monster's portrait up again.</summary>
    void InitSpeficicMonsterHUD(Character monster);

    void InitMonsterHUDs();

    void SetDepth(int depth);

    /// <summary>Shows the portraits of all who fight, one after the other.</summary>
    IEnumerator<Wait> InitHUDs();

    /// <summary>Takes away all that only a battle shows.</summary>
    void HideBattleHUD();

    void ClearConditions();

    /// <summary>A terrain effect acts from now on.</summary>
    void AddTerrainEffect(TerrainEffect effect);

    void RemoveTerrainEffect(TerrainEffect effect);

    void ClearTerrainEffects();
}
