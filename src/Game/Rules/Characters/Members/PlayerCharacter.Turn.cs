/*
 * Runs one party member's turn in battle. Action resets the state of the last turn, opens the
 * battle menu and then waits, while the commands run as routines of their own, kept in fields such
 * as _command and _useSkill. A command reports back by setting EndTurn; the wait also watches
 * those routines, so that a broken one or a fallen member can't hold up the battle.
 */
using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    private static readonly Vector2 StepForward = new(0, 10);

    private bool _canAttack;
    private Routine? _command;
    private Routine? _chooseMonster;
    private Routine? _useSkill;
    private Routine? _aiming;

    /// <summary>Its command is carried out.</summary>
    public bool EndTurn { get; set; }

    public bool CanAttack => _canAttack;

    public bool WaitingForTarget => Target is null;

    // A command that broke off must not keep the battle waiting; a cancelled one is forgotten.
    private bool HasFailed => _command is { IsStopped: true } || _chooseMonster is { IsStopped: true } || _useSkill is { IsStopped: true };

    /// <summary>
    /// A routine that is null, because none was started or it was cancelled, doesn't count as busy.
    /// </summary>
    private bool IsBusy => _command is { IsDone: false } || _chooseMonster is { IsDone: false } || _useSkill is { IsDone: false };

    // It may fall while it acts; then the action still ends.
    private bool HasNothingToDo => IsDead || Formation.MonstersAlive == 0;

    private static bool IsInBattle => TableState.Current is { IsInBattleMode: true };

    private static MonsterManager Formation => MonsterManager.Current;

    public override IEnumerator<Wait> Action()
    {
        // The ally strikes before anything is set up and may fell the last monster; then EndTurn
        // starts out true below and no menu opens.
        if (Summon is { IsDestroyed: false } ally)
            yield return Wait.For(ally.AttackRandomTarget());
        MarkTargets();
        Position += StepForward;
        UsedItem = false;
        // A stopped routine left from the last turn would make HasFailed true and end this turn at
        // once.
        _command = _chooseMonster = _useSkill = null;
        SelectedSkill = null;
        Target = null;
        _canAttack = true;
        _triedToRun = false;
        EndTurn = Formation.MonstersAlive == 0;
        // Cover thus lasts through the others' turns until its bearer's next one.
        StopCover();
        if (!EndTurn)
        {
            Messenger.Listen<MessageChooseMonster>(this);
            ShowBattleMenu(true);
            var taunts = GameManager.Instance.IsInStartCutScene ? Run(TauntNowAndThen()) : null;
            // If the member falls while its command runs, HasNothingToDo is true but IsBusy holds
            // the wait until the command is done.
            yield return Wait.Until(() => EndTurn || HasFailed || (!IsBusy && HasNothingToDo));
            taunts?.Stop();
            Messenger.StopListen<MessageChooseMonster>(this);
            ShowBattleMenu(false);
        }

        Position -= StepForward;
        yield return Wait.Seconds(DelayManager.Instance.PlayerNextTurnDelay);
    }

    /// <summary>Whether tapping a monster attacks it.</summary>
    public void AllowAttacking(bool allow)
    {
        _canAttack = allow;
        // Forbidding only clears the flag; the listening goes on until Action or a skill stops it.
        if (allow)
            Messenger.Listen<MessageChooseMonster>(this);
    }

    public void ShowBattleMenu(bool active)
    {
        if (!active)
            IBattleMenu.Current?.Close();
        else if (IsInBattle)
            IBattleMenu.Current?.Open(this);
    }

    /// <summary>Takes cover; from a skill it doesn't end the turn.</summary>
    public void StartCover(bool endTurn) => _command = Run(Cover(endTurn));

    public void StartUseItem() => _command = Run(UseItem());

    private IEnumerator<Wait> Cover(bool endTurn)
    {
        _canAttack = false;
        UnderCover = true;
        yield return Wait.For(UseSkillsCoroutine(FindSkillsWithTrigger(SkillTriggerType.TriggerOnCover)));
        // Zero or less restores nothing; 3 gives 3 health and 3 mana.
        if (RecoverHpMpOnCover is > 0 and var amount)
        {
            Heal(amount);
            RecoverMana(amount);
        }

        if (endTurn)
            EndTurn = true;
    }

    private IEnumerator<Wait> UseItem()
    {
        _canAttack = false;
        // Cleared first, so that a true value afterwards can only come from this visit to the item
        // menu.
        UsedItem = false;
        if (IItemMenu.Current is { } items)
            yield return Wait.For(items.UseItem(this));
        if (UsedItem)
        {
            UsedItem = false;
            EndTurn = true;
        }
        else if (IsInBattle) // the character sheet lets one use items at any time
        {
            // Nothing was used, so the turn goes on and the player is back in the skill menu.
            ShowBattleMenu(true);
            IBattleMenu.Current?.SkillMenu();
        }

        IBattleMenu.Current?.ItemUseEnded();
        _canAttack = true;
    }

    // In the very first fight somebody has to keep the party going.
    private static IEnumerator<Wait> TauntNowAndThen()
    {
        // The first taunt comes after 5 seconds, later ones at random intervals. The loop has no
        // end of its own; Action stops it when its wait is over.
        for (var seconds = 5; ; seconds = Dice.Looks.Next(6, 10))
        {
            yield return Wait.Seconds(seconds);
            ShowRandomTaunt();
        }
    }

    /// <summary>Somebody teases the enemy, as part of the battle.</summary>
    private static void ShowRandomTaunt()
    {
        if (TableState.Current is not { } master)
            return;
        // The old value is put back, since a battle chat may already be going on.
        var before = master.InBattleChat;
        master.InBattleChat = true;
        ITalk.Current?.RandomChat(ChatCategory.Taunt, 1);
        master.InBattleChat = before;
    }

    private void MarkTargets() => Formation.SetMonsterGraphicsDarkening(CanAttackBackRow);
}
