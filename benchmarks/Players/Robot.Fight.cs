/*
 * Plays a member's turn one step at a time: each call of Fight first answers what is open, be it
 * the consumables, a target prompt or a confirmation, before it gives a new command. CommandWell
 * or CommandFromHabit picks the command, and _aim and _medicine carry the choice to the later
 * calls in which Aim and TakeMedicine finish it. _tried and _hasEaten remember what was attempted
 * in this turn, and are reset when the member or the round changes.
 */
namespace FiveChairs.Players;

// The commands of a battle, given by its buttons.
public sealed partial class Robot
{
    private const int TurnsToOneElsewhere = 3;

    private readonly HashSet<Skill> _tried = [];
    private (Character? Member, int Round) _turn;
    private Character? _aim;
    private Item? _medicine;
    private bool _hasEaten;
    private bool _isElsewhere;

    private bool Fight()
    {
        if (Screens.CurrentPanelState == PanelStates.UseItem)
            return TakeMedicine();
        if (Seen<PlayerBattleScreen>() is not { ActivePlayer: { } member } menu)
            return CloseExplanation();
        if (ITargetPrompt.Current is { IsShown: true })
            return Aim();
        if (menu.IsSkillConfirmWindowActive)
            return Press("Activate");
        if (!menu.IsChoosing)
            return CloseExplanation();

        var turn = (member, BattleManager.Instance?.Initiative.RoundNumber ?? 0);
        if (_turn != turn)
        {
            _tried.Clear();
            _hasEaten = false;
            // Rolled once per turn, so an absent-minded player goes by habit for the whole of
            // about one turn in three.
            _isElsewhere = _habits.IsAbsentMinded && Dice.Looks.Next(0, TurnsToOneElsewhere) == 0;
        }

        _turn = turn;
        return IsHumble && !_isElsewhere ? CommandWell(member) : CommandFromHabit(member);
    }

    private bool CommandWell(PlayerCharacter member)
    {
        var judgement = new Judgement(member);
        var (skill, aim) = AutoPlayer.Choose(member, _tried);
        // The bag has to beat the chosen command outright. It gets one try in a turn, since
        // _hasEaten is set before the press, whether or not the item is used in the end.
        if (!_hasEaten && IsHumble && judgement.BestThing() is { } thing && thing.Worth > judgement.WorthOf(skill, aim))
        {
            (_medicine, _aim, _hasEaten) = (thing.Item, thing.Aim, true);
            return Press("UseItems button");
        }

        return skill is null && aim is null ? Press("Defend button") : Command(member, skill, aim);
    }

    /// <summary>Whoever doesn't think has a favourite skill, hits what stands nearest, and notices no wounds.</summary>
    private bool CommandFromHabit(PlayerCharacter member)
    {
        var favourite = member.Skills
            .Where(static skill => skill is { IsActivable: true, LearntLevel: > 0, TargetsEnemies: true } && (skill.PerformAttack || skill.Damage > 0))
            .Where(skill => !_tried.Contains(skill) && member.CanUseSkill(skill))
            .MaxBy(static skill => skill.LearntLevel);
        // With no favourite the null matches commands without a skill, and OfType drops those that
        // have no monster as their aim.
        var aims = AutoPlayer.CommandsOf(member).Where(command => command.Skill == favourite).Select(static command => command.Aim);
        return Command(member, favourite, aims.OfType<MonsterCharacter>().MinBy(static monster => monster.SeatIndex));
    }

    private bool Command(PlayerCharacter member, Skill? skill, Character? aim)
    {
        _aim = aim;
        if (skill is not null)
        {
            // Marked before the press, so a skill whose targeting is cancelled can't be the
            // favourite again in this turn.
            _tried.Add(skill);
            // The buttons count from 1 and only over activable skills: the third skill has button
            // 2 if the first isn't activable.
            return Press($"Skill button {member.Skills.FindAll(static known => known.IsActivable).IndexOf(skill) + 1}");
        }

        // What a sheet or a note covers may be reached in another way.
        return MonsterManager.Current.GetTargetableMonsterSlots().Count > 0 ? Press("Attack button") : Press("Defend button");
    }

    private bool Aim()
    {
        var prompt = _scene.Find<PlayerChooseTarget>();
        var monsters = MonsterManager.Current.GetTargetableMonsterSlots();
        var seats = HUD.Instance?.PlayerButtons ?? [];
        if (_aim is PlayerCharacter friend && prompt is { AimsAtParty: true } && prompt.CanPick(friend))
            return Press(seats.ElementAtOrDefault(friend.SeatIndex)) || Press("Cancel");
        if (prompt is { AimsAtMonsters: true } && monsters.Count > 0)
        {
            // The aim may not be among the targetable monsters, and then chance picks one.
            var place = monsters.Find(place => place.Monster == _aim) ?? Dice.Looks.Pick(monsters);
            if (Press(place.Button) || monsters.Exists(any => Press(any.Button)))
                return true;
        }

        var friends = prompt is { AimsAtParty: true } ? seats.Where((_, seat) => Party.Current.Players[seat] is { } member && prompt.CanPick(member)) : [];
        // Any stops at the first seat that takes the press; if none does, Cancel gets out of the
        // prompt.
        return friends.Any(seat => Press(seat)) || Press("Cancel");
    }

    private bool TakeMedicine()
    {
        if (ITargetPrompt.Current is { IsShown: true })
            return Aim();
        var rows = _scene.Root.AllBelow<ListRow>(hiddenToo: false).Where(static row => row.Button.IsEnabled).ToList();
        var wanted = rows.Find(row => row.Name == $"Item {_medicine?.Name}");
        // PressInList may only scroll, and a later call looks again. Without the row, Escape
        // leaves the panel, and _hasEaten then keeps CommandWell from opening it again in this
        // turn.
        return PressInList(wanted?.Button) || Strike(Key.Escape, "leave the consumables");
    }

    // A note over the table waits to be read.
    private bool CloseExplanation() => HUD.Instance?.TerrainEffectHud is { IsDescriptionOpen: true } && Strike(Key.Escape, "close the explanation");
}
