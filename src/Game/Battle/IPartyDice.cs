namespace FiveChairs.Game;

/// <summary>The screen on which the whole party rolls.</summary>
public interface IPartyDice
{
    static IPartyDice? Current => Scene.Current.Find<IPartyDice>();

    /// <summary>Each seated, living member rolls, one after the other.</summary>
    /// <param name="rollBonuses">One a chair.</param>
    /// <param name="rolled">Told once who succeeded, in the order of the chairs.</param>
    IEnumerator<Wait> RollPartyDices(
        AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects, Action<IReadOnlyList<bool>> rolled);

    /// <summary>Each seated member rolls; a random able monster hits each living one that fails.</summary>
    IEnumerator<Wait> RollPartyDicesDamageWhenFailed(AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects);
}
