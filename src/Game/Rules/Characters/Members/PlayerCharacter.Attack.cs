/*
 * Turns taps into the member's attack or into the target of a skill. StartAttack runs Attack,
 * which strikes a lone monster at once or else shows the prompt and waits. A tap on a monster runs
 * ChooseMonster, which sets Target and, if _canAttack is set, strikes through Hit and ends the
 * turn. The two meet in Target: Attack sees it filled and only hides the prompt.
 */
namespace FiveChairs.Game;

// Taps choose whom it attacks, or whom a skill is for.
public sealed partial class PlayerCharacter : IListener<MessageChooseMonster>, IListener<MessageChoosePlayer>
{
    // In the first fight everybody still hits like this.
    private const int LessonBlow = 2;

    public void StartAttack() => _command = Run(Attack());

    void IListener<MessageChooseMonster>.Hear(MessageChooseMonster message)
    {
        // False without a selected skill, so a plain attack takes the tap. A skill that needs no
        // target, or is for the party alone, ignores monsters.
        var aimsElsewhere = SelectedSkill is { } skill && (!skill.IsTargetable || (skill.TargetsParty && !skill.TargetsAny));
        // A new choice starts only when there was none before or the last is done, so quick taps
        // can't overlap.
        if (!aimsElsewhere && message.Index != MessageChooseMonster.All && _chooseMonster is not { IsDone: false })
            _chooseMonster = Run(ChooseMonster(message.Index));
    }

    void IListener<MessageChoosePlayer>.Hear(MessageChoosePlayer message)
    {
        // With no skill selected this doesn't match, and the tap goes on to the checks below.
        if (SelectedSkill is { TargetsParty: false, TargetsAny: false, TargetsSelf: false })
            return;
        if (Party.Current.Players[message.Index] is not { IsFeared: false } member || (member.IsDead && SelectedSkill is { CanTargetDead: false }))
            return;
        // The prompt is asked only for a targetable skill; if there is no prompt, the pick stands.
        if (SelectedSkill is not { IsTargetable: true } || ITargetPrompt.Current?.CanPick(member) != false)
            Target = member;
    }

    /// <summary>The attack button. A single monster needs no choosing.</summary>
    private IEnumerator<Wait> Attack()
    {
        Target = null; // somebody may have been pressed in vain before, beside a skill or a thing
        yield return Wait.EndOfFrame;
        if (Formation.MonstersAlive == 1 && Formation.GetFirstTargetableMonster() is { } only)
        {
            // Taps are shut off before the blow, so that none can start a second one while it
            // plays.
            Messenger.StopListen<MessageChooseMonster>(this);
            _canAttack = false;
            yield return Wait.For(Hit(only));
            EndTurn = true;
            yield break;
        }

        var prompt = ITargetPrompt.Current;
        var (min, max) = QuestBook.Current.IsReallyInTutorial ? (LessonBlow, LessonBlow) : (LeastAttack, AttackMax);
        prompt?.SetupForAttack(min, max);
        // Ends with a target or with the prompt closed; closing it without a target brings the
        // menu back.
        yield return Wait.Until(() => Target is not null || prompt is { IsShown: false });
        if (Target is null)
            ShowBattleMenu(true);
        else
            prompt?.Hide();
    }

    // While a skill is being aimed, a tap only sets the target.
    private IEnumerator<Wait> ChooseMonster(int slot)
    {
        var reachesBack = CanAttackBackRow || SelectedSkill is { CanTargetBackRow: true } or { TargetsAny: true };
        // A monster out of reach clears the target instead of leaving the previous one.
        Target = reachesBack || Formation.IsOpenToAttack(slot) ? Formation.GetMonster(slot) : null;
        if (!_canAttack || Target is null)
            yield break;
        // Cleared before the blow, since Hit takes time and the turn ends only after it.
        _canAttack = false;
        yield return Wait.For(Hit(Target));
        EndTurn = true;
    }

    private IEnumerator<Wait> Hit(Character victim)
    {
        // Stays null for bare hands and for weapons without critical conditions; the effect is
        // then the one for no condition.
        var weapon = HasWeapon ? Equipment.Weapons.FindRandomItem(static item => item is { CriticalConditions.Count: > 0 }) : null;
        var effect = GetPunchEffect(weapon is null ? Condition.ConditionType.None : Dice.Looks.Pick(weapon.CriticalConditions).Type);
        if (DelayManager.Instance.PlayerAttackDelay is > 0 and var windUp)
        {
            Events.RaiseBlowBegun(this, victim, windUp);
            yield return Wait.Seconds(windUp);
        }

        // In the tutorial the blow is always 2 and never critical, matching the range that Attack
        // shows.
        yield return Wait.For(QuestBook.Current.IsReallyInTutorial
            ? TutorialAttackTarget(victim, LessonBlow, false, effect, SoundOfHit(effect))
            : AttackTarget(victim, 1, 0, effect, SoundOfHit(effect), basicAttack: true));
    }
}
