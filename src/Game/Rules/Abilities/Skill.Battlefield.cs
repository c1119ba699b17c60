/*
 * Carries out what a skill does to places and turns: pulling, frightening, shuffling and giving an
 * extra action. Each method first checks that the skill has the effect at all, so it can be called
 * for a skill without it. Pulling and fear let the target make a saving throw, whose result
 * arrives through a callback and counts only once the nested coroutine has ended.
 */
namespace FiveChairs.Game;

public sealed partial class Skill
{
    private const float TalkChance = 0.75f;
    private const float FearSeconds = 1.25f;

    /// <summary>
    /// Keeps the shuffle to one per use; PassiveAction sets it back before it applies its effect.
    /// </summary>
    private bool _hasShuffled;

    /// <summary>Drags a monster out of the back row.</summary>
    public IEnumerator<Wait> PullTarget(Character target)
    {
        if (!CanPullFromBackRow)
            yield break;
        var formation = MonsterManager.Current;
        // A target that can't be pulled cancels before any throw is made.
        if (target.IsDead || target is not MonsterCharacter monster || !formation.CanPullToFrontRow(monster))
        {
            Events.RaiseCancel();
            yield break;
        }

        var resisted = false;
        yield return Run(DoSavingThrow(target, result => resisted = result, RollBonus));
        // The slot is looked up after the throw, because time passes while that runs.
        if (resisted || formation.GetSlotForMonster(monster) is not { } slot)
            yield break;
        ITalk.Current?.RandomChat(ChatCategory.Thief_GrapplingHook, TalkChance, User.SeatIndex);
        formation.PullToFrontRow(slot.Index);
    }

    /// <summary>Lets a party member hide under the table for a while.</summary>
    public IEnumerator<Wait> FearTarget(Character target)
    {
        if (!Fear || target.IsDead)
            yield break;
        // Monsters resist without a throw; only others can be feared.
        if (target is MonsterCharacter)
        {
            ShowFloater(target, "Battle_Floater_Resisted", ResistedColour);
            yield break;
        }

        var resisted = false;
        yield return Run(DoSavingThrow(target, result => resisted = result, RollBonus));
        if (resisted)
            yield break;
        ITalk.Current?.RandomChat(ChatCategory.FearOn, 1, target.SeatIndex);
        // Set before the check for a view, so the rule also holds in games that show nothing; the
        // rest is only display.
        target.IsFeared = true;
        if (IBattleView.Current is null)
            yield break;
        // Haste shortens the pause: at 2 it takes 0.625 seconds.
        yield return Wait.Seconds(FearSeconds / DelayManager.Instance.Haste);
        target.Vanish();
        yield return Wait.Seconds(Character.VanishSeconds);
    }

    /// <summary>The target acts once more, inside this use.</summary>
    public IEnumerator<Wait> GiveExtraAction(Character target)
    {
        if (!ExtraAction || target.IsDead || !target.CanTriggerExtraAction)
            yield break;
        FindCompanion()?.Jump();
        ShowFloater(target, "Battle_Floater_BonusAction", Colour.White);
        // It is in the light meanwhile, not the one who gave it the action.
        BattleEvents.Current.TurnStarted.Tell(listener => listener(target));
        // Waits for the whole action of the target, in which the user may die; hence the check
        // before the light goes back.
        yield return target.Run(target.Action());
        if (!User.IsDead)
            BattleEvents.Current.TurnStarted.Tell(listener => listener(User));
    }

    /// <summary>Once a use, however many monsters it reaches.</summary>
    public void ShuffleEnemyPositions()
    {
        if (!ShufflePositions || _hasShuffled)
            return;
        _hasShuffled = true;
        var formation = MonsterManager.Current;
        formation.ShufflePositions();
        // PositionsBeforeShuffle is read after the shuffle, to see whether any monster really
        // changed its place.
        if (User.Target is { } aim && !formation.PositionsBeforeShuffle.Keys.Any(WasMoved)) // dragons stay where they are
            ShowFloater(aim, "Battle_Floater_NoEffect", Colour.White);
    }

    /// <summary>
    /// A chained skill looks for the animal at the skill that brought it: one of the user's with a
    /// living, scripted effect and this one among its callbacks. They are matched by RuleName,
    /// since a chained skill runs as a copy.
    /// </summary>
    private ISkillCompanion? FindCompanion()
    {
        var shown = ActivatedViaCallback ? User.Skills.Find(HasBroughtIt)?.LatestEffect : LatestEffect;
        return shown.IsAlive() ? shown.Find<ISkillCompanion>() : null;

        bool HasBroughtIt(Skill skill) =>
            skill.LatestEffect is { IsDestroyed: false, IsScripted: true } && skill.CallbackSkills.Exists(follower => follower.RuleName == RuleName);
    }
}
