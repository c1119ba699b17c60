/*
 * Plays the throws of a party as coroutines, one chair after the other. RollParty collects who
 * succeeded and hands the list to its callback; RollAndStrike lets a monster hit those who failed.
 * Both leave the single die to RollDie, which finds the value, shows it and reports through a
 * callback, and both close the screen at the end. Dice and players are matched by chair number,
 * and RollDie expects a die that already spins.
 */
namespace FiveChairs.Screens;

// What the dice show, and what follows from it.
public sealed partial class RollPartyDicesScreen
{
    private const int TutorialSides = 6;
    private const float SettleSeconds = 0.2f;
    private const float BonusSettleSeconds = 0.1f;
    private const float NextDieSeconds = 0.1f;
    private const float NextStrikeSeconds = 0.05f;
    private const float ReadSeconds = 1;
    private const float ReadStrikeSeconds = 0.5f;
    private const float StumbleTalk = 0.5f;

    /// <param name="Seconds">How long each die spins.</param>
    private readonly record struct Throw(float Seconds, bool UseLabelEffects, bool IsDungeonTrap);

    private IEnumerator<Wait> RollParty(int[]? bonuses, Throw how, Action<IReadOnlyList<bool>> rolled)
    {
        List<bool> successes = [];
        for (var chair = 0; chair < _dices.Count; chair++)
        {
            // Without an array each bonus counts as 0. An inactive die never calls back, so the
            // list holds only the dice that were thrown.
            yield return Wait.For(RollDie(_dices[chair], Party.Current.Players[chair], bonuses?[chair] ?? 0, how, (_, success) => successes.Add(success)));
            yield return Wait.Seconds(NextDieSeconds);
        }

        // The result goes out before the pause, so what follows from it can begin while the dice
        // are still being read.
        rolled(successes);
        yield return Wait.Seconds(ReadSeconds);
        Close();
    }

    private IEnumerator<Wait> RollAndStrike(int[] bonuses, Throw how)
    {
        int? stumbler = null;
        for (var chair = 0; chair < _dices.Count; chair++)
        {
            // Starts afresh for each chair, because RollDie doesn't report on an inactive die; its
            // member is then passed over like one who succeeded.
            var hasFailed = false;
            var member = Party.Current.Players[chair];
            yield return Wait.For(RollDie(_dices[chair], member, bonuses[chair], how, (_, success) => hasFailed = !success));
            yield return Wait.Seconds(NextStrikeSeconds);
            if (!hasFailed || member is not { IsDead: false })
                continue;
            // If no monster can strike, the member is spared but still counts as the stumbler. A
            // later survivor who fails takes that place, so just one of them speaks.
            if (MonsterManager.Current is { MonstersAlive: > 0 } monsters && monsters.GetRandomAliveUnStunnedMonster() is { } striker)
                yield return Wait.For(striker.Attack(member));
            if (member.IsDead)
                _dices[chair].Active = false;
            else
                stumbler = chair;
            yield return Wait.Seconds(NextStrikeSeconds);
        }

        if (stumbler is { } seat) // now that nobody's words hide a die that is still to fall
            ChatManager.Instance?.RandomChat(ChatCategory.RunFromBattleFailure, StumbleTalk, seat);
        yield return Wait.Seconds(ReadStrikeSeconds);
        Close();
    }

