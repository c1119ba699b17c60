namespace FiveChairs.Game;

public sealed partial class Skill
{
    private const float HookTalkChance = 0.75f;
    private const float FearSeconds = 1.25f;

    private bool _hasShuffled;

    /// <summary>Drags a monster out of the back row.</summary>
    public IEnumerator<Wait> PullTarget(Character target)
    {
        if (!CanPullFromBackRow)
            yield break;
        var formation = GameManager.Instance.monsterManager;
        if (target.isDead || target is not MonsterCharacter monster || !formation.CanPullToFrontRow(monster))
        {
            Events.RaiseCancel();
            yield break;
        }

        var resisted = false;
        yield return Run(DoSavingThrow(target, result => resisted = result, RollBonus));
        if (resisted || formation.GetSlotForMonster(monster) is not { } slot)
            yield break;
        ChatManager.Instance?.RandomChat(ChatCategory.Thief_GrapplingHook, HookTalkChance, User.position);
        formation.PullToFrontRow(slot.index);
    }

    /// <summary>Lets a party member hide under the table for a while.</summary>
    public IEnumerator<Wait> FearTarget(Character target)
    {
        if (!Fear || target.isDead)
            yield break;
        if (target is MonsterCharacter)
        {
            ShowFloater(target, "Battle_Floater_Resisted", ResistedColour);
            yield break;
        }

        var resisted = false;
        yield return Run(DoSavingThrow(target, result => resisted = result, RollBonus));
        if (resisted)
            yield break;
        ChatManager.Instance?.RandomChat(ChatCategory.FearOn, 1, target.position);
        target.isFeared = true;
        if (HUD.Instance is null)
            yield break;
        yield return Wait.Seconds(FearSeconds);
        target.Vanish();
        yield return Wait.Seconds(Character.VanishSeconds);
    }

    /// <summary>The target acts once more, inside this use.</summary>
    public IEnumerator<Wait> GiveExtraAction(Character target)
    {
        if (!ExtraAction || target.isDead || !target.CanTriggerExtraAction)
            yield break;
        FindCompanion()?.Jump();
        ShowFloater(target, "Battle_Floater_BonusAction", Colour.White);
        yield return target.Run(target.Action());
    }

    /// <summary>Once a use, however many monsters it reaches.</summary>
    public void ShuffleEnemyPositions()
    {
        if (!ShufflePositions || _hasShuffled)
            return;
        _hasShuffled = true;
        GameManager.Instance.monsterManager.ShufflePositions();
    }

    private ISkillCompanion? FindCompanion()
    {
        var shown = ActivatedViaCallback
            ? User.skills.Find(skill => skill.callbackSkills.Exists(follower => follower.skillName == skillName) && ScriptOf(skill) is not null)?._effectGO
            : _effectGO;
        return shown.IsAlive() ? shown.Find<ISkillCompanion>() : null;

        static ICustomAnimationEffect? ScriptOf(Skill skill) => skill._effectGO.IsAlive() ? skill._effectGO.Find<ICustomAnimationEffect>() : null;
    }
}
