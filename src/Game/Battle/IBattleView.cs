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
}