    private IEnumerator<Wait> RollDie(DiceHelper die, PlayerCharacter? member, int bonus, Throw how, Action<int, bool> rolled)
    {
        if (!die.Active)
            yield break;
        die.Rise();
        MediaLibrary.PlayAudioIgnoreOverlapCheck("dice-roll", how.Seconds);
        yield return Wait.Seconds(how.Seconds);
        var value = FirstValue(member);
        die.Stop(value);
        // A natural 1 gets no bonus. Otherwise 10 with a bonus of 3 becomes 13 and meets a target
        // of 12, while 19 with the same bonus stops at the highest side, held there by Raise.
        if (bonus > 0 && value > 1)
        {
            die.AddBonus(bonus);
            yield return Wait.Seconds(DiceHelper.BonusSeconds);
            value = Raise(value, bonus);
            Settle(die, value);
            DiceRolled?.Invoke(die, value >= die.Target);
            yield return Wait.Seconds(BonusSettleSeconds);
        }
        else
        {
            Settle(die, value);
            DiceRolled?.Invoke(die, value >= die.Target);
            yield return Wait.Seconds(SettleSeconds);
        }

        // Granted for a trap only, and only after a miss. The new throw comes straight from
        // Dice.Rules, past FirstValue, and replaces the first value even when it is lower.
        if (how.IsDungeonTrap && value < die.Target && member is { HasReroll: true })
        {
            Helper.LabelEffect(Texts.Current.Get("Floater_Reroll"), die.Position, useHalfBold: true, parent: _partyDiceHolder, velocity: new(0, 0.5f));
            yield return Wait.Seconds(DelayManager.Instance.RerollDelay);
            die.Spin();
            yield return Wait.Seconds(how.Seconds);
            value = Raise(Dice.Rules.Roll(PartyDie.Sides), bonus);
            die.Stop(value);
            Settle(die, value);
            yield return Wait.Seconds(BonusSettleSeconds);
        }

        var success = value >= die.Target;
        if (how.UseLabelEffects)
            die.Say(success ? "Chicken_Ok" : "Chicken_Miss", success);
        // Counts once for each die thrown, with the value that stands after bonus and second
        // throw.
        StatsCenter.RolledDice(value);
        rolled(value, success);
    }

    /// <summary>
    /// The later rule wins: a cheat value replaces the sure maximum, and the tutorial drops both
    /// for a throw with TutorialSides.
    /// </summary>
    private static int FirstValue(PlayerCharacter? member)
    {
        var value = Dice.Rules.Roll(PartyDie.Sides);
        if (member is { AlwaysRollsMax: true })
            value = PartyDie.Sides;
        if (MasterManager.Instance is { CheatRolls: > 0 and var wanted })
            value = wanted;
        return QuestBook.Current.IsReallyInTutorial ? Dice.Rules.Roll(TutorialSides) : value;
    }

    private static int Raise(int value, int bonus) => Math.Clamp(value + bonus, 1, PartyDie.Sides);

    private static void Settle(DiceHelper die, int value)
    {
        var success = value >= die.Target;
        die.ShowResult(value, success);
        if (success)
            MediaLibrary.PlayRollSuccessSound();
        else
            MediaLibrary.PlayRollFailSound();
    }

    /// <summary>A full party rolls; the last dice still spin.</summary>
    [Setup("dice")]
    private static void ShowDice()
    {
        BattleSetups.SeatParty("Place_Forest", level: 4);
        Session.Run(RollWhenSeated());

        static IEnumerator<Wait> RollWhenSeated()
        {
            yield return Wait.Seconds(2);
            yield return Wait.For(IPartyDice.Current!.RollPartyDices( // the screen brings them
                AttributeRollType.Mind, [0, 3, 0, 0, 0], 0.8f, useLabelEffects: true, static _ => { }));
        }
    }

    /// <summary>The party flees from a fight.</summary>
    [Setup("flight")]
    private static void ShowFlight()
    {
        Setups.Open("battle");
        Session.Run(Flee());

        static IEnumerator<Wait> Flee()
        {
            // A missing manager or a monster's turn only prolongs the wait, so the menu is closed
            // and the flight begun on a player's turn.
            yield return Wait.Until(static () => BattleManager.Instance is { ActiveCharacter: PlayerCharacter { MyTurn: true } });
            yield return Wait.Seconds(0.5f);
            IBattleMenu.Current?.Close();
            (BattleManager.Instance?.ActiveCharacter as PlayerCharacter)?.StartRun();
        }
    }
}
