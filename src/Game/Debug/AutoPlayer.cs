namespace FiveChairs.Game;

/// <summary>Commands the party in the player's place, as a sensible player would: for simulations and for demonstrations.</summary>
public sealed partial class AutoPlayer : IBattleMenu
{
    private readonly HashSet<Skill> _tried = [];
    private (PlayerCharacter?, int Round) _turn;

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
        var (skill, aim) = Choose(member, _tried);
        if (skill is not null)
            Use(member, skill, aim);
        else if (aim is not null)
            Messenger.Send(new MessageChooseMonster(aim.SeatIndex));
        else
            member.StartCover(endTurn: true);
    }

    /// <summary>The best command that a member has now: a skill with its aim, an aim alone for a plain attack, or nothing to attack.</summary>
    /// <param name="tried">Skills that came to nothing in this turn.</param>
    public static (Skill? Skill, Character? Aim) Choose(PlayerCharacter member, IReadOnlySet<Skill> tried)
    {
        var victim = Formation.GetAllTargetableMonsters()
            .Where(monster => member.CanAttackBackRow || Formation.IsOpenToAttack(monster.SeatIndex))
            .MinBy(Toughness);
        var plain = victim is null ? 0 : BlowOf(member);
        var (skill, aim, worth) = BestSkill(member, tried);
        return skill is not null && worth > plain ? (skill, aim) : (null, victim);
    }

    /// <summary>The weakest falls first, except before one who calls new ones for ever.</summary>
    private static int Toughness(MonsterCharacter monster) => monster is EndBossCharacter ? 0 : monster.Immortal ? int.MaxValue : monster.HpTarget;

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
