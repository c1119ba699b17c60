/*
 * Plays one step of an encounter. Perform picks a routine by the step's type, and the outcome is
 * left in the step's EncounterState rather than returned. A fight leaves that to the battle, and a
 * question that can't be put or is broken off leaves the state as it was. Riddles and choices both
 * go through Ask, whose answers count from 0, and they compare the answer with the step's Amount.
 */
namespace FiveChairs.Game;

// What the party does in a step: fight, roll, answer.
public sealed partial class SecretEncounter
{
    private const float SecondsADie = 0.2f;
    private const string Genie = "SE04_Genie";

    // One of his answers changes the colour of a people.
    private const int PinkWish = 3;

    // Whoever guessed wrong finds the answer after it in focus.
    private int _nextGuess;

    /// <summary>
    /// A type without a routine of its own succeeds at once. The script is the part of the text key
    /// that follows the encounter's name.
    /// </summary>
    private IEnumerator<Wait> Perform(SubSecretEncounter step, string script) => step.SecretEncounterType switch
    {
        SecretEncounterType.Battle => Fight(step),
        SecretEncounterType.AttributeRoll => Roll(step),
        SecretEncounterType.Riddle => Guess(step, script),
        SecretEncounterType.Options => Choose(step, script),
        _ => Succeed(step),
    };

    private static IEnumerator<Wait> Succeed(SubSecretEncounter step)
    {
        step.EncounterState = SubEncounterState.Success;
        yield break;
    }

    // The battle itself notes how it went, before anybody sees its rewards.
    private static IEnumerator<Wait> Fight(SubSecretEncounter step)
    {
        if (BattleManager.Instance is not { } battle)
            yield break;
        var formation = MonsterManager.Current;
        formation.Reset();
        foreach (var name in step.Monsters)
        {
            // A name for which the library has no monster is passed over, and the fight goes on
            // with the others.
            if (GameLibrary.Instance.GetMonster(name) is { } monster)
                formation.AddMonster(monster);
        }

        formation.UpdateAllPositions(sort: true);
        yield return battle.Run(battle.BattleMode(isQuestBattle: true, 0));
        yield return Wait.Until(static () => !ITable.IsPlaceChanging);
    }

    private static IEnumerator<Wait> Roll(SubSecretEncounter step)
    {
        // Stays empty without dice at the table, and the step then counts as failed.
        IReadOnlyList<bool> successes = [];
        if (IPartyDice.Current is { } dice)
            yield return Wait.For(dice.RollPartyDices(step.RollType, null, SecondsADie, useLabelEffects: true, rolled => successes = rolled));
        // One success in the party is enough: false, true, false succeeds.
        step.EncounterState = successes.Contains(true) ? SubEncounterState.Success : SubEncounterState.Failed;
    }

    private IEnumerator<Wait> Guess(SubSecretEncounter step, string script)
    {
        if (Ask(script, _nextGuess) is not { } answer)
            yield break;
        yield return Wait.For(answer);
        if (answer.Data < 0)
            yield break; // the talk was broken off; nobody has guessed wrong
        if (answer.Data == step.Amount)
        {
            _nextGuess = 0;
            HandOverItem();
            step.EncounterState = SubEncounterState.Success;
        }
        else
        {
            // With three answers, a wrong 0 puts the focus on 1 next time; a wrong 2 gives 3,
            // which Ask turns back into 0.
            _nextGuess = answer.Data + 1;
            step.PrizeItem = "";
            step.EncounterState = SubEncounterState.Failed;
        }
    }

    private IEnumerator<Wait> Choose(SubSecretEncounter step, string script)
    {
        if (Ask(script) is not { } answer)
            yield break;
        yield return Wait.For(answer);
        if (answer.Data < 0)
            yield break; // the talk was broken off
        // Noted before the reply is spoken, so it holds even if that talk is cut short.
        if (Name.Contains(Genie, StringComparison.Ordinal) && answer.Data == PinkWish)
            SaveManager.Current?.CampaignSave?.PinkTroglodytes = true;
        // Texts count from 1: answer 0 is replied to by the script ending in _Option_1.
        yield return Wait.For(Say($"{script}_Option_{answer.Data + 1}"));
        // Any other answer ends the step as done, not as failed, unlike in a riddle.
        step.EncounterState = answer.Data == step.Amount ? SubEncounterState.Success : SubEncounterState.Done;
    }

    // Whoever left the game before he answered has heard nothing yet.
    private AsyncValue<int>? Ask(string script, int firstAnswer = 0) => ITalk.Current?.Choose(
        () => AnswersTo(script), _lastLine ?? Script.Read($"{Name}_{script}", Sheet).LastOrDefault(), firstAnswer < AnswersTo(script).Count ? firstAnswer : 0);

    private List<string> AnswersTo(string script) => [.. Script.Read($"{Name}_{script}_Option", Sheet).Select(static answer => answer.Text)];

    // What brought the party here was asked for.
    private void HandOverItem()
    {
        if (SecretTrigger.SeTriggerType is not (SecretEncounterTriggerType.ItemInInventory or SecretEncounterTriggerType.ItemInInventoryOrStash)
            || GameLibrary.Instance.FindItem(SecretTrigger.What) is not { } item)
            return;
        var bag = Bag.Current;
        // The bag gives first and the stash only the rest: of 3 wanted with 2 in the bag, 2 come
        // from the bag and 1 from the stash.
        var carried = Math.Min(SecretTrigger.Amount, bag.ItemInventory.GetValueOrDefault(item));
        bag.RemoveItemFromInventory(item, carried);
        if (SecretTrigger.SeTriggerType == SecretEncounterTriggerType.ItemInInventoryOrStash)
            bag.RemoveItemFromStash(item, SecretTrigger.Amount - carried);
    }
}
