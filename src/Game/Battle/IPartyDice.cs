namespace FiveChairs.Game;

/// <summary>The dice that the whole party throws at once, or its one die for the road.</summary>
public interface IPartyDice
{
    static IPartyDice? Current => Scene.Current.Find<IPartyDice>();

    /// <summary>Each seated, living member rolls, one after the other.</summary>
    /// <param name="rollBonuses">One a chair; none for no bonuses.</param>
    /// <param name="rolled">Told once who succeeded, in the order of the chairs. The dead and empty chairs have no entry.</param>
    /// <param name="isDungeonTrap">Whoever has a second try uses it when he fails.</param>
    IEnumerator<Wait> RollPartyDices(
        AttributeRollType rollType,
        int[]? rollBonuses,
        float singleDieDuration,
        bool useLabelEffects,
        Action<IReadOnlyList<bool>> rolled,
        bool isDungeonTrap = false);

    /// <summary>Each seated member rolls; a random able monster hits each living one that fails.</summary>
    IEnumerator<Wait> RollPartyDicesDamageWhenFailed(AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects);
}
