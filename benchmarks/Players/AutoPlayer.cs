namespace FiveChairs.Players;

/// <summary>Commands the party in the player's place: for simulations and tests.</summary>
/// <param name="choose">How it plays; as a sensible player would when nothing is given.</param>
public sealed class AutoPlayer(AutoPlayer.Chooser? choose = null) : IBattleMenu
{
    private readonly Chooser _choose = choose ?? Choose;
    private readonly HashSet<Skill> _tried = [];
    private (PlayerCharacter?, int Round) _turn;

    /// <summary>Names a member's command: a skill with its aim, an aim alone for a plain attack, or nothing to take cover.</summary>
    /// <param name="tried">Skills that came to nothing in this turn.</param>
    public delegate (Skill? Skill, Character? Aim) Chooser(PlayerCharacter member, IReadOnlySet<Skill> tried);

    private static MonsterManager Formation => MonsterManager.Current;

    public void Open(PlayerCharacter member)
    {
        var turn = (member, BattleManager.Instance?.Initiative.RoundNumber ?? 0);
        if (_turn == turn)
        {
            // Back at the menu: the last command came to nothing. The member listens again in a moment.
            member.DelayedAction(() => Command(member), 0f);
            return;
        }

        _turn = turn;
        _tried.Clear();
        Command(member);
    }

    public void Close()
    {
    }

    public void Disable()
    {
    }

    public void SkillMenu()
    {
    }

    public void ItemUseEnded()
    {
    }

    private void Command(PlayerCharacter member)
    {
        if (member.IsDead || member.EndTurn)
            return;
        var (skill, aim) = _choose(member, _tried);
        if (skill is not null)
            Use(member, skill, aim);
        else if (aim is not null)
            Messenger.Send(new MessageChooseMonster(aim.SeatIndex));
        else
            member.StartCover(endTurn: true);
    }

    /// <summary>The best command that a member has now, in a sensible player's eyes.</summary>
    public static (Skill? Skill, Character? Aim) Choose(PlayerCharacter member, IReadOnlySet<Skill> tried)
    {
        var judgement = new Judgement(member);
        return CommandsOf(member).Where(command => command.Skill is null || !tried.Contains(command.Skill))
            .MaxBy(command => judgement.WorthOf(command.Skill, command.Aim));
    }

    /// <summary>Everything that a member could do now.</summary>
    public static IEnumerable<(Skill? Skill, Character? Aim)> CommandsOf(PlayerCharacter member)
    {
        var reached = InReach(member, null);
        foreach (var monster in reached)
            yield return (null, monster);
        foreach (var skill in member.Skills.FindAll(skill => skill.IsActivable && member.CanUseSkill(skill)))
        {
            if (!skill.IsTargetable)
                yield return (skill, null);
            else if (skill.TargetsEnemies)
                foreach (var monster in InReach(member, skill))
                    yield return (skill, monster);
            else
                foreach (var friend in FriendsFor(member, skill))
                    yield return (skill, friend);
        }

        // In a rage nobody takes cover.
        if (reached.Count == 0 || !member.HasCondition(Condition.ConditionType.Rage))
            yield return (null, null);
    }

    /// <summary>Whom a skill can be aimed at, or a plain attack.</summary>
    private static List<MonsterCharacter> InReach(PlayerCharacter member, Skill? skill)
    {
        var reachesAll = skill is { CanTargetBackRow: true } || (skill is not { IsSpell: true } && member.CanAttackBackRow);
        return Formation.GetAllTargetableMonsters().FindAll(monster => reachesAll || Formation.IsOpenToAttack(monster.SeatIndex));
    }

    private static List<PlayerCharacter> FriendsFor(PlayerCharacter member, Skill skill)
    {
        if (skill.TargetsSelf)
            return [member];
        var friends = Party.Current.Players.Values.Where(friend => friend is { IsFeared: false } && friend.IsDead == skill.Resurrect);
        return [.. friends.Where(friend => friend != member || skill.TargetType != SkillTargetType.TargetOthers)];
    }

    private void Use(PlayerCharacter member, Skill skill, Character? aim)
    {
        _tried.Add(skill);
        member.StartUseSkill(skill);
        if (!skill.IsTargetable || aim is null)
            return;
        if (aim is PlayerCharacter friend)
            Messenger.Send(new MessageChoosePlayer(friend.SeatIndex));
        else
            Messenger.Send(new MessageChooseMonster(aim.SeatIndex));
    }
}
