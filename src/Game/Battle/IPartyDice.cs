namespace FiveChairs.Game;

/// <summary>The screen on which the whole party rolls.</summary>
public interface IPartyDice
{
    static IPartyDice? Current => Scene.Current.Find<IPartyDice>();

    /// <summary>Each seated member rolls; a random able monster hits each living one that fails.</summary>
    IEnumerator<Wait> RollPartyDicesDamageWhenFailed(AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects);
}
